using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <content>Taking parts out of a machine that stays.</content>
public partial class StateMachine
{
    /// <summary>
    /// Removes the parts that no other one refers to. What only they referred to goes with the next call.
    /// </summary>
    public void Collect()
    {
        objects.RemoveAll(static part => part == null);
        var referred = new HashSet<StateMachineObject>();
        foreach (StateMachineObject? part in objects)
        {
            part!.FindReferences(referred);
        }

        List<StateMachineObject?> unused = objects.FindAll(part => !IsNotCollectable(part) && !referred.Contains(part!));
        foreach (StateMachineObject? part in unused)
        {
            DestroyObject(part);
        }

        if (unused.Count > 0)
        {
            CallOnObjectCollected();
        }
    }

    /// <summary>Stays in the machine even when nothing refers to it.</summary>
    public virtual bool IsNotCollectable(StateMachineObject? part)
    {
        return part != null && (part == layersGroup || part == variablesGroup || part == stateMachineOwner || part.Owner != this);
    }

    public void DeleteObject(StateMachineObject? part)
    {
        DestroyObject(part);
        CallOnObjectCollected();
    }

    /// <summary>The lists keep a gap in its place until <see cref="CallOnObjectCollected"/>.</summary>
    public void DestroyObject(StateMachineObject? part)
    {
        if (part == null)
        {
            return;
        }

        Objects.DestroyNow(part);
        onObjectDeleted?.Raise(part);
        RaiseChanged(part);
    }

    /// <summary>Closes the gaps, and lets every part react that has lost its holder or its target.</summary>
    public void CallOnObjectCollected()
    {
        objects.RemoveAll(static part => part == null);
        foreach (StateMachineObject? part in objects.ToArray())
        {
            (part.IfExists() as IObjectsRemovedHandler)?.OnObjectsCollected();
        }
    }

    internal void RemoveFromStateMachine(StateMachineObject part) => objects.Remove(part);
}
