/*
 * Keeps a list of the players inside a trigger volume and lets a routine hurt each of them at
 * random intervals. An entry starts the routine unless State already says Damage, and the routine
 * ends itself when it wakes to an empty list. Disabled is final: no entry counts after it.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Hurts the player from the moment he touches it, quickly and irregularly, until it is switched off for good.</summary>
public sealed class DamageField : Component
{
    private const float ShortestPause = 0.1f;
    private const float LongestPause = 0.5f;

    [Authored] private float damage = 1f;

    private readonly List<Player> targetList = new();
    private Collider? trigger;
    private Routine? work;

    public enum STATE
    {
        None = 0,
        Active = 1,

        /// <summary>The field is hurting somebody inside it.</summary>
        Damage = 2,
        Disabled = 3,
    }

    public STATE State { get; private set; }

    public bool Active => State is STATE.Active or STATE.Damage;

    public void Deactivate()
    {
        // The routine has to stop first, as its last step would otherwise set State back to
        // Active.
        StopRoutine(work);
        if (trigger != null)
        {
            trigger.ComponentEnabled = false;
        }

        State = STATE.Disabled;
    }

    protected override void OnCreated()
    {
        trigger = Entity.Get<Collider>();
        if (trigger != null)
        {
            trigger.IsTrigger = true;
        }

        Entity.Layer = zt_Layer.IgnoreRaycast;
    }

    /// <summary>
    /// A field that was deactivated before its start stays Disabled.
    /// </summary>
    protected override void OnStarted() => State = State == STATE.None ? STATE.Active : State;

    protected override void OnDisabled()
    {
        targetList.Clear();
        // Left at Damage, State would keep the next entry from starting a routine.
        State = State == STATE.Damage ? STATE.Active : State;
    }

    protected override void OnTriggerEntered(Collider other)
    {
        if (IsLive && State != STATE.Disabled && FindPlayer(other).IfExists() is { } player && !targetList.Contains(player))
        {
            targetList.Add(player);
            if (State != STATE.Damage)
            {
                work = StartRoutine(Hurt());
            }
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (FindPlayer(other).IfExists() is { } player)
        {
            targetList.Remove(player);
        }
    }

    private static Player? FindPlayer(Collider other)
    {
        return other.Entity.Layer == zt_Layer.LocalPlayer ? other.Entity.Get<Player>() : null;
    }

    private IEnumerator<Wait> Hurt()
    {
        State = STATE.Damage;
        // Checked only after a pause, so whoever leaves and returns within it is hurt by the same
        // routine, not by a second one.
        while (targetList.Count > 0)
        {
            // Counting down, a blow that takes its player off the list moves only entries that
            // have had their turn.
            for (int i = targetList.Count - 1; i >= 0; i--)
            {
                if (targetList[i] != null)
                {
                    targetList[i].DamageHandler.Damage(new DamageInfo(damage, Transform, DamageInfo.DamageType.KillZone));
                }
            }

            // With a damage of 1, pauses of 0.1 to 0.5 seconds come to roughly 2 to 10 points a
            // second.
            yield return Wait.Seconds(Chance.Between(ShortestPause, LongestPause));
        }

        State = STATE.Active;
    }
}
