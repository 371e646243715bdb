using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The player's legs: turns his input into a throttle, jumps, slides down what is too steep and carries the forces that others
/// give him. Throttle, forces and fall speed are ways per physics step at 30 steps a second; the step that moves the body
/// scales them to its own length.
/// </summary>
public partial class FPController : zt_CharacterController
{
    /// <summary>Gives the player a capsule by which zones, platforms and views notice him.</summary>
    public bool PhysicsHasCollisionTrigger = true;

    protected Vector3 m_SmoothPosition;
    protected bool m_IsFirstPerson = true;
    protected CapsuleCollider? m_TriggerCollider;
    protected Entity? m_Trigger;

    /// <summary>Metres that a ladder leads him at once at most. Whoever is put farther away has left it.</summary>
    private const float LongestLead = 1f;

    private Player? playerInfo;

    /// <summary>Where the body is at this moment of the frame, between two physics steps. The camera follows it.</summary>
    public Vector3 SmoothPosition => m_SmoothPosition + m_Seam - m_Foothold;

    /// <summary>Metres a second, as the body has just moved.</summary>
    public Vector3 Velocity => CharacterController.Velocity;

    public bool HeadContact => m_HeadContact;

    public Vector3 GroundNormal => m_GroundHit.Normal;

    public float GroundAngle => Angles.Between(m_GroundHit.Normal, Vector3.UnitY);

    public Transform? GroundTransform => m_GroundHitTransform;

    /// <summary>The land that the body stands on, or none.</summary>
    public TerrainCollider? Terrain => m_CurrentTerrain == null ? null : m_CurrentTerrain;

    public Vector3 MoveDirection => m_MoveDirection;

    public CapsuleCollider? BodyCollider => m_TriggerCollider;

    public Player PlayerInfo
    {
        get
        {
            if (playerInfo == null)
            {
                playerInfo = Emberwold.Player.Instance!;
            }

            return playerInfo;
        }
    }

    protected virtual bool OnValue_IsFirstPerson
    {
        get => m_IsFirstPerson;
        set => m_IsFirstPerson = value;
    }

    /// <summary>On a ladder the view comes after the body, unless that is put far away.</summary>
    public override void SetPosition(Vector3 position)
    {
        bool isOnLadder = Player.Climb.Active && Vector3.Distance(position, Transform.Position) < LongestLead;
        m_Seam = isOnLadder ? SmoothPosition - position : Vector3.Zero;
        m_Foothold = Vector3.Zero;
        base.SetPosition(position);
        m_SmoothPosition = position;
        if (!isOnLadder || !Entity.World.Clock.IsInStep)
        {
            m_FormerPosition = position;
        }
    }

    public override void Stop()
    {
        base.Stop();
        m_MotorThrottle = Vector3.Zero;
        m_MotorJumpDone = true;
        m_MotorJumpForceAcc = 0f;
        m_ExternalForce = Vector3.Zero;
        StopSoftForce();
        m_Seam += m_SmoothPosition - Transform.Position;
        m_SmoothPosition = Transform.Position;
    }

    public override void EnableCollider(bool isEnabled) => CharacterController.ComponentEnabled = isEnabled;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        zt_TargetEvent<Vector3>.Register(Transform, "ForceImpact", AddForce);
        EventManager.Instance.OnEnterToGlobalMap += LockInput;
        EventManager.Instance.OnExitFromGlobalMap += UnlockInput;
        if (GlobalMapController.IsGlobalMapLevel)
        {
            LockInput();
        }
        else
        {
            UnlockInput();
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        zt_TargetEvent<Vector3>.Unregister(Transform, "ForceImpact", AddForce);
        EventManager.Instance.OnEnterToGlobalMap -= LockInput;
        EventManager.Instance.OnExitFromGlobalMap -= UnlockInput;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        SetPosition(Transform.Position);
        if (PhysicsHasCollisionTrigger)
        {
            MakeTrigger();
        }

        Cheats.OnCheatEntered.Add(OnCheat);
    }

    protected override void OnRemoved() => Cheats.OnCheatEntered.Remove(OnCheat);

    protected override void OnFrame()
    {
        base.OnFrame();
        SmoothMove();
    }

    protected override void UpdateDrive()
    {
        UpdateMotor();
        UpdateJump();
        base.UpdateDrive();
        UpdateSliding();
        UpdateOutOfControl();
    }

    protected override void RefreshCollider()
    {
        base.RefreshCollider();
        if (m_TriggerCollider != null)
        {
            m_TriggerCollider.Radius = CharacterController.Radius + SkinWidth;
            m_TriggerCollider.Height = CharacterController.Height + (SkinWidth * 2f);
            m_TriggerCollider.Center = CharacterController.Center;
        }
    }

    /// <summary>A dead body rides nothing.</summary>
    protected virtual void OnStart_Dead() => m_Platform = null;

    protected virtual void OnStop_Dead() => Player.OutOfControl.Stop();

    private void LockInput() => EventManager.Instance.LockInput(this);

    private void UnlockInput() => EventManager.Instance.UnlockInput(this);

    private void MakeTrigger()
    {
        m_Trigger = new Entity("Trigger", Entity) { Layer = zt_Layer.LocalPlayer };
        m_Trigger.SetActive(false);
        RigidBody body = m_Trigger.Add<RigidBody>();
        body.IsKinematic = true;
        body.UseGravity = false;
        m_TriggerCollider = m_Trigger.Add<CapsuleCollider>();
        m_TriggerCollider.IsTrigger = true;
        RefreshCollider();
        m_Trigger.SetActive(true);
    }
}
