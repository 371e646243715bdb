/*
 * Tests InputState alone, without a window or devices. The tests hand in events such as Press,
 * Click, MoveMouse, MoveStick and the finger calls, then take them over with BeginFrame and ask
 * for the resulting state. Events keep their order while they wait, and one frame doesn't always
 * take all of them. Some answers, such as IsPlayedByGamepad after a key, change without a new
 * frame. The time given to BeginFrame matters where axes follow smoothly.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class InputTests
{
    private readonly InputState _input = new();

    [Fact]
    public void A_quick_click_is_down_in_one_frame_and_up_in_the_next()
    {
        _input.MoveMouse(new Vector2(10, 20), Vector2.Zero);
        _input.Click(Key.MouseLeft);
        // This move comes after the click and has to wait with its release. The first frame
        // therefore still shows the mouse at 10, 20, where the click happened, and the second
        // shows it at 300, 20.
        _input.MoveMouse(new Vector2(300, 20), Vector2.Zero);

        _input.BeginFrame(0.02f);
        Assert.True(_input.WentDown(Key.MouseLeft) && _input.IsHeld(Key.MouseLeft) && !_input.WentUp(Key.MouseLeft));
        Assert.Equal(new Vector2(10, 20), _input.MousePosition);

        _input.BeginFrame(0.02f);
        Assert.True(_input.WentUp(Key.MouseLeft) && !_input.IsHeld(Key.MouseLeft));
        Assert.Equal(new Vector2(300, 20), _input.MousePosition);

        _input.BeginFrame(0.02f);
        Assert.False(_input.WentUp(Key.MouseLeft) || _input.WentDown(Key.MouseLeft));
    }

    [Fact]
    public void Many_clicks_within_a_frame_end_released()
    {
        for (int i = 0; i < 10; i++)
        {
            _input.Click(Key.Space);
        }

        // Ten clicks have to be through after four frames, so they can't take a frame each. What
        // counts is that the key doesn't stay held at the end.
        for (int i = 0; i < 4; i++)
        {
            _input.BeginFrame(0.02f);
        }

        Assert.False(_input.IsHeld(Key.Space));
    }

    [Theory]
    [InlineData(Key.P, false)]
    [InlineData(Key.Digit1, false)]
    [InlineData(Key.Pad5, false)]
    [InlineData(Key.Space, false)]
    [InlineData(Key.Return, true)]
    [InlineData(Key.Escape, true)]
    [InlineData(Key.Up, true)]
    [InlineData(Key.MouseLeft, true)]
    public void Who_types_does_nothing_else_with_the_keys_that_write(Key key, bool acts)
    {
        // While text is taken, letters, digits, the number pad and space belong to the text and
        // don't act as keys. Return, Escape, arrows and mouse buttons go on acting.
        _input.TakesText = true;
        _input.Press(key, down: true);
        _input.BeginFrame(0.02f);
        Assert.Equal((acts, acts), (_input.WentDown(key), _input.IsHeld(key)));
    }

    [Fact]
    public void Losing_the_focus_lets_everything_go_and_frees_the_cursor()
    {
        _input.IsCursorCaptured = true;
        _input.Press(Key.W, down: true);
        _input.BeginFrame(0.02f);

        _input.ChangeFocus(hasFocus: false);
        _input.BeginFrame(0.02f);
        // W was never released by hand; losing the focus counts as its release and is seen as
        // WentUp in the next frame.
        Assert.True(_input.WentUp(Key.W));
        Assert.False(_input.IsCursorCaptured);

        _input.ChangeFocus(hasFocus: true);
        // The wish to capture from the beginning has outlasted the loss, so the cursor is caught
        // again without being asked for, and without a new frame.
        Assert.True(_input.IsCursorCaptured);

        // Without a window manager nobody may hand it back.
        _input.ChangeFocus(hasFocus: false);
        _input.BeginFrame(0.02f);
        Assert.False(_input.HasFocus);
        // A key can only come from a window that has the focus, so it counts as proof that the
        // focus is back.
        _input.Click(Key.P);
        _input.BeginFrame(0.02f);
        Assert.True(_input.HasFocus);
    }

    [Fact]
    public void A_finger_begins_moves_rests_and_ends_whatever_happened_between_two_frames()
    {
        _input.PutFinger(77, new Vector2(5, 5));
        // Both events come before the first frame. The touch still begins at 5, 5 without a delta,
        // and the move of 4 is kept for the second frame.
        _input.MoveFinger(77, new Vector2(9, 5));
        // NextTouches starts a new frame with each call, so each of these lines looks one frame
        // further. The touch has the Id 1, not the device's number 77.
        Assert.Equal(new Touch(1, TouchPhase.Began, new Vector2(5, 5), Vector2.Zero), NextTouches().Single());
        Assert.Equal(new Touch(1, TouchPhase.Moved, new Vector2(9, 5), new Vector2(4, 0)), NextTouches().Single());
        Assert.Equal(TouchPhase.Stationary, NextTouches().Single().Phase);

        // The device uses its number again at once.
        _input.MoveFinger(77, new Vector2(9, 5), TouchPhase.Ended);
        _input.PutFinger(77, new Vector2(50, 5));
        // The old touch ends and the new one begins in the same frame. They share the device
        // number 77 but not the Id, so they can be told apart.
        Assert.Equal([(1, TouchPhase.Ended), (2, TouchPhase.Began)], NextTouches().Select(touch => (touch.Id, touch.Phase)));
        Assert.Equal(2, NextTouches().Single().Id);
    }

    [Fact]
    public void The_mouse_can_act_as_a_finger()
    {
        _input.MouseActsAsFinger = true;
        _input.MoveMouse(new Vector2(3, 4), Vector2.One);
        // A mouse that only moves is no finger; the touch lasts from press to release and has the
        // Id 0.
        Assert.Empty(NextTouches());

        _input.Press(Key.MouseLeft, down: true);
        Assert.Equal(new Touch(0, TouchPhase.Began, new Vector2(3, 4), Vector2.Zero), NextTouches().Single());

        _input.Press(Key.MouseLeft, down: false);
        Assert.Equal(TouchPhase.Ended, NextTouches().Single().Phase);
        Assert.Empty(NextTouches());
    }

    [Fact]
    public void Named_axes_take_the_strongest_source_and_follow_smoothly()
    {
        _input.Map = new InputMap
        {
            axes =
            [
                new InputAxis { name = "Walk", positive = Key.D, negative = Key.A, speed = 2f },
                new InputAxis { name = "Walk", source = AxisSource.LeftStickX, deadZone = 0.5f },
            ],
        };
        // A deflection of 0.1 lies within the dead zone of 0.5 and gives 0, so the key's 1 is the
        // strongest. At speed 2 the smooth value gets to 2 * 0.25 = 0.5 in this frame.
        _input.MoveStick(AxisSource.LeftStickX, 0.1f);
        _input.Press(Key.D, down: true);
        _input.BeginFrame(0.25f);
        Assert.Equal((1f, 0.5f), (_input.RawAxis("Walk"), _input.Axis("Walk")));

        _input.Press(Key.D, down: false);
        // Beyond the dead zone the rest is stretched to the full range: (0.75 - 0.5) / (1 - 0.5) =
        // 0.5, with the sign of the stick.
        _input.MoveStick(AxisSource.LeftStickX, -0.75f);
        _input.BeginFrame(0.1f);
        // Working off the former 0.5 at speed 2 would take 0.25 s. After 0.1 s the smooth value is
        // already at -0.2, so a change of direction doesn't wait for that.
        Assert.Equal((-0.5f, -0.2f), (_input.RawAxis("Walk"), _input.Axis("Walk")));
    }

    /// <summary>The letters tell the keys in the order in which they go down; a bar stands behind one that has done its work.</summary>
    [Theory]
    [InlineData("A", "lamp")]
    [InlineData("WA", "slot")]
    [InlineData("AW", "lamp")]
    [InlineData("W|A", "")]
    public void A_button_can_need_another_key(string keys, string pressed)
    {
        // Both buttons hang on A, but slot also needs W. If W is held when A goes down, slot wins
        // and lamp stays silent; if W comes after A, lamp has already had the press.
        _input.Map = new InputMap
        {
            buttons = [new InputButton { name = "lamp", keys = [Key.A] }, new InputButton { name = "slot", keys = [Key.A], with = Key.W }],
        };
        string heard = "";
        foreach (char key in keys)
        {
            if (key == '|')
            {
                // W stays down but is spent. The A that follows sets off neither slot, whose W is
                // used up, nor lamp.
                _input.Spend(Key.W);
                continue;
            }

            _input.Press(key == 'A' ? Key.A : Key.W, down: true);
            _input.BeginFrame(0.02f);
            // Keys are never let go here, so a button that went down twice or together with the
            // other would show as extra text.
            heard += (_input.ButtonWentDown("lamp") ? "lamp" : "") + (_input.ButtonWentDown("slot") ? "slot" : "");
        }

        Assert.Equal(pressed, heard);
    }

    [Fact]
    public void The_projects_own_map_holds_every_name_that_the_program_asks_for()
    {
        using var content = new ShippedContent();

        // No map is set here, so the names are looked up in the shipped content. No event has been
        // handed in, which leaves the axis at 0 and the button up.
        Assert.Equal(0f, _input.RawAxis("Gamepad Horizontal"));
        Assert.False(_input.IsButtonHeld("Fire Gamepad"));
    }

    [Fact]
    public void What_was_used_last_counts_but_no_worn_stick_and_no_shaking_table()
    {
        _input.MoveStick(AxisSource.LeftStickX, 0.2f);
        // A stick that rests a little off its middle must not take over from mouse and keys; 0.9
        // is clearly meant.
        Assert.False(_input.IsPlayedByGamepad);
        _input.MoveStick(AxisSource.LeftStickX, -0.9f);
        for (int i = 0; i < 200; i++)
        {
            // The mouse jumps 4 forth and 4 back, so 200 frames make a long way but bring it
            // nowhere. Ten steps of 3 in one direction, 30 in all, do count as use.
            _input.MoveMouse(Vector2.Zero, new Vector2(i % 2 == 0 ? 4f : -4f, 0f));
            _input.BeginFrame(0.02f);
        }

        Assert.True(_input.IsPlayedByGamepad);
        for (int i = 0; i < 10; i++)
        {
            _input.MoveMouse(Vector2.Zero, new Vector2(3f, 0f));
            _input.BeginFrame(0.02f);
        }

        Assert.False(_input.IsPlayedByGamepad);
        _input.Click(Key.GamepadSouth);
        _input.BeginFrame(0.02f);
        Assert.True(_input.IsPlayedByGamepad);
        _input.Click(Key.W);
        // The change shows at once, without a new frame.
        Assert.False(_input.IsPlayedByGamepad);
    }

    private IReadOnlyList<Touch> NextTouches()
    {
        _input.BeginFrame(0.02f);
        return _input.Touches;
    }
}
