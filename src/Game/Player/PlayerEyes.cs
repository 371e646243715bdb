using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Finds out which usable thing the player looks at, at the end of every frame, and tells the hub, so that the HUD can name
/// it and the player can use it.
/// </summary>
public sealed class PlayerEyes
{
    /// <summary>Some things can be seen from farther off than the usual distance.</summary>
    private const float maxLookDistance = 4f;

    /// <summary>How far beside the line of sight a thing may lie.</summary>
    private const float sideReach = 0.09f;

    /// <summary>The same for what lies on a note, or who looks at the note would be offered what lies next to it.</summary>
    private const float exactReach = 0.01f;

    /// <summary>Metres across.</summary>
    private const float widestNote = 0.6f;

    private readonly Player m_player;
    private readonly FPCamera m_camera;
    private readonly FPController m_controller;
    private readonly FPPlayerEventHandler m_playerEventHandler;
    private readonly float lookDistance;
    private readonly LayerMask blockingMask;
    private readonly LayerMask itemMask;

    /// <summary>The view fields that the player stands in.</summary>
    private readonly List<Collider> nearItems = new();
    private readonly CastHit[] beside = new CastHit[8];
    private InteractionObject? lookItem;
    private bool canAccessInventory = true;

    public PlayerEyes(Player player, float lookDistance, LayerMask blockingMask, LayerMask itemMask)
    {
        m_player = player;
        m_camera = player.FPCamera;
        m_controller = player.FPController;
        m_playerEventHandler = player.FPPlayer;
        this.lookDistance = lookDistance;
        this.blockingMask = blockingMask;
        this.itemMask = itemMask;
        m_controller.StartRoutine(Look());
        EventManager.Instance.OnInventoryAccessStateChanged += OnInventoryAccessStateChanged;
        EventManager.Instance.OnLevelReloadEnd += ResetInventoryAccess;
    }

    /// <summary>What the player looks at and may use, or none.</summary>
    public InteractionObject? GetLookItem() => lookItem.Exists() ? lookItem : null;

    public void Deinit()
    {
        EventManager.Instance.OnInventoryAccessStateChanged -= OnInventoryAccessStateChanged;
        EventManager.Instance.OnLevelReloadEnd -= ResetInventoryAccess;
    }

    public void AddInteractionObject(Collider player, Collider trigger)
    {
        if (IsOwn(player))
        {
            nearItems.Add(trigger);
        }
    }

    public void RemoveInteractionObject(Collider player, Collider trigger)
    {
        if (IsOwn(player) && nearItems.Remove(trigger) && nearItems.Count == 0)
        {
            Forget();
        }
    }

    /// <summary>A thing goes away.</summary>
    public void UpdateLookItem(InteractionObject obj)
    {
        if (lookItem is not null && ReferenceEquals(lookItem, obj))
        {
            Forget();
        }
    }

    private bool IsOwn(Collider player) => m_controller != null && ReferenceEquals(m_controller.BodyCollider, player);

    private void Forget()
    {
        lookItem = null;
        EventManager.Instance.OnGetInteractionObject?.Invoke(null);
    }

    private IEnumerator<Wait> Look()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            try
            {
                FindLookItem();
            }
            catch (Exception error)
            {
                // One faulty thing must not leave the player without eyes.
                Log.Exception(error, m_player);
            }
        }
    }

    private void FindLookItem()
    {
        bool isBusy = lookItem.Exists() && !m_playerEventHandler.Interact.TryStart(false);
        if (isBusy || m_playerEventHandler.Zoom.Active || m_controller.StateEnabled(PlayerStates.Freeze))
        {
            lookItem = null;
            return;
        }

        InteractionObject? former = lookItem;
        lookItem = FindInteractionObject();
        if (lookItem is null)
        {
            Forget();
            return;
        }

        if (!ReferenceEquals(lookItem, former))
        {
            lookItem.OnSeenByPlayer();
        }

        if (!lookItem.CanInteract(m_player))
        {
            Forget();
            return;
        }

        EventManager.Instance.OnGetInteractionObject?.Invoke(lookItem);
    }

    private InteractionObject? FindInteractionObject()
    {
        if (!canAccessInventory)
        {
            return null;
        }

        float reach = MathF.Max(lookDistance, maxLookDistance);
        Vector3 from = m_camera.Transform.Position;
        Vector3 forward = m_camera.Forward;
        bool isMet = Physics.RayCast(from, forward, reach, out CastHit hit, blockingMask | itemMask);
        if (!isMet || GetUsable(hit) is not { } found)
        {
            return FindBeside(from, forward, reach, sideReach, null);
        }

        // Volumes have room for things: those round the dead, over fires, in gateways.
        float side = IsSmall(found, hit.Collider) ? exactReach : sideReach;
        return hit.Collider.IsTrigger ? FindBeside(from, forward, reach, side, found) ?? found : found;
    }

    /// <summary>What may lie in the volume of something else.</summary>
    private static bool IsSmall(InteractionObject thing, Collider body)
    {
        return thing is PickUpItem || (body.IsTrigger && body.Bounds.Size.Length() < widestNote);
    }

    /// <summary>
    /// Small things needn't be met exactly: of those close to the line of sight, that which is closest to it. Where the line
    /// meets the volume of something, only what may lie in there counts.
    /// </summary>
    private InteractionObject? FindBeside(Vector3 from, Vector3 forward, float reach, float side, InteractionObject? outer)
    {
        InteractionObject? best = null;
        float least = float.MaxValue;
        int count = Physics.SphereCastAll(from, side, forward, reach, beside, itemMask);
        for (int i = 0; i < count; i++)
        {
            CastHit hit = beside[i];
            float off = Vector3.Cross(hit.Point - from, forward).Length();
            if (off < least && GetUsable(hit) is { } found && !IsHidden(from, hit)
                && (outer is null || (!ReferenceEquals(found, outer) && IsSmall(found, hit.Collider))))
            {
                (best, least) = (found, off);
            }
        }

        Array.Clear(beside);
        return best;
    }

    /// <summary>Volumes hide nothing, and the dead don't hide what they lie on, which would be lost with them there.</summary>
    private bool IsHidden(Vector3 from, CastHit hit)
    {
        // The line ends a little before the thing, because the ground below the thing touches it.
        Vector3 end = Vector3.Lerp(hit.Point, from, 0.02f);
        int hiding = (blockingMask | itemMask) & ~(1 << zt_Layer.Ragdoll);
        return Physics.LineCast(from, end, out CastHit between, hiding, TriggerRule.Ignore)
            && !ReferenceEquals(between.Collider, hit.Collider);
    }

    /// <summary>
    /// Touching a crate is touching what it holds. But a house isn't the bench in it, which has a body of its own.
    /// </summary>
    private static bool IsTouchedBy(Entity touched, InteractionObject thing)
    {
        Transform? place = ((Component)thing).Transform;
        while (place != null && place.Entity.Get<Collider>() is null)
        {
            place = place.Parent;
        }

        return place != null && ReferenceEquals(place.Entity, touched);
    }

    private InteractionObject? GetUsable(CastHit hit)
    {
        Entity touched = hit.Collider.Entity;
        InteractionObject? found = hit.Entity.Get<InteractionObject>()
            ?? (touched.GetInChildren<InteractionObject>() is { } inner && IsTouchedBy(touched, inner) ? inner : null)
            ?? touched.GetInParents<InteractionObject>();
        bool isNear = hit.Entity.GetInParents<ILookDistanceProvider>() is { } provider
            ? hit.Distance <= provider.LookDistance
            : hit.Distance < lookDistance;
        return isNear ? found : null;
    }

    private void OnInventoryAccessStateChanged(bool isAllowed) => canAccessInventory = isAllowed;

    private void ResetInventoryAccess() => canAccessInventory = true;
}
