/*
 * Keeps a list rather than a hash set, so that values have an order and an index; uniqueness rests
 * on Add, which searches the whole list first.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Values without doubles, in the order in which they came.</summary>
public abstract class DatabaseSet<T> : WorldMachineDatabaseVariable, ICountProvider
{
    /// <summary>
    /// Derived classes fill it directly when they copy, which skips the check in Add; that holds
    /// because the source has no doubles.
    /// </summary>
    [Authored] private protected List<T> set = new();

    public int Count => set.Count;

    public T this[int index] => set[index];

    public bool Contains(T val) => set.Contains(val);

    public void Add(T val)
    {
        if (!set.Contains(val))
        {
            set.Add(val);
        }
    }

    /// <summary>
    /// Removing a value that isn't there does nothing.
    /// </summary>
    public void Remove(T val) => set.Remove(val);

    internal void Change(T val, SetChange change)
    {
        switch (change)
        {
            case SetChange.Add:
                Add(val);
                break;
            case SetChange.Remove:
                Remove(val);
                break;
            default:
                Log.Error("Unknown change type " + change);
                break;
        }
    }
}
