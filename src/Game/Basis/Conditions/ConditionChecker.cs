using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Tests all conditions of an object together. They hold when every one of an alternative does; <see cref="Or"/> components
/// part the alternatives. An object without conditions is always satisfied. No condition may ask for another check.
/// </summary>
public static class ConditionChecker
{
    private static readonly List<ConditionalPart> conditions = new();

    /// <summary>Conditions on a collider count only when one is given.</summary>
    public static bool IsSatisfied(Entity holder, Collider? other)
    {
        conditions.Clear();
        holder.GetAll(conditions);
        SortAlternatives();
        bool holds = true;
        for (int i = 0; i < conditions.Count; i++)
        {
            ConditionalPart part = conditions[i];
            if (part is Or)
            {
                // Without conditions behind it, it doesn't begin an alternative.
                if (holds || i == conditions.Count - 1)
                {
                    return holds;
                }

                holds = true;
            }
            else if (holds)
            {
                holds = part.IfExists() switch
                {
                    ConditionBehaviour condition => condition.IsSatisfied,
                    TriggerCondition condition when other != null => condition.IsMatch(other),
                    _ => true,
                };
            }
        }

        return holds;
    }

    /// <summary>Puts the cheap tests of each alternative first.</summary>
    private static void SortAlternatives()
    {
        for (int i = 1; i < conditions.Count; i++)
        {
            ConditionalPart part = conditions[i];
            int place = i;
            while (part is not Or && place > 0 && conditions[place - 1] is not Or
                && conditions[place - 1].Complexity > part.Complexity)
            {
                conditions[place] = conditions[place - 1];
                place--;
            }

            conditions[place] = part;
        }
    }
}
