using Emberwold.Engine;

namespace Emberwold;

public static class AnimatorExtension
{
    public static bool HasParameter(this Animator animator, int hash) => animator.HasParameter(hash);

    /// <summary>Sets a trigger if the controller has it, and tells whether it does.</summary>
    public static bool TrySetTrigger(this Animator animator, int hash)
    {
        if (!animator.HasParameter(hash))
        {
            return false;
        }

        animator.SetTrigger(hash);
        return true;
    }
}
