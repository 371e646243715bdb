using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The body of a character: it finds the ground, falls, tells how hard it landed, rides platforms, measures its velocity and
/// pushes what it runs into. Fall speed, throttle and forces are ways per physics step, which the move scales.
/// </summary>
public abstract partial class zt_Controller : zt_Component
{
    /// <summary>The height at which no fall begins.</summary>
    protected const float NOFALL = -99999f;
    protected const float DEFAULT_RADIUS_MULTIPLIER = 0.25f;
    protected const float CHARACTER_CONTROLLER_SKINWIDTH = 0.08f;

    private const float FALL_IMPACT_MULTIPLIER = 0.075f;
    private const float GroundReach = 0.18f;

    /// <summary>The upward part of the direction in which something has to push the feet to carry them.</summary>
    private const float HoldingNormal = 0.25f;

    [RunTimeOnly] public bool m_Grounded;

    /// <summary>What the body stands on at present, or none.</summary>
    [RunTimeOnly] public Transform? m_GroundHitTransform;

    /// <summary>Scales the world's gravity.</summary>
    public float PhysicsGravityModifier = 0.2f;

    /// <summary>Flies: landings don't hurt, and in the air it never crouches.</summary>
    public bool MotorFreeFly;
    public float PhysicsCrouchHeightModifier = 0.5f;

    protected CastHit m_GroundHit;
    protected Transform? m_LastGroundHitTransform;
    protected float m_FallStartHeight = NOFALL;
    protected float m_FallImpact;

    /// <summary>Whether this step ended on ground that wasn't below the body before.</summary>
    protected bool m_OnNewGround;

    /// <summary>Whether the body came to that ground through the air.</summary>
    protected bool m_WasFalling;

    /// <summary>Downward is negative.</summary>
    protected float m_FallSpeed;
    protected Vector3 m_Velocity;
    protected Vector3 m_PrevPosition;
    protected Vector3 m_PrevVelocity;
    protected float m_NormalHeight;
    protected Vector3 m_NormalCenter;
    protected float m_CrouchHeight;
    protected Vector3 m_CrouchCenter;

    private readonly CastHit[] _ground = new CastHit[3];
    private readonly Timer.Callback _forgetFallSpeed;
    private PlayerEventHandler? m_Player;

    protected zt_Controller()
    {
        _forgetFallSpeed = () => m_PrevVelocity.Y = 0f;
    }

    public bool Grounded => m_Grounded;

    public float SkinWidth => CHARACTER_CONTROLLER_SKINWIDTH;

    public float FallDistance => m_FallStartHeight == NOFALL ? 0f : MathF.Max(0f, m_FallStartHeight - Transform.Position.Y);

    /// <summary>The hub of the character. Nothing works without one.</summary>
    protected PlayerEventHandler Player
    {
        get
        {
            if (m_Player == null)
            {
                m_Player = (PlayerEventHandler?)EventHandler;
            }

            return m_Player!;
        }
    }

    protected virtual Transform? OnValue_Platform
    {
        get => m_Platform;
        set => m_Platform = value;
    }

    protected virtual Vector3 OnValue_Position
    {
        get => Transform.Position;
        set => SetPosition(value);
    }

    protected virtual float OnValue_FallSpeed
    {
        get => m_FallSpeed;
        set => m_FallSpeed = value;
    }

    protected virtual Vector3 OnValue_Velocity
    {
        get => m_Velocity;
        set => m_Velocity = value;
    }

    protected abstract float OnValue_Radius { get; }

    protected abstract float OnValue_Height { get; }

    /// <summary>Puts the body elsewhere at once, whatever lies between. That way doesn't count as a movement.</summary>
    public virtual void SetPosition(Vector3 position)
    {
        Transform.Position = position;
        m_PrevPosition = position;

        // Otherwise the platform would take the body back to where it stood before.
        m_PositionOnPlatform = Vector3.Zero;
        Timer.In(0f, _forgetFallSpeed);
    }

    /// <summary>Ends all motion.</summary>
    public virtual void Stop()
    {
        Player.Move.Send(Vector3.Zero);
        Player.InputMoveVector.Set(Vector2.Zero);
        m_FallStartHeight = NOFALL;
        m_FallSpeed = 0f;
    }

    /// <summary>A fall begins here, unless one is under way.</summary>
    public void SetFallHeight(float height)
    {
        if (m_FallStartHeight == NOFALL && !m_Grounded && m_GroundHitTransform == null)
        {
            m_FallStartHeight = height;
        }
    }

    public virtual void EnableCollider(bool isEnabled)
    {
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        InitCollider();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        RefreshCollider();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        UpdatePlatformRotation();
    }

    protected override void OnStep()
    {
        if (Time.Scale == 0f)
        {
            return;
        }

        UpdateDrive();
        FixedMove();
        UpdateCollisions();
        UpdatePlatformMove();
        UpdateVelocity();
    }

    /// <summary>Learns the measures of the collision shape.</summary>
    protected virtual void InitCollider()
    {
    }

    /// <summary>Gives the collision shape its standing or crouching measures.</summary>
    protected virtual void RefreshCollider()
    {
    }

    protected void StoreMeasures(float height)
    {
        m_NormalHeight = height;
        m_NormalCenter = new Vector3(0f, height * 0.5f, 0f);
        m_CrouchHeight = m_NormalHeight * PhysicsCrouchHeightModifier;
        m_CrouchCenter = m_NormalCenter * PhysicsCrouchHeightModifier;
    }

    /// <summary>How much of its standing measures the collision shape has now.</summary>
    protected float GetPosture()
    {
        bool isCrouching = Player.Crouch.Active && (!MotorFreeFly || Grounded);
        return isCrouching ? PhysicsCrouchHeightModifier : 1f;
    }

    /// <summary>Works out the forces by which the body moves next.</summary>
    protected virtual void UpdateDrive() => UpdateForces();

    /// <summary>Gravity.</summary>
    protected virtual void UpdateForces()
    {
        m_LastGroundHitTransform = m_GroundHitTransform;
        float gravity = Physics.Gravity.Y * (PhysicsGravityModifier * 0.002f) * zt_TimeUtility.AdjustedTimeScale;
        if (m_Grounded && m_FallSpeed <= 0f)
        {
            m_FallSpeed = gravity;
            return;
        }

        m_FallSpeed += gravity;
        bool isAtTop = m_Velocity.Y < 0f && m_PrevVelocity.Y >= 0f;
        if (isAtTop)
        {
            SetFallHeight(Transform.Position.Y);
        }
    }

    protected virtual void FixedMove() => StoreGroundInfo();

    /// <summary>Looks for the ground with a ball as wide as the body.</summary>
    protected virtual void StoreGroundInfo()
    {
        m_LastGroundHitTransform = m_GroundHitTransform;
        m_GroundHitTransform = null;
        float radius = Player.Radius.Get();
        Vector3 center = Transform.Position + new Vector3(0f, radius, 0f);
        int count = Physics.SphereCastAll(
            center, radius, -Vector3.UnitY, GroundReach, _ground, zt_Layer.Mask.ExternalBlockers, TriggerRule.Ignore);
        m_Grounded = count > 0;
        if (m_Grounded)
        {
            m_GroundHit = ChooseGround(_ground.AsSpan(0, count));
            m_GroundHitTransform = m_GroundHit.Entity.Transform;
            return;
        }

        bool hasWalkedOffEdge = m_Velocity.Y < 0f && m_LastGroundHitTransform != null && !Player.Jump.Active;
        if (hasWalkedOffEdge)
        {
            SetFallHeight(Transform.Position.Y);
        }
    }

    /// <summary>The most level of all that is within reach: an edge beside the feet is no ground.</summary>
    private static CastHit ChooseGround(ReadOnlySpan<CastHit> hits)
    {
        CastHit chosen = hits[0];
        foreach (ref readonly CastHit hit in hits)
        {
            if (hit.Normal.Y > chosen.Normal.Y + 0.01f)
            {
                chosen = hit;
            }
        }

        return chosen with { Normal = chosen.Normal.Y < HoldingNormal ? chosen.Normal : FindSurface(chosen) };
    }

    /// <summary>
    /// The ball touches the edge of a stair at a steep angle, though one treads on its level top. So it is asked for just behind
    /// the edge.
    /// </summary>
    private static Vector3 FindSurface(in CastHit hit)
    {
        Vector3 away = -zt_3DUtility.HorizontalVector(hit.Normal);
        if (away.LengthSquared() < 1e-4f)
        {
            return hit.Normal;
        }

        Vector3 above = hit.Point + (Vector3.Normalize(away) * 0.02f) + new Vector3(0f, 0.1f, 0f);
        bool isThere = hit.Collider.RayCast(above, -Vector3.UnitY, 0.2f, out CastHit surface);
        return isThere && surface.Normal.Y > hit.Normal.Y ? surface.Normal : hit.Normal;
    }

    /// <summary>Landing. The first touch of other ground ends a fall and tells how hard it was.</summary>
    protected virtual void UpdateCollisions()
    {
        if (Player.Climb.Active || SceneLoadManager.Instance.LevelLoading)
        {
            m_FallStartHeight = NOFALL;
        }

        m_FallImpact = 0f;
        m_OnNewGround = false;
        m_WasFalling = false;
        if (m_GroundHitTransform == null || ReferenceEquals(m_GroundHitTransform, m_LastGroundHitTransform))
        {
            return;
        }

        m_OnNewGround = true;
        if (m_LastGroundHitTransform == null)
        {
            m_WasFalling = true;
            if (m_FallStartHeight > Transform.Position.Y && m_Grounded)
            {
                m_FallImpact = MotorFreeFly ? 0f : FallDistance * FALL_IMPACT_MULTIPLIER;
                Player.FallImpact.Send(m_FallImpact);
            }
        }

        m_FallStartHeight = NOFALL;
    }

    protected virtual void UpdateVelocity()
    {
        Vector3 position = Transform.Position;
        m_PrevVelocity = m_Velocity;
        m_Velocity = (position - m_PrevPosition) / Time.Frame;
        m_PrevPosition = position;
    }

    protected virtual void OnMessage_Stop() => Stop();

    protected virtual void OnStart_Crouch()
    {
        Player.Run.Active = false;
        RefreshCollider();
    }

    protected virtual void OnStop_Crouch() => RefreshCollider();
}
