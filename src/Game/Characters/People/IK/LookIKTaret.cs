using Emberwold.Engine;

namespace Emberwold;

/// <summary>What somebody looks at, and how much head and trunk turn to it.</summary>
public sealed class LookIKTaret
{
    public Transform? lookAtPosition;
    public float weight;
    public float headWeight;
    public float bodyWeight;

    public void SetToAnimator(Animator? animator, float additionalWeight)
    {
        if (animator != null && lookAtPosition != null)
        {
            animator.SetLookAt(
                lookAtPosition.Position, weight * additionalWeight, bodyWeight * additionalWeight, headWeight * additionalWeight);
        }
    }
}
