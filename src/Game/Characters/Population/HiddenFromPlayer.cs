using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Population;

/// <summary>Holds where the player doesn't look, or can't see for what stands between: nobody appears before his eyes.</summary>
public sealed class HiddenFromPlayer : ConditionBehaviour
{
    private const int Scenery = 1;

    /// <summary>The cosine of the angle within which he sees, with some to spare.</summary>
    private const float WidestView = 0.5f;

    /// <summary>How high whoever appears here stands.</summary>
    [Authored] private float height = 1f;

    public override int Complexity => 200;

    public override bool IsSatisfied => IsHidden(Transform.Position + new Vector3(0f, height, 0f));

    public static bool IsHidden(Vector3 top)
    {
        if (Player.Instance == null)
        {
            return false;
        }

        Transform eyes = Player.Instance.FPCamera.Transform;
        Vector3 way = Vector3.Normalize(top - eyes.Position);
        return Vector3.Dot(way, eyes.Forward) < WidestView
            || Physics.LineCast(eyes.Position, top, out _, Scenery, TriggerRule.Ignore);
    }
}
