using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Holds while no more than so many characters of some kinds live in the level, variants of them included.</summary>
public sealed class MonstersOnMapCondition : ConditionBehaviour
{
    [Authored] private int count;
    [Authored] private List<NPCSaver> objectsToCheck = new();

    public override int Complexity => 1000;

    /// <summary>Somebody of two of the kinds counts once.</summary>
    public override bool IsSatisfied
    {
        get => NPCSaver.FindSavers(saver => objectsToCheck.Exists(saver.IsOf) && IDamagable.IsLiving(saver.Entity)) <= count;
    }
}
