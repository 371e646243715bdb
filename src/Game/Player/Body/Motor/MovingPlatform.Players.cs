/*
 * Deals with players who touch the platform's trigger. On entering, a player is pushed away and
 * hurt if the platform moves or turns into him, and a resting platform may be sent off. While he
 * stays inside, he can be lifted onto the top instead. Both paths find the player through
 * FindPlayer and spare whoever already rides the platform through IsInWay.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class MovingPlatform
{
    /// <summary>Whoever is caught in the platform is put on its top.</summary>
    public bool PhysicsSnapPlayerToTopOnIntersect = true;

    private const float m_PhysicsPushForce = 2f;

    protected override void OnTriggerEntered(Collider other)
    {
        if (FindPlayer(other).IfExists() is not { } player)
        {
            return;
        }

        TryPushPlayer(player, other);
        // GoTo still refuses during the cooldown and for any path type but Target.
        if (MoveAutoStartTarget != 0 && PhysicsCurrentMoveVelocity == 0f && !m_Moving)
        {
            GoTo(MoveAutoStartTarget);
        }
    }

    protected override void OnTriggerStaying(Collider other)
    {
        if (PhysicsSnapPlayerToTopOnIntersect && FindPlayer(other).IfExists() is { } player)
        {
            TrySnapPlayerToTop(player, other);
        }
    }

    /// <summary>The player whose body a collider belongs to, or none.</summary>
    private static PlayerEventHandler? FindPlayer(Collider collider)
    {
        // The collider may sit on a child, as the player's trigger capsule does, so the handler is
        // looked up at the root.
        return collider.Entity.Layer is zt_Layer.LocalPlayer or zt_Layer.RemotePlayer
            ? collider.Transform.Root.Entity.Get<PlayerEventHandler>()
            : null;
    }

    private bool IsInWay(PlayerEventHandler player)
    {
        return player.Position.Get().Y <= m_Collider!.Bounds.Max.Y && !ReferenceEquals(player.Platform.Get(), Transform);
    }

    private void TryPushPlayer(PlayerEventHandler player, Collider collider)
    {
        // A platform that only turns counts a tenth of its degrees a step: 5 degrees push like 0.5
        // metres.
        float speed = PhysicsCurrentMoveVelocity > 0f ? PhysicsCurrentMoveVelocity : m_PhysicsCurrentRotationVelocity * 0.1f;
        if (speed <= 0f || !IsInWay(player))
        {
            return;
        }

        Vector3 away = zt_3DUtility.HorizontalVector(collider.Bounds.Center - Transform.Position);
        float distance = away.Length();
        // Straight above or below the pivot there is no direction to push in, but the damage below
        // still applies.
        if (distance > 0f)
        {
            // Nearness strengthens the push between 1 and 10 times: 0.5 metres from the pivot
            // gives 2, 0.05 metres gives 10.
            player.ForceImpact.Send(away / distance * (Math.Clamp(1f / distance, 1f, 10f) * speed * m_PhysicsPushForce));
        }

        if (DamageHandler.GetDamageHandlerOfCollider(collider).IfExists() is { } handler)
        {
            // The speed serves as a share of full health: 0.1 metres a step costs a tenth of it.
            handler.Damage(new DamageInfo(speed * player.MaxHealth.Get(), Transform, DamageInfo.DamageType.Unknown));
        }
    }

    private void TrySnapPlayerToTop(PlayerEventHandler player, Collider collider)
    {
        // The top is taken from the bounds, which fit only a level platform. RotationSpeed counts
        // here in every rotation mode.
        bool tilts = RotationSpeed.X != 0f || RotationSpeed.Z != 0f || m_CurrentTargetAngle.X != 0f
            || m_CurrentTargetAngle.Z != 0f;
        if (tilts || !IsInWay(player))
        {
            return;
        }

        Bounds own = m_Collider!.Bounds;
        Bounds his = collider.Bounds;
        // Only a player whose bounds lie wholly within the platform's outline is lifted, not one
        // at its edge.
        if (own.Max.X >= his.Max.X && own.Max.Z >= his.Max.Z && own.Min.X <= his.Min.X && own.Min.Z <= his.Min.Z)
        {
            player.Position.Set(player.Position.Get() with { Y = own.Max.Y - 0.1f });
        }
    }
}
