using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// An empty case that a gun has thrown out: it bounces with a sound, comes to rest on its side or its foot, and shrinks away.
/// </summary>
public sealed class zt_Shell : Component
{
    /// <summary>Seconds until it begins to vanish.</summary>
    public float LifeTime = 10f;

    /// <summary>The chance that a slow touch leaves it lying instead of letting it fall through the ground.</summary>
    public float m_Persistence = 1f;
    public List<AudioClip> m_BounceSounds = new();

    /// <summary>On grass and earth, and on stone. Without any, or elsewhere, those above are heard.</summary>
    public List<AudioClip> softSounds = new();
    public List<AudioClip> stoneSounds = new();

    private const float VanishTime = 0.5f;
    private const float BounceSpeed = 2f;
    private const float FastestSpin = 100f;

    /// <summary>Degrees from the upright within which it may stand.</summary>
    private const float StandingRange = 55f;
    private const float UprightPitch = 270f;

    /// <summary>How quickly it loses its spin once it is to lie still. On even ground it would roll until it vanishes.</summary>
    private const float RestingDrag = 20f;

    private float m_RemoveTime;
    private float m_RestTime;
    private Action? m_RestAngleFunc;
    private RigidBody? m_Rigidbody;
    private Collider? m_Collider;
    private AudioSource? m_Audio;
    private Vector3 fullSize;
    private float rollingDrag;

    protected override void OnCreated()
    {
        m_Rigidbody = Entity.Get<RigidBody>();
        m_Collider = Entity.Get<Collider>();
        m_Audio = Entity.Get<AudioSource>();
        fullSize = Transform.LocalScale;
        rollingDrag = m_Rigidbody!.AngularDrag;
    }

    protected override void OnEnabled()
    {
        float now = (float)Time.Now;
        m_RestAngleFunc = null;
        m_RemoveTime = now + LifeTime;
        m_RestTime = now + (LifeTime * 0.25f);
        Transform.LocalScale = fullSize;
        m_Collider!.ComponentEnabled = true;
        m_Rigidbody!.MaximumSpin = FastestSpin;
        m_Rigidbody.Frozen = FrozenAxes.None;
        m_Rigidbody.AngularDrag = rollingDrag;
        m_Rigidbody.Velocity = Vector3.Zero;
        m_Rigidbody.AngularVelocity = Vector3.Zero;
    }

    protected override void OnFrame()
    {
        float now = (float)Time.Now;
        if (m_RestAngleFunc is not null)
        {
            m_RestAngleFunc();
        }
        else if (now > m_RestTime)
        {
            DecideRestAngle();
        }

        if (now > m_RemoveTime)
        {
            Transform.LocalScale *= 1f - GetShare(0.2f);
        }

        if (now > m_RemoveTime + VanishTime)
        {
            zt_Utility.Destroy(Entity);
        }
    }

    protected override void OnContact(in Contact contact)
    {
        float chance = Chance.Effects.Share;
        if (contact.RelativeVelocity.LengthSquared() > BounceSpeed * BounceSpeed)
        {
            Vector3 spin = Angles.FromRotation(Chance.Effects.Rotation) * (chance > 0.5f ? -0.15f : 0.15f);
            m_Rigidbody!.AddTorque(Transform.DirectionToWorld(spin));
            PlayBounce();
        }
        else if (chance > m_Persistence)
        {
            m_Collider!.ComponentEnabled = false;
            m_RemoveTime = (float)Time.Now + VanishTime;
        }
    }

    private static float GetShare(float speed) => Math.Clamp(Time.Frame * 60f * speed, 0f, 1f);

    private void PlayBounce()
    {
        List<AudioClip> sounds = ChooseSounds();
        if (m_Audio != null && sounds.Count > 0)
        {
            m_Audio.Pitch = Time.Scale;
            m_Audio.PlayOnce(sounds[Chance.Effects.Below(sounds.Count)]);
        }
    }

    private List<AudioClip> ChooseSounds()
    {
        List<AudioClip> fitting = FootstepUtility.FindSurfaceName(Transform.Position + new Vector3(0f, 0.2f, 0f)) switch
        {
            Surfaces.Grass or Surfaces.Earth => softSounds,
            Surfaces.Stone or Surfaces.Gravel => stoneSounds,
            _ => m_BounceSounds,
        };
        return fitting.Count > 0 ? fitting : m_BounceSounds;
    }

    private void DecideRestAngle()
    {
        m_Rigidbody!.AngularDrag = RestingDrag;
        if (MathF.Abs(Transform.EulerAngles.X - UprightPitch) >= StandingRange)
        {
            m_RestAngleFunc = TipOver;
        }
        else if (Physics.RayCast(Transform.Position, -Vector3.UnitY, 1f, out CastHit hit) && hit.Normal == Vector3.UnitY)
        {
            m_RestAngleFunc = StandUp;
            m_Rigidbody.Frozen = FrozenAxes.TurnX | FrozenAxes.TurnZ;
        }
    }

    private void StandUp()
    {
        Vector3 angles = Transform.EulerAngles;
        Quaternion upright = Angles.ToRotation(-90f, angles.Y, angles.Z);
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, upright, GetShare((float)Time.Now * 0.05f));
    }

    private void TipOver()
    {
        Vector3 angles = Transform.LocalEulerAngles;
        Quaternion lying = Angles.ToRotation(0f, angles.Y, angles.Z);
        Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, lying, GetShare((float)Time.Now * 0.005f));
    }
}
