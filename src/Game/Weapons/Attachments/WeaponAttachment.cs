using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A part of a weapon's model that is there while its item is attached to the weapon. In templates it is active, or it would
/// never hear of that.
/// </summary>
public sealed class WeaponAttachment : Component
{
    [Authored] private ItemReference item = new();
    [Authored] private GameEvent onAttached = new();
    [Authored] private GameEvent onDetached = new();

    private WeaponItem? weaponItem;
    private bool currentState;

    public ItemReference Item => item;

    public void UpdateState()
    {
        if (weaponItem?.Attachments is not { } state)
        {
            return;
        }

        bool isAttached = state.IsAttached(item.Template);
        Entity.SetActive(isAttached);
        if (isAttached != currentState)
        {
            currentState = isAttached;
            (isAttached ? onAttached : onDetached).Raise();
        }
    }

    /// <summary>Only now the weapon knows its item.</summary>
    protected override void OnStarted()
    {
        weaponItem = Entity.GetInParents<Weapon>(includeInactive: true).IfExists()?.Item;
        if (weaponItem?.Attachments is { } state)
        {
            state.AttachmentsChanged += UpdateState;
            UpdateState();
        }
    }

    protected override void OnRemoved()
    {
        if (weaponItem?.Attachments is { } state)
        {
            state.AttachmentsChanged -= UpdateState;
        }
    }
}
