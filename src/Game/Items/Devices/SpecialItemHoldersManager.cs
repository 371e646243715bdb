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
        SpecialItemHolder? free = holders.Find(static holder => holder.IsFree);
        if (free == null)
        {
            free = prototype!.Entity.Copy(prototype.Transform.Parent.IfExists()?.Entity).Get<SpecialItemHolder>()!;
            holders.Add(free);
        }

        return free;
    }

    public void OnItemWearedHandler(BaseItem item, bool playSound) => OnItemCreated(item);

    public void OnItemCreated(BaseItem item)
    {
        if (item is SpecialItem)
        {
            GetFreeItemHolder().WearItem(item);
        }
    }

    protected override void OnEnabled()
    {
        prototype = prototype == null ? Entity.GetInChildren<SpecialItemHolder>() : prototype;
        if (Outfit.Instance.IfExists() is { } outfit)
        {
            outfit.OnCreateItem += OnItemCreated;
            outfit.OnWearItem += OnItemWearedHandler;
        }
    }

    protected override void OnDisabled()
    {
        if (Outfit.Instance.IfExists() is { } outfit)
        {
            outfit.OnCreateItem -= OnItemCreated;
            outfit.OnWearItem -= OnItemWearedHandler;
        }
    }
}
