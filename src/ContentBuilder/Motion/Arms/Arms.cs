/*
 * Makes the skeleton of the two arms and the skin that covers it. MakeRig lays out the bones with
 * the arms stretched straight ahead, and MakeBody reads their places and indices back by name, so
 * it needs a rig with the same arm bones. The weapon and its parts get bones here but no skin. Act
 * moves the bones by these names, so both have to change together.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The player's own arms, as seen from the eye, which is the origin.</summary>
internal static class Arms
{
    private static readonly Vector3 s_sleeve = Palette.Olive;
    private static readonly Vector3 s_glove = Tones.Hex(0x5E4230);
    private static readonly Vector3 s_cuff = Tones.Hex(0x4A4E36);

    /// <summary>
    /// Places are measured from the eye, not from the parent bone. Shoulder to wrist is 0.55 here,
    /// a little more than the 0.525 at which Act begins to pull the shoulder along, so the elbow
    /// keeps a slight bend; change the lengths and that number together.
    /// </summary>
    public static Rig MakeRig()
    {
        var rig = new Rig();
        rig.Add("root", null, 0f, 0f, 0f);
        // The left arm is the right one mirrored: x only turns the sideways places round.
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            rig.Add("arm" + side, "root", x * 0.21f, -0.27f, -0.10f);
            rig.Add("forearm" + side, "arm" + side, x * 0.21f, -0.27f, 0.19f);
            rig.Add("hand" + side, "forearm" + side, x * 0.21f, -0.27f, 0.45f);
            rig.Add("fingers" + side, "hand" + side, x * 0.205f, -0.27f, 0.535f);
            rig.Add("fingertips" + side, "fingers" + side, x * 0.205f, -0.27f, 0.578f);
            rig.Add("index" + side, "hand" + side, x * 0.205f, -0.24f, 0.537f);
            rig.Add("indextip" + side, "index" + side, x * 0.205f, -0.24f, 0.582f);
            rig.Add("thumb" + side, "hand" + side, x * 0.195f, -0.245f, 0.475f);
            rig.Add("thumbtip" + side, "thumb" + side, x * 0.192f, -0.215f, 0.505f);
        }

        // Hangs on the root and not on a hand, because Act places the weapon first and lets the
        // hands reach for it.
        rig.Add("weapon", "root", 0.1f, -0.16f, 0.42f);
        rig.Add("slide", "weapon", 0.1f, -0.16f, 0.42f);
        rig.Add("magazine", "weapon", 0.1f, -0.16f, 0.42f);
        rig.Add("trigger", "weapon", 0.1f, -0.15f, 0.42f);
        return rig;
    }

    public static Shape MakeBody(Rig rig)
    {
        var shape = new Shape();
        AddArm(shape, rig, -1f);
        AddArm(shape, rig, 1f);
        return shape;
    }

    /// <summary>
    /// With x at -1 for the left and 1 for the right, sideways offsets mirror themselves. Rings run
    /// from the shoulder forward.
    /// </summary>
    private static void AddArm(Shape shape, Rig rig, float x)
    {
        string side = x < 0f ? "L" : "R";
        int arm = rig["arm" + side], forearm = rig["forearm" + side], hand = rig["hand" + side];
        Vector3 shoulder = rig.At("arm" + side), elbow = rig.At("forearm" + side), wrist = rig.At("hand" + side);
        Vector3 Z(float z) => new(0f, 0f, z);
        // The upper arm's share falls from 0.92 over 0.5 to 0.08 within 0.1 round the elbow, which
        // spreads the bend over three rings instead of one sharp crease.
        shape.Limb(
            s_sleeve, 8, Vector3.UnitX,
            (shoulder, 0.07f, 0.07f, SkinWeight.Of(arm)),
            (elbow - Z(0.05f), 0.062f, 0.066f, SkinWeight.Of(arm, 0.92f, forearm)),
            (elbow, 0.066f, 0.072f, SkinWeight.Of(arm, 0.5f, forearm)),
            (elbow + Z(0.05f), 0.062f, 0.064f, SkinWeight.Of(arm, 0.08f, forearm)),
            (wrist - Z(0.075f), 0.046f, 0.052f, SkinWeight.Of(forearm)));
        // Wider than the sleeve's end and the glove's beginning, and overlapping both, so it
        // covers the seam between them.
        shape.Limb(
            s_cuff, 8, Vector3.UnitX,
            (wrist - Z(0.085f), 0.053f, 0.058f, SkinWeight.Of(forearm)), (wrist - Z(0.045f), 0.049f, 0.054f, SkinWeight.Of(forearm)));
        // The ring just before the wrist is shared by forearm and hand: Act gives the forearm only
        // 0.65 of the hand's roll, and the rest is taken up here.
        shape.Limb(
            s_glove, 8, Vector3.UnitX,
            (wrist - Z(0.055f), 0.034f, 0.038f, SkinWeight.Of(forearm)),
            (wrist - Z(0.012f), 0.026f, 0.034f, SkinWeight.Of(forearm, 0.5f, hand)),
            (wrist + Z(0.03f), 0.023f, 0.044f, SkinWeight.Of(hand)),
            (wrist + new Vector3(-x * 0.002f, 0f, 0.072f), 0.020f, 0.049f, SkinWeight.Of(hand)),
            (wrist + new Vector3(-x * 0.004f, 0f, 0.092f), 0.013f, 0.044f, SkinWeight.Of(hand)));
        // A plate on the outer side of either hand, carried by the hand alone.
        shape.Block(wrist + new Vector3(x * 0.016f, 0.002f, 0.072f), new Vector3(0.012f, 0.078f, 0.028f), SkinWeight.Of(hand),
            s_cuff, 0.9f);

        // Three fingers share one pair of bones and curl together, while the index has its own and
        // can move alone. The heights lie about two radii apart, 0.0225 against 0.0115 + 0.0112,
        // so neighbours touch. Lengths of 0.043 and 0.045 match the distance between the bones,
        // which puts the shared ring on the joint.
        AddFinger("fingers", "fingertips", 0.010f, 0.043f, 0.047f, 0.0115f);
        AddFinger("fingers", "fingertips", -0.0125f, 0.043f, 0.043f, 0.0112f);
        AddFinger("fingers", "fingertips", -0.0345f, 0.038f, 0.035f, 0.0100f);
        AddFinger("index", "indextip", 0.033f, 0.045f, 0.042f, 0.0108f);

        int thumb = rig["thumb" + side], thumbtip = rig["thumbtip" + side];
        Vector3 start = rig.At("thumb" + side), joint = rig.At("thumbtip" + side);
        // The direction comes from the bones, so the skin follows when they are moved; the two
        // must not lie in the same place.
        Vector3 along = Turn.Normal(joint - start);
        // Begins behind the bone with a ring that belongs to the hand, which keeps the thumb's
        // root in the glove while the thumb turns.
        shape.Limb(
            s_glove, 6, Vector3.UnitX,
            (start - (along * 0.018f), 0.018f, 0.018f, SkinWeight.Of(hand)),
            (Vector3.Lerp(start, joint, 0.5f), 0.0155f, 0.0155f, SkinWeight.Of(thumb)),
            (joint, 0.0135f, 0.0135f, SkinWeight.Of(thumb, 0.5f, thumbtip)),
            (joint + (along * 0.026f), 0.0125f, 0.0125f, SkinWeight.Of(thumbtip)),
            (joint + (along * 0.04f), 0.007f, 0.007f, SkinWeight.Of(thumbtip)));

        void AddFinger(string name, string tipName, float y, float length, float tipLength, float radius)
        {
            int finger = rig[name + side], tip = rig[tipName + side];
            // Height comes from the wrist, not from the bone, since three fingers at different
            // heights use the same bone.
            var root = new Vector3(rig.At(name + side).X, wrist.Y + y, rig.At(name + side).Z);
            shape.Limb(
                s_glove, 6, Vector3.UnitY,
                (root - Z(0.012f), radius, radius, SkinWeight.Of(hand, 0.5f, finger)),
                (root + Z(length * 0.5f), radius * 1.02f, radius, SkinWeight.Of(finger)),
                (root + Z(length), radius * 1.08f, radius * 1.08f, SkinWeight.Of(finger, 0.5f, tip)),
                (root + Z(length + (tipLength * 0.6f)), radius * 0.95f, radius * 0.95f, SkinWeight.Of(tip)),
                (root + Z(length + tipLength), radius * 0.6f, radius * 0.6f, SkinWeight.Of(tip)));
        }
    }
}
