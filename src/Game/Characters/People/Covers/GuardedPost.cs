using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// The middle of a camp. Those of its side who are near and have no other post defend it: they take covers round it, and don't
/// run past their enemies. So it also holds for who comes later, or is made anew when his level begins again. Who only passes by
/// on his rounds over the land isn't held.
/// </summary>
public sealed class GuardedPost : Component
{
    private const float Pause = 1f;

    [Authored] private FractionReference side = new();
    [Authored] private float radius = 20f;

    /// <summary>One of the guards takes this way to attack from the side.</summary>
    [Authored] private Transform[] flankWay = [];

    /// <summary>From here another guard fires, so that the attacker keeps his head down.</summary>
    [Authored] private Transform? gunPlace;

    private readonly List<Target> guards = new();
    private BaseScript? flanker;
    private BaseScript? gunner;

    protected override void OnStarted() => StartRoutine(Appoint());

    private static bool IsOpen(BaseScript? holder) => holder == null || !holder.IsLive;

    private IEnumerator<Wait> Appoint()
    {
        while (true)
        {
            ControllerScript? register = ControllerScript.CurrentController;
            if (register != null)
            {
                register.GetCurrentTargetsInRange(null, guards, Transform.Position, radius);
                guards.ForEach(Appoint);
            }

            yield return Wait.Seconds(Pause);
        }
    }

    private void Appoint(Target guard)
    {
        if (guard.targetScript.myTeamID != side.Reference || guard.targetScript.Entity.Get<BaseScript>() is not { } mind
            || mind.myIdleBehaviour == BaseScript.IdleBehaviour.Wander)
        {
            return;
        }

        if (mind.keyTransform == null)
        {
            mind.keyTransform = Transform;
        }

        if (mind.keyTransform == Transform && !mind.engaging && mind.combatBehaviour is BattleBehaviour)
        {
            GiveDuty(mind);
        }
    }

    /// <summary>Gives a duty to one of the guards. Dead ones are replaced once the fight is over.</summary>
    private void GiveDuty(BaseScript mind)
    {
        if (flankWay.Length > 0 && IsOpen(flanker) && mind != gunner)
        {
            flanker = mind;
            mind.GetBehaviour<FlankBehaviour>().SetNodes(flankWay);
        }
        else if (gunPlace != null && IsOpen(gunner) && mind != flanker)
        {
            gunner = mind;
            mind.GetBehaviour<SuppressBehaviour>().SetTransformPos(gunPlace);
        }
    }
}
