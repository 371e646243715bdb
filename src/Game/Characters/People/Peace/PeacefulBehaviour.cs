using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// The life of a person whom nobody threatens, and his mind's idle behaviour. It does nothing by itself: one of its parts is
/// current, they hand over to one another, and world machines set them. A part that isn't wanted is null.
/// </summary>
public sealed class PeacefulBehaviour : CustomAIBehaviour, INPCStateSaver, INPCStateProvider
{
    /// <summary>Switches the whole behaviour off: he does nothing.</summary>
    public bool turnedOff;

    /// <summary>What he does when the level begins.</summary>
    [Authored] private BehaviourType behaviourType;

    public WanderBehaviour? wanderBehaviour = new();
    public UseDynamicObjectSubBehaviour? useObject = new();
    public TalkToSomeoneSubBehaviour? talkToSomeone = new();
    public StayStill? stayStill = new();
    public MoveToPoint? moveToPoint = new();
    public AlertBehaviour? alertBehaviour = new();
    public GoawayBehaviour? goawayBehaviour = new();

    /// <summary>The mind has come to it for the first time.</summary>
    private bool isInitialized;

    /// <summary>
    /// His task came behind the loading screen while he still slept, so he begins it where it is. Else a player who left by night
    /// and comes by day would see all houses empty themselves.
    /// </summary>
    private bool hasOverslept;

    public PeacefulBehaviour()
    {
        behaveLevel = BehaviourLevel.Idle;
    }

    public enum BehaviourType
    {
        Wander = 0,
        UseDynamicObject = 1,
        Talk = 2,
        StayStill = 3,
        MoveToPoint = 4,
        Alert = 5,
        Goaway = 6,
    }

    string INPCStateSaver.Tag => "Peace";

    object INPCStateSaver.SaveInfo => GetState();

    /// <summary>Setting what is current already changes nothing.</summary>
    public BehaviourType TypeOfBehaviour
    {
        get => behaviourType;
        set
        {
            if (baseScript == null)
            {
                behaviourType = value; // his level has him switched off, and he has never lived
            }
            else if (value != behaviourType)
            {
                Behaviour?.Finish();
                behaviourType = value;
                SubBehaviour? next = Behaviour;
                next?.Init();
                next?.OnSet();
            }
        }
    }

    public SubBehaviour? Behaviour => GetBehaviour(behaviourType);

    /// <summary>Whether other people may talk to him now.</summary>
    public bool CanBeInterupted => Behaviour is null || Behaviour.CanBeInterupted();

    private bool IsAsleep => turnedOff || SceneLoadManager.Instance.LevelLoading;

    public SubBehaviour? GetBehaviour(BehaviourType type)
    {
        SubBehaviour? found = type switch
        {
            BehaviourType.Wander => wanderBehaviour,
            BehaviourType.UseDynamicObject => useObject,
            BehaviourType.Talk => talkToSomeone,
            BehaviourType.StayStill => stayStill,
            BehaviourType.MoveToPoint => moveToPoint,
            BehaviourType.Alert => alertBehaviour,
            BehaviourType.Goaway => goawayBehaviour,
            _ => null,
        };
        if (found is not null)
        {
            found.behaviour = this;
        }

        return found;
    }

    /// <summary>The player has slept for hours. Whoever had somewhere to go meanwhile is there, and not on his way.</summary>
    public static void LetHoursPass()
    {
        foreach (PeacefulBehaviour life in Objects.FindAll<PeacefulBehaviour>())
        {
            BaseScript mind = life.baseScript;
            if (mind != null && life.IsLive && !life.turnedOff && !mind.engaging && !mind.IsAlerted)
            {
                life.Behaviour?.BeThere();
            }
        }
    }

    /// <summary>By name, for events that content wires.</summary>
    public void SetBehaviour(string type) => Order(Enum.Parse<BehaviourType>(type, ignoreCase: true));

    /// <summary>Somebody wants him to do that now: he gets up from his bench, and begins anew what he does already.</summary>
    public void Order(BehaviourType type)
    {
        if (type == behaviourType && baseScript != null)
        {
            Behaviour?.Finish();
            Behaviour?.Init();
        }

        TypeOfBehaviour = type;
        hasOverslept = baseScript != null && baseScript.IsAsleep && SceneLoadManager.SplashScreenIsVisible;
        if (baseScript != null && !baseScript.engaging && baseScript.currentBehaviour != this)
        {
            baseScript.KillOverrideBehaviour();
        }
    }

    /// <summary>The slot has been chosen for the first time, or again.</summary>
    public override void EachFrame()
    {
        if (IsAsleep)
        {
            return;
        }

        if (!isInitialized)
        {
            isInitialized = true;
            Behaviour?.Init();
        }

        if (hasOverslept && SceneLoadManager.SplashScreenIsVisible)
        {
            Behaviour?.BeThere();
        }

        hasOverslept = false;
        Behaviour?.Update();
    }

    public override void AICycle()
    {
        if (isInitialized && !IsAsleep)
        {
            Behaviour?.AICycle();
        }
    }

    public override void OnEndBehaviour()
    {
        if (isInitialized && !IsAsleep)
        {
            Behaviour?.Finish();
            isInitialized = false;
        }
    }

    public object GetState()
    {
        var data = new Data { behaviourType = behaviourType };
        foreach (BehaviourType type in Data.Order)
        {
            if (GetBehaviour(type)?.State is { } state)
            {
                data.states.Add(state);
            }
        }

        return data;
    }

    public IEnumerator<Wait> RestoreState(NPCStateSaver.State state)
    {
        if (state.GetState<Data>() is { } saved)
        {
            Restore(saved);
        }

        yield break;
    }

    /// <summary>Settings that an old save doesn't have stay as they are.</summary>
    public void Restore(object obj)
    {
        if (obj is not Data data)
        {
            return;
        }

        FindReferences();
        int next = 0;
        foreach (BehaviourType type in Data.Order)
        {
            if (next < data.states.Count && GetBehaviour(type) is { State: not null } part)
            {
                part.Load(data.states[next++]);
            }
        }

        TypeOfBehaviour = data.behaviourType;
    }

    protected override void OnCreated()
    {
        FindReferences();
        foreach (BehaviourType type in Data.Order)
        {
            GetBehaviour(type)?.Awake();
        }
    }

    [SavedAs("PeacefulBehaviour.Data")]
    public sealed class Data
    {
        /// <summary>The order of the states below; for good.</summary>
        internal static readonly BehaviourType[] Order =
        [
            BehaviourType.Wander, BehaviourType.UseDynamicObject, BehaviourType.Talk, BehaviourType.StayStill,
            BehaviourType.MoveToPoint, BehaviourType.Alert, BehaviourType.Goaway,
        ];

        public BehaviourType behaviourType;
        public List<string> states = new();
    }
}
