using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// On the body of a person: once he is dead, it alarms the first who comes into its volume and sees it. The volume begins
/// disabled, since the living alarm nobody.
/// </summary>
public sealed class AIIrritant : Component, IAiDeathHandler, INPCStateProvider
{
    [Authored] private float checkPerioud = 0.5f;

    private readonly List<TargetScript> targets = new();
    private bool isActive;
    private Collider? volume;
    private Routine? check;

    /// <summary>Called when he dies, and again when a save brings him back dead, which counts for nothing here.</summary>
    public void OnAiDied(bool isLoading)
    {
        if (!isLoading)
        {
            Activate();
        }
    }

    public void Activate() => SetActive(true);

    public object GetState() => new IrritantState { isActive = isActive };

    public IEnumerator<Wait> RestoreState(NPCStateSaver.State state)
    {
        if (state.GetState<IrritantState>() is { } saved)
        {
            SetActive(saved.isActive);
        }

        yield break;
    }

    protected override void OnCreated() => volume = Entity.Get<Collider>();

    protected override void OnTriggerEntered(Collider other)
    {
        TargetScript? target = other.Entity.GetInParents<TargetScript>();
        if (target != null && !targets.Contains(target))
        {
            targets.Add(target);
            check ??= StartRoutine(Check());
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        TargetScript? target = other.Entity.GetInParents<TargetScript>();
        if (target != null)
        {
            targets.Remove(target);
        }
    }

    private void SetActive(bool state)
    {
        isActive = state;
        if (volume != null)
        {
            volume.ComponentEnabled = state;
        }
    }

    private IEnumerator<Wait> Check()
    {
        yield return Wait.NextFrame;
        while (targets.Count > 0 && isActive)
        {
            targets.RemoveAll(static target => target == null || !target.myAIBaseScript.Exists());
            bool isSeen = false;
            foreach (TargetScript target in targets)
            {
                isSeen |= Alarm(target);
            }

            if (isSeen)
            {
                SetActive(false);
            }

            yield return Wait.Seconds(checkPerioud);
        }

        check = null;
    }

    /// <summary>True for who sees it, and for who fights: he knows already.</summary>
    private bool Alarm(TargetScript target)
    {
        IMind mind = target.myAIBaseScript!;
        if (!mind.IsEngaging && !target.CanSeePoint(Transform.Position))
        {
            return false;
        }

        if (!mind.IsEngaging && !mind.IsAlerted)
        {
            mind.CheckPlace(Transform.Position);
        }

        return true;
    }

    public sealed class IrritantState
    {
        public bool isActive;
    }
}
