/*
 * Feeds mouse and finger input to a canvas and checks which entities hear of it and in what order.
 * Listen gives an entity handlers that write its name and the event's kind to one shared log; Take
 * returns that log as a single line and empties it, so each check sees only what is new. MoveTo
 * runs a frame by itself, while after Press, Click and the finger calls a test has to call Run.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class PointerTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly List<string> _log = new();
    private readonly Entity _canvas;

    public PointerTests()
    {
        _canvas = new Entity("Canvas", null, withRectangle: true);
        _canvas.Add<Canvas>();
        _canvas.Add<Raycaster>();
    }

    private InputState Input => _world.World.Input;

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_press_a_drag_and_a_drop_come_in_their_order()
    {
        Entity icon = Make("icon", _canvas, new Vector2(100f), 100f);
        Entity target = Make("target", _canvas, new Vector2(500f), 200f);
        // The child lies under the pointer at (100, 100) but has no handlers, so the press has to
        // climb to the icon.
        Entity child = Make("child", icon, Vector2.Zero, 50f);
        Listen(icon, PointerEventKind.Down, PointerEventKind.Up, PointerEventKind.Click);
        Listen(icon, PointerEventKind.DragBegin, PointerEventKind.Drag, PointerEventKind.DragEnd);
        Listen(target, PointerEventKind.Drop);
        icon.Add<CanvasGroup>();
        // Listen has to come first, as it adds the trigger that is fetched here. The icon stops
        // catching the pointer once its drag begins, yet the Drag events still go to it.
        icon.Get<EventTrigger>()!.Add(PointerEventKind.DragBegin, _ => icon.Get<CanvasGroup>()!.BlocksPointer = false);
        Assert.NotNull(child);

        MoveTo(100f, 100f);
        Input.Press(Key.MouseLeft, down: true);
        _world.Run();
        // Five pixels are too few to begin a drag, so the log holds nothing but Down.
        MoveTo(105f, 100f);
        Assert.Equal("icon Down", Take());

        MoveTo(500f, 500f);
        MoveTo(501f, 500f);
        Input.Press(Key.MouseLeft, down: false);
        _world.Run();
        // The first far move gives DragBegin and Drag in one frame, the second just Drag. On
        // release the target hears of the Drop before the icon gets DragEnd, and a press that
        // became a drag gives no Click.
        Assert.Equal("icon DragBegin, icon Drag, icon Drag, icon Up, target Drop, icon DragEnd", Take());
    }

    /// <summary>Whoever lets things fall where the pointer is must learn that it is nowhere.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_drag_ends_nowhere_when_play_takes_the_cursor_or_another_window_the_focus(bool isTakenByPlay)
    {
        Entity icon = Make("icon", _canvas, new Vector2(100f), 100f);
        Entity target = Make("target", _canvas, new Vector2(500f), 200f);
        Listen(icon, PointerEventKind.Drag);
        Listen(target, PointerEventKind.Drop);
        icon.Get<EventTrigger>()!.Add(PointerEventKind.DragEnd, pointer => _log.Add($"end at {pointer.Hit?.Name}."));
        MoveTo(100f, 100f);
        Input.Press(Key.MouseLeft, down: true);
        _world.Run();
        MoveTo(500f, 500f);
        // Either the cursor is captured while the focus stays, or the focus goes while the cursor
        // is free; each alone must end the drag. The button is still down and the pointer was last
        // over the target, but no Drop comes and Hit is null, which leaves the name in the log
        // empty.
        Input.IsCursorCaptured = isTakenByPlay;
        Input.ChangeFocus(hasFocus: isTakenByPlay);
        _world.Run();
        Assert.Equal("icon Drag, end at .", Take());
    }

    [Fact]
    public void A_drag_that_the_list_takes_lets_go_of_the_button_in_it()
    {
        Entity list = Make("list", _canvas, new Vector2(300f), 400f);
        Entity button = Make("button", list, Vector2.Zero, 100f);
        Listen(list, PointerEventKind.DragBegin, PointerEventKind.Drag, PointerEventKind.DragEnd);
        Listen(button, PointerEventKind.Down, PointerEventKind.Up, PointerEventKind.Click);
        MoveTo(300f, 300f);
        Input.Click(Key.MouseLeft);
        _world.Run(2);
        Assert.Equal("button Down, button Up, button Click", Take());

        // What has no depth lies on the screen all the same.
        button.Transform.LocalScale = new Vector3(1f, 1f, 0f);
        Input.Click(Key.MouseLeft);
        _world.Run(2);
        Assert.Equal("button Down, button Up, button Click", Take());

        Input.Press(Key.MouseLeft, down: true);
        _world.Run();
        MoveTo(300f, 340f);
        Input.Press(Key.MouseLeft, down: false);
        _world.Run();
        // The pointer is still on the button, which reaches up to 350, but there is no Click. The
        // button has no drag handlers, so the drag goes to the list, and the button gets its Up
        // before that begins.
        Assert.Equal("button Down, button Up, list DragBegin, list Drag, list DragEnd", Take());
    }

    /// <summary>An icon that isn't to be carried hands its drag to the list, with the event that it has kept.</summary>
    [Fact]
    public void A_handler_can_hand_its_drag_on_to_what_lies_above()
    {
        Entity list = Make("list", _canvas, new Vector2(300f), 400f);
        Entity icon = Make("icon", list, Vector2.Zero, 100f);
        Listen(list, PointerEventKind.DragBegin, PointerEventKind.Drag, PointerEventKind.DragEnd);
        Listen(icon, PointerEventKind.DragBegin, PointerEventKind.Drag, PointerEventKind.DragEnd);
        PointerEvent? kept = null;
        EventTrigger trigger = icon.Get<EventTrigger>()!;
        // Handlers run in the order in which they were added, so Listen's logs the icon's event
        // before these pass anything to the list.
        trigger.Add(PointerEventKind.DragBegin, pointer => kept = pointer);
        trigger.Add(PointerEventKind.Drag, pointer =>
        {
            // The first Drag sends the kept DragBegin ahead of itself, and clearing the variable
            // stops later ones from sending it again.
            kept?.Send(PointerEventKind.DragBegin, list);
            kept = null;
            // Send returns the entity that took the event, which here must be the list.
            Assert.Equal(list, pointer.Send(PointerEventKind.Drag, list));
        });
        trigger.Add(PointerEventKind.DragEnd, pointer => pointer.Send(PointerEventKind.DragEnd, list));
        MoveTo(300f, 300f);
        Input.Press(Key.MouseLeft, down: true);
        _world.Run();
        MoveTo(300f, 340f);
        Input.Press(Key.MouseLeft, down: false);
        _world.Run();
        Assert.Equal("icon DragBegin, icon Drag, list DragBegin, list Drag, icon DragEnd, list DragEnd", Take());
    }

    /// <summary>Each case closes one way by which a pointer reaches the button on top.</summary>
    [Theory]
    [InlineData("", "front")]
    [InlineData("group", "back")]
    [InlineData("raycaster", "back")]
    [InlineData("canvas", "back")]
    [InlineData("mask", "back")]
    [InlineData("decoration", "back")]
    public void Pointers_hit_the_topmost_thing_that_is_open_to_them(string closed, string expected)
    {
        Make("back", _canvas, new Vector2(300f), 300f);
        // The holder is 10 wide, so the tested point at x = 350 lies outside it, but inside front
        // (200 to 400) and back (150 to 450). A mask on the holder therefore cuts front off at
        // that point.
        Entity holder = Make("holder", _canvas, new Vector2(300f), 10f);
        holder.Get<Image>()!.CatchesPointer = false;
        Entity front = Make("front", holder, Vector2.Zero, 200f);
        // Make looks for a Canvas on the parent when it sets anchors, so the holder may get its
        // own only after front has been placed.
        switch (closed)
        {
            case "group":
                holder.Add<CanvasGroup>().BlocksPointer = false;
                break;
            case "raycaster":
                holder.Add<Raycaster>().ComponentEnabled = false;
                break;
            case "canvas":
                holder.Add<Canvas>().ComponentEnabled = false;
                break;
            case "mask":
                holder.Add<Mask>();
                break;
            case "decoration":
                front.Get<Image>()!.CatchesPointer = false;
                break;
        }

        Assert.Equal(expected, _world.World.GetSystem<InterfaceSystem>().FindHit(new Vector2(350f, 300f))?.Name);
    }

    [Fact]
    public void Fingers_press_apart_from_each_other_and_from_the_mouse()
    {
        Listen(Make("left", _canvas, new Vector2(100f), 100f), PointerEventKind.Down, PointerEventKind.Up);
        Listen(Make("right", _canvas, new Vector2(500f, 100f), 100f), PointerEventKind.Down, PointerEventKind.Up);
        Input.PutFinger(7, new Vector2(100f, 100f));
        _world.Run();
        Input.PutFinger(8, new Vector2(500f, 100f));
        _world.Run();
        // Lifting finger 7 gives Up to the left entity alone; finger 8 stays down on the right
        // one.
        Input.MoveFinger(7, new Vector2(100f, 100f), TouchPhase.Ended);
        _world.Run();
        Assert.Equal("left Down, right Down, left Up", Take());
    }

    private static Entity Make(string name, Entity parent, Vector2 place, float size)
    {
        var entity = new Entity(name, parent, withRectangle: true);
        entity.Add<Image>();
        var rectangle = (RectTransform)entity.Transform;
        // Right on the canvas a place counts from the lower left corner and so has the same
        // numbers as a pointer position. Elsewhere it counts from the parent's middle.
        rectangle.AnchorMin = rectangle.AnchorMax = parent.Get<Canvas>() is null ? new Vector2(0.5f) : Vector2.Zero;
        rectangle.AnchoredPosition = place;
        rectangle.SizeDelta = new Vector2(size);
        return entity;
    }

    private void Listen(Entity entity, params PointerEventKind[] kinds)
    {
        // A second call for the same entity adds to the trigger that the first one made.
        EventTrigger trigger = entity.Get<EventTrigger>() ?? entity.Add<EventTrigger>();
        foreach (PointerEventKind kind in kinds)
        {
            trigger.Add(kind, _ => _log.Add($"{entity.Name} {kind}"));
        }
    }

    private void MoveTo(float x, float y)
    {
        Input.MoveMouse(new Vector2(x, y), Vector2.Zero);
        _world.Run();
    }

    private string Take()
    {
        string log = string.Join(", ", _log);
        _log.Clear();
        return log;
    }
}
