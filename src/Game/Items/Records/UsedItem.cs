using System;
using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>An item that is used up, one unit at a time, and can lie in a quick slot.</summary>
public abstract class UsedItem : StackableItem
{
    public const int NoSlot = -1;

    /// <summary>The quick slot that the item lies in. Stored with it.</summary>
    public int currentSlot = NoSlot;

    /// <summary>Called after each use.</summary>
    public Action? OnUseItem { get; set; }

    /// <summary>Takes one unit away. Whoever calls this removes what is empty.</summary>
    public void UseItem()
    {
        Count--;
        OnUseItem?.Invoke();
    }

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@CurrentSlot", currentSlot));
        return parameters;
    }

    protected override BaseItem Clone()
    {
        var copy = (UsedItem)base.Clone();
        copy.OnUseItem = null;
        return copy;
    }
}
