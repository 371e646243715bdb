using Emberwold.Engine;

namespace Emberwold;

/// <summary>A part of a weapon that lies in the world, there if its item is attached to the weapon.</summary>
public sealed class PickupAttachment : Component
{
    [Authored] private ItemReference reference = new();

    /// <summary>Beside a thing that can be picked up there is no weapon to ask.</summary>
    public bool ShouldBeActive
    {
        get => Entity.GetInParents<PickUpItem>(includeInactive: true) is not { } thing || ShouldBeActiveOnItem(thing.Item);
    }

    public bool ShouldBeActiveOnItem(BaseItem? item) => item?.Attachments?.IsAttached(reference.Template) == true;

    protected override void OnStarted() => Entity.SetActive(ShouldBeActive);
}
