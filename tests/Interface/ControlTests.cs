/*
 * Tests the interface controls from their shipped templates, used the way a player would. Make
 * copies a template onto the canvas and runs a frame, so that it has its place before anyone
 * points at it. Press, Click, Type, Command and Strike put events into the world's input and run
 * the frames in which the controls react. Listeners write into _log, and Take returns and empties
 * it, so each check sees only what has happened since the last one. Positions count upward, so a
 * lower place has a smaller Y.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The controls as content makes them, worked by mouse and keys.</summary>
public sealed class ControlTests : IDisposable
{
    private readonly ShippedWorld _world = new();
    private readonly List<string> _log = new();
    private readonly Entity _canvas;

    public ControlTests()
    {
        _canvas = new Entity("Canvas", null, withRectangle: true);
        _canvas.Add<Canvas>();
        _canvas.Add<Raycaster>();
    }

    private InputState Input => _world.World.Input;

    private Focus Focus => _world.World.GetSystem<InterfaceSystem>().Focus;

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Toggles_and_sliders_report_real_changes_only()
    {
        Toggle toggle = Make("Toggle", 0f, 100f).Get<Toggle>()!;
        Slider slider = Make("Slider", 0f, 0f).Get<Slider>()!;
        toggle.onChanged.Add(value => _log.Add(value.ToString()));
        slider.onChanged.Add(value => _log.Add(value.ToString("0.##", CultureInfo.InvariantCulture)));
        // Setting the same value again reports nothing; the click then turns the toggle off, which
        // gives "True False".
        toggle.IsOn = true;
        toggle.IsOn = true;
        Click(toggle);
        // The slider ends at 1, so 2 becomes 1 and is reported, while 5 becomes 1 again and isn't.
        // Lowering Max to 0.4 pulls the value down and is reported as well, although whole numbers
        // are asked for.
        slider.Value = 2f;
        slider.Value = 5f;
        slider.WholeNumbers = true;
        slider.Max = 0.4f;
        Assert.Equal("True False 1 0.4", Take());

        slider.Interactable = false;
        Click(slider);
        Assert.Equal("", Take());
    }

    [Fact]
    public void A_slider_follows_the_mouse_to_its_ends()
    {
        Slider slider = Make("Slider", 0f, 0f).Get<Slider>()!;
        slider.Max = 10f;
        Press(Buttons.FindMiddle(slider));
        Assert.Equal(5f, slider.Value, 0.01f);
        // Press has left the mouse button down, so this is a drag. It goes on although the pointer
        // also moves 40 up, and the value stops at Max.
        Input.MoveMouse(Buttons.FindMiddle(slider) + new Vector2(103f, 40f), Vector2.Zero);
        _world.Run();
        Assert.Equal(10f, slider.Value);
    }

    [Fact]
    public void A_list_of_options_opens_over_everything_and_closes_with_a_choice_or_beside_it()
    {
        Dropdown list = Make("Dropdown", 0f, 100f).Get<Dropdown>()!;
        Button below = Make("Button", 0f, 50f).Get<Button>()!;
        below.onClick.Add(() => _log.Add("below"));
        list.onChanged.Add(value => _log.Add(value.ToString(CultureInfo.InvariantCulture)));
        list.Add("One");
        list.Add("Two");
        list.Add("Three");
        Click(list);
        // From the middle of the closed control down to the second option: half the control, a gap
        // of 2, the whole first row and half of the second. The button below lies near this point,
        // but only the list may answer.
        Click(Buttons.FindMiddle(list) - new Vector2(0f, 16f + 2f + 32f + 16f));
        Assert.Equal("1", Take());
        // The choice of index 1 also closes the list and puts its text on the control.
        Assert.Equal((1, false, "Two"), (list.Value, list.IsOpen, list.Entity.GetInChildren<Text>()!.Content));

        // From none, the first one is a change, too.
        list.Value = -1;
        list.Value = 0;
        Assert.Equal("-1 0", Take());

        Click(list);
        // A click beside the open list closes it. The next click has to reach the button again, so
        // nothing of the list may be left lying over it.
        Click(new Vector2(30f, 30f));
        Assert.False(list.IsOpen);
        Click(below);
        Assert.Equal("below", Take());
    }

    [Fact]
    public void A_text_field_takes_what_is_typed_marked_and_pasted()
    {
        TextInput field = Make("TextField", 0f, 0f).Get<TextInput>()!;
        Click(field);
        Type("Вода и хлеб");
        Assert.Equal("Вода и хлеб", field.Content);

        Input.Press(Key.LeftShift, down: true);
        _world.Run();
        // Four steps to the left with shift held mark the last four letters.
        Strike(Key.Left, Key.Left, Key.Left, Key.Left);
        Assert.Equal("хлеб", field.Selected);
        Input.Press(Key.LeftShift, down: false);
        Command(Key.X);
        Command(Key.V);
        Command(Key.V);
        Strike(Key.Home, Key.Delete);
        // Cut and two pastes give the last word twice, and Delete at the start takes the first
        // letter away.
        Assert.Equal("ода и хлебхлеб", field.Content);
    }

    [Fact]
    public void Editing_ends_once_although_its_listener_empties_and_leaves_the_field()
    {
        TextInput field = Make("TextField", 0f, 0f).Get<TextInput>()!;
        // Leaving the field from within its own listener would end the editing a second time. The
        // log must nevertheless hold "jump" once, not followed by a report of the emptied field.
        field.onEnded.Add(text =>
        {
            _log.Add(text);
            field.Content = "";
            field.Leave();
        });
        field.Focus();
        Type("jump");
        Strike(Key.Return);
        // Two more frames give a late second report the chance to show up.
        _world.Run(2);
        Assert.Equal("jump", Take());
        Assert.Equal(("", false, false), (field.Content, field.IsFocused, Input.TakesText));
    }

    [Fact]
    public void A_list_scrolls_by_wheel_by_drag_on_a_button_in_it_and_by_its_bar()
    {
        Entity list = Make("ScrollList", 0f, 0f);
        ScrollView view = list.Get<ScrollView>()!;
        for (int i = 0; i < 20; i++)
        {
            Assets.Load<Entity>("Interface/ListRow")!.Copy(view.Content!.Entity);
        }

        _world.Run();
        // Position 1 is the top. Each row takes 64 including the gap of 4, which is missing after
        // the last one: 20 * 64 - 4 = 1276.
        Assert.Equal((1f, (20f * 64f) - 4f), (view.VerticalPosition, view.Content!.Height));
        Input.MoveMouse(Buttons.FindMiddle(view), Vector2.Zero);
        Input.TurnWheel(-2f);
        _world.Run();
        // The view is 300 high, so 1276 - 300 = 976 can be scrolled. Two notches of the wheel move
        // 128 of it, which leaves about 0.869.
        Assert.Equal(1f - (128f / (1276f - 300f)), view.VerticalPosition, 0.001f);

        view.VerticalPosition = 1f;
        // This press lands on a row's button, and yet the drag that follows belongs to the list.
        Press(Buttons.FindMiddle(view));
        // The first move only leaves the threshold, the second goes 100 further. So the content
        // has moved by 100, not by the whole 120.
        foreach (float way in new[] { 20f, 120f })
        {
            Input.MoveMouse(Buttons.FindMiddle(view) + new Vector2(0f, way), Vector2.Zero);
            _world.Run();
        }

        // The content starts to move where the threshold is left, so that it doesn't jump.
        Assert.Equal(100f, (1f - view.VerticalPosition) * 976f, 0.5f);
        Input.Press(Key.MouseLeft, down: false);
        _world.Run(200);

        // This point is on the bar, 1 above the lower edge of the view, so the click goes to the
        // very end of the list.
        Click(Buttons.FindMiddle(view) + new Vector2(147f, -149f));
        Assert.Equal(0f, view.VerticalPosition, 0.001f);

        // Keys go on to rows beyond the edge.
        view.VerticalPosition = 1f;
        view.Content!.GetChild(0).Entity.Get<Button>()!.Focus();
        Strike(Key.Down, Key.Down, Key.Down, Key.Down, Key.Down, Key.Down);
        Assert.Equal(Focus.Current?.Entity, view.Content.GetChild(6).Entity);
        // Row 6 is the seventh, and its lower edge lies at 7 * 64 - 4 = 444. To show it whole, the
        // view of 300 scrolls by 144 and no further.
        Assert.Equal((7f * 64f) - 4f - 300f, (1f - view.VerticalPosition) * 976f, 0.5f);
    }

    [Fact]
    public void A_long_list_has_rows_only_for_what_is_in_sight()
    {
        ScrollView view = Make("LongList", 0f, 0f).Get<ScrollView>()!;
        ListRows rows = view.Content!.Entity.Get<ListRows>()!;
        // The callback fills a row for an item. It sets name and height each time, so nothing
        // depends on what the row showed before.
        rows.Show(1000, (row, item) =>
        {
            row.Name = item.ToString();
            ((RectTransform)row.Transform).Height = item == 999 ? 160f : 60f;
        });
        // The height already counts the last item, which is 100 higher than the others, although
        // the list still stands at its top.
        Assert.Equal((1000f * 64f) - 4f + 100f, view.Content!.Height);
        view.VerticalPosition = 0f;
        // The rows at the end exist only after this frame; looking for "999" before it would find
        // nothing.
        _world.Run();
        RectTransform last = Find("999");
        // The last row ends at the lower edge of the view, 150 below the middle, and its own
        // middle lies half its height of 160 above that.
        Assert.Equal(Buttons.FindMiddle(view).Y - 150f + 80f, Buttons.FindMiddle(last.Entity.Get<Button>()!).Y, 0.1f);
        // A thousand items, but only a handful of row objects.
        Assert.InRange(view.Content.ChildCount, 5, 10);

        // Keys go on to rows that weren't there yet.
        last.Entity.Get<Button>()!.Focus();
        Strike(Key.Up, Key.Up, Key.Up, Key.Up, Key.Up, Key.Up, Key.Up);
        // Seven steps up from 999. Each one may need a row that has to be made or filled before it
        // can take the focus.
        Assert.Equal("992", Focus.Current!.Entity.Name);

        // An empty list has height 0, without the gap taken off, and keeps no row.
        rows.Show(0, (_, _) => { });
        Assert.Equal((0f, null), (view.Content.Height, rows.Entity.GetInChildren<Button>()));

        RectTransform Find(string name) => (RectTransform)view.Content.Entity.FindInChildren(name)!.Transform;
    }

    [Fact]
    public void Keys_move_the_focus_to_what_can_be_reached_and_press_it()
    {
        Button left = Make("Button", -200f, 0f).Get<Button>()!;
        Button off = Make("Button", 0f, 0f).Get<Button>()!;
        Button right = Make("Button", 200f, 0f).Get<Button>()!;
        // The group makes the middle button unreachable, so the key has to pass over it to the
        // right one.
        off.Entity.Add<CanvasGroup>().Interactable = false;
        right.onClick.Add(() => _log.Add("right"));
        left.Focus();
        Strike(Key.Right);
        Assert.Same(right, Focus.Current);
        Strike(Key.GamepadSouth);
        Assert.Equal("right", Take());

        Entity cover = Make("Backdrop", 0f, 0f);
        // After the three buttons in the order of children, so the backdrop covers them. The left
        // button can't be reached any more, and the focus stays where it is.
        cover.Transform.SiblingIndex = 3;
        Strike(Key.Left);
        Assert.Same(right, Focus.Current);

        Objects.Destroy(right.Entity);
        // The focus lets go of a destroyed control when the frame runs, and doesn't look for
        // another by itself.
        _world.Run();
        Assert.Null(Focus.Current);
        left.InheritFocus();
        Assert.True(Focus.IsShown);
    }

    /// <summary>Whoever moves last has the mark, and keys go on from where the mouse is.</summary>
    [Fact]
    public void Only_one_line_of_a_menu_is_marked_at_a_time()
    {
        Button[] lines = Enumerable.Range(0, 4).Select(i => Make("MenuButton", 0f, -60f * i).Get<Button>()!).ToArray();
        lines[3].Focus();
        Assert.Equal("3", FindMarked());

        Input.MoveMouse(Buttons.FindMiddle(lines[2]), Vector2.Zero);
        _world.Run(20);
        Assert.Equal("2", FindMarked());
        Strike(Key.Up);
        _world.Run(20);
        Assert.Equal("1", FindMarked());
        // A move by one unit within the same line is enough to give the mouse the mark again.
        Input.MoveMouse(Buttons.FindMiddle(lines[2]) + Vector2.One, Vector2.Zero);
        _world.Run(20);
        Assert.Equal("2", FindMarked());

        // What comes below the resting mouse has to wait for its next move.
        Strike(Key.Up);
        Input.MoveMouse(Buttons.FindMiddle(lines[0]) + new Vector2(0f, 100f), Vector2.Zero);
        _world.Run();
        ((RectTransform)lines[0].Transform).AnchoredPosition += new Vector2(0f, 100f);
        Assert.Equal("1", FindMarked());

        string FindMarked()
        {
            // Gives the markers 20 frames to change. All lines with a visible marker are joined,
            // so two marked at once would read "1 2" and fail the comparison.
            _world.Run(20);
            return string.Join(' ', Enumerable.Range(0, 4).Where(i => lines[i].Entity.FindInChildren("Marker")!.Get<Image>()!.ShownColor.A > 0f));
        }
    }

    /// <summary>A question that lies over a list takes the keys, also those that the list would scroll by.</summary>
    [Fact]
    public void Keys_leave_a_covered_list_alone()
    {
        ScrollView view = Make("ScrollList", 0f, 0f).Get<ScrollView>()!;
        for (int i = 0; i < 20; i++)
        {
            Button row = Assets.Load<Entity>("Interface/ListRow")!.Copy(view.Content!.Entity).Get<Button>()!;
            row.onClick.Add(() => _log.Add("row"));
        }

        _world.Run();
        // The focus is in the list when the question appears over it. Return must then not press
        // the row, and Down must leave the focus inside the window.
        view.Content!.GetChild(0).Entity.Get<Button>()!.Focus();
        Entity window = Make("Question", 0f, 0f);
        Strike(Key.Return, Key.Down);
        Assert.Equal(("", true), (Take(), Focus.Current!.Transform.IsChildOf(window.Transform)));
    }

    /// <summary>Windows hide by their canvas group, whatever the player was doing in them.</summary>
    [Fact]
    public void A_hidden_window_takes_its_open_list_along_and_gives_the_keys_back()
    {
        // The group sits on the canvas itself, so it switches off both controls at once.
        CanvasGroup window = _canvas.Add<CanvasGroup>();
        Dropdown list = Make("Dropdown", 0f, 100f).Get<Dropdown>()!;
        TextInput field = Make("TextField", 0f, 0f).Get<TextInput>()!;
        field.onEnded.Add(text => _log.Add(text));
        list.Add("One");
        list.Open();
        field.Focus();
        Type("jump");
        window.Interactable = false;
        _world.Run(2);
        Assert.Equal((false, false, false), (list.IsOpen, field.IsFocused, Input.TakesText));
        // Being hidden ends the editing like leaving the field, so the typed text is still
        // reported, and only once.
        Assert.Equal("jump", Take());
    }

    private Entity Make(string template, float x, float y)
    {
        Entity made = Assets.Load<Entity>("Interface/" + template)!.Copy(_canvas);
        ((RectTransform)made.Transform).AnchoredPosition = new Vector2(x, y);
        // Lays the copy out; without this frame its middle wouldn't be known to a following click.
        _world.Run();
        return made;
    }

    private void Press(Vector2 point)
    {
        // The mouse moves first, since the press counts at the place where it is. The button stays
        // down, so a move after this is a drag.
        Input.MoveMouse(point, Vector2.Zero);
        Input.Press(Key.MouseLeft, down: true);
        _world.Run();
    }

    private void Click(Component control) => Click(Buttons.FindMiddle(control));

    private void Click(Vector2 point)
    {
        Press(point);
        Input.Press(Key.MouseLeft, down: false);
        // Press and release each get a frame of their own.
        _world.Run();
    }

    private void Type(string text)
    {
        Input.Type(text);
        _world.Run();
    }

    private void Command(Key key)
    {
        // The control key is held from the frame before, so that the key meets it as already down.
        Input.Press(Key.LeftControl, down: true);
        _world.Run();
        Strike(key);
        Input.Press(Key.LeftControl, down: false);
        _world.Run();
    }

    private void Strike(params Key[] keys)
    {
        foreach (Key key in keys)
        {
            Input.Click(key);
            // The key goes in both ways: as a click for what asks for key states, and as typed
            // without text for the fields.
            Input.Type("", key);
            // A click is down in one frame and up in the next, so two are needed before the
            // following key.
            _world.Run(2);
        }
    }

    private string Take()
    {
        string log = string.Join(' ', _log);
        _log.Clear();
        return log;
    }
}
