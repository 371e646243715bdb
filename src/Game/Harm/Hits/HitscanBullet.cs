using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A shot and the hole that it leaves, in one: made where the shot begins, it casts its ray, does its harm and stays on what it
/// has met. It acts again each time it is taken from a pool.
/// </summary>
public sealed class HitscanBullet : Component
{
    public float Range = 100f;
    public float Force = 100f;
    public float Damage = 1f;

    /// <summary>What things without a <see cref="DamageHandler"/> are told, if they count at all.</summary>
    public string DamageMethodName = nameof(Damage);
    public bool RequireDamageHandler = true;

    /// <summary>The chance of a spark.</summary>
    public float m_SparkFactor = 0.5f;
    public Entity? m_ImpactPrefab;
    public Entity? m_DustPrefab;
    public Entity? m_SparkPrefab;
    public Entity? m_DebrisPrefab;
    public List<AudioClip> m_ImpactSounds = new();
    public Vector2 SoundImpactPitch = new(1f, 1.5f);

    /// <summary>Layers of things on which nothing stays to be seen.</summary>
    public int[] NoDecalOnTheseLayers = [];

    /// <summary>A force pushes for one step of this length, whatever the time scale has made of it.</summary>
    private const float PushTime = 0.02f;

    private Transform? m_Source;
    private Renderer? m_Renderer;
    private AudioSource? m_Audio;
    private bool m_Initialized;
    private LayerMask layerMask = zt_Layer.Mask.IgnoreWalkThru;

    /// <summary>Who has fired. Without it the hole is all that is left.</summary>
    public void SetSource(Transform source) => m_Source = source;

    public void SetSender(Transform sender) => SetSource(sender);

    public void DoHit()
    {
        if (m_Source != null && m_Source.Entity.Layer == zt_Layer.LocalPlayer)
        {
            layerMask = zt_Layer.Mask.BulletBlockers;
        }

        Vector3 direction = Transform.Forward;
        if (!Physics.RayCast(Transform.Position, direction, Range, out CastHit hit, layerMask))
        {
            zt_Utility.Destroy(Entity);
            return;
        }

        // Under a stretched thing the hole keeps its size, since its world pose and scale are kept.
        Transform.SetPose(hit.Point, Angles.Look(hit.Normal) * Angles.ToRotation(0f, 0f, Chance.Effects.Below(360)));
        Transform.SetParent(hit.Entity.Transform);
        hit.Collider.Body.IfExists()?.AddImpulse(direction * (Force * PushTime), hit.Point);
        ShowHit();
        DealDamage(hit);
        if (m_Renderer == null)
        {
            Timer.In(1f, TryDestroy);
        }
        else if (Array.IndexOf(NoDecalOnTheseLayers, hit.Entity.Layer) >= 0)
        {
            m_Renderer.ComponentEnabled = false;
            TryDestroy();
        }
        else
        {
            zt_DecalManager.Add(Entity);
        }
    }

    /// <summary>Goes as soon as it can't be heard any more.</summary>
    public void TryDestroy()
    {
        if (!this.Exists())
        {
            return;
        }

        if (m_Audio != null && m_Audio.IsPlaying)
        {
            Timer.In(1f, TryDestroy);
            return;
        }

        if (m_Renderer != null)
        {
            m_Renderer.ComponentEnabled = true;
        }

        zt_Utility.Destroy(Entity);
    }

    protected override void OnCreated()
    {
        m_Renderer = Entity.Get<Renderer>();
        m_Audio = Entity.Get<AudioSource>();
        zt_TargetEvent<Transform>.Register(Transform, nameof(SetSource), SetSource);
    }

    protected override void OnEnabled()
    {
        if (m_Initialized)
        {
            DoHit();
        }
    }

    protected override void OnStarted()
    {
        m_Initialized = true;
        DoHit();
    }

    protected override void OnRemoved() => zt_TargetEvent<Transform>.Unregister(Transform, nameof(SetSource), SetSource);

    private void ShowHit()
    {
        Show(m_ImpactPrefab);
        Show(m_DustPrefab);
        if (Chance.Effects.Share < m_SparkFactor)
        {
            Show(m_SparkPrefab);
        }

        Show(m_DebrisPrefab);
        if (m_Audio != null && m_ImpactSounds.Count > 0)
        {
            m_Audio.Pitch = Chance.Effects.Between(SoundImpactPitch.X, SoundImpactPitch.Y) * Time.Scale;
            m_Audio.Clip = m_ImpactSounds[Chance.Effects.Below(m_ImpactSounds.Count)];
            m_Audio.Play();
        }
    }

    private void Show(Entity? prefab)
    {
        if (prefab != null)
        {
            zt_Utility.Instantiate(prefab, Transform.Position, Transform.Rotation);
        }
    }

    private void DealDamage(in CastHit hit)
    {
        DamageHandler? handler = DamageHandler.GetDamageHandlerOfCollider(hit.Collider);
        if (handler != null && m_Source != null)
        {
            handler.Damage(new DamageInfo(Damage, m_Source, DamageInfo.DamageType.Bullet));
        }
        else if (!RequireDamageHandler)
        {
            hit.Collider.Entity.SendMessage(DamageMethodName, Damage);
        }
    }
}
