using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Between a cover and an enemy. What stands right before him is his own cover, and he comes out of that: it neither hides
/// anybody from him nor keeps shots away from him.
/// </summary>
internal static class CoverLine
{
    private const float EnemysOwn = 3f;

    public static bool IsBlocked(Vector3 place, Vector3 enemy, LayerMask walls)
    {
        Vector3 way = enemy - place;
        float length = MathF.Max(0.01f, way.Length() - EnemysOwn);
        return Physics.RayCast(place, way, length, out _, walls, TriggerRule.Ignore);
    }
}
