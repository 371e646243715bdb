/*
 * Keeps a running total of the plate slots that worn armour grants, and opens that many child
 * frames from the first on. Events of Equpment add to the total when armour goes on or comes back
 * from a save, and subtract when it is taken off or dropped. Each such change restarts a routine
 * that waits a frame and then applies the total through SetUnlockedCount.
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
    /// Holds just the icons whose slots are in openCount, so that none is added twice or subtracted
    /// without having been added.
    /// </summary>
    private readonly HashSet<IconItem> affectingItems = new();
    private int openCount;

    /// <summary>
    /// The order of the children decides: with a count of 2, children 0 and 1 open and the rest are
    /// locked. A count above the number of children opens them all.
    /// </summary>
    public void SetUnlockedCount(int count)
    {
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            bool isOpen = i < count;
            EqupmentFrame frame = Transform.GetChild(i).Entity.Get<EqupmentFrame>()!;
            if (frame.Mark != null)
            {
                frame.Mark.Sprite = isOpen ? unlockedItemSprite : lockedItemSprite;
            }

            // What lies in a frame is taken off before the frame is disabled, without a sound,
            // since the player didn't do it himself.
            if (!isOpen && frame.Full)
            {
                ItemActions.EqupmentTakeOff(frame.IconItem!, updatePositions: true, playSound: false);
            }

            frame.ComponentEnabled = isOpen;
        }
    }

    protected override void OnCreated()
    {
        SetUnlockedCount(0);
        Equpment worn = Equpment.Instance!;
        worn.OnCreateItem += OnCreateIcon;
        worn.OnWearItem += OnItemWearedHandler;
        worn.OnTakeOffItem += OnItemUnwearedHandler;
        worn.OnDropItem += OnItemDropHandler;
    }

    protected override void OnRemoved()
    {
        if (Equpment.Instance.IfExists() is { } worn)
        {
            worn.OnCreateItem -= OnCreateIcon;
            worn.OnWearItem -= OnItemWearedHandler;
            worn.OnTakeOffItem -= OnItemUnwearedHandler;
            worn.OnDropItem -= OnItemDropHandler;
        }
    }

    /// <summary>
    /// Zero for what isn't armour or has no SlotsCount feature. It is read again on taking off, so
    /// Power must not change while the armour is worn.
    /// </summary>
    private static int CountSlots(IconItem icon)
    {
        List<ArmorFeature>? features = (icon.Item as ArmorItem)?.Features;
        return features?.Find(static feature => feature.Type == ArmorFeature.TYPE.SlotsCount)?.Power ?? 0;
    }

    private void OnCreateIcon(IconItem icon) => OnItemWearedHandler(icon, playSound: false);

    private void OnItemWearedHandler(IconItem icon, bool playSound)
    {
        if (icon.Item is ArmorItem && !affectingItems.Contains(icon))
        {
            Count(icon, CountSlots(icon), affectingItems.Add);
        }
    }

    private void OnItemDropHandler(IconItem icon) => OnItemUnwearedHandler(icon, playSound: false);

    private void OnItemUnwearedHandler(IconItem icon, bool playSound)
    {
        if (affectingItems.Contains(icon))
        {
            Count(icon, -CountSlots(icon), affectingItems.Remove);
        }
    }

    /// <summary>
    /// With armour of 3 and of 2 slots on, openCount is 5; taking off the first adds -3 and leaves
    /// 2. An item without slots is not noted.
    /// </summary>
    private void Count(IconItem icon, int slots, Func<IconItem, bool> note)
    {
        if (slots != 0)
        {
            openCount += slots;
            note(icon);
        }

        // Several changes may belong together, as when a save puts everything back on.
        StopAllRoutines();
        // Restarting the wait makes a burst of changes end in one update with the final total.
        StartRoutine(Update());
    }

    private IEnumerator<Wait> Update()
    {
        yield return Wait.NextFrame;
        SetUnlockedCount(openCount);
    }
}
