namespace Emberwold.ContentBuilder;

/// <summary>
/// The bones of all people. The arms hang 30° outwards: halfway between hanging and aiming. Those of the face are only ever
/// pushed about by millimetres; the tail is that of a coat.
/// </summary>
public static class PersonRig
{
    /// <summary>Broad people have their own joints; all clips fit them.</summary>
    public static Rig Make(float shoulders = 1f)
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
            float shoulder = x * 0.205f * shoulders;
            rig.Add("collar" + side, "chest", x * 0.06f, 1.38f, 0f);
            rig.Add("arm" + side, "collar" + side, shoulder, 1.36f, 0f);
            rig.Add("forearm" + side, "arm" + side, shoulder + (x * 0.14f), 1.1175f, 0f);
            rig.Add("hand" + side, "forearm" + side, shoulder + (x * 0.265f), 0.901f, 0f);
            rig.Add("fingers" + side, "hand" + side, shoulder + (x * 0.306f), 0.83f, 0f);
            AddLeg(rig, side, x);
            rig.Add("brow" + side, "head", x * 0.046f, 1.66f, 0.1f);
        }

        rig.Add("weapon", "chest", 0.1f, 1.2f, 0.3f);
        rig.Add("tail", "hips", 0f, 0.92f, -0.08f);
        rig.Add("jaw", "head", 0f, 1.59f, 0.02f);
        rig.Add("smile", "head", 0f, 1.55f, 0.1f);
        rig.Add("eyes", "head", 0f, 1.632f, 0.08f);
        rig.Add("lids", "head", 0f, 1.632f, 0.08f);
        return rig;
    }

    /// <summary>A leg below the hips; x is −1 on the left side and 1 on the right. All who walk by <see cref="Gait"/> have such.</summary>
    public static void AddLeg(Rig rig, string side, float x)
    {
        rig.Add("thigh" + side, "hips", x * 0.115f, 0.88f, 0f);
        rig.Add("shin" + side, "thigh" + side, x * 0.115f, 0.47f, 0.005f);
        rig.Add("foot" + side, "shin" + side, x * 0.115f, 0.09f, -0.01f);
        rig.Add("toes" + side, "foot" + side, x * 0.115f, 0.03f, 0.12f);
    }
}
