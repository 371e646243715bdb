using Emberwold.Engine;

namespace Emberwold;

/// <summary>Draws a number for the animation whenever its state begins.</summary>
public sealed class Randomize : StateBehaviour
{
    [Authored] private string parameter = "";
    [Authored] private float minValue;
    [Authored] private float maxValue;

    /// <summary>A whole number, which is below the upper bound.</summary>
    [Authored] private bool useInteger;

    public override void OnEntered(Animator animator, in StateInfo state)
    {
        if (useInteger)
        {
            animator.SetInt(parameter, Chance.Effects.Between((int)minValue, (int)maxValue));
        }
        else
        {
            animator.SetFloat(parameter, Chance.Effects.Between(minValue, maxValue));
        }
    }
}
