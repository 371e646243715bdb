using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The sights, silencers and grips on a weapon, in the order in which they were attached. Lies in the weapon item's properties
/// and is saved with them.
/// </summary>
[SavedAs("AttachmentsState")]
public sealed class AttachmentsState
{
    private const string SlotFeature = "attachment slot";

    public List<AttachmentState> devices = new();

    /// <summary>After every attaching and detaching.</summary>
    public event Action? AttachmentsChanged;

    /// <summary>New copies of all attached items that the catalogue knows.</summary>
    public List<BaseItem> AttachedItems
    {
        get
        {
            var items = new List<BaseItem>(devices.Count);
            foreach (AttachmentState device in devices)
            {
                if (device.AttachedItem is { } item)
                {
                    items.Add(item);
                }
            }

            return items;
        }
    }

    public bool IsAttached(BaseItem? item)
    {
        foreach (AttachmentState device in devices)
        {
            if (item is not null && device.Template?.PickupPathHash == item.PickupPathHash)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// The first special item always fits. Each further one needs a slot, and none that is attached may have the same one.
    /// </summary>
    public bool CanBeAttached(BaseItem? item)
    {
        if (item is not SpecialItem candidate)
        {
            return false;
        }

        if (devices.Count == 0)
        {
            return true;
        }

        bool hasSlot = false;
        foreach (SpecialItemFeature feature in candidate.Infos.features)
        {
            if (feature.featureName != SlotFeature)
            {
                continue;
            }

            hasSlot = true;
            if (IsSlotTaken(feature.featureValue))
            {
                return false;
            }
        }

        return hasSlot;
    }

    public void Attach(BaseItem item)
    {
        devices.Add(new AttachmentState(item));
        Notify();
    }

    /// <summary>Takes off everything of the item's kind.</summary>
    public void Detach(BaseItem item)
    {
        devices.RemoveAll(device => device.Template is not { } attached
            || (attached.PickupPathHash == item.PickupPathHash && attached.PickUpPath == item.PickUpPath));
        Notify();
    }

    /// <summary>The same things attached to another item; nobody listens to the copy yet.</summary>
    internal AttachmentsState Clone()
    {
        var copy = new AttachmentsState();
        foreach (AttachmentState device in devices)
        {
            copy.devices.Add(new AttachmentState
            {
                attachedItem =
                    new ItemReference { prefabName = device.attachedItem.prefabName, count = device.attachedItem.count },
            });
        }

        return copy;
    }

    private bool IsSlotTaken(float slot)
    {
        foreach (AttachmentState device in devices)
        {
            if (device.Template is not SpecialItem attached)
            {
                continue;
            }

            foreach (SpecialItemFeature feature in attached.Infos.features)
            {
                if (feature.featureName == SlotFeature && feature.featureValue == slot)
                {
                    return true;
                }
            }
        }

        return false;
    }

    private void Notify()
    {
        try
        {
            AttachmentsChanged?.Invoke();
        }
        catch (Exception error)
        {
            Log.Error("Error notifying all about attachments changed " + error);
        }
    }
}
