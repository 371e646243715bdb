/*
 * Tells whether a transition's conditions hold, and finds one by a predicate, or null.
 */
using System;

namespace Emberwold.WorldMachine;

public interface IConditionalTransition
{
    bool IsSatisfied { get; }

    Condition? FindCondition(Predicate<Condition> fits);
}
