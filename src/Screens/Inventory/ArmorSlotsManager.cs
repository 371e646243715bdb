/*
 * Keeps a running sum of the plate slots granted by worn armour and opens that many child frames.
 * Outfit events feed the sum through the handlers into Count, which puts off the work on the
 * frames to the next frame. SetUnlockedCount then opens or locks each child and takes off what
 * lies in a locked one.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Opens the frames below it for armour plates: as many as what the player wears has room for. The others are locked, and give
/// back what lies in them.
/// </summary>
public sealed class ArmorSlotsManager : Component
{
    [Authored] private Sprite? unlockedItemSprite;
    [Authored] private Sprite? lockedItemSprite;

    /// <summary>
    /// The items whose slots are in openCount now, told apart by reference, so that two equal
    /// pieces count separately. An item reported twice, as created and then worn, counts once.
    /// </summary>
    private readonly HashSet<BaseItem> affectingItems = new(ReferenceEqualityComparer.Instance);
    private int openCount;

    public void SetUnlockedCount(int count)
    {
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            // The order of the children decides: a count of 2 opens children 0 and 1 and locks the
            // rest.
            bool isOpen = i < count;
            EqupmentFrame frame = Transform.GetChild(i).Entity.Get<EqupmentFrame>()!;
            if (frame.Mark != null)
            {
                frame.Mark.Sprite = isOpen ? unlockedItemSprite : lockedItemSprite;
            }

            if (!isOpen && frame.Full)
            {
                ItemActions.EqupmentTakeOff(frame.IconItem!, updatePositions: true, playSound: false);
            }

            frame.Slot.IsOpen = isOpen;
        }
    }

    protected override void OnCreated()
    {
        SetUnlockedCount(0);
        Outfit worn = Outfit.Instance!;
        worn.OnCreateItem += OnItemCreatedHandler;
        worn.OnWearItem += OnItemWearedHandler;
        worn.OnTakeOffItem += OnItemUnwearedHandler;
        worn.OnDropItem += OnItemDropHandler;
    }

    protected override void OnRemoved()
    {
        if (Outfit.Instance.IfExists() is { } worn)
        {
            worn.OnCreateItem -= OnItemCreatedHandler;
            worn.OnWearItem -= OnItemWearedHandler;
            worn.OnTakeOffItem -= OnItemUnwearedHandler;
            worn.OnDropItem -= OnItemDropHandler;
        }
    }

    /// <summary>
    /// Zero for what isn't armour or has no SlotsCount feature; of several such features only the
    /// first counts.
    /// </summary>
    private static int CountSlots(BaseItem item)
    {
        List<ArmorFeature>? features = (item as ArmorItem)?.Features;
        return features?.Find(static feature => feature.Type == ArmorFeature.TYPE.SlotsCount)?.Power ?? 0;
    }

    private void OnItemCreatedHandler(BaseItem item) => OnItemWearedHandler(item, playSound: false);

    private void OnItemWearedHandler(BaseItem item, bool playSound)
    {
        if (item is ArmorItem && !affectingItems.Contains(item))
        {
            Count(item, CountSlots(item), affectingItems.Add);
        }
    }

    private void OnItemDropHandler(BaseItem item) => OnItemUnwearedHandler(item, playSound: false);

    private void OnItemUnwearedHandler(BaseItem item, bool playSound)
    {
        if (affectingItems.Contains(item))
        {
            Count(item, -CountSlots(item), affectingItems.Remove);
        }
    }

    private void Count(BaseItem item, int slots, Func<BaseItem, bool> note)
    {
        if (slots != 0)
        {
            openCount += slots;
            note(item);
        }

        // Several changes may belong together, as when a save puts everything back on.
        StopAllRoutines();
        // Restarting leaves one pending update, which reads the final sum. Changing armour of 2
        // slots for one of 3 goes 2, 0, 3 within a frame, and no plate is taken off at 0.
        StartRoutine(Update());
    }

    private IEnumerator<Wait> Update()
    {
        yield return Wait.NextFrame;
        SetUnlockedCount(openCount);
    }
}
