using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The back of a coat hangs straight down, gives way to a thigh that goes back, and lies behind the seat when both thighs lie
/// forward.
/// </summary>
internal static class CoatTail
{
    public static void Hang(RigPose pose)
    {
        Quaternion hips = pose.GetRotation("hips");
        if (Vector3.Transform(Vector3.UnitY, hips).Y < 0.5f)
        {
            pose.Turn("tail", hips);
            return;
        }

        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, hips);
        Quaternion heading = Turn.Y(MathF.Atan2(ahead.X, ahead.Z) / Turn.Radians);
        float back = MathF.Max(GetAngleBack("thighL"), GetAngleBack("thighR"));
        float sits = Turn.Ramp(45f, 75f, -back);
        pose.Turn("tail", heading * Turn.X(float.Lerp(MathF.Max(2f, back * 0.92f), 24f, sits)));

        float GetAngleBack(string thigh)
        {
            Vector3 way = Vector3.Transform(-Vector3.UnitY, Quaternion.Conjugate(heading) * pose.GetRotation(thigh));
            return MathF.Atan2(-way.Z, -way.Y) / Turn.Radians;
        }
    }
}
