using Emberwold.Engine;

namespace Emberwold;

/// <summary>Draws a whole number below a bound in every frame of its state, for what comes after it.</summary>
public sealed class GenerateRandomIntStateMachineBehaviour : StateBehaviour
{
    [Authored] private int max = 5;
    [Authored] private string intName = "";

    public override void OnUpdated(Animator animator, in StateInfo state)
    {
        animator.SetInt(intName, Chance.Effects.Below(max));
    }
}
