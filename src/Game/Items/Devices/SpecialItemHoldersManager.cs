using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Finds a mount for every device that the player puts on, and makes more of them when all are taken.</summary>
public sealed class SpecialItemHoldersManager : Component
{
    private readonly List<SpecialItemHolder> holders = new();

    /// <summary>Copied for further ones. Without it, the first one below counts.</summary>
    [Authored] private SpecialItemHolder? prototype;

    public SpecialItemHolder GetFreeItemHolder()
    {
        if (holders.Find(static holder => holder.IsFree) is not { } free)
        {
            Entity copy = Objects.Copy(prototype!.Entity, prototype.Transform.Parent);
            free = copy.Get<SpecialItemHolder>()!;
            holders.Add(free);
        }

        return free;
    }

    public void OnItemWearedHandler(IconItem icon, bool playSound) => OnItemCreated(icon);

    public void OnItemCreated(IconItem icon)
    {
        if (icon.Item is SpecialItem)
        {
            GetFreeItemHolder().WearItem(icon);
        }
    }

    protected override void OnEnabled()
    {
        prototype = prototype == null ? Entity.GetInChildren<SpecialItemHolder>() : prototype;
        if (Equpment.Instance is { } equipment)
        {
            equipment.OnCreateItem += OnItemCreated;
            equipment.OnWearItem += OnItemWearedHandler;
        }
    }

    protected override void OnDisabled()
    {
        if (Equpment.Instance is { } equipment)
        {
            equipment.OnCreateItem -= OnItemCreated;
            equipment.OnWearItem -= OnItemWearedHandler;
        }
    }
}
