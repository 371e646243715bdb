using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Holds while no more than so many characters of some kinds live in the level, variants of them included.</summary>
public sealed class MonstersOnMapCondition : ConditionBehaviour
{
    [Authored] private int count;
    [Authored] private List<NPCSaver> objectsToCheck = new();

    public override int Complexity => 1000;

    public override bool IsSatisfied
    {
        get
        {
            int found = 0;
            foreach (NPCSaver template in objectsToCheck)
            {
                found += NPCSaver.FindSavers(saver => saver.IsOf(template) && IDamagable.IsLiving(saver.Entity));
                if (found > count)
                {
                    return false;
                }
            }

            return true;
        }
    }
}
