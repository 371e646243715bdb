using System;

namespace Emberwold;

/// <summary>A place on the player's body, or one of his quick slots, for one thing.</summary>
public sealed class WearSlot(WearTypes type)
{
    private BaseItem? item;

    /// <summary>Something has come or gone.</summary>
    public event Action? OnChanged;

    public WearTypes Type => type;

    /// <summary>Whether this is a quick slot: its thing stays in the backpack.</summary>
    public bool IsQuick => BaseItem.IsCompatibleWearTypes(type, WearTypes.QuickSelect);

    /// <summary>Armour has room for some places only while it is worn.</summary>
    public bool IsOpen { get; set; } = true;

    public bool IsFree => IsOpen && item is null;

    /// <summary>What is worn here. Once it is used up, nothing is.</summary>
    public BaseItem? Item
    {
        get => item;
        set
        {
            if (item is not null)
            {
                item.OnUpdateCount -= NoteCount;
            }

            item = value;
            if (item is not null)
            {
                item.OnUpdateCount += NoteCount;
            }

            OnChanged?.Invoke();
        }
    }

    private void NoteCount(int count)
    {
        if (count < 1)
        {
            Item = null;
        }
    }
}
