/*
 * Exercises the global events, which are reached by name and by argument types instead of through
 * an object. Each test registers its own methods under a fresh name, sends, and checks the
 * answers, the recorded calls or the exception type.
 */
using System;
using System.Collections.Generic;
using Xunit;

namespace Emberwold.Tests;

public sealed class GlobalEventTests
{
    /// <summary>
    /// The registry is global, so a random name keeps listeners of other tests out.
    /// </summary>
    private readonly string _name = Guid.NewGuid().ToString();
    private readonly List<string> _calls = new();

    [Fact]
    public void Listeners_answer_in_order_and_the_last_answer_counts()
    {
        GlobalEventReturn<string, int>.Register(_name, First);
        GlobalEventReturn<string, int>.Register(_name, Second);
        GlobalEventReturn<string, int>.Register(_name, First);
        // Removes the earlier of the two First entries, which leaves Second and then First; the
        // last answer is therefore 1.
        GlobalEventReturn<string, int>.Unregister(_name, First);

        Assert.Equal(1, GlobalEventReturn<string, int>.Send(_name, "a"));
        Assert.Equal(["second a", "first a"], _calls);
    }

    [Fact]
    public void A_name_without_listeners_is_an_error_only_where_one_is_required()
    {
        Assert.False(GlobalEventReturn<bool>.Send(_name));
        Assert.Throws<GlobalEventInternal.SendException>(
            () => GlobalEventReturn<bool>.Send(_name, GlobalEventMode.REQUIRE_LISTENER));
        Assert.Throws<GlobalEventInternal.UnregisterException>(() => GlobalEvent<int>.Unregister(_name, Take));

        GlobalEvent<int>.Register(_name, Take);
        GlobalEvent<int>.Unregister(_name, Take);
        // Does not throw although the only listener has gone: a name that once had a listener
        // still passes the requirement.
        GlobalEvent<int>.Send(_name, 1, GlobalEventMode.REQUIRE_LISTENER);
        Assert.Empty(_calls);
    }

    [Fact]
    public void Wrong_use_reaches_the_caller()
    {
        GlobalEvent<int>.Register(_name, Take);
        // The name already belongs to an event with an int, so using it with other argument types
        // fails on the cast.
        Assert.Throws<InvalidCastException>(() => zt_GlobalEvent.Send(_name));
        Assert.Throws<InvalidCastException>(() => GlobalEvent<string>.Register(_name, text => { }));
        Assert.Equal("arg1", Assert.Throws<ArgumentNullException>(() => GlobalEvent<string, float>.Send("x", null!, 1f)).ParamName);
        Assert.Equal("name", Assert.Throws<ArgumentNullException>(() => zt_GlobalEvent.Send("")).ParamName);
    }

    private int First(string text)
    {
        _calls.Add("first " + text);
        return 1;
    }

    private int Second(string text)
    {
        _calls.Add("second " + text);
        return 2;
    }

    private void Take(int number) => _calls.Add(number.ToString());
}
