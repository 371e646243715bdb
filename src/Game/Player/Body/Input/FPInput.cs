using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Turns keys, mouse and gamepad into what the player does, once a frame, and answers the hub's questions about them.
/// </summary>
public partial class FPInput : zt_Component
{
    [RunTimeOnly] public bool m_AllowGameplayInput = true;

    protected Vector2 m_MoveVector;

    /// <summary>A stick that is pushed farther runs.</summary>
    private const float runRatio = 0.6f;
    private const float KeyWeight = 1.2f;

    private static readonly Key[] s_weaponKeys =
    [
        Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.Digit5, Key.Digit6, Key.Digit7, Key.Digit8, Key.Digit9, Key.Digit0,
    ];

    private FPPlayerEventHandler? m_FPPlayer;
    private bool _hasHeldRun;
    private bool _hasPushedStick;
    private bool _staysDown;

    /// <summary>The weapon fires by itself, and nobody will let the trigger go.</summary>
    private bool _firesByItself;

    /// <summary>The button was held in a window or a pause, and does nothing until it was let go.</summary>
    private bool _waitsToJump;

    /// <summary>False while windows are open and after death: then only menus listen, and an attack can end.</summary>
    public bool AllowGameplayInput
    {
        get => m_AllowGameplayInput;
        set => m_AllowGameplayInput = value;
    }

    public FPPlayerEventHandler FPPlayer
    {
        get
        {
            if (m_FPPlayer == null)
            {
                m_FPPlayer = Root.Entity.GetInChildren<FPPlayerEventHandler>();
            }

            return m_FPPlayer!;
        }
    }

    /// <summary>False also behind a loading screen: the input is free a moment before that goes.</summary>
    protected bool IsPlaying => m_AllowGameplayInput && !SceneLoadManager.SplashScreenIsVisible;

    /// <summary>
    /// What <see cref="_waitsToJump"/> is for jumps. But one aims as the button is let go, not while it is held, so this wait
    /// ends only after that frame.
    /// </summary>
    protected bool WaitsToAim { get; set; }

    /// <summary>Whether keys mean his body. What is pressed in a window or a pause is meant for that alone.</summary>
    private bool IsHeard => IsPlaying && !FPPlayer.Pause.Get();

    /// <summary>The freed cursor has just pressed a control, which is all that this click does.</summary>
    private bool IsOnControl
    {
        get
        {
            InputState input = Entity.World.Input;
            return !input.IsCursorCaptured && input.WentDown(Key.MouseLeft)
                && Entity.World.GetSystem<InterfaceSystem>().Focus.Current != null;
        }
    }

    private static bool IsJumpHeld => zt_Input.GetButton("Jump") || Input.IsButtonHeld("Jump");

    protected virtual Vector2 OnValue_InputMoveVector
    {
        get => m_MoveVector;
        set => m_MoveVector = Shorten(value);
    }

    protected virtual float OnValue_InputClimbVector
    {
        get => IsHeard ? Math.Clamp(zt_Input.GetAxisRaw("Vertical") + zt_Input.LeftStick.Y, -1f, 1f) : 0f;
    }

    protected virtual bool OnValue_InputAllowGameplay
    {
        get => m_AllowGameplayInput;
        set => m_AllowGameplayInput = value;
    }

    protected virtual bool OnValue_Pause
    {
        get => zt_TimeUtility.Paused;
        set => zt_TimeUtility.Paused = value;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Entity.World.Clock.IsHeld = false;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        bool wasPaused = FPPlayer.Pause.Get();
        UpdatePause();
        if (wasPaused || FPPlayer.Pause.Get())
        {
            _waitsToJump = WaitsToAim = true;
            return; // also the key that ends a pause does nothing else
        }

        InputMenu();
        InputAttack();
        if (!IsPlaying)
        {
            _waitsToJump = WaitsToAim = true;
            return;
        }

        _waitsToJump &= IsJumpHeld;
        InputInteract();
        if (!IsPlaying)
        {
            return; // taken by what he used: a step begun now would go on for as long
        }

        InputMove();
        if (Input.ButtonWentDown("Gamepad Zoom"))
        {
            FPPlayer.Zoom.PingPong();
        }

        if (zt_Input.IsDesktop && zt_Input.IsMouseAFinger)
        {
            return;
        }

        InputRun();
        InputJump();
        InputCrouch();
        InputReload();
        InputSetWeapon();
        InputCamera();
    }

    /// <summary>
    /// Windows and loading screens rule over the time themselves: a pause begun behind them would outlast them. In a pause nobody
    /// sees the trigger being let go, so that is done at its beginning. The keys that lead out of windows end it, too.
    /// While another window has the focus nothing happens to the player. Who was playing comes back to a pause, so that the click
    /// that brings him back doesn't fire; in a window he goes on where he was. Levels are loaded all the same.
    /// </summary>
    protected virtual void UpdatePause()
    {
        bool isPaused = FPPlayer.Pause.Get();
        bool isAway = !Entity.World.Input.HasFocus && !SceneLoadManager.SplashScreenIsVisible;
        Entity.World.Clock.IsHeld = isAway;
        bool isLeft = isPaused
            && (zt_Input.GetButtonDown("Menu") || Input.ButtonWentDown("Gamepad Menu") || Input.ButtonWentDown("Gamepad Back"));
        bool isAsked = isLeft || zt_Input.GetButtonDown("Pause") || Input.ButtonWentDown("Gamepad Pause");
        if (IsPlaying && (isAsked || (isAway && !isPaused)))
        {
            Entity.World.Input.Spend(Key.GamepadEast);
            FPPlayer.Attack.Stop();
            FPPlayer.Pause.Set(!isPaused);
        }
    }

    protected virtual void InputMenu()
    {
    }

    /// <summary>For those who derive. The cursor follows the windows by itself.</summary>
    protected virtual void UpdateCursorLock()
    {
    }

    protected virtual void InputAttack()
    {
        _firesByItself &= FPPlayer.Attack.Active;
        bool isAiming = Hud.Instance.IfExists() is { FiresByItself: true, AimsAtEnemy: true };
        bool hasTrigger = !zt_Input.IsMouseAFinger;
        bool isPressed = !IsOnControl && ((hasTrigger && zt_Input.GetButtonDown("Attack")) || FireWentDown(hasTrigger));
        bool canPull = !FPPlayer.Attack.Active && !FPPlayer.Reload.Active && FPPlayer.Attack.CanStart
            && Player.Instance!.UsedWeapon.IfExists() is not { HadMissfire: true };
        if (IsPlaying && (isPressed || (isAiming && canPull)))
        {
            _firesByItself = !isPressed;
            FPPlayer.Attack.TryStart();
            return;
        }

        if (isAiming && FPPlayer.Attack.Active && Player.Instance!.UsedWeapon.IfExists() is Firearm { FiresOnce: true } or Bow)
        {
            FPPlayer.Attack.TryStop(); // for the next pull
            return;
        }

        bool isReleased = (hasTrigger && zt_Input.GetButtonUp("Attack")) || FireWentUp(hasTrigger);
        bool isIdle = !zt_Input.GetButton("Attack") && !Input.IsButtonHeld("Fire") && !Input.IsButtonHeld("Fire Gamepad");
        bool isPushed = Hud.Instance.IfExists() is { IsShootButtonPushed: true };
        if ((isReleased && isIdle) || (_firesByItself && !isAiming && !isPushed))
        {
            FPPlayer.Attack.TryStop();
        }
    }

    protected virtual void InputInteract()
    {
        if (zt_Input.GetButtonDown("Interact") || Input.ButtonWentDown("Gamepad Interact"))
        {
            FPPlayer.Interact.TryStart();
        }
        else
        {
            FPPlayer.Interact.TryStop();
        }
    }

    protected virtual void InputMove()
    {
        Vector2 stick = zt_Input.LeftStick;
        var keys = new Vector2(zt_Input.GetAxisRaw("Horizontal"), zt_Input.GetAxisRaw("Vertical"));
        bool isPushed = stick.Length() > runRatio;
        if (isPushed && !FPPlayer.Run.Active)
        {
            FPPlayer.Run.TryStart();
        }
        else if (_hasPushedStick && !isPushed)
        {
            FPPlayer.Run.TryStop();
        }

        _hasPushedStick = isPushed;

        FPPlayer.InputMoveVector.Set(Shorten(stick + (keys * KeyWeight)));
    }

    /// <summary>As long as the key is held it is tried again: who presses it before he walks wants to run, too.</summary>
    protected virtual void InputRun()
    {
        bool isHeld = zt_Input.GetButton("Run");
        if (isHeld)
        {
            FPPlayer.Run.TryStart();
        }
        else if (_hasHeldRun)
        {
            // Also when the key was let go in a window.
            FPPlayer.Run.TryStop();
        }

        _hasHeldRun = isHeld;
    }

    protected virtual void InputJump()
    {
        if (IsJumpHeld && !_waitsToJump)
        {
            FPPlayer.Jump.TryStart();
        }
        else
        {
            FPPlayer.Jump.Stop();
        }
    }

    /// <summary>
    /// The key is held. The stick that is pressed also has to walk, so it crouches until the next press. The key ends that, too:
    /// the gamepad may be gone.
    /// </summary>
    protected virtual void InputCrouch()
    {
        bool isHeld = zt_Input.GetButton("Crouch");
        _staysDown = (_staysDown && FPPlayer.Crouch.Active && !isHeld) != Input.ButtonWentDown("Gamepad Crouch");
        if (isHeld || _staysDown)
        {
            FPPlayer.Crouch.TryStart();
        }
        else
        {
            FPPlayer.Crouch.TryStop();
        }
    }

    protected virtual void InputReload()
    {
        if (zt_Input.GetButtonDown("Reload") || Input.ButtonWentDown("Reload"))
        {
            FPPlayer.Reload.TryStart();
        }
    }

    protected virtual void InputSetWeapon()
    {
        for (int i = 0; i < s_weaponKeys.Length; i++)
        {
            if (Input.WentDown(s_weaponKeys[i]))
            {
                FPPlayer.SetWeapon.TryStart(i + 1);
            }
        }
    }

    protected virtual void InputCamera()
    {
        if (zt_Input.GetButton("Zoom") || Input.IsButtonHeld("Zoom"))
        {
            FPPlayer.Zoom.TryStart();
        }
        else
        {
            FPPlayer.Zoom.TryStop();
        }
    }

    protected virtual bool OnMessage_InputGetButton(string button)
    {
        return IsHeard && (button is "Jump" ? IsJumpHeld && !_waitsToJump : zt_Input.GetButton(button));
    }

    protected virtual bool OnMessage_InputGetButtonUp(string button) => zt_Input.GetButtonUp(button);

    protected virtual bool OnMessage_InputGetButtonDown(string button)
    {
        return IsHeard
            && (zt_Input.GetButtonDown(button) || (button is "Interact" && Input.ButtonWentDown("Gamepad Interact")));
    }

    private static Vector2 Shorten(Vector2 vector) => vector.LengthSquared() > 1f ? Vector2.Normalize(vector) : vector;

    private static bool FireWentDown(bool hasTrigger)
    {
        return (hasTrigger && zt_Input.IsDesktop && Input.ButtonWentDown("Fire")) || Input.ButtonWentDown("Fire Gamepad");
    }

    /// <summary>The mouse lets go also after a finger has brought its own controls.</summary>
    private static bool FireWentUp(bool hasTrigger)
    {
        return (hasTrigger && Input.ButtonWentUp("Fire")) || Input.ButtonWentUp("Fire Gamepad");
    }
}
