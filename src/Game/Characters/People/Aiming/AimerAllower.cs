using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// On a state of an animator during which the weapon isn't aimed, or, turned round, one that takes such a ban back. He aims only
/// while all present states together allow it.
/// </summary>
public sealed class AimerAllower : StateBehaviour
{
    /// <summary>Allows instead of forbidding.</summary>
    public bool forward = true;

    /// <summary>How fast the weapon then comes to its target, or leaves it: parts of the way in a second.</summary>
    public float enterSpeed = 3f;
    public float exitSpeed = 3f;

    public override void OnEntered(Animator animator, in StateInfo state) => Tell(animator, forward);

    public override void OnLeft(Animator animator, in StateInfo state) => Tell(animator, !forward);

    private void Tell(Animator animator, bool allows)
    {
        if (animator.Entity.Get<Aimer>() is { } aimer)
        {
            aimer.Allowed = allows;
            aimer.TotalWeightChangeSpeed = allows ? enterSpeed : exitSpeed;
        }
    }
}
