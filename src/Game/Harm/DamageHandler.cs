using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Health. What death means, beyond a sound and what is left, is for those who derive.</summary>
public class DamageHandler : Component, IDamagable
{
    public float MaxHealth = 1f;

    /// <summary>Appear in its place when it dies.</summary>
    public Entity?[] DeathSpawnObjects = [];
    public AudioClip? DeathSound;

    /// <summary>Seconds between two sounds of pain.</summary>
    public float minDamageSoundDelay = 0.5f;

    /// <summary>One of them is heard at a hit; without any it is always the same.</summary>
    public List<AudioClip> painSounds = new();

    /// <summary>A tenth of the squared speed of a collision; up to this it does no harm.</summary>
    public float ImpactDamageThreshold = 10f;

    /// <summary>What a collision does for each point of its strength; 0 for nothing.</summary>
    public float ImpactDamageMultiplier;

    [RunTimeOnly] public float CurrentHealth;

    private float lastDamageSound;
    private Transform? m_Source;
    private Transform? m_OriginalSource;

    public float CurrentHealthPercent => CurrentHealth / (MaxHealth * 0.01f);

    public bool IsAlive => CurrentHealth > 0f;

    public bool IsDead => !IsAlive;

    /// <summary>What has hurt it last; itself when nothing has.</summary>
    public Transform Source
    {
        get => m_Source != null ? m_Source : Transform;
        set => m_Source = value;
    }

    public Transform Sender
    {
        get => Source;
        set => Source = value;
    }

    /// <summary>Who caused the last damage, such as the thrower of a grenade.</summary>
    public Transform OriginalSource => m_OriginalSource != null ? m_OriginalSource : Transform;

    protected AudioSource? m_Audio { get; private set; }

    /// <summary>The handler on the collider's object or the nearest one above it, or none.</summary>
    public static DamageHandler? GetDamageHandlerOfCollider(Collider? col)
    {
        return col == null ? null : col.Entity.GetInParents<DamageHandler>(includeInactive: true);
    }

    public virtual void Damage(float amount, Transform? source, DamageInfo.DamageType type, TargetScript? provider)
    {
        Damage(new DamageInfo(amount, source, type));
    }

    public virtual void Damage(float damage) => Damage(new DamageInfo(damage, null, DamageInfo.DamageType.Unknown));

    /// <summary>All harm goes through here. Negative damage heals, never above the maximum; the dead stay as they are.</summary>
    public virtual void Damage(DamageInfo damageInfo)
    {
        if (!IsLive || SceneLoadManager.Instance.LevelLoading || CurrentHealth <= 0f)
        {
            return;
        }

        RememberSources(damageInfo.Source, damageInfo.OriginalSource);

        // Nobody shoots himself.
        if (damageInfo.Type == DamageInfo.DamageType.Bullet && m_Source == Transform)
        {
            return;
        }

        CurrentHealth = MathF.Min(CurrentHealth - damageInfo.Damage, MaxHealth);
        if (CurrentHealth <= 0f)
        {
            Die();
        }
        else if (damageInfo.Type is not (DamageInfo.DamageType.Fall or DamageInfo.DamageType.Bleeding))
        {
            PlayDamageSound();
        }
    }

    /// <summary>Kills whatever the health is. Takes the source and who is behind it.</summary>
    public virtual void DieBySources(Transform[] sourceAndOriginalSource)
    {
        if (sourceAndOriginalSource.Length != 2)
        {
            Log.Warning($"Warning ({this}) 'DieBySources' argument must contain 2 transforms.", this);
            return;
        }

        RememberSources(sourceAndOriginalSource[0], sourceAndOriginalSource[1]);
        Die();
    }

    public virtual void DieBySource(Transform source)
    {
        RememberSources(source, source);
        Die();
    }

    public virtual void Die()
    {
        if (!IsLive)
        {
            return;
        }

        if (m_Audio != null)
        {
            m_Audio.Pitch = Time.Scale;
            m_Audio.PlayOnce(DeathSound);
        }

        foreach (Entity? left in DeathSpawnObjects)
        {
            if (left != null)
            {
                Entity copy = zt_Utility.Instantiate(left, Transform.Position, Transform.Rotation);
                zt_TargetEvent<Transform>.Send(copy.Transform, "SetSource", OriginalSource);
            }
        }
    }

    /// <summary>Restores full health, and forgets who has caused damage.</summary>
    public virtual void Reset()
    {
        CurrentHealth = MaxHealth;
        m_Source = null;
        m_OriginalSource = null;
    }

    public void Respawn() => Reset();

    /// <summary>Destroys the holes that shots have left in it.</summary>
    public virtual void RemoveBulletHoles()
    {
        foreach (HitscanBullet hole in Entity.GetAllInChildren<HitscanBullet>(includeInactive: true))
        {
            zt_Utility.Destroy(hole.Entity);
        }
    }

    protected override void OnCreated()
    {
        m_Audio = Entity.Get<AudioSource>();
        CurrentHealth = MaxHealth;
    }

    protected override void OnContact(in Contact contact)
    {
        float impact = contact.RelativeVelocity.LengthSquared() * 0.1f;
        float damage = impact * ImpactDamageMultiplier;
        if (impact > ImpactDamageThreshold && damage > 0f)
        {
            Damage(new DamageInfo(damage, contact.Other.Transform, DamageInfo.DamageType.Impact));
        }
    }

    private void RememberSources(Transform? source, Transform? originalSource)
    {
        m_Source = source != null ? source : m_Source;
        m_OriginalSource = originalSource != null ? originalSource : m_OriginalSource;
    }

    private void PlayDamageSound()
    {
        if (Time.Now - lastDamageSound < minDamageSoundDelay)
        {
            return;
        }

        lastDamageSound = (float)Time.Now;
        AudioManager? audio = AudioManager.Instance;
        if (audio == null || audio.isPlaying(audio.GetClipName(AudioManager.SoundName.physicalDamage))
            || painSounds.Exists(audio.isPlaying))
        {
            return;
        }

        if (painSounds.Count == 0)
        {
            audio.PlaySound(AudioManager.SoundName.physicalDamage);
        }
        else
        {
            audio.PlaySound(painSounds[Chance.Effects.Below(painSounds.Count)]);
        }
    }
}
