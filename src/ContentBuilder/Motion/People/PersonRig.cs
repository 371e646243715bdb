namespace Emberwold.ContentBuilder;

/// <summary>The bones of all people. The arms hang 30° outwards: halfway between hanging and aiming.</summary>
public static class PersonRig
{
    public static Rig Make()
    {
        var rig = new Rig();
        rig.Add("root", null, 0f, 0f, 0f);
        rig.Add("hips", "root", 0f, 0.90f, 0f);
        rig.Add("spine", "hips", 0f, 1.02f, -0.01f);
        rig.Add("chest", "spine", 0f, 1.18f, -0.01f);
        rig.Add("neck", "chest", 0f, 1.43f, -0.01f);
        rig.Add("head", "neck", 0f, 1.51f, 0f);
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            rig.Add("collar" + side, "chest", x * 0.06f, 1.38f, 0f);
            rig.Add("arm" + side, "collar" + side, x * 0.235f, 1.36f, 0f);
            rig.Add("forearm" + side, "arm" + side, x * 0.375f, 1.1175f, 0f);
            rig.Add("hand" + side, "forearm" + side, x * 0.5f, 0.901f, 0f);
            rig.Add("thigh" + side, "hips", x * 0.115f, 0.88f, 0f);
            rig.Add("shin" + side, "thigh" + side, x * 0.115f, 0.47f, 0.005f);
            rig.Add("foot" + side, "shin" + side, x * 0.115f, 0.09f, -0.01f);
            rig.Add("toes" + side, "foot" + side, x * 0.115f, 0.03f, 0.12f);
        }

        rig.Add("weapon", "chest", 0.1f, 1.2f, 0.3f);
        return rig;
    }
}
