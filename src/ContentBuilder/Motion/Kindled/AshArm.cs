using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// How an arm hangs, in degrees: swung ahead, away from the body, bent at the elbow. The claws close from 0 to 1.
/// </summary>
internal readonly record struct AshArm(float Ahead, float Out, float Bend, float Grip = 0.15f)
{
    /// <summary>In which direction arms hang at rest.</summary>
    private const float AtRest = 30f;

    public static AshArm Blend(AshArm a, AshArm b, float share)
    {
        return new AshArm(float.Lerp(a.Ahead, b.Ahead, share), float.Lerp(a.Out, b.Out, share), float.Lerp(a.Bend, b.Bend, share),
            float.Lerp(a.Grip, b.Grip, share));
    }

    public void Apply(RigPose pose, float x)
    {
        string side = x < 0f ? "L" : "R";
        pose.Turn("collar" + side, pose.GetRotation("chest"));
        pose.Turn("arm" + side, Turn.X(-Ahead) * Turn.Z(x * (Out - AtRest)));
        Vector3 hinge = Vector3.Transform(Vector3.UnitX, Turn.Z(x * AtRest));
        Quaternion forearm = pose.GetRotation("arm" + side) * Quaternion.CreateFromAxisAngle(hinge, -Bend * Turn.Radians);
        pose.Turn("forearm" + side, forearm);
        pose.Turn("hand" + side, forearm * Turn.X(-10f));
        Stance.Close(pose, x, Grip);
    }
}
