namespace Emberwold.ContentBuilder;

/// <summary>
/// The legs of people, on whose gait it walks, below a longer trunk and arms that reach to the knees. A heap of ash waits below
/// the ground, and flakes come off the body on bones of their own.
/// </summary>
internal static class AshRig
{
    public const int Flakes = 14;

    /// <summary>How far below the ground the heap lies until it is needed, in metres.</summary>
    public const float HeapDepth = 0.6f;

    public static Rig Make()
    {
        var rig = new Rig();
        rig.Add("root", null, 0f, 0f, 0f);
        rig.Add("hips", "root", 0f, 0.90f, 0f);
        rig.Add("spine", "hips", 0f, 1.04f, -0.01f);
        rig.Add("chest", "spine", 0f, 1.26f, -0.02f);
        rig.Add("neck", "chest", 0f, 1.56f, 0f);
        rig.Add("head", "neck", 0f, 1.69f, 0.03f);
        rig.Add("jaw", "head", 0f, 1.70f, 0.045f);
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            rig.Add("collar" + side, "chest", x * 0.05f, 1.50f, 0f);
            rig.Add("arm" + side, "collar" + side, x * 0.22f, 1.49f, 0f);
            rig.Add("forearm" + side, "arm" + side, x * 0.395f, 1.187f, 0f);
            rig.Add("hand" + side, "forearm" + side, x * 0.58f, 0.867f, 0f);
            rig.Add("fingers" + side, "hand" + side, x * 0.625f, 0.789f, 0f);
            PersonRig.AddLeg(rig, side, x);
        }

        rig.Add("tail", "hips", 0f, 0.92f, -0.08f);
        rig.Add("heap", "root", 0f, -HeapDepth, 0f);
        for (int i = 0; i < Flakes; i++)
        {
            rig.Add($"flake{i}", "root", 0f, 0.9f, 0f);
        }

        return rig;
    }
}
