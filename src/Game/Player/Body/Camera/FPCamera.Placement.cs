using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPCamera
{
    private const float FarLook = 1000f;

    /// <summary>The eyes seen from the feet.</summary>
    public Vector3 PositionOffset = new(0f, 1.75f, 0.1f);

    /// <summary>The camera never sinks lower than this above the feet.</summary>
    public float PositionGroundLimit = 0.1f;

    /// <summary>In the third person: to the right, up and forward from the eyes. Zero leaves the view in the head.</summary>
    public Vector3 Position3rdPersonOffset = new(0.5f, 0.1f, 0.75f);
    public bool HasCollision = true;

    /// <summary>Seconds in which the eyes come after the feet on steps. 0: at once, which shakes the view on stairs.</summary>
    public float PositionStepDelay;

    /// <summary>Where the view of a dead third person stays; zero for none.</summary>
    [RunTimeOnly] public Vector3 PositionOnDeath;

    /// <summary>The place in the world that the view aims at.</summary>
    [RunTimeOnly] public Vector3 LookPoint;

    protected float m_Current3rdPersonBlend;
    protected Vector3 m_Final3rdPersonCameraOffset;
    protected Vector3 m_CollisionVector;

    /// <summary>A higher change of the ground within a frame is a jump to another place.</summary>
    private const float HighestStep = 0.5f;

    private const float GivingWayTime = 0.08f;

    /// <summary>How far the eyes have drawn back from a wall.</summary>
    private Vector3 _givingWay;
    private float _feetHeight;
    private Transform? _platform;
    private float _platformHeight;
    private float _stepLag;

    /// <summary>How far a wall has pushed the camera back.</summary>
    public Vector3 CollisionVector => m_CollisionVector;

    protected virtual Vector3 OnValue_LookPoint => LookPoint;

    protected virtual Vector3 OnValue_CameraLookDirection => Unit(Player.LookPoint.Get() - Transform.Position);

    private bool IsFirstPerson => Player.IsFirstPerson.Get();

    /// <summary>Keeps the camera on this side of walls.</summary>
    public virtual void DoCameraCollision()
    {
        Vector3 start = FPController.SmoothPosition + new Vector3(0f, PositionOffset.Y + _stepLag, 0f);
        float radius = FPController.CharacterController.Radius;
        Vector3 position = Transform.Position;
        Vector3 end = position + (Unit(position - start) * radius);
        Vector3 way = Vector3.Zero;
        m_CollisionVector = Vector3.Zero;

        // A ladder may lead him through the edge of a floor.
        bool isLed = IsFirstPerson && Player.Climb.Active;

        // Eyes that come after the feet are where the body has just been, so only what is before the body itself counts.
        var lag = new Vector3(0f, IsFirstPerson ? _stepLag : 0f, 0f);
        if (!isLed && Physics.LineCast(start - lag, end - lag, out CastHit hit, zt_Layer.Mask.ExternalBlockers)
            && !hit.Collider.IsTrigger)
        {
            Vector3 point = hit.Point + lag;
            way = point - (Unit(point - start) * radius) - position;
            m_CollisionVector = point - end;
        }

        // Within the body nothing can be in the eyes, so there is time to draw back: edges pass by all at once.
        bool isInBody = isLed || Vector3.DistanceSquared(start, position) < radius * radius * 0.25f;
        _givingWay = isInBody ? Vector3.Lerp(way, _givingWay, MathF.Exp(-Time.Frame / GivingWayTime)) : way;
        Transform.Position = position + _givingWay;

        Vector3 local = Transform.LocalPosition;
        if (local.Y < PositionGroundLimit)
        {
            Transform.LocalPosition = local with { Y = PositionGroundLimit };
        }
    }

    public Vector3 GetLookPoint()
    {
        Vector3 position = Transform.Position;
        Vector3 far = position + (Forward * FarLook);
        if (!IsFirstPerson
            && Physics.LineCast(position, far, out CastHit hit, zt_Layer.Mask.ExternalBlockers)
            && !hit.Collider.IsTrigger
            && Root.PointToLocal(hit.Point).Z > 0f)
        {
            return hit.Point;
        }

        return far;
    }

    /// <summary>The body is turned with the yaw, the head on it with the pitch.</summary>
    protected virtual void TakePlace()
    {
        // First, or it would swing the eyes about its own axis.
        Quaternion yaw = Angles.ToRotation(0f, m_Yaw, 0f);
        Parent!.Rotation = zt_MathUtility.NaNSafeQuaternion(yaw, Parent.Rotation);

        float share = Entity.World.Clock.StepShare;
        Vector3 shove = Vector3.Lerp(_formerShove, m_PositionSpring2.State, share);
        shove = IsFirstPerson ? shove : new Vector3(0f, shove.Y, 0f);
        Transform.Position = FPController.SmoothPosition + new Vector3(0f, UpdateStepLag(), 0f);
        Transform.LocalPosition += Vector3.Lerp(_formerEyes, m_PositionSpring.State, share) + shove;
        if (HasCollision)
        {
            DoCameraCollision();
        }

        Transform.Rotation = zt_MathUtility.NaNSafeQuaternion(yaw * Angles.ToRotation(m_Pitch, 0f, 0f), Transform.Rotation);
        float roll = _formerRoll + ((m_RotationSpring.State.Z - _formerRoll) * share);
        Transform.LocalEulerAngles += new Vector3(0f, 0f, zt_MathUtility.NaNSafeFloat(roll));
        ShowZoom(share);
        Update3rdPerson();
    }

    protected virtual void Update3rdPerson()
    {
        if (Position3rdPersonOffset.LengthSquared() < 1e-10f)
        {
            return;
        }

        if (PositionOnDeath != Vector3.Zero)
        {
            Transform.Position = PositionOnDeath;
            Transform body = FirstRigidBody.IfExists() is { } fallen ? fallen.Transform : Root;
            Transform.LookAt(body.Position + Vector3.UnitY);
            return;
        }

        if (IsFirstPerson)
        {
            m_Current3rdPersonBlend = 0f;
            m_Final3rdPersonCameraOffset = Vector3.Zero;
        }
        else
        {
            StepBehind();
        }

        LookPoint = GetLookPoint();
    }

    protected virtual void OnMessage_CameraToggle3rdPerson() => Player.IsFirstPerson.Set(!IsFirstPerson);

    protected virtual void OnStart_Dead()
    {
        if (!IsFirstPerson)
        {
            PositionOnDeath = Transform.Position - m_Final3rdPersonCameraOffset;
        }
    }

    protected virtual void OnStop_Dead()
    {
        if (!IsFirstPerson)
        {
            PositionOnDeath = Vector3.Zero;
            m_Current3rdPersonBlend = 0f;
        }
    }

    private static Vector3 Unit(Vector3 vector) => vector.LengthSquared() < 1e-10f ? Vector3.Zero : Vector3.Normalize(vector);

    /// <summary>How far the eyes still have to rise or sink after the feet. A lift takes both along.</summary>
    private float UpdateStepLag()
    {
        float height = FPController.SmoothPosition.Y;
        float step = height - _feetHeight - FindLift();
        _feetHeight = height;
        if (PositionStepDelay <= 0f || MathF.Abs(step) > HighestStep)
        {
            return _stepLag = 0f;
        }

        _stepLag -= FPController.Grounded ? step : 0f;
        _stepLag = Math.Clamp(_stepLag * MathF.Exp(-Time.Frame / PositionStepDelay), -HighestStep, HighestStep);
        return _stepLag;
    }

    /// <summary>How far the platform below him has risen in this frame.</summary>
    private float FindLift()
    {
        Transform? former = _platform;
        float height = _platformHeight;
        _platform = Player.Platform.Get();
        _platformHeight = _platform == null ? 0f : _platform.Position.Y;
        return ReferenceEquals(former, _platform) ? _platformHeight - height : 0f;
    }

    private void StepBehind()
    {
        m_Current3rdPersonBlend += (1f - m_Current3rdPersonBlend) * MathF.Min(Time.Frame, 1f);
        Vector3 before = Transform.Position;
        Vector3 local = Transform.LocalPosition;
        if (local.Z > -0.2f)
        {
            Transform.LocalPosition = local with { Z = -0.2f };
        }

        Vector3 offset = Transform.DirectionToWorld(Position3rdPersonOffset);
        Transform.Position += offset * MathF.Min(m_Current3rdPersonBlend, 1f);
        m_Final3rdPersonCameraOffset = before - Transform.Position;
        DoCameraCollision();
        _givingWay = Vector3.Zero;
    }
}
