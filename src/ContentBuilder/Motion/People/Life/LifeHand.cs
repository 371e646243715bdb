using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Where people have their hands. All are written for the right one; for the left one x is −1.</summary>
internal static class LifeHand
{
    public static StanceHand Of(float x, Vector3 palm, Vector3 fingers, Vector3 thumb, Vector3 elbow, float grip = 0.28f)
    {
        var side = new Vector3(x, 1f, 1f);
        return new StanceHand(palm * side, fingers * side, thumb * side, elbow * side) { Grip = grip };
    }

    /// <summary>An open palm that tells something.</summary>
    public static StanceHand Open(float x, float aside, float up, float ahead, float raised = 0.25f)
    {
        return Of(x, new(aside, up, ahead), new(0.35f, raised, 1f), new(1f, 0.35f, -0.35f), new(0.65f, -1f, -0.35f), 0.12f);
    }

    public static StanceHand OnHip(float x)
    {
        return Of(x, new(0.235f, 0.985f, 0.05f), new(-0.75f, -0.45f, 0.55f), new(-0.2f, 0.3f, -1f), new(1f, 0.05f, -0.35f), 0.35f);
    }

    public static StanceHand AtMouth(float x, float up = 1.085f, float ahead = 0.29f)
    {
        return Of(x, new(0.065f, up, ahead), new(-0.85f, 0.55f, -0.25f), new(-0.2f, 0.7f, -0.7f), new(0.9f, -1f, 0f), 0.6f);
    }

    public static StanceHand InLap(float x)
    {
        return Of(x, new(0.08f, 0.74f, 0.26f), new(-0.8f, 0.05f, 0.75f), new(0.1f, 1f, 0.2f), new(1f, -0.6f, -0.4f), 0.55f);
    }

    /// <summary>Palms to a fire, as somebody does who sits.</summary>
    public static StanceHand AtFire(float x, float up, float apart)
    {
        return Of(x, new(apart, up, 0.52f), new(0f, 0.55f, 1f), new(-1f, 0.1f, 0f), new(0.6f, -1f, 0f), 0.05f);
    }

    /// <summary>
    /// Round the handle of a tool that has the given place and turn and whose handle goes up. The hand lies beside it, and the thumb
    /// along it, so that the tool can hang on the hand.
    /// </summary>
    public static StanceHand Around(float x, Vector3 tool, Quaternion turned, float along, Vector3 fingers, Vector3 elbow)
    {
        Vector3 handle = Vector3.Transform(Vector3.UnitY, turned);
        var side = new Vector3(x, 1f, 1f);
        Vector3 across = Turn.Normal((fingers * side) - (handle * Vector3.Dot(fingers * side, handle)));
        Vector3 beside = Vector3.Cross(handle, across) * (x * 0.034f);
        return new StanceHand(tool + (handle * along) + beside, across, handle, elbow * side) { Grip = 0.84f };
    }
}
