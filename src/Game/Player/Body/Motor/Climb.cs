using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// A ladder. Who uses it from its climbing side, or from above, is led to it, goes up and down with his walking keys, and
/// leaves it at either end, by jumping off or by letting go.
/// </summary>
public partial class Climb : Component, InteractionObject, ILookDistanceProvider
{
    /// <summary>At the start it leaves its parent, where that moves or is scaled.</summary>
    public bool detachFromParent;
    public GameEvent onSeenByPlayer = new();

    /// <summary>The side from which it may be used.</summary>
    public INTERACT_DIRECTION permission;

    /// <summary>Climbs straight up and a little slower, instead of along the ladder.</summary>
    public bool SimpleClimb = true;

    /// <summary>The pitch, too, turns to the ladder while he is led to it.</summary>
    public bool MountAutoRotatePitch;

    /// <summary>Metres between his middle and the ladder.</summary>
    public float DistanceToClimbable = 1f;
    public float DismountForce = 0.2f;
    public float ClimbSpeed = 16f;

    /// <summary>Metres a second on the way to the ladder.</summary>
    public float MountSpeed = 5f;

    /// <summary>Metres a second; who comes faster can't hold on.</summary>
    public float MinVelocityToClimb = 7f;
    public float ClimbAgainTimeout = 1f;
    public ClimbingSounds climbingSounds = new();

    private const float ViewPlay = 45f;

    [Authored] private LocalizedStringBundle m_name = new();
    [Authored] private Sprite? m_icon;

    private bool m_IsClimbing;
    private int m_LastWeaponEquipped;

    /// <summary>Where the view and the body pointed when he was at the ladder.</summary>
    private Vector3 m_CachedDirection;
    private Vector2 m_CachedRotation;
    private float m_CanClimbAgain;
    private int direction;
    private Collider m_Collider = null!;

    /// <summary>Leads the player to the ladder. Kept as long as he is on it.</summary>
    private Routine? _lineUp;

    /// <summary>The player who used the ladder last.</summary>
    private FPPlayerEventHandler? m_Player;
    private FPController m_Controller = null!;
    private FPCamera m_Camera = null!;

    public enum INTERACT_DIRECTION
    {
        None = 0,
        Forward = -1,
        Backward = 1,
    }

    public Sprite? GetSprite => m_icon;

    public string GetName => m_name;

    public float LookDistance => 3f;

    private bool IsAbove => m_Controller.Transform.Position.Y > m_Collider.Bounds.Center.Y;

    public virtual void OnSeenByPlayer() => onSeenByPlayer.Raise();

    public virtual bool CanInteract(Player player) => CheckPermission(player);

    /// <summary>From below he has to face the ladder from its climbing side, from above that side's way down.</summary>
    public bool CheckPermission(Player player)
    {
        Transform body = player.FPController.Transform;
        float facing = Vector3.Dot(body.Forward, Transform.Forward);
        bool isAbove = body.Position.Y > m_Collider.Bounds.Center.Y;
        return permission switch
        {
            INTERACT_DIRECTION.None => false,
            INTERACT_DIRECTION.Forward => isAbove ? facing >= 0.7f : facing <= -0.7f,
            INTERACT_DIRECTION.Backward => isAbove ? facing <= -0.7f : facing >= 0.7f,
            _ => true,
        };
    }

    public virtual void OnUse(Player player)
    {
        bool isTaken = m_IsClimbing || player.FPPlayer.Climb.Active;
        if (!ComponentEnabled || isTaken || (float)Time.Now < m_CanClimbAgain
            || player.FPPlayer.Velocity.Get().Length() > MinVelocityToClimb)
        {
            return;
        }

        m_Player = player.FPPlayer;
        m_Controller = player.FPController;
        m_Camera = player.FPCamera;
        climbingSounds.AudioSource = player.AudioSource;
        Subscribe();
        m_Player.Climb.Start();
    }

    public void FinishInteraction()
    {
        if (m_IsClimbing)
        {
            m_Player!.Climb.TryStop();
        }
    }

    protected override void OnStarted()
    {
        direction = (int)permission;
        m_Collider = Entity.Get<Collider>()!;
        m_CanClimbAgain = (float)Time.Now;
        if (detachFromParent)
        {
            Transform.SetParent(null);
        }
    }

    /// <summary>
    /// The ladder goes with its level, the player doesn't: he must not hang in the air for the rest of the game.
    /// </summary>
    protected override void OnDisabled()
    {
        if (_lineUp is not null && m_Player != null)
        {
            m_Player.Climb.Stop();
        }
    }

    protected override void OnStep() => Climbing();

    protected override void OnFrame() => InputJump();

    protected virtual void OnStart_Climb()
    {
        m_Controller.PhysicsGravityModifier = 0f;
        Vector3 angles = m_Camera.Transform.EulerAngles;
        m_Camera.SetRotation(new Vector2(angles.X, angles.Y), false);
        m_Player!.Jump.Stop();
        m_Player.Stop.Send();
        PlaySound(climbingSounds.MountSounds);
        LetPass(true);
        _lineUp = StartRoutine(LineUp());
    }

    /// <summary>Leads him to his place at the ladder.</summary>
    protected virtual IEnumerator<Wait> LineUp()
    {
        Vector3 start = m_Player!.Position.Get();
        Quaternion startRotation = m_Camera.Transform.Rotation;
        Vector3 ladderAngles = Angles.FromRotation(Angles.Look(Transform.Forward * direction));
        float height = m_Controller.CharacterController.Height;
        Vector3 center = m_Collider.Bounds.Center;
        bool isAbove = IsAbove;
        bool looksOver = isAbove && Transform.DirectionToLocal(-m_Player.CameraLookDirection.Get()).Z > 0f;
        Quaternion endRotation = Angles.ToRotation(looksOver ? 45f : -45f, ladderAngles.Y, ladderAngles.Z);
        float endHeight = GetNewPosition().Y + (isAbove ? -height : height * 0.5f);
        Vector3 end = (center with { Y = endHeight }) - (Transform.Forward * direction);
        float duration = Vector3.Distance(start, end) / (isAbove ? MountSpeed : MountSpeed / 1.25f);
        for (float share = 0f; share < 1f;)
        {
            share = duration > 0f ? share + (Time.Frame / duration) : 1f;
            m_Player.Position.Set(Vector3.Lerp(start, end, MathF.Min(share, 1f)));
            Vector3 turn = Angles.FromRotation(Quaternion.Slerp(startRotation, endRotation, Math.Clamp(share, 0f, 1f)));
            float pitch = MountAutoRotatePitch ? turn.X : m_Player.Rotation.Get().X;
            m_Player.Rotation.Set(new Vector2(pitch, turn.Y));
            yield return Wait.EndOfFrame;
        }

        m_CachedDirection = m_Camera.Forward;
        m_CachedRotation = m_Player.Rotation.Get();
        m_IsClimbing = true;
    }

    /// <summary>A physics step on the ladder.</summary>
    protected virtual void Climbing()
    {
        if (!m_IsClimbing || m_Player == null)
        {
            return;
        }

        m_Controller.PhysicsGravityModifier = 0f;
        m_Camera.RotationYawLimit = new Vector2(m_CachedRotation.Y - ViewPlay, m_CachedRotation.Y + ViewPlay);
        Vector3 along = SimpleClimb ? Vector3.UnitY : Transform.Up;
        float speed = SimpleClimb ? ClimbSpeed * 0.75f : ClimbSpeed;
        float input = m_Player.InputClimbVector.Get();
        if (HasArrived(input * along.Y))
        {
            m_Player.Climb.TryStop();
            return;
        }

        SoundSteps(input, along.Y);
        float step = Time.Frame;
        Vector3 target = GetNewPosition() + (along * (speed * step * input));
        m_Player.Position.Set(zt_3DUtility.Slerp(m_Controller.Transform.Position, target, speed * step));
    }

    /// <summary>His place in front of the ladder, or where he is if it isn't there.</summary>
    protected virtual Vector3 GetNewPosition()
    {
        Vector3 position = m_Controller.Transform.Position;
        bool isThere = Physics.RayCast(position, m_CachedDirection, DistanceToClimbable * 4f, out CastHit hit)
            && ReferenceEquals(hit.Entity, Entity) && hit.Distance != DistanceToClimbable;
        return isThere ? hit.Point + (Vector3.Normalize(position - hit.Point) * DistanceToClimbable) : position;
    }

    protected virtual void InputJump()
    {
        if (!m_IsClimbing || m_Player == null)
        {
            return;
        }

        bool jumps = m_Player.InputGetButton.Send("Jump");
        if (!jumps && !m_Player.InputGetButtonDown.Send("Interact"))
        {
            return;
        }

        m_Player.Climb.TryStop();
        if (jumps)
        {
            m_Controller.AddForce(-m_Controller.Transform.Forward * m_Controller.MotorJumpForce);
        }
    }

    protected virtual void OnStop_Climb()
    {
        StopRoutine(_lineUp);
        _lineUp = null;
        FPPlayerEventHandler player = m_Player!;
        player.InputAllowGameplay.Set(!EventManager.Instance.IsInputFreezed);
        player.SetWeapon.TryStart(m_LastWeaponEquipped);
        m_CanClimbAgain = (float)Time.Now + ClimbAgainTimeout;
        LetPass(false);
        PlaySound(climbingSounds.DismountSounds);
        Vector3 ahead = m_Controller.Transform.Forward * DismountForce;
        bool isAtTop = m_Collider.Bounds.Center.Y < player.Position.Get().Y;
        if (!player.Dead.Active)
        {
            // It would also put the eyes of who dies here to the ground at once.
            player.Stop.Send();
        }

        m_Controller.AddForce(isAtTop ? new Vector3(2f * ahead.X, 0.5f * DismountForce, 2f * ahead.Z) : ahead * -0.5f);
        m_IsClimbing = false;

        // Gravity and the freedom to look round come back with the values that the scene has set.
        player.SetState("Default");
        UnSubscribe();
        StartRoutine(RestorePitch());
    }

    /// <summary>The view returns to the level, unless the player looks up or down himself.</summary>
    protected virtual IEnumerator<Wait> RestorePitch()
    {
        for (float time = 0f; time < 1f && m_Player!.InputRawLook.Get().Y == 0f;)
        {
            time += Time.Frame;
            Vector2 rotation = m_Player.Rotation.Get();
            m_Player.Rotation.Set(rotation with { X = rotation.X * (1f - MathF.Min(time, 1f)) });
            yield return Wait.EndOfFrame;
        }
    }

    protected virtual void OnStart_Dead() => FinishInteraction();

    private void Subscribe()
    {
        m_Player!.Climb.StartCallbacks += OnStart_Climb;
        m_Player.Climb.StopCallbacks += OnStop_Climb;
        m_Player.Dead.StartCallbacks += OnStart_Dead;
    }

    private void UnSubscribe() => m_Player!.Unregister(this);

    /// <summary>He may touch the ladder while he climbs.</summary>
    private void LetPass(bool passes)
    {
        CharacterBody body = m_Controller.CharacterController;
        if (body.ComponentEnabled && m_Collider.ComponentEnabled)
        {
            Physics.IgnorePair(body, m_Collider, passes);
        }
    }

    /// <summary>His middle is over the top, or his feet have found the ground.</summary>
    private bool HasArrived(float input)
    {
        if (input > 0f)
        {
            float top = m_Collider.ClosestPoint(Transform.Position + new Vector3(0f, 100f, 0f)).Y;
            CharacterBody body = m_Controller.CharacterController;
            float feet = body.ClosestPoint(m_Controller.Transform.Position - new Vector3(0f, 100f, 0f)).Y;
            return feet + body.Center.Y > top;
        }

        return input < 0f && m_Controller.Grounded && !ReferenceEquals(m_Controller.GroundTransform, Transform);
    }
}
