using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A trigger volume that knows whether the player is in it. He can look at and use things only while he is in their view field,
/// where they have one.
/// </summary>
public sealed class ViewField : Component
{
    private const int ViewFieldLayer = 15;

    /// <summary>The player's colliders that are inside the field.</summary>
    private readonly List<Collider> player = new();

    public event Action<Player>? onPlayerEnter;

    public event Action<Player>? onPlayerExit;

    public Collider Trigger { get; private set; } = null!;

    protected override void OnCreated()
    {
        Entity.Layer = ViewFieldLayer;
        Trigger = Entity.Get<Collider>()!;
        Trigger.IsTrigger = true;
    }

    /// <summary>When the field is switched off, it reports that all inside have left; the physics wouldn't.</summary>
    protected override void OnDisabled()
    {
        while (player.Count > 0)
        {
            Leave(player[^1]);
        }
    }

    protected override void OnTriggerEntered(Collider other)
    {
        if (other.Entity.Layer != zt_Layer.LocalPlayer)
        {
            return;
        }

        EventManager.Instance.OnViewFieldEnter?.Invoke(other, Trigger);
        if (!player.Contains(other))
        {
            player.Add(other);
            onPlayerEnter?.Invoke(other.Entity.GetInParents<Player>()!);
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (other.Entity.Layer == zt_Layer.LocalPlayer)
        {
            Leave(other);
        }
    }

    private void Leave(Collider other)
    {
        EventManager.Instance.OnViewFieldExit?.Invoke(other, Trigger);
        if (player.Remove(other))
        {
            onPlayerExit?.Invoke(other.Entity.GetInParents<Player>()!);
        }
    }
}
