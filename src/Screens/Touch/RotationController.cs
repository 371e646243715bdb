/*
 * Adds a drag, the gyroscope and the gamepad's stick up to one look value per axis. UpdateManager
 * calls UpdateHandler, which stores the drag in lastDelta and the turning rate in gyroscopeValue;
 * InputMobile gets the sum from GetLook, which reads the stick at that moment and gives zero while
 * locked. The drag comes from the mouse or from one finger, whose id stays in fingerID from its
 * start inside the rectangle until it ends or the component is disabled.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The part of the screen on which a finger drags the view. The gyroscope and the look stick of the gamepad are added to it.
/// A drag counts as on a screen 1920 pixels wide, whatever the real one has.
/// </summary>
public sealed class RotationController : Component
{
    private const int NoFinger = -1;
    private const float UsualWidth = 1920f;

    [Authored] private float gyrosocopeScaler = 0.01f;
    [Authored] private Vector2 accelerometerFactor = Vector2.One;
    [Authored] private Vector2 sensitivity = Vector2.One;

    private Vector2 gyroscopeValue;
    private Vector2 previousMousePosition;
    private bool mouseIsPressed;
    private Vector2 lastDelta;
    private bool locked;
    private int fingerID = NoFinger;
    private GamepadController? gamepadController;

    private static bool SimulateWithMouse => zt_Input.IsMouseAFinger;

    /// <summary>
    /// Only the stick is scaled here: lastDelta already contains the sensitivity, and the gyroscope
    /// has factors of its own.
    /// </summary>
    private Vector2 Look => lastDelta + gyroscopeValue + (FindStick() * sensitivity);

    public void SetLock(bool isLocked) => locked = isLocked;

    public float GetLook(string name)
    {
        return locked ? 0f : name switch
        {
            "Mouse X" or "Look Horizontal" => Look.X,
            "Mouse Y" or "Look Vertical" => Look.Y,
            _ => 0f,
        };
    }

    protected override void OnEnabled()
    {
        InputMobile.LookAxisCallback += GetLook;
        EventManager.Instance.OnFreezeInput += SetLock;
        // The event tells of changes only, so the present state is fetched on enabling.
        SetLock(EventManager.Instance.IsInputFreezed);
        UpdateManager.RegisterUpdateHandler(UpdateHandler);
    }

    protected override void OnDisabled()
    {
        InputMobile.LookAxisCallback -= GetLook;
        EventManager.Instance.OnFreezeInput -= SetLock;
        UpdateManager.UnregisterUpdateHandler(UpdateHandler);
        // No update will notice the finger or the mouse button leave from now on, so both are
        // forgotten; otherwise a drag could seem to go on after the next enabling.
        fingerID = NoFinger;
        mouseIsPressed = false;
    }

    private void UpdateHandler()
    {
        if (Transform is not RectTransform rectangle)
        {
            return;
        }

        Vector2 drag = SimulateWithMouse ? TrackMouse(rectangle) : TrackFinger(rectangle);
        ReadGyroscope();
        // A drag of 10 pixels in a window 960 wide counts as 20; over a rectangle 400 wide, with a
        // sensitivity of 1, that gives 0.05.
        lastDelta = drag / Entity.World.Window.Width * UsualWidth * (sensitivity / rectangle.Size);
        // Kept up to date even while locked, so that unlocking in the middle of a drag gives one
        // frame's movement and no jump.
        previousMousePosition = Input.MousePosition;
    }

    /// <summary>What the mouse has dragged in this frame.</summary>
    private Vector2 TrackMouse(RectTransform rectangle)
    {
        Vector2 position = Input.MousePosition;
        if (Input.WentDown(Key.MouseLeft) && rectangle.ContainsScreenPoint(position))
        {
            // Makes the first difference zero, whatever way the mouse came before the press.
            previousMousePosition = position;
            mouseIsPressed = true;
        }
        else if (Input.WentUp(Key.MouseLeft))
        {
            mouseIsPressed = false;
        }

        return mouseIsPressed && !locked ? position - previousMousePosition : Vector2.Zero;
    }

    /// <summary>What the finger that began here has dragged in this frame.</summary>
    private Vector2 TrackFinger(RectTransform rectangle)
    {
        Vector2 drag = Vector2.Zero;
        for (int i = 0; i < Input.Touches.Count; i++)
        {
            Touch touch = Input.Touches[i];
            // A finger that slides in from outside isn't taken, nor a second one while the first
            // is followed.
            if (fingerID == NoFinger && touch.Phase == TouchPhase.Began && rectangle.ContainsScreenPoint(touch.Position))
            {
                fingerID = touch.Id;
            }

            if (touch.Id != fingerID)
            {
                continue;
            }

            if (touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
            {
                fingerID = NoFinger;
                return Vector2.Zero;
            }

            drag = touch.Delta;
        }

        return drag;
    }

    private void ReadGyroscope()
    {
        InputState input = Entity.World.Input;
        if (!input.HasGyroscope)
        {
            gyroscopeValue = Vector2.Zero;
            return;
        }

        if (!input.IsGyroscopeOn)
        {
            // This call only switches it on; the rate is read from the next one on.
            input.IsGyroscopeOn = true;
            return;
        }

        float wished = Player.Instance.IfExists() is { } player ? player.GyroscopeSensivity : 1f;
        Vector3 rate = input.RotationRate;
        // The rate about Y, negated, turns the view sideways, and that about X up or down. With
        // the factors as set here and a wish of 1, a rate of 2 about X gives 0.02.
        gyroscopeValue = new Vector2(-rate.Y, rate.X) * accelerometerFactor * (wished * gyrosocopeScaler);
    }

    private Vector2 FindStick()
    {
        // Looked up again as long as there is none, since the player may appear later than this
        // component.
        if (gamepadController == null && Player.Instance.IfExists() is { } player)
        {
            gamepadController = player.Entity.Get<GamepadController>();
        }

        return gamepadController == null ? Vector2.Zero : gamepadController.LookInput;
    }
}
