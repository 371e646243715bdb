/*
 * Does all its work in Init: gathers candidates through HasTime, picks one at random and starts
 * TalkWithSomeone on both minds. It then sets the behaviour to Wander, whether or not anybody was
 * found, since nothing else here would leave this part.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Looks for somebody near by who has time, and has both minds talk. Afterwards he wanders on.</summary>
public sealed class TalkToSomeoneSubBehaviour : SubBehaviour
{
    /// <summary>Metres to who is spoken to.</summary>
    public float talkMinRadius = 1.5f;
    public float talkMaxRadius = 10f;

    /// <summary>Seconds.</summary>
    public float minDialogueTime = 14f;
    public float maxDialogueType = 35f;

    /// <summary>
    /// Shared by all instances, so what it holds counts only within one Init. It is cleared even
    /// when no search follows, or somebody from an earlier search could be picked.
    /// </summary>
    private static readonly List<Target> targets = new();

    private Predicate<Target>? hasTime;

    public override void Init()
    {
        ControllerScript? register = ControllerScript.CurrentController;
        targets.Clear();
        if (register != null && Mind.CanTalk && Mind.canOverrideBehaviour)
        {
            register.GetCurrentTargetsInRange(null, targets, Here, talkMaxRadius, hasTime ??= HasTime);
        }

        if (targets.Count > 0)
        {
            var partner = (BaseScript)targets[Chance.Below(targets.Count)].targetScript.myAIBaseScript!;
            float time = Chance.Between(minDialogueTime, maxDialogueType);
            // Both get the same length, but only the leader counts it down, and his ending ends
            // the partner's talk too.
            TalkWithSomeone.Begin(Mind, partner, time, leads: true);
            TalkWithSomeone.Begin(partner, Mind, time, leads: false);
        }

        behaviour.TypeOfBehaviour = PeacefulBehaviour.BehaviourType.Wander;
    }

    private bool HasTime(Target target)
    {
        // The dice use the other's chanceToTalk, not his own, and are thrown anew for each
        // candidate that gets this far.
        return target.targetScript.myAIBaseScript.IfExists() is BaseScript other && other != Mind
            && other.Entity.Get<PeacefulBehaviour>() is { CanBeInterupted: true, wanderBehaviour: { } life }
            && Chance.Share <= life.chanceToTalk
            && other.CanTalk && other.canOverrideBehaviour
            && Vector3.DistanceSquared(other.Transform.Position, Here) > talkMinRadius * talkMinRadius
            && TargetScript.IsFriends(target.targetScript, Mind.myTargetScript);
    }
}
