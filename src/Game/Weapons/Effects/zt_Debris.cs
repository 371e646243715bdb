using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The pieces of something broken: they fly apart when they appear, and go one after the other.</summary>
public sealed class zt_Debris : Component
{
    /// <summary>Metres from the middle up to which pieces are pushed.</summary>
    public float Radius = 2f;
    public float Force = 10f;

    /// <summary>By how much the push comes from below.</summary>
    public float UpForce = 1f;

    /// <summary>One of them is heard.</summary>
    public List<AudioClip> Sounds = new();
    public float SoundMinPitch = 0.8f;
    public float SoundMaxPitch = 1.2f;

    /// <summary>Seconds after which everything is gone.</summary>
    public float LifeTime = 5f;

    /// <summary>A force pushes for one step of this length, whatever the time scale has made of it.</summary>
    private const float PushTime = 0.02f;

    private readonly List<(RigidBody Body, Vector3 Position, Quaternion Rotation)> pieces = new();
    private AudioSource? m_Audio;
    private double m_DestroyTime;

    protected override void OnCreated()
    {
        m_Audio = Entity.Get<AudioSource>();
        foreach (RigidBody body in Entity.GetAllInChildren<RigidBody>(includeInactive: true))
        {
            pieces.Add((body, body.Transform.LocalPosition, body.Transform.LocalRotation));
        }
    }

    protected override void OnEnabled()
    {
        m_DestroyTime = Time.Now + LifeTime;
        foreach ((RigidBody body, Vector3 position, Quaternion rotation) in pieces)
        {
            if (body != null)
            {
                body.Transform.SetLocalPose(position, rotation);
                body.Velocity = Vector3.Zero;
                body.AngularVelocity = Vector3.Zero;
                body.AddExplosion(Force * PushTime, Transform.Position, Radius, UpForce);
                zt_Utility.Destroy(body.Entity, Chance.Effects.Between(LifeTime * 0.5f, LifeTime * 0.95f));
            }
        }

        if (m_Audio != null && Sounds.Count > 0)
        {
            m_Audio.RollOff = RollOff.Linear;
            m_Audio.Clip = Sounds[Chance.Effects.Below(Sounds.Count)];
            m_Audio.Pitch = Chance.Effects.Between(SoundMinPitch, SoundMaxPitch) * Time.Scale;
            m_Audio.Play();
        }
    }

    protected override void OnFrame()
    {
        if (Time.Now >= m_DestroyTime && (m_Audio == null || !m_Audio.IsPlaying))
        {
            zt_Utility.Destroy(Entity);
        }
    }
}
