using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// Any part of a machine, which holds them all in one list. Parts refer to one another by plain fields; a copy of the machine
/// has copies of the parts at the same places.
/// </summary>
public abstract class StateMachineObject : DataAsset
{
    [Authored] private string objectGUID = "";

    private GameEvent<StateMachineObject>? onChanged;
    private StateMachine? owner;

    /// <summary>Stays for good and is the same in all copies: logs and saves name things by it.</summary>
    public string GUID
    {
        get => objectGUID;
        internal set => objectGUID = value;
    }

    /// <summary>The place in the list of the machine that this was copied from, or -1.</summary>
    public int OriginalID { get; internal set; } = -1;

    /// <summary>Whether this part belongs to a running machine, and not to the one that a file describes.</summary>
    public bool IsInstance => OriginalID != -1 || IsCreatedInRuntime;

    public int ID => owner == null ? -1 : owner.GetObjectID(this);

    /// <summary>Leaves the list of the machine before. Only the new machine itself puts it into its own.</summary>
    public StateMachine? Owner
    {
        get => owner;
        set
        {
            if (owner != null)
            {
                owner.RemoveFromStateMachine(this);
            }

            owner = value;
        }
    }

    /// <summary>Most parts are never listened to, so the event is made for the first listener.</summary>
    public GameEvent<StateMachineObject> OnChanged => onChanged ??= new GameEvent<StateMachineObject>();

    internal bool IsCreatedInRuntime { get; set; }

    /// <summary>The machine of a part hears of it as well.</summary>
    public void NotifyOnChanged()
    {
        onChanged?.Raise(this);
        if (owner != null)
        {
            owner.Forward(this);
        }
    }

    public virtual void OnCloned(StateMachineObject original) => objectGUID = original.objectGUID;

    /// <summary>Adds every part of a machine that the fields of this one lead to.</summary>
    public virtual void FindReferences(HashSet<StateMachineObject> references) => ReferenceWalk.Find(this, references);

    public virtual void Delete()
    {
        if (owner == null)
        {
            Objects.Destroy(this);
        }
        else
        {
            owner.DeleteObject(this);
        }
    }

    /// <summary>A copy joins its machine without leaving any other.</summary>
    internal void Join(StateMachine machine) => owner = machine;

    private protected void RaiseChanged(StateMachineObject changed) => onChanged?.Raise(changed);

    /// <summary>The first part of the machine that claims this one. It is searched until found, and then known.</summary>
    private protected T? FindHolder<T>(ref T? known, Func<T, StateMachineObject, bool> claims)
        where T : StateMachineObject
    {
        if (known == null && owner != null)
        {
            known = owner.FindHolder(this, claims);
        }

        return known;
    }
}
