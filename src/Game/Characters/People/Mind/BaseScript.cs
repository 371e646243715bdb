using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Performance;

namespace Emberwold.Vantrel;

/// <summary>
/// The mind of a person who may fight. One <see cref="CustomAIBehaviour"/> at a time is current and says where to go; a cycle
/// of <see cref="cycleTime"/> asks it and sends the agent there, and a late handler lets it face and aim in every frame. On a
/// template the mind stands before the <see cref="AnimationScript"/> and the <see cref="GunScript"/>, which take their turn after
/// it. Links to the other parts that aren't authored are found on its own object.
/// </summary>
public sealed partial class BaseScript : Component, IMind, INPCStateSaver, INPCStateProvider, IBehaviourLevelChangeListener
{
    public GunScript gunScript = null!;
    public SoundScript audioScript = null!;
    public RotateToAimGunScript headLookScript = null!;
    public AnimationScript animationScript = null!;
    public CoverFinderScript coverFinderScript = null!;
    public HealthScript healthScript = null!;
    public ViewField dialogueViewField = null!;
    public NavmeshInterface navmeshInterfaceClass = null!;
    public TargetScript myTargetScript = null!;

    /// <summary>Seconds from one decision to the next.</summary>
    public float cycleTime = 0.2f;
    public float perfCycleTime = 2f;

    /// <summary>The distance level from which on he thinks less often.</summary>
    public float performantModeLevel = 3f;

    /// <summary>The post that he defends, moves to or wanders about.</summary>
    public Transform keyTransform = null!;

    public bool canSprint;

    /// <summary>Metres to where he is going from which on he sprints.</summary>
    public float distFromTargetToSprint = 25f;

    [RunTimeOnly] public LayerMask layerMask;
    [RunTimeOnly] public Transform myTransform = null!;

    private Action? think;
    private CapsuleCollider? constraint;

    public bool usePerformantMode { get; set; }

    public bool isSprinting { get; set; }

    /// <summary>Where his level put him. Who stands guard comes back there, wherever a fight has led him.</summary>
    public Vector3 Post { get; private set; }

    /// <summary>Where he looks there.</summary>
    public Vector3 PostDirection { get; private set; }

    public TargetScript TargetScript => myTargetScript;

    public Transform GetTranform() => myTransform;

    public NavmeshInterface GetAgent() => navmeshInterfaceClass;

    public Vector3 GetEyePos() => myTargetScript.eyeTransform.Position;

    public void UpdateBehaviour(float rating) => usePerformantMode = performantModeLevel <= rating;

    protected override void OnCreated()
    {
        myTransform = Transform;
        (Post, PostDirection) = (Transform.Position, Transform.Forward);
        gunScript = Find(gunScript);
        audioScript = Find(audioScript);
        headLookScript = Find(headLookScript);
        animationScript = Find(animationScript);
        coverFinderScript = Find(coverFinderScript);
        healthScript = Find(healthScript);
        myTargetScript = Find(myTargetScript);
        navmeshInterfaceClass = Find(navmeshInterfaceClass);
        if (navmeshInterfaceClass == null)
        {
            navmeshInterfaceClass = Entity.Add<NavmeshInterface>();
        }

        navmeshInterfaceClass.Initialize(Entity);
        navmeshInterfaceClass.agent.CrossesLinks = !canParkour;
        origAgentStoppingDist = navmeshInterfaceClass.GetStoppingDistance();
        idleSpeed = MathF.Min(idleSpeed, runSpeed);
        timeUntilNextDodge = timeBetweenLoSDodges * Chance.Share;
        headLookScript.IfExists()?.Deactivate();
    }

    protected override void OnEnabled()
    {
        UpdateManager.RegisterLateUpdateHandler(OnLateFrame);
        ShowBody(true);
        WatchForPlayer(true);
        StartRoutine(ControllerScript.pMode ? PerformanceAICycle() : AICycle());
    }

    protected override void OnDisabled()
    {
        UpdateManager.UnregisterLateUpdateHandler(OnLateFrame);
        WatchForPlayer(false);
        StopAllRoutines();
        BreakOff();
        ShowBody(Entity.IsActive);
    }

    protected override void OnStarted()
    {
        ControllerScript? register = ControllerScript.CurrentController;
        if (register == null)
        {
            ComponentEnabled = false;
            return;
        }

        layerMask = register.GetLayerMask;
        MakeConstraints();
        navmeshInterfaceClass.SetState(true);
        GetDefaultBehaviours();
    }

    /// <summary>What belongs to him but lies elsewhere, such as his body, goes with him.</summary>
    protected override void OnRemoved()
    {
        NPCSaver? saver = Entity.Get<NPCSaver>();
        for (int i = 0; saver != null && i < saver.RelatedTransformsCount; i++)
        {
            Transform related = saver.GetRelatedTransform(i);
            if (related != null)
            {
                Objects.Destroy(related.Entity);
            }
        }
    }

    private T Find<T>(T part)
        where T : Component
    {
        return part == null ? Entity.Get<T>()! : part;
    }

    /// <summary>The body lies elsewhere, and yet it comes and goes with him. That of a dead man stays.</summary>
    private void ShowBody(bool isShown)
    {
        Transform? body = animationScript == null ? null : animationScript.myAIBodyTransform;
        if (body != null && (healthScript == null || !healthScript.IsDead))
        {
            body.Entity.SetActive(isShown);
        }
    }

    /// <summary>One steps over who sleeps on the floor, and nobody is locked in by him.</summary>
    internal void MakeRoomAsleep()
    {
        if (constraint != null)
        {
            constraint.ComponentEnabled = !IsAsleep;
        }
    }

    /// <summary>What others bump into, and what doors and volumes know him by. Shots pass it and meet his limbs.</summary>
    private void MakeConstraints()
    {
        var constraints = new Entity("Constraints", Entity) { Layer = Layers.Find("NPC collider") };
        constraints.Add<RigidBody>().IsKinematic = true;
        CapsuleCollider capsule = constraints.Add<CapsuleCollider>();
        capsule.Radius = navmeshInterfaceClass.agent.Radius;
        capsule.Height = navmeshInterfaceClass.agent.Height;
        capsule.Center = new Vector3(0f, capsule.Height * 0.5f, 0f);
        constraints.Add<NPCIdProvider>().npc = NPC;
        constraint = capsule;
        MakeRoomAsleep();
    }

    private IEnumerator<Wait> AICycle()
    {
        yield return LevelChange.Settled;

        // Spreads the minds over the frames; they have all woken together.
        yield return Wait.Seconds(cycleTime * Chance.Share);
        while (IsLive)
        {
            Try(think ??= Think);

            // With long pauses between two thoughts, somebody at peace would walk past his seat.
            bool rests = usePerformantMode && idleBehaviour.IfExists() is not PeacefulBehaviour;
            yield return Wait.Seconds(rests ? perfCycleTime : cycleTime);
        }
    }

    /// <summary>The cycle for crowded levels: without blows, sprints and dodges.</summary>
    private IEnumerator<Wait> PerformanceAICycle()
    {
        yield return LevelChange.Settled;

        yield return Wait.Seconds(perfCycleTime * Chance.Share);
        while (IsLive)
        {
            Try(think ??= ThinkLittle);
            yield return Wait.Seconds(perfCycleTime);
        }
    }

    /// <summary>An error would end the cycle, and he would stand there for ever.</summary>
    private void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }

    private void Think()
    {
        isRestored = false;
        currentBehaviour.IfExists()?.AICycle();
        if (CanStrike)
        {
            StopSprinting();
            StartRoutine(AttackInMelee());
        }
        else if (canSprint && engaging && !HasOwnPace && IsFarFromGoal)
        {
            StartSprinting();
        }

        Act();
        if (HasOwnPace)
        {
            return;
        }

        if (targetTransform == null && !engaging)
        {
            StopSprinting();
        }
        else if (currentBehaviour == null || (engaging && !IsFarFromGoal))
        {
            StopSprinting();
            SetProperSpeed();
            Aim();
        }
    }

    private void ThinkLittle()
    {
        isRestored = false;
        currentBehaviour.IfExists()?.AICycle();
        if (targetTransform != null && engaging && !HasOwnPace)
        {
            Aim();
        }
        else
        {
            headLookScript.IfExists()?.Deactivate();
        }

        Act();
    }

    private void Act()
    {
        FreeGun();
        if (currentBehaviour != null && !inParkour)
        {
            navmeshInterfaceClass.SetDestination(currentBehaviour.TargetVector);
        }
    }

    private void OnLateFrame()
    {
        if (currentBehaviour == null)
        {
            canOverrideBehaviour = true;
            SetBehaviour();
        }
        else
        {
            currentBehaviour.EachFrame();
        }

        if (canParkour && !inParkour && navmeshInterfaceClass.OnNavmeshLink())
        {
            StartParkour();
        }

        RunDodgeTimer();
    }
}
