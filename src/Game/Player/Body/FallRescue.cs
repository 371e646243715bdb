using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Brings the player back when he falls where no ground is left, whatever has let him through: he would fall for ever, and all
/// his saves with him.
/// </summary>
public sealed class FallRescue : Component
{
    /// <summary>Metres: above and below all that levels have.</summary>
    private const float Far = 2000f;

    /// <summary>Seconds of a fall before anybody looks.</summary>
    private const float Patience = 1f;

    /// <summary>Where he last stood in this level.</summary>
    private Vector3? ground;
    private float falling;

    protected override void OnFrame()
    {
        FPController body = Player.Instance!.FPController;
        if (SceneLoadManager.SplashScreenIsVisible || GlobalMapController.IsGlobalMapLevel)
        {
            ground = null;
            falling = 0f;
        }
        else if (body.Grounded)
        {
            ground = Transform.Position;
            falling = 0f;
        }
        else if ((falling += Time.Frame) > Patience)
        {
            falling = 0f;
            if (!HasGround(Transform.Position, out _) && FindWayBack() is { } place)
            {
                Log.Warning($"There is no ground below {Transform.Position}.", this);
                body.Stop();
                body.SetPosition(place);
            }
        }
    }

    private static bool HasGround(Vector3 place, out CastHit hit)
    {
        return Physics.RayCast(place, -Vector3.UnitY, Far, out hit, zt_Layer.Mask.ExternalBlockers, TriggerRule.Ignore);
    }

    /// <summary>A save may have been made in the fall: then what lies above him counts, or else an entrance.</summary>
    private Vector3? FindWayBack()
    {
        return (ground is { } stood && HasGround(stood + Vector3.UnitY, out _) ? ground : null)
            ?? (HasGround(Transform.Position with { Y = Far / 2f }, out CastHit hit) ? (Vector3?)hit.Point : null)
            ?? Objects.FindFirst<EntryPoint>().IfExists()?.Transform.Position;
    }
}
