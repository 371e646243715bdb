/*
 * Turns falls into damage and carries the player through death and revival. Die and Reset are
 * counterparts: one starts the Dead activity, stops the others and switches the hit colliders off,
 * the other ends Dead and switches them on again. Both reach the activities through Handler, with
 * which the component is registered only while it is enabled.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A player's health: he is hurt by falls, and his death is something that he does.</summary>
public class PlayerDamageHandler : DamageHandler
{
    public bool AllowFallDamage = true;

    /// <summary>Falls up to it do no harm: see <see cref="PlayerEventHandler.FallImpact"/>.</summary>
    public float FallImpactThreshold = 0.15f;

    /// <summary>Any fall above the threshold kills.</summary>
    public bool DeathOnFallImpactThreshold;
    public Vector2 FallImpactPitch = new(1f, 1.5f);
    public List<AudioClip> FallImpactSounds = new();
    public AudioClip? RespawnSound;

    [Authored] private AudioSource? fallDamageSource;

    /// <summary>
    /// Filled on first use and then kept, so colliders that are added to the player later aren't in
    /// it.
    /// </summary>
    private List<Collider>? m_Colliders;
    private PlayerEventHandler? m_Player;

    protected PlayerEventHandler Handler => m_Player == null ? m_Player = Entity.Get<PlayerEventHandler>()! : m_Player;

    /// <summary>What can be hit on him.</summary>
    private List<Collider> HitColliders => m_Colliders ??= Entity.GetAllInChildren<Collider>(includeInactive: true)
        .FindAll(static collider => collider.Entity.Layer == zt_Layer.RemotePlayer);

    protected virtual float OnValue_Health
    {
        get => CurrentHealth;
        // Caps the value at MaxHealth but sets no lower bound.
        set => CurrentHealth = System.MathF.Min(value, MaxHealth);
    }

    protected virtual float OnValue_MaxHealth => MaxHealth;

    public override void Die()
    {
        // A second call while he is already dead does nothing.
        if (!IsLive)
        {
            return;
        }

        base.Die();
        SetHittable(false);
        // Comes before the stops below, so that their listeners find him dead:
        // Player.UnHideWeapon, called when a climb stops, draws no weapon while Dead is active.
        Handler.Dead.TryStart();
        Handler.Run.Stop();
        Handler.Jump.Stop();
        Handler.Crouch.Stop();
        Handler.Zoom.Stop();
        Handler.Attack.Stop();
        Handler.Reload.Stop();
        Handler.Climb.Stop();
        Handler.Interact.Stop();
    }

    public override void Reset()
    {
        base.Reset();
        Handler.Dead.Stop();
        Handler.Stop.Send();
        SetHittable(true);
        if (m_Audio != null && RespawnSound != null)
        {
            // The pitch follows the time scale, so the sound is lower and slower in slow motion.
            m_Audio.Pitch = Time.Scale;
            m_Audio.PlayOnce(RespawnSound);
        }
    }

    /// <summary>Keeps the player's body from touching his own hit colliders.</summary>
    public virtual void RefreshColliders()
    {
        if (Entity.Get<CharacterBody>() is not { } body || !body.ComponentEnabled)
        {
            return;
        }

        foreach (Collider part in HitColliders)
        {
            if (part.ComponentEnabled)
            {
                Physics.IgnorePair(body, part);
            }
        }
    }

    protected virtual void OnStart_Crouch() => RefreshColliders();

    protected virtual void OnStop_Crouch() => RefreshColliders();

    protected virtual void OnMessage_FallImpact(float impact)
    {
        if (Handler.Dead.Active || !AllowFallDamage || impact <= FallImpactThreshold || !ComponentEnabled)
        {
            return;
        }

        zt_AudioUtility.PlayRandomSound(fallDamageSource, FallImpactSounds, FallImpactPitch);
        // The impact is a share of the full health, not of what is left: with a MaxHealth of 100,
        // an impact of 0.25 costs 25, and one of 0.15 stops at the default threshold above.
        float damage = DeathOnFallImpactThreshold ? MaxHealth : MaxHealth * impact;
        Damage(new DamageInfo(System.MathF.Abs(damage), Transform, DamageInfo.DamageType.Fall));
    }

    protected override void OnEnabled()
    {
        Handler.Register(this);
        RefreshColliders();
    }

    protected override void OnDisabled() => Handler.Unregister(this);

    private void SetHittable(bool isHittable)
    {
        // Treats the listed colliders alike, without remembering which of them were enabled
        // before.
        foreach (Collider part in HitColliders)
        {
            part.ComponentEnabled = isHittable;
        }
    }
}
