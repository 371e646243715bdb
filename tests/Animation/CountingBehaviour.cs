/*
 * Counts for each animator the entries that have no exit yet, summed over all its behaviours
 * because Open is static. A Then that isn't empty starts another fade from within the entry.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Tests;

public sealed class CountingBehaviour : StateBehaviour
{
    public static readonly Dictionary<Animator, int> Open = new();

    public string Then = "";

    public override void OnEntered(Animator animator, in StateInfo state)
    {
        Open[animator] = Open.GetValueOrDefault(animator) + 1;
        if (Then.Length > 0)
        {
            animator.CrossFade(Then, 0.1f);
        }
    }

    /// <summary>
    /// Reading the count throws if this animator was never entered.
    /// </summary>
    public override void OnLeft(Animator animator, in StateInfo state) => Open[animator]--;
}
