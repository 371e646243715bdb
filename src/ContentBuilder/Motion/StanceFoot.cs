using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The place of a flat foot on the ground; a positive pitch lifts its heel.</summary>
internal readonly record struct StanceFoot(Vector3 Place, float Pitch, float Yaw)
{
    public static StanceFoot Blend(StanceFoot a, StanceFoot b, float share)
    {
        return new StanceFoot(Vector3.Lerp(a.Place, b.Place, share), float.Lerp(a.Pitch, b.Pitch, share), float.Lerp(a.Yaw, b.Yaw, share));
    }
}
