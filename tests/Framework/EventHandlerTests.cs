/*
 * Checks how an event handler finds methods on registered objects by name, which signatures it
 * refuses, and when bindings come and go. The tests share one entity with a FigureHandler; figures
 * added to it are bound on their own, while plain objects go through Register. Sending an event
 * and reading Figure.Notes shows who was called and in what order. The small private classes at
 * the end each carry one naming or signature case.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class EventHandlerTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly Entity _root = new("Player");
    private readonly FigureHandler _handler;

    public EventHandlerTests()
    {
        Figure.Notes.Clear();
        _handler = _root.Add<FigureHandler>();
    }

    /// <summary>Objects with a method that fits no event, and what is said about it.</summary>
    public static TheoryData<object, string> Misfits => new()
    {
        {
            new WrongResult(),
            "Error: (WrongResult) Return type (int) is not valid for 'CanStart_Run'. "
                + "Return type declared in event handler was: (bool)."
        },
        {
            new WrongParameter(),
            "Error: (WrongParameter) Parameter type (object) is not valid for 'OnMessage_CountOf'. "
                + "Parameter type declared in event handler was: (string)."
        },
        {
            new NoParameter(),
            "Error: (NoParameter) Can't register method 'OnMessage_Hit' with 0 parameters. Expected: 1 parameter of type (float)."
        },
        {
            new TwoParameters(),
            "Error: (TwoParameters) Can't register method 'OnMessage_Hit' with 2 parameters. "
                + "Max parameter count: 1 of type (float)."
        },
        {
            new WrongGetter(),
            "Error: (WrongGetter) Parameter type (float) is not valid for 'get_OnValue_Health'. "
                + "Parameter type declared in event handler was: (void)."
        },
    };

    /// <summary>
    /// Besides the single logged error, the sends afterwards prove that nothing was bound: the
    /// misfits for Hit would throw if called, and CountOf would return 1 instead of 0.
    /// </summary>
    [Theory]
    [MemberData(nameof(Misfits), DisableDiscoveryEnumeration = true)]
    public void A_method_that_does_not_fit_is_refused(object target, string message)
    {
        _handler.Register(target);
        Assert.Equal([message], _test.TakeErrors());
        _handler.Hit.Send(1f);
        Assert.Equal(0, _handler.CountOf.Send("a"));
    }

    [Fact]
    public void Methods_are_bound_by_name_while_their_component_is_enabled()
    {
        // With nobody bound, an attempt succeeds and a value reads as its default.
        Assert.True(_handler.Fire.Try() && _handler.Health.Get() == 0f);
        Figure a = Add("a");
        Figure b = Add("b");

        _handler.Hit.Send(2f);
        Assert.Equal(["a hit 2", "b hit 2"], Figure.Notes);
        // Two notes exist by now and "abc" has three letters, which makes 5.
        Assert.Equal(5, _handler.CountOf.Send("abc"));
        _handler.Health.Set(9f);
        // A message reaches both figures, but the value belongs to the one added last: b takes the
        // 9 while a keeps its 7.
        Assert.Equal((7f, 9f, 9f), (a.OnValue_Health, b.OnValue_Health, _handler.Health.Get()));
        Assert.True(!_handler.Fire.Try() && _handler.Add.Try("x") && !_handler.Add.Try(1));

        b.ComponentEnabled = false;
        Figure.Notes.Clear();
        _handler.Hit.Send(3f);
        Assert.Equal(["a hit 3"], Figure.Notes);
        // With b disabled the value does not pass to a, whose 7 would show; it falls back to 0,
        // and the attempt to its default success.
        Assert.Equal(0f, _handler.Health.Get());
        Assert.True(_handler.Fire.Try());
    }

    [Fact]
    public void Those_who_come_before_the_handler_is_ready_are_bound_last_first()
    {
        var root = new Entity("Other");
        // While the entity is inactive the handler is not ready, so the two registrations wait
        // until it is activated and are then bound in reverse.
        root.SetActive(false);
        FigureHandler handler = root.Add<FigureHandler>();
        handler.Register(new Heir("a"));
        handler.Register(new Plain("b"));
        root.SetActive(true);

        handler.Hit.Send(1f);
        Assert.Equal(["b", "a"], Figure.Notes);

        handler.Register(null);
        Assert.Equal(["Error: (Other (FigureHandler)) Target object was null."], _test.TakeErrors());
    }

    [Fact]
    public void A_class_hides_the_methods_of_its_base_and_copies_get_events_of_their_own()
    {
        // Derived declares its own OnMessage_Hit beside the private one of Plain. Only the derived
        // one may be bound, or "d" would be noted too.
        _handler.Register(new Derived("d"));
        _handler.Hit.Send(1f);
        Assert.Equal(["d again"], Figure.Notes);

        var other = new Heir("by hand");
        // Binding by hand takes any method name, here a private one declared in the base class. A
        // name that does not exist adds no call.
        _handler.Hit.Register(other, "TakeHit", 0);
        _handler.Hit.Register(other, "Nothing", 0);
        _handler.Hit.Send(1f);
        Assert.Equal(["d again", "d again", "by hand"], Figure.Notes);
        _handler.Unregister(other);
        _handler.Hit.Send(1f);
        // Three notes stood before; only Derived adds a fourth, so Unregister also drops what was
        // bound by hand.
        Assert.Equal(4, Figure.Notes.Count);

        // The copy must not share its events with the handler it was made from, or Derived would
        // be called through it.
        FigureHandler copy = _root.Copy().Get<FigureHandler>()!;
        Figure.Notes.Clear();
        copy.Hit.Send(1f);
        Assert.Empty(Figure.Notes);
    }

    [Fact]
    public void What_is_bound_can_be_listed()
    {
        Add("a");
        _handler.Run.StartCallbacks += () => Figure.Notes.Add("anonymous");

        Assert.Equal("\t\tHealth\n\t\t\t\tGet: (Player (Figure)) get_OnValue_Health\n"
            + "\t\t\t\tSet: (Player (Figure)) set_OnValue_Health\n\n", zt_EventDump.Dump(_handler, ["zt_Value"]));
        Add("b");
        // A type name that matches nothing is passed over. Apart is left out because it is an
        // m_Activity and not a zt_Activity.
        string text = zt_EventDump.Dump(_handler, ["zt_Activity", "zt_Nothing"]);
        Assert.StartsWith("ACTIVITIES:\n\n\t\tRun\n\t\t\t\tTryStart:\n\t\t\t\t\t\t\t(Player (Figure)) CanStart_Run\n", text);
        Assert.Contains("\t\tWield\n\t\t\t\tTryStart: AlwaysOK\n\t\t\t\tTryStop: AlwaysOK\n\t\t\t\tStart: Empty\n", text);
        Assert.DoesNotContain("Apart", text);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// The label is set after the figure has been bound, which works because the notes read it at
    /// the time of each call.
    /// </summary>
    private Figure Add(string label)
    {
        Figure figure = _root.Add<Figure>();
        figure.Label = label;
        return figure;
    }

    /// <summary>
    /// Not a component, so it must be registered explicitly. Its methods are private, and Heir adds
    /// none, so binding an Heir requires a search through the base class.
    /// </summary>
    private class Plain(string label)
    {
        protected string Label => label;

        private void OnMessage_Hit(float force) => Figure.Notes.Add(label);

        private void TakeHit(float force) => Figure.Notes.Add(label);
    }

    private sealed class Heir(string label) : Plain(label);

    private sealed class Derived(string label) : Plain(label)
    {
        private void OnMessage_Hit(float force) => Figure.Notes.Add(Label + " again");
    }

    private sealed class WrongResult
    {
        private int CanStart_Run() => 1;
    }

    private sealed class WrongParameter
    {
        private int OnMessage_CountOf(object item) => 1;
    }

    private sealed class NoParameter
    {
        /// <summary>
        /// Throws so that a wrongly made binding would fail the test at the next Hit.
        /// </summary>
        private void OnMessage_Hit() => throw new InvalidOperationException();
    }

    private sealed class TwoParameters
    {
        private void OnMessage_Hit(float force, float more) => throw new InvalidOperationException();
    }

    private sealed class WrongGetter
    {
        /// <summary>
        /// An ordinary method that bears a getter's name; a getter takes no parameter, so this one
        /// must be refused.
        /// </summary>
        private float get_OnValue_Health(float value) => value;
    }
}
