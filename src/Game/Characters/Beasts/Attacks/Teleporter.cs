/*
 * Makes a monster leap behind the prey that its visual sensor sees, in a loop that starts when the
 * component is enabled. The sensor's events only set or clear the shared prey field; the routine
 * polls it each frame and reads it again after the warning time. Destruction switches the
 * component off, and its shutdown removes the listeners, forgets the prey and ends the routine.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Sensors;

namespace Emberwold;

/// <summary>Puts a monster behind whomever its eyes have in sight for long enough. For makers of levels: see BeastYard.</summary>
public sealed class Teleporter : Component
{
    /// <summary>Seconds from the first sight to the leap.</summary>
    [Authored] private float teleportTime = 3f;

    /// <summary>Metres behind the prey.</summary>
    [Authored] private float teleportDistance = 2f;

    /// <summary>Seconds between two tries.</summary>
    [Authored] private float minTeleportationDelay = 40f;
    /// <summary>
    /// Raised before the wait, so it also comes when no leap follows.
    /// </summary>
    [Authored] private GameEvent onTeleport = new();
    [Authored] private GameEvent onTeleportEnd = new();

    private VisualSensor? visualSensor;
    private Destructable? destructable;
    private VisualSensorDataProvider? provider;

    /// <summary>
    /// Looks for mesh within 1 of the spot behind the prey, in any area since mask -1 has all bits
    /// set; false without a mesh.
    /// </summary>
    public bool CanTeleport(SensorDataProvider dataProvider)
    {
        NavMesh? mesh = Entity.World.GetSystem<NavigationSystem>().GetMesh(Entity.Get<NavigationAgent>()!.Kind);
        return mesh is not null && mesh.FindNearest(FindSpot(dataProvider), 1f, -1, out _);
    }

    protected override void OnEnabled()
    {
        visualSensor = Entity.GetInChildren<VisualSensor>();
        destructable = Entity.Get<Destructable>();
        if (visualSensor != null)
        {
            visualSensor.OnBecomeVisible.Add(Notice);
            visualSensor.OnBecomeInvisible.Add(Lose);
        }

        if (destructable != null)
        {
            destructable.OnDestroyed.Add(Die);
        }

        StartRoutine(Teleport());
    }

    protected override void OnDisabled()
    {
        if (visualSensor != null)
        {
            visualSensor.OnBecomeVisible.Remove(Notice);
            visualSensor.OnBecomeInvisible.Remove(Lose);
        }

        if (destructable != null)
        {
            destructable.OnDestroyed.Remove(Die);
        }

        provider = null;
        StopAllRoutines();
    }

    private void Notice(VisualSensorDataProvider seen) => provider = seen;

    /// <summary>
    /// Clears only the current prey: when A and then B were seen, losing A keeps B.
    /// </summary>
    private void Lose(VisualSensorDataProvider hidden) => provider = provider == hidden ? null : provider;

    private void Die(DecorationDamage damage) => ComponentEnabled = false;

    private Vector3 FindSpot(SensorDataProvider prey) => prey.Transform.Position - (prey.Transform.Forward * teleportDistance);

    private IEnumerator<Wait> Teleport()
    {
        while (true)
        {
            while (provider == null)
            {
                yield return Wait.NextFrame;
            }

            onTeleport.Raise();
            yield return Wait.Seconds(teleportTime);
            // Prey lost during the wait cancels the try without costing the long delay.
            if (provider == null)
            {
                yield return Wait.NextFrame;
                continue;
            }

            if (CanTeleport(provider))
            {
                Entity.Get<NavigationAgent>()!.Warp(FindSpot(provider));
                // Aims after the warp, from the new place, and at its own height so that it
                // doesn't tilt.
                Transform.LookAt(provider.Transform.Position with { Y = Transform.Position.Y });
                onTeleportEnd.Raise();
            }

            // A refused spot costs this delay too: by default, warnings come at least 43 seconds
            // apart.
            yield return Wait.Seconds(minTeleportationDelay);
        }
    }
}
