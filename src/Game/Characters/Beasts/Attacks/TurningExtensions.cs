using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

internal static class TurningExtensions
{
    /// <summary>Turns towards a point by so many degrees a second, and stays upright.</summary>
    public static void TurnTo(this Transform body, Vector3 point, float degreesPerSecond)
    {
        Vector3 way = point - body.Position;
        float wanted = MathF.Atan2(way.X, way.Z) * Angles.ToDegrees;
        float yaw = Angles.MoveTowards(body.EulerAngles.Y, wanted, degreesPerSecond * Time.Frame);
        body.Rotation = Angles.ToRotation(0f, yaw, 0f);
    }
}
