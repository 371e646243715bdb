/*
 * Feeds keys, mouse, stick, fingers and gyroscope into the world's InputState and checks the
 * buttons, axes and view angles that come of them. Input is set first and then a frame is run,
 * since the readers take it up from frame to frame. MakePlayer supplies a camera that the mouse
 * and stick turn, and MakeJoystick a touch screen whose InputMobile answers the same kind of
 * questions as zt_Input does for keys. Fingers keep their number from touch to release, and the
 * tests use it to tell them apart.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What the player's keys, mouse, gamepad and fingers come to.</summary>
public sealed class PlayerInputTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    public PlayerInputTests()
    {
    }

    [Fact]
    public void Bindings_can_be_changed_for_now_or_for_good()
    {
        var input = new Entity("Input").Add<zt_Input>();
        input.SetupDefaults();
        Assert.Equal(12, input.ButtonKeys.Count);

        input.AddButton("Jump", Key.J);
        input.UpdateDictionaries();
        _test.World.Input.Press(Key.J, down: true);
        _test.Run();
        // One frame after the press the key counts as held and as newly pressed, but not as
        // released.
        Assert.Equal((true, true, false), (input.DoGetButton("Jump"), input.DoGetButtonDown("Jump"), input.DoGetButtonUp("Jump")));

        _test.World.Input.Press(Key.W, down: true);
        _test.World.Input.Press(Key.S, down: true);
        _test.Run();
        // With W and S both down, S wins; they do not cancel out to 0.
        Assert.Equal(-1f, input.DoGetAxisRaw("Vertical"));
        Assert.False(input.DoGetButton("Dance"));
        Assert.Equal(0f, input.DoGetAxisRaw("Sideways"));
        // The two unknown names give false and 0 instead of throwing, and each of them reports one
        // error.
        Assert.Equal(2, _test.TakeErrors().Count);
    }

    [Theory]
    [InlineData(-100f, 10f, -90f, 10f)]
    [InlineData(0f, 361f, 0f, 1f)]
    [InlineData(200f, -361f, 90f, -1f)]
    public void The_view_turns_round_and_stops_above_and_below(float pitch, float yaw, float expectedPitch, float expectedYaw)
    {
        FPCamera eyes = MakePlayer();
        _test.World.Input.IsCursorCaptured = true;
        _test.Run();
        // Four units of mouse path turn the view by one degree, and y runs against the pitch: a
        // pitch of −100 is a path of 400 in y. Pitch stops at 90 either way, while yaw goes round
        // and keeps its sign, so −361 becomes −1.
        _test.World.Input.MoveMouse(default, new Vector2(yaw, -pitch) * 4f);
        _test.Run();
        Assert.Equal(expectedPitch, eyes.Pitch, 0.01f);
        Assert.Equal(expectedYaw, eyes.Yaw, 0.01f);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void A_stick_turns_the_view_as_fast_at_every_frame_rate(int framesPerSecond)
    {
        FPCamera eyes = MakePlayer();
        _test.World.Input.IsCursorCaptured = true;
        _test.World.Input.MoveStick(AxisSource.RightStickX, 0.55f);
        _test.Run(framesPerSecond + 1, 1f / framesPerSecond);
        // That is 112.5 degrees in a second. At 30 frames a second one frame is worth 3.75
        // degrees, so the tolerance of 4 leaves room for the one frame more that is run.
        Assert.Equal(90f * 0.25f * 5f, eyes.Yaw, 4f);
    }

    /// <summary>Where the finger goes from the middle of the joystick, which has a radius of 100, and the move that follows.</summary>
    [Theory]
    [InlineData(25f, 0f, 0f, 0f)]
    [InlineData(-50f, 0f, -0.25f, 0f)]
    [InlineData(0f, 900f, 0f, 0.75f)]
    public void A_finger_on_the_joystick_moves_the_player(float x, float y, float moveX, float moveY)
    {
        (UITouchController joystick, InputMobile input) = MakeJoystick();
        InputState fingers = _test.World.Input;
        fingers.PutFinger(1, new Vector2(300f, 300f));
        _test.Run();
        fingers.MoveFinger(1, new Vector2(300f + x, 300f + y));
        // The second finger lands in the middle of the joystick while the first still holds it,
        // and must neither take it over nor pull the move back to 0.
        fingers.PutFinger(2, new Vector2(300f, 300f));
        _test.Run();
        // The rows fit the distance over the radius, at most 1, less 0.25: 25 pixels give 0, 50
        // give 0.25, and 900 count as 100 and give 0.75.
        Assert.Equal((moveX, moveY), (input.DoGetAxisRaw("Horizontal"), input.DoGetAxisRaw("Vertical")));

        // The second finger isn't his, and keys rest while fingers play.
        fingers.Press(Key.Space, down: true);
        fingers.MoveFinger(2, default, TouchPhase.Ended);
        _test.Run();
        Assert.Equal((false, 1), (input.DoGetButton("Jump"), joystick.LastFingerID));

        // The lock must count at once, without a frame in between, although the finger is still
        // down.
        joystick.SetLock(true);
        Assert.Equal(0f, input.DoGetAxisRaw("Horizontal"));
        joystick.SetLock(false);
        fingers.MoveFinger(1, default, TouchPhase.Cancelled);
        _test.Run(2);
        // A cancelled touch lets go of the joystick like a lifted finger. Space has been down all
        // along and counts as soon as no finger is left.
        Assert.Equal((0f, 0f, true), (input.DoGetAxisRaw("Horizontal"), input.DoGetAxisRaw("Vertical"), input.DoGetButton("Jump")));
    }

    [Fact]
    public void A_touch_pad_has_a_trail_under_the_finger_from_its_first_movement_on()
    {
        (UITouchController pad, _) = MakeJoystick();
        Particles trail = pad.Knob!.Entity.Get<Particles>()!;
        trail.Effect = Assets.Load<ParticleEffect>("Effects/FingerTrail");
        pad.ControllerType = UITouchController.TouchControllerType.TouchPad;
        InputState fingers = _test.World.Input;
        fingers.PutFinger(1, new Vector2(330f, 300f));
        _test.Run();
        Assert.False(trail.IsPlaying);

        fingers.MoveFinger(1, new Vector2(350f, 320f));
        _test.Run(10);
        // The knob goes to the finger's own place in pixels, not to its path from where it was put
        // down.
        Assert.Equal((true, new Vector3(350f, 320f, 0f)), (trail.Count > 0, pad.Knob.Position));

        fingers.MoveFinger(1, default, TouchPhase.Ended);
        _test.Run(2);
        Assert.False(trail.IsPlaying);
    }

    [Fact]
    public void A_drag_turns_the_view_alike_on_every_screen_and_the_gyroscope_adds_to_it()
    {
        (UITouchController joystick, InputMobile input) = MakeJoystick();
        // Switched off so that the joystick does not take the finger meant for the look area,
        // which lies round the same point.
        joystick.Entity.SetActive(false);
        Entity area = MakeRectangle("Look", null, new Vector2(960f, 480f));
        area.Add<RotationController>();
        InputState fingers = _test.World.Input;
        fingers.PutFinger(1, new Vector2(300f, 300f));
        _test.Run();
        fingers.MoveFinger(1, new Vector2(300f + (_test.World.Window.Width * 0.05f), 300f));
        _test.Run();
        // A path of 5 % of the window's width gives 0.1, whatever that width is in pixels.
        Assert.Equal(0.1f, input.DoGetAxisRaw("Mouse X"), 0.0001f);
        _test.Run();
        // The axis holds the movement of one frame only, so a finger that rests gives 0.
        Assert.Equal(0f, input.DoGetAxisRaw("Mouse X"));

        fingers.HasGyroscope = true;
        fingers.TurnGamepad(new Vector3(0f, 1f, 0f));
        _test.Run(3);
        // The finger is still down but at rest, so this comes from the gyroscope alone: a turn of
        // 1 about y gives −0.01.
        Assert.Equal(-0.01f, input.DoGetAxisRaw("Look Horizontal"), 0.0001f);

        // The gamepad is taken away, and the desktop takes the finger: another one, elsewhere, has nothing to do with the view.
        fingers.HasGyroscope = false;
        fingers.MoveFinger(1, default, TouchPhase.Cancelled);
        _test.Run(2);
        // Beyond the look area, which is 960 by 480 pixels round (300, 300).
        fingers.PutFinger(2, new Vector2(1200f, 600f));
        _test.Run();
        fingers.MoveFinger(2, new Vector2(1100f, 600f));
        _test.Run();
        Assert.Equal(0f, input.DoGetAxisRaw("Look Horizontal"));
    }

    public void Dispose() => _test.Dispose();

    private static FPCamera MakePlayer()
    {
        // With a single smoothing step the view takes the whole mouse path at once, so a test can
        // read the final angle after one frame.
        return TestPlayer.Make(static player => player.Add<FPInput>().MouseLookSmoothSteps = 1).GetInChildren<FPCamera>()!;
    }

    private (UITouchController Joystick, InputMobile Input) MakeJoystick()
    {
        // Must exist before the rectangles, as MakeRectangle finds it by name when it is given no
        // parent.
        new Entity("Screen", withRectangle: true).Add<Canvas>();
        InputMobile input = new Entity("Fingers").Add<InputMobile>();
        Entity area = MakeRectangle("Area", null, new Vector2(400f, 400f));
        // Kept off while it is put together, so that the controller is first switched on with its
        // knob and background set.
        area.SetActive(false);
        Entity panel = MakeRectangle("Panel", area, new Vector2(200f, 200f));
        Entity knob = MakeRectangle("Knob", panel, new Vector2(50f, 50f));
        knob.Add<Image>();
        knob.Add<ParticleImage>();
        knob.Add<Particles>();
        var joystick = area.Add<UITouchController>();
        joystick.Knob = (RectTransform)knob.Transform;
        joystick.Background = (RectTransform)knob.Transform;
        area.SetActive(true);
        _test.Run();
        return (joystick, input);
    }

    /// <summary>In the middle of its parent; without one, 300 pixels from the corner of the screen.</summary>
    private static Entity MakeRectangle(string name, Entity? parent, Vector2 size)
    {
        var entity = new Entity(name, parent ?? Objects.FindByName("Screen"), withRectangle: true);
        var rectangle = (RectTransform)entity.Transform;
        // Both anchors are at one point, so SizeDelta is the full size in pixels and does not grow
        // with the parent.
        rectangle.AnchorMin = rectangle.AnchorMax = new Vector2(parent is null ? 0f : 0.5f);
        rectangle.SizeDelta = size;
        rectangle.AnchoredPosition = new Vector2(parent is null ? 300f : 0f);
        return entity;
    }
}
