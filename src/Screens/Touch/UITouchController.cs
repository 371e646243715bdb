/*
 * Turns a finger's place on a panel into a movement value on two axes. TouchesBegan takes the
 * finger, TouchesMoved sets the knob and m_RawMove from it, and TouchesFinished clears them for
 * the next one. InputMobile reads the value through GetMove, which adds the gamepad's stick. Each
 * frame JoystickUpdate fades the colours and brings a released knob back. The controller type
 * decides what is seen and from where the finger's way is measured; m_lock, which follows the
 * freezing of input, silences the axes.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The joystick on the screen: a finger drags a knob within a round panel, which is the knob's parent.</summary>
public class UITouchController : UIControl
{
    public RectTransform? Knob;
    public RectTransform? Background;

    /// <summary>How fast colours fade and the knob returns.</summary>
    public float AnimationSpeed = 20f;

    /// <summary>Share of the knob's way, on each axis, that does nothing yet.</summary>
    public Vector2 Deadzone = new(0.25f);

    public Color KnobOnColor = new(1f, 1f, 1f, 1f);
    public Color BackgroundOnColor = new(1f, 1f, 1f, 0.4f);
    public Color KnobOffColor = new(1f, 1f, 1f, 0f);
    public Color BackgroundOffColor = new(1f, 1f, 1f, 0f);

    [RunTimeOnly] public ControllerTypeChangedEventHandler? ControllerTypeChanged;

    [Authored] private TouchControllerType m_ControllerType;

    private bool m_lock;
    private Vector3 m_DefaultKnobPosition;
    private Vector3 m_DefaultPanelPosition;
    private Vector2 m_RawMove;
    private RectTransform m_PanelTransform = null!;
    private Particles? m_PadParticles;
    private GamepadController? gamepadController;

    public delegate void ControllerTypeChangedEventHandler(TouchControllerType type);

    public enum TouchControllerType
    {
        /// <summary>Appears where the finger lands.</summary>
        DynamicJoystick = 0,
        StaticJoystick = 1,

        /// <summary>
        /// Shows only the trail that particles on the knob leave behind a finger, whose way counts from the middle. For makers of
        /// levels: see TestYard.
        /// </summary>
        TouchPad = 2,
    }

    public TouchControllerType ControllerType
    {
        get => m_ControllerType;
        set
        {
            // Needs OnCreated to have run, since the change moves and repaints the panel found
            // there.
            m_ControllerType = value;
            OnControllerTypeChanged();
        }
    }

    /// <summary>How far the knob can be dragged.</summary>
    public float MaxDistance => m_PanelTransform.Width * 0.5f;

    protected virtual Color KnobColor
    {
        // A knob without an Image gives the default colour, and Paint leaves it alone.
        get => Knob!.Entity.Get<Image>() is { } image ? image.Color : default;
        set => Paint(Knob, value);
    }

    protected virtual Color BackgroundColor
    {
        get => Background!.Entity.Get<Image>()!.Color;
        set => Paint(Background, value);
    }

    private bool IsHeld => m_LastFingerID != NoFinger;

    /// <summary>
    /// Looked up at each use, so it follows a change of player; null while there is none.
    /// </summary>
    private zt_Activity? Run => Player.Instance.IfExists() is { } player ? player.FPPlayer.Run : null;

    public void SetLock(bool isLocked) => m_lock = isLocked;

    /// <summary>The value of the axis "Horizontal" or "Vertical", with the stick of the gamepad added.</summary>
    public virtual float GetMove(string name)
    {
        if (m_lock)
        {
            return 0f;
        }

        // The sum isn't limited here: 0.75 from the knob and 0.5 from the stick give 1.25.
        Vector2 stick = FindGamepad().IfExists() is { } gamepad ? gamepad.MoveInput : Vector2.Zero;
        return name switch
        {
            "Horizontal" => m_RawMove.X + stick.X,
            "Vertical" => m_RawMove.Y + stick.Y,
            _ => 0f,
        };
    }

    protected override void OnCreated()
    {
        // Comes first, as it finds m_RectTransform. The default positions must then be recorded
        // before OnControllerTypeChanged, which puts the panel back to them.
        base.OnCreated();
        m_PanelTransform = (RectTransform)Knob!.Parent!;
        m_DefaultKnobPosition = Knob.LocalPosition;
        m_DefaultPanelPosition = m_PanelTransform.LocalPosition;
        m_PadParticles = Knob.Entity.Get<Particles>();
        OnControllerTypeChanged();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        InputMobile.MoveAxisCallback += GetMove;
        EventManager.Instance.OnFreezeInput += SetLock;
        // The event reports only changes, so a freeze that began earlier has to be asked for.
        SetLock(EventManager.Instance.IsInputFreezed);
    }

    protected override void OnDisabled()
    {
        // Must precede the base call, which clears the finger and with it IsHeld.
        if (IsHeld)
        {
            Run?.TryStop(); // as when the finger leaves
        }

        base.OnDisabled();
        InputMobile.MoveAxisCallback -= GetMove;
        EventManager.Instance.OnFreezeInput -= SetLock;
        m_RawMove = Vector2.Zero;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        JoystickUpdate();
    }

    protected virtual void OnControllerTypeChanged()
    {
        // A dynamic joystick may have left the panel where a finger last landed.
        m_PanelTransform.LocalPosition = m_DefaultPanelPosition;
        // Only the static joystick is visible at once; the dynamic one starts hidden and fades in
        // under a finger.
        bool isShown = m_ControllerType == TouchControllerType.StaticJoystick;
        KnobColor = Show(isShown ? KnobOnColor : KnobOffColor);
        BackgroundColor = Show(isShown ? BackgroundOnColor : BackgroundOffColor);
        m_PadParticles.IfExists()?.Stop();
        ControllerTypeChanged?.Invoke(m_ControllerType);
    }

    protected override void TouchesBegan(zt_Touch touch)
    {
        // The base makes similar tests but doesn't report their outcome. Without these, a touch
        // that it refuses, such as a second finger, would still move the panel below.
        if (m_lock || IsHeld || !RaycastControl(touch))
        {
            return;
        }

        base.TouchesBegan(touch);
        if (m_ControllerType == TouchControllerType.DynamicJoystick)
        {
            m_PanelTransform.LocalPosition = new Vector3(m_RectTransform!.ScreenToLocal(touch.Position), 0f);
        }
    }

    protected virtual void TouchesMoved(zt_Touch touch)
    {
        if (m_lock || touch.FingerID != m_LastFingerID)
        {
            return;
        }

        HandlePadParticles(isOn: true);
        // On a touch pad the way is measured in the whole control, otherwise in the panel, which
        // may have moved to the finger.
        RectTransform area = m_ControllerType == TouchControllerType.TouchPad ? m_RectTransform! : m_PanelTransform;
        Vector2 place = area.ScreenToLocal(touch.Position);
        float distance = place.Length();
        float reach = MaxDistance;
        // Shortens the way to the rim but keeps its direction. With a panel 200 wide the reach is
        // 100, so a finger at (150, 0) puts the knob at (100, 0). From a rest at the origin the
        // share is (1, 0), and a dead zone of 0.25 leaves a move of (0.75, 0).
        place = distance > reach ? place * (reach / distance) : place;
        Knob!.LocalPosition = new Vector3(place, 0f);
        Vector2 rest = new(m_DefaultKnobPosition.X, m_DefaultKnobPosition.Y);
        Vector2 share = (place - rest) / reach;
        m_RawMove = new Vector2(LeaveOut(share.X, Deadzone.X), LeaveOut(share.Y, Deadzone.Y));
    }

    protected override void TouchesFinished(zt_Touch touch)
    {
        // The lock isn't tested, so a finger that leaves while input is frozen still gives the
        // joystick free.
        if (touch.FingerID == m_LastFingerID)
        {
            m_RawMove = Vector2.Zero;
            HandlePadParticles(isOn: false);
            Run?.TryStop();
            LastFingerID = NoFinger;
        }
    }

    protected virtual void HandlePadParticles(bool isOn)
    {
        // Called at each movement of the finger, so particles that already are in the wanted state
        // are left alone and not started anew.
        if (m_ControllerType != TouchControllerType.TouchPad || m_PadParticles == null || m_PadParticles.IsPlaying == isOn)
        {
            return;
        }

        if (isOn)
        {
            m_PadParticles.Play();
        }
        else
        {
            m_PadParticles.Stop();
        }
    }

    protected virtual void JoystickUpdate()
    {
        // At 20, a frame of 0.02 s covers 0.4 of the remaining way. The clamp keeps a frame longer
        // than 0.05 s from overshooting.
        float share = Math.Clamp(Time.Frame * AnimationSpeed, 0f, 1f);
        // The other types get their colours when the type is set and need no fading.
        bool fades = m_ControllerType == TouchControllerType.DynamicJoystick;
        if (fades)
        {
            KnobColor = Color.Lerp(KnobColor, IsHeld ? KnobOnColor : KnobOffColor, share);
            BackgroundColor = Color.Lerp(BackgroundColor, IsHeld ? BackgroundOnColor : BackgroundOffColor, share);
        }

        if (IsHeld)
        {
            return;
        }

        if (m_ControllerType != TouchControllerType.TouchPad)
        {
            Knob!.LocalPosition = zt_3DUtility.Slerp(Knob.LocalPosition, m_DefaultKnobPosition, share);
        }

        // The pattern also fits when Run is null, so the move is cleared without a player too.
        // While locked or still running, the other branch hides whatever isn't a static joystick
        // at once, without waiting for the fade.
        if (!m_lock && Run is not { Active: true })
        {
            m_RawMove = Vector2.Zero;
        }
        else if (m_ControllerType != TouchControllerType.StaticJoystick)
        {
            KnobColor = Show(KnobOffColor);
            BackgroundColor = Show(BackgroundOffColor);
        }
    }

    /// <summary>
    /// Subtracts the dead zone instead of only cutting it out, so the value grows from 0 at its
    /// edge without a jump: with 0.25, 0.1 gives 0, 0.3 gives 0.05 and −0.5 gives −0.25.
    /// </summary>
    private static float LeaveOut(float value, float deadZone)
    {
        return value > deadZone ? value - deadZone : value < -deadZone ? value + deadZone : 0f;
    }

    private static void Paint(RectTransform? part, Color color)
    {
        if (part != null && part.Entity.Get<Image>() is { } image)
        {
            image.Color = color;
        }
    }

    /// <summary>A touch pad shows nothing.</summary>
    private Color Show(Color color) => m_ControllerType == TouchControllerType.TouchPad ? default : color;

    private GamepadController? FindGamepad()
    {
        // Keeps the one found, and searches again only while there is none or after it has been
        // destroyed.
        if (gamepadController == null && Player.Instance.IfExists() is { } player)
        {
            gamepadController = player.Entity.Get<GamepadController>();
        }

        return gamepadController;
    }
}
