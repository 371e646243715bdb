using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Skeleton.</summary>
public abstract class CustomAIBehaviour : Component, IEnableAIHandler
{
    public BaseScript baseScript = null!;
    public GunScript gunScript = null!;
    public SoundScript soundScript = null!;
    public RotateToAimGunScript rotateToAimGunScript = null!;
    public CoverFinderScript coverFinderScript = null!;
    public Transform myTransform = null!;
    public LayerMask layerMask;
    public BehaviourLevel behaveLevel;

    private Vector3? targetVector;

    public enum BehaviourLevel
    {
        None = 0,
        Idle = 1,
        Combat = 2,
    }

    /// <summary>Where he is to go. The brain hands it to the agent once a cycle.</summary>
    public Vector3 TargetVector
    {
        get => targetVector ?? Transform.Position;
        set => targetVector = value;
    }

    public virtual void EnableAI() { }

    /// <summary>Finds the references. The brain calls it at every fetch, else the first frame does.</summary>
    public virtual void Initiate() { }

    public virtual void OnBehaviourStart() { }

    public virtual void AICycle() { }

    public virtual void EachFrame() { }

    public virtual void OnEndBehaviour() { }

    public void KillBehaviour() { }
}
