/*
 * A named list of machine objects, some of which may be groups themselves, which makes the tree.
 * CreateSubObject has the owning machine make an object and then lists it here, whereas Add lists
 * one that exists. Searches go down recursively, so a group must never end up inside itself, or
 * they might not end. Once objects have been removed, OnObjectsCollected drops the dead entries.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Arranges parts of a machine into a tree.</summary>
public class Group : StateMachineObject, IObjectsRemovedHandler
{
    [Authored] private List<StateMachineObject> objects = new();
    [Authored] private string groupName = "Group";

    public string GroupName
    {
        get => groupName;
        set => groupName = string.IsNullOrEmpty(value) ? "Group" : value;
    }

    public IReadOnlyList<StateMachineObject> Members => objects;

    /// <summary>
    /// A group without an owner counts as a root too.
    /// </summary>
    public bool IsRoot => Owner == null || Owner.LayersRoot == this || Owner.VariablesRoot == this;

    public bool Contains(StateMachineObject sought, bool includeChildren)
    {
        foreach (StateMachineObject member in objects)
        {
            // Compares by identity, and goes into inner groups only if asked; the first match ends
            // the search.
            if (ReferenceEquals(member, sought) || (includeChildren && member is Group && ((Group)member).Contains(sought, true)))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The names of the groups down to the one that holds the object: "Root/Doors". None for what isn't here.</summary>
    public string? GetObjectPath(StateMachineObject sought)
    {
        // Direct members are tried first, then each inner group in order. For a door in "Doors"
        // inside "Root", the inner call returns "Doors" and this one makes it "Root/Doors".
        if (Contains(sought, includeChildren: false))
        {
            return groupName;
        }

        foreach (StateMachineObject member in objects)
        {
            if (member.IfExists() is Group inner && inner.GetObjectPath(sought) is { } path)
            {
                return groupName + "/" + path;
            }
        }

        return null;
    }

    /// <summary>
    /// A plain group takes only groups; a derived one overrides this to take other parts, and
    /// CreateSubObject follows it.
    /// </summary>
    public virtual bool CanBeAdded(Type type) => typeof(Group).IsAssignableFrom(type);

    public T? CreateSubObject<T>()
        where T : StateMachineObject
    {
        return CreateSubObject(typeof(T)) as T;
    }

    public virtual StateMachineObject? CreateSubObject(Type type)
    {
        // Asked before anything is made, so a refused type leaves no stray object in the machine.
        if (!CanBeAdded(type))
        {
            Log.Error($"{type.Name} can't be added to group {GetType().Name}", this);
            return null;
        }

        StateMachineObject? made = Owner!.CreateStateMachineObject(type);
        if (made != null)
        {
            objects.Add(made);
        }

        return made;
    }

    /// <summary>Takes in what is in the machine already.</summary>
    internal void Add(StateMachineObject member) => objects.Add(member);

    public virtual void OnObjectsCollected() => objects.RemoveAll(static member => member == null);
}
