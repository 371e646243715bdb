using Emberwold.Engine;

namespace Emberwold;

/// <summary>Where a hand or foot has to be and where its joint points, with how much each counts.</summary>
public sealed class IKTarget
{
    public Transform? target;
    public float rotationWeight;
    public float positionWeight;

    /// <summary>The elbow or knee bends towards it.</summary>
    public Transform? hint;
    public float hintPositionWeight;

    public void SetToAnimator(Limb limb, Animator? animator, float weight)
    {
        if (target == null || animator == null)
        {
            return;
        }

        animator.SetGoal(limb, target.Position, positionWeight * weight);
        animator.SetGoal(limb, target.Rotation, rotationWeight * weight);
        if (hint != null)
        {
            animator.SetHint(limb, hint.Position, hintPositionWeight * weight);
        }
    }

    /// <summary>The same for other transforms, which are put to where these are below their own parents.</summary>
    public IKTarget CloneWithDifferentTransforms(Transform? target, Transform? hint)
    {
        if (target != null && this.target != null)
        {
            target.SetLocalPose(this.target.LocalPosition, this.target.LocalRotation);
        }

        if (hint != null && this.hint != null)
        {
            hint.LocalPosition = this.hint.LocalPosition;
        }

        return new IKTarget
        {
            target = target,
            hint = hint,
            positionWeight = positionWeight,
            rotationWeight = rotationWeight,
            hintPositionWeight = hintPositionWeight,
        };
    }
}
