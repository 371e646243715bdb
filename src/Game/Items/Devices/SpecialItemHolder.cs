/*
 * Wearing a device copies its template under the player camera's entity, then hands this mount to
 * the copy's canvas and parts. Taking it off destroys the copy and raises an event. While enabled,
 * the mount listens to the outfit, so that dropping or taking off the worn item empties it.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A mount for one worn device: its object hangs before the player's eyes for as long as he wears it.</summary>
public sealed class SpecialItemHolder : Component
{
    [Authored] private GameEvent onItemWeared = new();
    [Authored] private GameEvent onItemTakeOff = new();

    private FPCamera? playerCamera;

    public GameEvent OnItemWeared => onItemWeared;

    public GameEvent OnItemTakeOff => onItemTakeOff;

    /// <summary>The worn item, or none.</summary>
    public BaseItem? ItemTemplate { get; private set; }

    /// <summary>Its object, or none.</summary>
    public Entity? CurrentItem { get; private set; }

    public bool IsFree => CurrentItem == null;

    public FPCamera PlayerCamera => playerCamera == null ? playerCamera = Player.Instance!.FPCamera : playerCamera;

    public void WearItem(BaseItem item)
    {
        // Anything but a SpecialItem, or one without a template, leaves the mount as it was.
        Entity? template = item is SpecialItem device ? ObjectManager.Instance.GetTemplate(device.PrefabPath) : null;
        if (template == null)
        {
            return;
        }

        if (CurrentItem != null)
        {
            Objects.Destroy(CurrentItem);
        }

        // Set before the event and the parts' Init, so that both can read it; CurrentItem is not
        // yet the new copy when the event is raised.
        ItemTemplate = item;
        onItemWeared.Raise();
        CurrentItem = template.Copy(PlayerCamera.Entity);
        CurrentItem.GetInChildren<SpecialItemCanvas>().IfExists()?.Init(this);
        foreach (IInitializableSpecialItem part in CurrentItem.GetAllInChildren<IInitializableSpecialItem>())
        {
            part.Init(this);
        }
    }

    public void TakeOffItem()
    {
        if (CurrentItem != null)
        {
            Objects.Destroy(CurrentItem);
            // A canvas that has left the device's object doesn't go with it, but destroys itself
            // on this event.
            onItemTakeOff.Raise();
        }

        ItemTemplate = null;
        CurrentItem = null;
    }

    protected override void OnEnabled()
    {
        if (Outfit.Instance.IfExists() is { } outfit)
        {
            outfit.OnTakeOffItem += OnTakeOffItem;
            outfit.OnDropItem += OnDropItem;
        }
    }

    protected override void OnDisabled()
    {
        if (Outfit.Instance.IfExists() is { } outfit)
        {
            outfit.OnTakeOffItem -= OnTakeOffItem;
            outfit.OnDropItem -= OnDropItem;
        }
    }

    protected override void OnRemoved() => TakeOffItem();

    private void OnTakeOffItem(BaseItem item, bool playSound) => OnDropItem(item);

    private void OnDropItem(BaseItem item)
    {
        // Compared by reference, as the outfit tells each enabled mount: another device of the
        // same kind must not empty this one.
        if (ReferenceEquals(item, ItemTemplate))
        {
            TakeOffItem();
        }
    }
}
