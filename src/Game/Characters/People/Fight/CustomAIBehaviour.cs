using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Something that a person does. His <see cref="BaseScript"/> lets one at a time be current: it then asks its cycle where to go,
/// calls it in every frame, and tells it when another takes its place. What begins when it is put over the others belongs into
/// <see cref="OnBehaviourStart"/>: a slot's behaviour only goes on.
/// </summary>
public abstract class CustomAIBehaviour : Component, IEnableAIHandler
{
    /// <summary>The slot that it takes by itself.</summary>
    public BehaviourLevel behaveLevel;

    [RunTimeOnly] public BaseScript baseScript = null!;
    [RunTimeOnly] public GunScript gunScript = null!;
    [RunTimeOnly] public SoundScript soundScript = null!;
    [RunTimeOnly] public RotateToAimGunScript rotateToAimGunScript = null!;
    [RunTimeOnly] public CoverFinderScript coverFinderScript = null!;
    [RunTimeOnly] public Transform myTransform = null!;
    [RunTimeOnly] public LayerMask layerMask;

    private Vector3? targetVector;

    public enum BehaviourLevel
    {
        None = 0,
        Idle = 1,
        Combat = 2,
    }

    /// <summary>Where he is to go. The brain hands it to the agent once a cycle. Until it is set, he stays.</summary>
    public Vector3 TargetVector
    {
        get => targetVector ?? Transform.Position;
        set => targetVector = value;
    }

    /// <summary>Whether the behaviour is a short reaction, which ends by itself and sets speed and aim while it lasts.</summary>
    public virtual bool IsReaction => false;

    public void EnableAI() => FindReferences();

    public void FindReferences()
    {
        baseScript = Entity.Get<BaseScript>()!;
        if (baseScript != null)
        {
            gunScript = baseScript.gunScript;
            soundScript = baseScript.audioScript;
            rotateToAimGunScript = baseScript.headLookScript;
            coverFinderScript = baseScript.coverFinderScript;
            myTransform = baseScript.myTransform;
        }

        ControllerScript? register = ControllerScript.CurrentController;
        layerMask = register == null ? LayerMask.None : register.GetLayerMask;
    }

    /// <summary>The brain calls it whenever it fetches the behaviour, and the first frame does.</summary>
    public virtual void Initiate()
    {
        if (baseScript == null)
        {
            FindReferences();
        }
    }

    /// <summary>Called when the behaviour overrides those of the slots.</summary>
    public virtual void OnBehaviourStart()
    {
    }

    public virtual void AICycle()
    {
    }

    public virtual void EachFrame()
    {
    }

    /// <summary>Called when another behaviour takes over or this one has ended itself. It may be called twice.</summary>
    public virtual void OnEndBehaviour()
    {
    }

    public void KillBehaviour()
    {
        baseScript.OnBehaviourDisabled(this);
        OnEndBehaviour();
    }

    protected override void OnStarted()
    {
        Initiate();
        if (behaveLevel == BehaviourLevel.Combat)
        {
            baseScript.SetCombatBehaviour(this);
        }
        else if (behaveLevel == BehaviourLevel.Idle)
        {
            baseScript.SetIdleBehaviour(this);
        }
    }

    protected bool IsBlocked(Vector3 from, Vector3 to) => Physics.LineCast(from, to, out _, layerMask, TriggerRule.Ignore);
}
