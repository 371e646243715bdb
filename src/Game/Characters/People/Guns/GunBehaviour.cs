using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// On the weapon that a person carries: moves it from where it hangs into his hand and back. When he dies he drops a real one,
/// with the rounds that he had left.
/// </summary>
public sealed class GunBehaviour : Component, IAiDeathHandler
{
    /// <summary>Seconds from the belt to the hand.</summary>
    private const float DrawTime = 0.35f;

    private static readonly List<Collider> gunColliders = new();

    /// <summary>The item that he drops when he dies.</summary>
    [Authored] private ItemReference gunItem = new();
    [Authored] private List<MetaTag> tagsToAdd = new();
    [Authored] private List<ItemReference> attachements = new();

    /// <summary>Where the dropped item appears; by default at the weapon.</summary>
    [Authored] private Transform? location;

    /// <summary>Where it hangs while it is away. Without one it stays in his hand.</summary>
    [Authored] private Transform? hiddenPosition;

    private Transform? visiblePosition;
    private Vector3 visibleShift;
    private Quaternion visibleRotation;
    private GunScript? gun;
    private HealthScript? health;
    private double outFrom;

    /// <summary>Whether the weapon has been drawn completely.</summary>
    public bool IsOut => Entity.IsActive && Time.Now >= outFrom;

    /// <summary>Whether it hangs there though it should be in his hand, or the other way round.</summary>
    public bool IsMisplaced(bool shouldBeOut) => hiddenPosition != null && shouldBeOut == double.IsPositiveInfinity(outFrom);

    public void SetWeaponVisibility(bool state)
    {
        if (hiddenPosition == null || visiblePosition == null)
        {
            return;
        }

        outFrom = state ? Time.Now + DrawTime : double.PositiveInfinity;
        Transform.SetParent(state ? visiblePosition : hiddenPosition);
        Tweens.Kill(Transform);
        Tweens.MoveLocal(Transform, state ? visibleShift : Vector3.Zero, DrawTime);
        Tweens.RotateLocal(Transform, state ? visibleRotation : Quaternion.Identity, DrawTime);
    }

    public void OnAiDied(bool isLoading)
    {
        Entity.SetActive(false);
        if (!isLoading)
        {
            Drop();
        }
    }

    protected override void OnCreated()
    {
        visiblePosition = Transform.Parent;
        (visibleShift, visibleRotation) = (Transform.LocalPosition, Transform.LocalRotation);
        gun = Entity.GetInParents<GunScript>(includeInactive: true);
        health = Entity.GetInParents<HealthScript>(includeInactive: true);
        SetWeaponVisibility(false);
        Tweens.Complete(Transform);
    }

    private void Drop()
    {
        if (gunItem.Item is not WeaponItem item)
        {
            return;
        }

        if (gun != null && item.Ammo is { } ammo)
        {
            ammo.Count = int.Clamp(gun.currentBulletsUntilReload, 0, item.AmmoCount);
        }

        tagsToAdd.ForEach(tag => item.Meta.AddTag(tag.Name));
        foreach (ItemReference reference in attachements)
        {
            if (reference.Item is { } device)
            {
                item.Attachments?.Attach(device);
            }
        }

        PickUpItem? dropped = PickUpManager.Instance.IfExists()?.GetPickUp(item);
        if (dropped == null)
        {
            return;
        }

        Transform place = location == null ? Transform : location;
        dropped.Transform.SetPose(place.Position, place.Rotation);
        PassThroughBody(dropped);
    }

    /// <summary>Without this the dropped weapon would be pushed out of his own body.</summary>
    private void PassThroughBody(PickUpItem dropped)
    {
        if (health == null)
        {
            return;
        }

        gunColliders.Clear();
        dropped.Entity.GetAllInChildren(gunColliders, includeInactive: true);
        foreach (Collider part in gunColliders)
        {
            foreach (Collider limb in health.collidersToEnable)
            {
                Physics.IgnorePair(part, limb);
            }
        }

        gunColliders.Clear();
    }
}
