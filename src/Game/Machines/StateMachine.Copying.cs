/*
 * Makes the copy of a machine that runs for one owner. Clone makes a blank machine, has
 * RestoreReferences fill it, sets the owner, and only then adds it to the static list that
 * InvokeEventGlobal goes by. Each part keeps the index of its original, which is how the copy
 * finds its own root groups. Parts that belong to another machine are shared, not copied.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <content>Copies that run.</content>
public partial class StateMachine
{
    /// <summary>A copy for one owner, with variables, nodes and timers of its own.</summary>
    public virtual StateMachine Clone(Entity? owner)
    {
        // Made from the runtime class, so a derived machine is copied as its own kind.
        var copy = (StateMachine)ClassInfo.Of(GetType()).Make();
        copy.Name = Name;
        copy.IsCreatedInRuntime = true;
        copy.writesToLog = writesToLog;
        copy.OnCloned(this);
        copy.RestoreReferences(this);
        // The owner variable is known only after RestoreReferences, which sets it through
        // TrySetAsStateMachineVariable.
        if (copy.stateMachineOwner != null)
        {
            copy.stateMachineOwner.Object = owner;
        }

        stateMachines.Add(copy);
        return copy;
    }

    /// <summary>Fills a blank machine with copies of another one's parts, each at the place of its original.</summary>
    public virtual void RestoreReferences(StateMachine original)
    {
        objects.Clear();
        objects.EnsureCapacity(original.objects.Count);
        OriginalID = original.OriginalID;
        var own = new List<StateMachineObject>(original.objects.Count);
        foreach (StateMachineObject? part in original.objects)
        {
            if (part != null && part.Owner == original)
            {
                own.Add(part);
            }
        }

        StateMachineObject[] copies = Objects.CopyAssets<StateMachineObject>([.. own]);
        // Runs over the copies only, while i runs over all places. For [a, null, lent, b] the
        // copies are those of a and b, so b takes copies[1] but lands at place 3 with OriginalID
        // 3.
        int next = 0;
        for (int i = 0; i < original.objects.Count; i++)
        {
            StateMachineObject? part = original.objects[i];
            if (part == null)
            {
                Log.Warning("Null object in the state machine " + i, original);
                // The gap is kept, or every later part would slip one place and FindCounterpart
                // would pick the wrong ones.
                objects.Add(null);
                continue;
            }

            if (part.Owner == original)
            {
                StateMachineObject copy = copies[next++];
                copy.Name = part.Name;
                copy.OriginalID = i;
                copy.Join(this);
                objects.Add(copy);
            }
            else
            {
                objects.Add(part);
            }

            if (part.IfExists() is Variable variable)
            {
                TrySetAsStateMachineVariable(variable, original, objects[i]!);
            }
        }

        layersGroup = FindCounterpart(original.layersGroup, original);
        variablesGroup = FindCounterpart(original.variablesGroup, original);
    }

    /// <summary>Lets a machine recognise those of its variables that it refers to itself.</summary>
    protected virtual void TrySetAsStateMachineVariable(Variable variable, StateMachine original, StateMachineObject created)
    {
        if (variable == original.stateMachineOwner)
        {
            stateMachineOwner = created as ObjectVariable;
        }
    }

    private T? FindCounterpart<T>(T? part, StateMachine original)
        where T : StateMachineObject
    {
        // Goes by place: the index in the original is read again in this copy. A part that the
        // original doesn't list has index -1, which gives null.
        return part == null ? null : GetObjectByID(original.GetObjectID(part)) as T;
    }
}
