/*
 * Collects the parts that an object refers to directly. Find reads each authored field, and Look
 * decides whether a value is a part, a list to go through, or a record to search by Find in turn.
 */
using System.Collections;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Follows the authored fields of a part, through records and lists, to the other parts that it refers to.</summary>
internal static class ReferenceWalk
{
    public static void Find(object holder, HashSet<StateMachineObject> found)
    {
        foreach (AuthoredField field in ClassInfo.Of(holder.GetType()).Fields)
        {
            Look(field.Info.GetValue(holder), found);
        }
    }

    private static void Look(object? value, HashSet<StateMachineObject> found)
    {
        switch (value.IfExists())
        {
            // Strings and other engine objects end the search, so it doesn't wander off into the
            // level.
            case null or string or EngineObject and not StateMachineObject:
                return;
            case StateMachineObject part:
                // A part is noted but not entered; for what it refers to in turn, Find must be
                // called on it.
                found.Add(part);
                return;
            case IList list:
                foreach (object? item in list)
                {
                    Look(item, found);
                }

                return;
        }

        // Numbers and other value types aren't searched, nor are game events.
        if (!value!.GetType().IsValueType && value is not GameEventBase)
        {
            Find(value, found);
        }
    }
}
