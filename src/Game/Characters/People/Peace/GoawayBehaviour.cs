/*
 * Steers a person away from the player for three seconds of game time and then hands over to
 * wandering; Init restarts the countdown, and Update keeps the goal three metres ahead of him.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Goes some steps away from the player, and doesn't let himself be stopped.</summary>
public sealed class GoawayBehaviour : SubBehaviour
{
    private const float Seconds = 3f;
    private const float Ahead = 3f;

    private float timePassed;

    public override void Init()
    {
        timePassed = Seconds;
        Mind.SetProperSpeed();
        Ways.IsStopped = false;
    }

    public override void Update()
    {
        Player? player = Player.Instance;
        Vector3 way = player == null ? default : (Here - player.Transform.Position) with { Y = 0f };
        // Without a player, or with one exactly above or below, the way is zero and normalizing it
        // would give NaN, so the former goal stays.
        if (way != default)
        {
            behaviour.TargetVector = Here + (Vector3.Normalize(way) * Ahead);
        }

        timePassed -= Time.Frame;
        if (timePassed <= 0f)
        {
            behaviour.TypeOfBehaviour = PeacefulBehaviour.BehaviourType.Wander;
        }
    }

    public override bool CanBeInterupted() => false;
}
