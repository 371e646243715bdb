using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPCamera
{
    public float PositionSpringStiffness = 0.01f;
    public float PositionSpringDamping = 0.25f;
    public float PositionSpring2Stiffness = 0.95f;
    public float PositionSpring2Damping = 0.25f;

    /// <summary>How far the eyes dip at a landing.</summary>
    public float PositionKneeling = 0.025f;

    /// <summary>Physics steps over which the dip is spread.</summary>
    public int PositionKneelingSoftness = 1;

    public float RotationSpringStiffness = 0.01f;
    public float RotationSpringDamping = 0.25f;
    public float RotationKneeling = 0.025f;
    public int RotationKneelingSoftness = 1;

    /// <summary>How far the head lies on its side, in degrees.</summary>
    public float RotationRoll;

    /// <summary>Where the eyes are, seen from the feet: bob, dips, quakes.</summary>
    protected zt_Spring m_PositionSpring = null!;

    /// <summary>What shoves them from outside: shots, bombs.</summary>
    protected zt_Spring m_PositionSpring2 = null!;

    /// <summary>The roll.</summary>
    protected zt_Spring m_RotationSpring = null!;

    /// <summary>Their states before the last physics step: frames show what lies between.</summary>
    private Vector3 _formerEyes;
    private Vector3 _formerShove;
    private float _formerRoll;

    /// <summary>Takes over changed settings; runs after every change of states.</summary>
    public override void Refresh()
    {
        if (m_PositionSpring is not null)
        {
            Tune(m_PositionSpring, PositionSpringStiffness, PositionSpringDamping);
            m_PositionSpring.MinState.Y = PositionGroundLimit;
            m_PositionSpring.RestState = PositionOffset;
            Tune(m_PositionSpring2, PositionSpring2Stiffness, PositionSpring2Damping);
            m_PositionSpring2.MinState.Y = PositionGroundLimit - PositionOffset.Y;
            Tune(m_RotationSpring, RotationSpringStiffness, RotationSpringDamping);
            m_RotationSpring.RestState = new Vector3(0f, 0f, RotationRoll);
        }

        Zoom();
    }

    public virtual void SnapSprings()
    {
        if (m_PositionSpring is null)
        {
            return;
        }

        Snap(m_PositionSpring, PositionOffset);
        Snap(m_PositionSpring2, Vector3.Zero);
        Snap(m_RotationSpring, new Vector3(0f, 0f, RotationRoll));
        NoteFormer();
    }

    public virtual void StopSprings()
    {
        if (m_PositionSpring is not null)
        {
            m_PositionSpring.Stop(true);
            m_PositionSpring2.Stop(true);
            m_RotationSpring.Stop(true);
        }

        m_LastBobSpeed = m_BobSpeed = 0f;
    }

    /// <summary>The view rests at once.</summary>
    public virtual void Stop()
    {
        SnapSprings();
        SnapZoom();
        Refresh();
    }

    protected virtual void UpdateSprings()
    {
        m_PositionSpring.FixedUpdate();
        m_PositionSpring2.FixedUpdate();
        m_RotationSpring.FixedUpdate();
    }

    protected virtual void OnMessage_Stop() => Stop();

    /// <summary>The knees give way at a landing.</summary>
    protected virtual void OnMessage_FallImpact(float impact)
    {
        impact = MathF.Abs(impact * 55f);
        float dip = SmoothStep(0f, 1f, impact * PositionKneeling);
        float roll = SmoothStep(0f, 1f, SmoothStep(0f, 1f, impact * RotationKneeling));
        m_PositionSpring.AddSoftForce(new Vector3(0f, -dip, 0f), PositionKneelingSoftness);
        m_RotationSpring.AddSoftForce(
            new Vector3(0f, 0f, Chance.Share > 0.5f ? 2f * roll : -2f * roll), RotationKneelingSoftness);
    }

    private static void Tune(zt_Spring spring, float stiffness, float damping)
    {
        spring.Stiffness = new Vector3(stiffness);
        spring.Damping = new Vector3(1f - damping);
    }

    private static void Snap(zt_Spring spring, Vector3 rest)
    {
        spring.RestState = spring.State = rest;
        spring.Stop(true);
    }

    private void NoteFormer()
    {
        _formerFieldOfView = _fieldOfView;
        _formerEyes = m_PositionSpring.State;
        _formerShove = m_PositionSpring2.State;
        _formerRoll = m_RotationSpring.State.Z;
    }

    private void MakeSprings()
    {
        m_PositionSpring = MakeSpring(zt_Spring.UpdateMode.Position);
        m_PositionSpring.RestState = PositionOffset;
        m_PositionSpring2 = MakeSpring(zt_Spring.UpdateMode.PositionAdditiveLocal);
        m_RotationSpring = MakeSpring(zt_Spring.UpdateMode.RotationAdditiveLocal);
    }

    /// <summary>
    /// The camera reads the state itself when it takes its place. A slow spring must not snap to rest: the bob is slow at its
    /// highest and lowest points.
    /// </summary>
    private zt_Spring MakeSpring(zt_Spring.UpdateMode mode) => new(Transform, mode, autoUpdate: false) { MinVelocity = 0f };
}
