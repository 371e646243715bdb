using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The player's eyes, on a direct child of his body. Each frame it turns by what the input says, then, after all else, takes
/// its place at the body, which it turns to its own yaw. Nothing else moves the camera.
/// </summary>
public partial class FPCamera : zt_Component
{
    /// <summary>Look speed by the present field of view, so that a zoomed view turns slowly.</summary>
    public Curve sensetivityOverZoom = Curve.Linear(3f, 0.2f, 50f, 1f);

    /// <summary>Degrees, used negated: the pitch stays between −x and −y.</summary>
    public Vector2 RotationPitchLimit = new(90f, -90f);
    public Vector2 RotationYawLimit = new(-360f, 360f);

    protected FPController FPController = null!;

    /// <summary>Positive looks down.</summary>
    protected float m_Pitch;
    protected float m_Yaw;

    private const float TouchLookGain = 600f;

    private Camera? m_camera;
    private FPPlayerEventHandler? m_Player;
    private RigidBody? m_FirstRigidbody;

    public FPPlayerEventHandler Player
    {
        get
        {
            if (m_Player == null)
            {
                m_Player = (FPPlayerEventHandler?)EventHandler;
            }

            return m_Player!;
        }
    }

    public Camera Camera
    {
        get
        {
            if (m_camera == null)
            {
                m_camera = Entity.Get<Camera>() ?? Entity.Add<Camera>();
            }

            return m_camera;
        }
    }

    /// <summary>The first one of the player, which the view of a dead third person looks at; or none.</summary>
    public RigidBody? FirstRigidBody
    {
        get
        {
            if (m_FirstRigidbody == null)
            {
                m_FirstRigidbody = Root.Entity.GetInChildren<RigidBody>();
            }

            return m_FirstRigidbody;
        }
    }

    public float Pitch
    {
        get => m_Pitch;
        set => m_Pitch = value > 90f ? value - 360f : value;
    }

    public float Yaw
    {
        get => m_Yaw;
        set => m_Yaw = value;
    }

    /// <summary>Pitch and yaw.</summary>
    public Vector2 Angle
    {
        get => new(m_Pitch, m_Yaw);
        set
        {
            Pitch = value.X;
            Yaw = value.Y;
        }
    }

    public Vector3 Forward => Transform.Forward;

    protected virtual Vector2 OnValue_Rotation
    {
        get => Angle;
        set => Angle = value;
    }

    protected virtual bool OnValue_IsLocal => true;

    public virtual void SetRotation(Vector2 eulerAngles, bool stopZoomAndSprings)
    {
        Angle = eulerAngles;
        if (stopZoomAndSprings)
        {
            Stop();
        }
    }

    /// <summary>Pitch and yaw in degrees. Everything that still moves the view ends.</summary>
    public virtual void SetRotation(Vector2 eulerAngles) => SetRotation(eulerAngles, true);

    protected override void OnCreated()
    {
        base.OnCreated();
        FPController = Root.Entity.Get<FPController>()!;
        Vector3 angles = Transform.EulerAngles;
        SetRotation(new Vector2(angles.X, angles.Y));
        Parent!.Entity.Layer = zt_Layer.LocalPlayer;
        PrepareWeaponCamera();
        MakeSprings();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        zt_TargetEvent<float>.Register(Root, "CameraBombShake", OnMessage_CameraBombShake);
        zt_TargetEvent<float>.Register(Root, "CameraGroundStomp", OnMessage_CameraGroundStomp);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        zt_TargetEvent<float>.Unregister(Root, "CameraBombShake", OnMessage_CameraBombShake);
        zt_TargetEvent<float>.Unregister(Root, "CameraGroundStomp", OnMessage_CameraGroundStomp);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Refresh();
        SnapSprings();
        SnapZoom();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (Time.Scale != 0f)
        {
            UpdateInput();
        }
    }

    protected override void OnStep()
    {
        if (Time.Scale == 0f)
        {
            return;
        }

        // Every force moves its spring at once, so this comes before them.
        NoteFormer();
        UpdateZoom();
        UpdateSwaying();
        UpdateBob();
        UpdateEarthQuake();
        UpdateShakes();
        UpdateSprings();
    }

    protected override void OnLate()
    {
        if (Time.Scale != 0f)
        {
            TakePlace();
        }
    }

    /// <summary>Turns the view by what the player's hand has moved in this frame.</summary>
    protected virtual void UpdateInput()
    {
        Vector2 look = Player.InputSmoothLook.Get();
        if (Player.Dead.Active || look.LengthSquared() < 1e-10f)
        {
            return;
        }

        float gain = zt_Input.IsTouch ? TouchLookGain : 1f;
        look *= gain * sensetivityOverZoom.Evaluate(Camera.FieldOfView);
        m_Yaw = Limit(Wrap(m_Yaw + look.X), RotationYawLimit.X, RotationYawLimit.Y);
        m_Pitch = Math.Clamp(Wrap(m_Pitch + look.Y), -RotationPitchLimit.X, -RotationPitchLimit.Y);
    }

    private static float Wrap(float angle)
    {
        angle = angle < -360f ? angle + 360f : angle;
        return angle > 360f ? angle - 360f : angle;
    }

    /// <summary>Narrow limits may lie on both sides of a full turn, as those of a ladder that faces north do.</summary>
    private static float Limit(float yaw, float from, float to)
    {
        if (to - from < 360f)
        {
            float middle = (from + to) * 0.5f;
            yaw = middle + Angles.Difference(middle, yaw);
        }

        return Math.Clamp(yaw, from, to);
    }

    /// <summary>The first camera directly below this one draws the weapon in hand, which is close to the eyes.</summary>
    private void PrepareWeaponCamera()
    {
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            Entity child = Transform.GetChild(i).Entity;
            if (child.Get<Camera>() is { } camera)
            {
                child.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
                camera.Far = 100f;
                camera.Near = 0.01f;
                camera.FieldOfView = 60f;
                return;
            }
        }
    }
}
