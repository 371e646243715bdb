/*
 * Makes one map marker from a prefab when first enabled, then shows or hides that same copy as the
 * component is switched on and off. If a control variable is set, a routine also looks at it at
 * intervals while the component is enabled.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Gives somebody a sign on map and compass, maybe only once one has heard of him. The dead keep theirs.</summary>
public sealed class NPCMarkerOwner : Component
{
    [Authored] private Sprite? normalImage;
    [Authored] private Sprite? deadImage;

    /// <summary>With a <see cref="Marker"/>.</summary>
    [Authored] private Entity markerPrefab = null!;
    [Authored] private MarkerType markerType;

    /// <summary>As long as this fact is false, the living character has no mark on maps.</summary>
    [Authored, Holds(typeof(BoolDatabaseVariable))] private DatabaseVaribleReference? controlVariable;
    /// <summary>
    /// Seconds between two looks at controlVariable, so with 2 a change reaches the marker up to
    /// about two seconds late.
    /// </summary>
    [Authored] private float updateRate = 2f;

    private NPC? npc;
    private Marker? marker;

    private bool IsDead => npc != null && npc.Target.IfExists() is { IsAlive: false };

    public IEnumerator<Wait> UpdateState()
    {
        // A random first wait keeps owners that are enabled together from all checking in the same
        // frame.
        yield return Wait.RealSeconds(Chance.Effects.Share);
        while (ComponentEnabled)
        {
            if (controlVariable!.Variable is not BoolDatabaseVariable variable)
            {
                Log.Error("There are no variable to control marker!", this);
            }
            else if (marker != null)
            {
                // Death outweighs the fact: with the variable false, a living character's marker
                // is off and a dead one's is on.
                marker.SetWanted(variable.value || IsDead);
            }

            yield return Wait.RealSeconds(updateRate);
        }
    }

    protected override void OnEnabled()
    {
        if (marker == null)
        {
            npc = Entity.GetInChildren<NPC>();
            marker = markerPrefab.Copy().Get<Marker>();
            if (npc != null)
            {
                marker.IfExists()?.InitMarker(markerType, npc, normalImage, deadImage);
            }
        }
        else
        {
            // Shown at once; where a variable controls it, the routine started below may hide it
            // again.
            marker.SetWanted(true);
        }

        EventManager.Instance.OnGameExit += StopAllRoutines;
        if (controlVariable is { IsSet: true })
        {
            StartRoutine(UpdateState());
        }
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnGameExit -= StopAllRoutines;
        if (marker != null && !IsDead)
        {
            marker.SetWanted(false);
        }
    }
}
