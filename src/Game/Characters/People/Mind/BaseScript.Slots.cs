using System;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>
/// Which behaviour is current: that of a slot, for peace or for a fight, or one that was put over them for a while. Of those some
/// are locked, and nothing but their own end makes room for another.
/// </content>
public sealed partial class BaseScript
{
    public AIType myAIType = AIType.Tactical;
    public IdleBehaviour myIdleBehaviour = IdleBehaviour.Wander;

    public enum AIType
    {
        Berserker = 0,
        Tactical = 1,
        Custom = 2,
        Skirmish = 3,
    }

    public enum IdleBehaviour
    {
        Search = 1,
        Patrol = 2,
        Wander = 3,
        MoveToTransform = 4,
        Custom = 5,
    }

    public enum AIBehaviour
    {
        GoToMoveTarget = 0,
        Cover = 1,
        Search = 2,
        Dodging = 3,
        Patrolling = 4,
        Wander = 5,
        UseDynamicObject = 6,
        InvestigateSound = 7,
        Custom = 8,
        MoveToTransform = 9,
        RunFromGrenade = 10,
        Skirmish = 11,
        Parkour = 12,
        Stagger = 13,
        ThrowGrenade = 14,
    }

    private CustomAIBehaviour? interrupted;

    /// <summary>A slot has been filled, or a fight has begun or ended, since somebody was interrupted.</summary>
    private bool hasToChoose;

    public CustomAIBehaviour? currentBehaviour { get; private set; }

    /// <summary>The behaviour in peace.</summary>
    public CustomAIBehaviour? idleBehaviour { get; private set; }

    /// <summary>The behaviour in a fight.</summary>
    public CustomAIBehaviour? combatBehaviour { get; private set; }

    /// <summary>Instead of both, where there is one.</summary>
    public CustomAIBehaviour? tacticalBehaviour { get; private set; }

    /// <summary>The current one isn't locked.</summary>
    public bool canOverrideBehaviour { get; private set; } = true;

    /// <summary>Something has been put over the slots since he was made.</summary>
    public bool usingOverrideBehaviour { get; private set; }

    public bool CanOverrideBehaviour => canOverrideBehaviour;

    public string BehaviourName => currentBehaviour == null ? "none" : currentBehaviour.GetType().Name;

    public bool IsStaggered => IsCurrentBehaviourOfType<Stagger>();

    /// <summary>Whether he is searching for an enemy.</summary>
    public bool IsAlerted => IsCurrentBehaviourOfType<AlertAndCheck>();

    /// <summary>He moves, or stands, as his reaction will have it.</summary>
    private bool HasOwnPace => isDodging || isMeleeing || currentBehaviour.IfExists() is { IsReaction: true };

    public bool IsCurrentBehaviourOfType<T>() => currentBehaviour.IfExists() is T;

    public void SetIdleBehaviour(CustomAIBehaviour? c)
    {
        idleBehaviour = c;
        ChooseIfFree();
    }

    public void SetCombatBehaviour(CustomAIBehaviour? c)
    {
        combatBehaviour = c;
        ChooseIfFree();
    }

    public void SetTacticalBehaviour(CustomAIBehaviour? c)
    {
        tacticalBehaviour = c;
        if (c != null)
        {
            StartEngage();
        }

        ChooseIfFree();
    }

    /// <summary>Ends the current behaviour for that of the right slot. With all slots empty it stays, ended.</summary>
    public void SetBehaviour()
    {
        SetProperSpeed();
        currentBehaviour.IfExists()?.OnEndBehaviour();
        CustomAIBehaviour? pick = tacticalBehaviour != null ? tacticalBehaviour
            : engaging && combatBehaviour != null ? combatBehaviour : idleBehaviour;
        if (pick != null)
        {
            SetCurrentBehaviour(pick);
        }
    }

    /// <summary>Puts a behaviour over the slots, unless the current one is locked. A locked one ends by itself.</summary>
    public void SetOverrideBehaviour(CustomAIBehaviour? behaviour, bool cantOverride)
    {
        if (!canOverrideBehaviour)
        {
            return;
        }

        usingOverrideBehaviour = true;
        currentBehaviour.IfExists()?.OnEndBehaviour();
        canOverrideBehaviour = !cantOverride;
        SetCurrentBehaviour(behaviour);
        behaviour.IfExists()?.OnBehaviourStart();
    }

    /// <summary>Goes on with what he was about, unless there is something else to do by now.</summary>
    public void Resume()
    {
        CustomAIBehaviour? former = interrupted;
        interrupted = null;
        if (former == null)
        {
            return;
        }

        if (currentBehaviour == null && !hasToChoose)
        {
            SetCurrentBehaviour(former);
        }
        else
        {
            former.OnEndBehaviour();
        }
    }

    public void KillOverrideBehaviour()
    {
        if (usingOverrideBehaviour)
        {
            currentBehaviour.IfExists()?.KillBehaviour();
        }
    }

    /// <summary>A behaviour calls this when it has ended itself; another one is chosen in the next frame.</summary>
    public void OnBehaviourDisabled(CustomAIBehaviour behaviour)
    {
        if (ReferenceEquals(behaviour, currentBehaviour))
        {
            currentBehaviour = null;
            canOverrideBehaviour = true;
        }
    }

    /// <summary>His behaviour of that class; he gets one if he has none.</summary>
    public CustomAIBehaviour? GetBehaviour(Type type)
    {
        if (!type.IsSubclassOf(typeof(CustomAIBehaviour)))
        {
            Log.Error("Behaviour should be inherited from CustomAIBehaviour", this);
            return null;
        }

        var behaviour = (CustomAIBehaviour)(Entity.Get(type) ?? Entity.Add(type));
        behaviour.Initiate();
        return behaviour;
    }

    public T GetBehaviour<T>()
        where T : CustomAIBehaviour
    {
        return (T)GetBehaviour(typeof(T))!;
    }

    public CustomAIBehaviour? GetNewBehaviour(AIBehaviour value)
    {
        Type? type = value switch
        {
            AIBehaviour.GoToMoveTarget => typeof(ChargeTarget),
            AIBehaviour.Cover => typeof(BattleBehaviour),
            AIBehaviour.Search => typeof(Search),
            AIBehaviour.Dodging => typeof(Dodge),
            AIBehaviour.Patrolling => typeof(Patrol),
            AIBehaviour.Wander => typeof(Wander),
            AIBehaviour.UseDynamicObject => typeof(DynamicObject),
            AIBehaviour.InvestigateSound => typeof(InvestigateSound),
            AIBehaviour.MoveToTransform => typeof(MoveToTransform),
            AIBehaviour.RunFromGrenade => typeof(RunAwayFromGrenade),
            AIBehaviour.Skirmish => typeof(Skirmish),
            AIBehaviour.Parkour => typeof(Parkour),
            AIBehaviour.Stagger => typeof(Stagger),
            AIBehaviour.ThrowGrenade => typeof(ThrowGrenade),
            _ => null,
        };
        if (type is not null)
        {
            return GetBehaviour(type);
        }

        Log.Error("Unknown behaviour " + value, this);
        return null;
    }

    private void SetCurrentBehaviour(CustomAIBehaviour? behaviour)
    {
        if (behaviour != currentBehaviour && behaviour != null)
        {
            MindLog.Note(this, behaviour.GetType().Name);
        }

        currentBehaviour = behaviour;
    }

    /// <summary>For a moment and locked. The present behaviour isn't ended: it waits for <see cref="Resume"/>.</summary>
    private void Interrupt(CustomAIBehaviour behaviour)
    {
        interrupted = currentBehaviour;
        hasToChoose = false;
        usingOverrideBehaviour = true;
        canOverrideBehaviour = false;
        SetCurrentBehaviour(behaviour);
        behaviour.OnBehaviourStart();
    }

    /// <summary>What a save has put over the slots stays while they are filled.</summary>
    private void ChooseIfFree()
    {
        if (canOverrideBehaviour && !isRestored)
        {
            SetBehaviour();
        }
        else
        {
            hasToChoose = true;
        }
    }

    /// <summary>A behaviour that has taken its slot by itself keeps it, whichever of the two began first.</summary>
    private void GetDefaultBehaviours()
    {
        if (combatBehaviour == null)
        {
            SetCombatBehaviour(GetCombatBehaviour());
        }

        if (idleBehaviour == null)
        {
            SetIdleBehaviour(GetIdleBehaviour());
        }
    }

    private CustomAIBehaviour? GetCombatBehaviour() => myAIType switch
    {
        AIType.Berserker => GetNewBehaviour(AIBehaviour.GoToMoveTarget),
        AIType.Tactical => GetNewBehaviour(AIBehaviour.Cover),
        AIType.Skirmish => GetNewBehaviour(AIBehaviour.Skirmish),
        _ => null,
    };

    private CustomAIBehaviour? GetIdleBehaviour() => myIdleBehaviour switch
    {
        IdleBehaviour.Search => GetNewBehaviour(AIBehaviour.Search),
        IdleBehaviour.Patrol => GetNewBehaviour(AIBehaviour.Patrolling),
        IdleBehaviour.Wander => GetNewBehaviour(AIBehaviour.Wander),
        IdleBehaviour.MoveToTransform => GetNewBehaviour(AIBehaviour.MoveToTransform),
        _ => null,
    };

    /// <summary>Who is switched off begins anew later, and holds no cover and no bench till then.</summary>
    private void BreakOff()
    {
        if (interrupted.IfExists() is { } waiting && waiting != idleBehaviour)
        {
            waiting.OnEndBehaviour();
        }

        interrupted = null;
        if (currentBehaviour.IfExists() is { } behaviour && behaviour != idleBehaviour)
        {
            behaviour.OnEndBehaviour();
            currentBehaviour = null;
            canOverrideBehaviour = true;
        }

        isMeleeing = false;
        isDodging = false;
        inParkour = false;
        dodgesAgainAt = 0.0;
    }
}
