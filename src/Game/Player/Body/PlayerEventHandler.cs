using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// All that the parts of a character's body tell one another: what he does, where he is, what hits him. Each event is
/// answered by the component that has a method of its name. A read that nobody answers gives zero.
/// </summary>
public class PlayerEventHandler : zt_StateEventHandler
{
    public zt_Value<bool> IsFirstPerson = null!;
    public zt_Value<bool> IsLocal = null!;

    public zt_Value<float> Health = null!;
    public zt_Value<float> MaxHealth = null!;
    public zt_Value<Vector3> Position = null!;

    /// <summary>Pitch and yaw in degrees.</summary>
    public zt_Value<Vector2> Rotation = null!;

    /// <summary>The place in the world that he looks at.</summary>
    public zt_Value<Vector3> LookPoint = null!;

    public zt_Value<Vector3> MotorThrottle = null!;
    public zt_Value<bool> MotorJumpDone = null!;

    /// <summary>To the side and forward, at most 1 long.</summary>
    public zt_Value<Vector2> InputMoveVector = null!;
    public zt_Value<float> InputClimbVector = null!;

    public zt_Activity Dead = null!;
    public zt_Activity Run = null!;
    public zt_Activity Jump = null!;
    public zt_Activity Crouch = null!;
    public zt_Activity Zoom = null!;
    public zt_Activity Attack = null!;
    public zt_Activity Reload = null!;
    public zt_Activity Climb = null!;
    public zt_Activity Interact = null!;
    public zt_Activity<int> SetWeapon = null!;

    /// <summary>Takes the weapon of a slot in hand.</summary>
    public m_Activity<int> WearWeapon;

    /// <summary>Something stronger than his legs moves him: a fall, a slide, a blow.</summary>
    public zt_Activity OutOfControl = null!;
    public zt_Activity Binoculars = null!;

    /// <summary>Moves the body by a way, with collision.</summary>
    public zt_Message<Vector3> Move = null!;

    /// <summary>Metres a second, as measured between two physics steps.</summary>
    public zt_Value<Vector3> Velocity = null!;
    public zt_Value<float> SlopeLimit = null!;
    public zt_Value<float> StepOffset = null!;
    public zt_Value<float> Radius = null!;
    public zt_Value<float> Height = null!;
    public zt_Value<float> FallSpeed = null!;

    /// <summary>Grows with the height of the fall: 0.75 for 10 m.</summary>
    public zt_Message<float> FallImpact = null!;

    /// <summary>The sign says to which side the head is knocked.</summary>
    public zt_Message<float> HeadImpact = null!;
    public zt_Message<Vector3> ForceImpact = null!;

    /// <summary>Ends all motion at once.</summary>
    public zt_Message Stop = null!;

    /// <summary>What carries him, or none.</summary>
    public zt_Value<Transform> Platform = null!;

    /// <summary>The weapon in hand has a sight.</summary>
    public Condition? IsSniper;

    // Nobody answers or raises these. A part of the character that has a method of such a name takes part.
    public zt_Value<bool> IsAI = null!;
    public zt_Value<float> BodyYaw = null!;
    public zt_Value<Vector3> HeadLookDirection = null!;
    public zt_Value<Vector3> AimDirection = null!;
    public zt_Message<int> Wield = null!;
    public zt_Message Unwield = null!;
    public zt_Attempt Fire = null!;
    public zt_Message DryFire = null!;
    public zt_Attempt SetPrevWeapon = null!;
    public zt_Attempt SetNextWeapon = null!;
    public zt_Attempt<string> SetWeaponByName = null!;
    public zt_Value<int> CurrentWeaponID = null!;
    public zt_Value<int> CurrentWeaponIndex = null!;
    public zt_Value<string> CurrentWeaponName = null!;
    public zt_Value<bool> CurrentWeaponWielded = null!;
    public zt_Attempt AutoReload = null!;
    public zt_Value<float> CurrentWeaponReloadDuration = null!;
    public zt_Message<string, int> GetItemCount = null!;
    public zt_Attempt RefillCurrentWeapon = null!;
    public zt_Value<int> CurrentWeaponAmmoCount = null!;
    public zt_Value<int> CurrentWeaponMaxAmmoCount = null!;
    public zt_Value<int> CurrentWeaponClipCount = null!;
    public zt_Value<int> CurrentWeaponType = null!;
    public zt_Value<int> CurrentWeaponGrip = null!;
    public zt_Attempt<object> AddItem = null!;
    public zt_Attempt<object> RemoveItem = null!;
    public zt_Attempt DepleteAmmo = null!;
    public zt_Value<Texture> GroundTexture = null!;

    public PlayerEventHandler()
    {
        WearWeapon = new m_Activity<int>();
    }

    public delegate bool Condition();

    protected override void OnCreated()
    {
        base.OnCreated();
        BindStateToActivity(Run);
        BindStateToActivity(Jump);
        BindStateToActivity(Crouch);
        BindStateToActivity(Zoom);
        BindStateToActivity(Reload);
        BindStateToActivity(Dead);
        BindStateToActivity(Climb);
        BindStateToActivity(OutOfControl);
        BindStateToActivityOnStart(Attack);
        Zoom.MinDuration = 0.2f;
        Crouch.MinDuration = 0.5f;
        Jump.MinPause = 0f;
        Run.StartConditions += CanRun;
        Jump.StartConditions += CanJump;
        Zoom.StartConditions += CanZoom;
    }

    private static bool CanZoom() => Player.Instance!.CanZoom;

    private static bool CanRun() => Player.Instance!.IsAllowedToRun;

    private static bool CanJump() => Player.Instance!.IsAllowedToJump;
}
