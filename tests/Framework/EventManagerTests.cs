/*
 * Covers the event hub's input lock and how its events treat a handler that throws. The hub is a
 * single instance shared by tests, so the constructor clears leftovers and each test removes its
 * own handlers and locks again. Handlers and freeze notices write into _calls, which shows who ran
 * and in what order. Saving and loading carry on past an error, whereas the reborn event stops at
 * it.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class EventManagerTests : IDisposable
{
    /// <summary>
    /// Static so that the case table and the cleanup in the test use the very same lockers.
    /// </summary>
    private static readonly object s_a = new();
    private static readonly object s_b = new();

    private readonly TestWorld _test = new();
    private readonly EventManager _hub = EventManager.Instance;
    private readonly List<string> _calls = new();

    /// <summary>Reading the lock lets go of windows that other tests have left open, and saving of what waits for the next save.</summary>
    public EventManagerTests()
    {
        _ = _hub.IsInputFreezed;
        _hub.SaveGame();
    }

    /// <summary>What is locked and unlocked, the notices that this raises, and whether input is frozen then.</summary>
    public static TheoryData<string, Action<EventManager>, string, bool> Locks => new()
    {
        { "lock, unlock", hub => { hub.LockInput(s_a); hub.UnlockInput(s_a); }, "True False", false },
        { "two lockers", hub => { hub.LockInput(s_a); hub.LockInput(s_b); hub.UnlockInput(s_a); }, "True", true },
        { "the same one twice", hub => { hub.LockInput(s_a); hub.LockInput(s_a); hub.UnlockInput(s_a); }, "True", true },
        { "never locked", hub => hub.UnlockInput(s_b), "False", false },
        { "a destroyed locker counts no more", hub => LockAndDie(hub), "True", false },
        {
            "a destroyed locker and another",
            hub => { LockAndDie(hub); hub.LockInput(s_b); hub.UnlockInput(s_b); },
            "True False",
            false
        },
        {
            "after the dead one was noticed",
            hub => { LockAndDie(hub); _ = hub.IsInputFreezed; hub.LockInput(s_b); },
            "True True",
            true
        },
    };

    /// <summary>
    /// The cases with a dead locker show that its hold is dropped only when the state is read.
    /// Without a read, the next locker raises no new "True", since input still counts as locked.
    /// After a read the lock is empty, so the next locker raises "True" again.
    /// </summary>
    [Theory]
    [MemberData(nameof(Locks), DisableDiscoveryEnumeration = true)]
    public void Input_is_frozen_while_a_living_object_holds_it(string name, Action<EventManager> act, string notices, bool frozen)
    {
        _hub.OnFreezeInput += Note;
        act(_hub);
        _hub.OnFreezeInput -= Note;

        // The notices are joined before IsInputFreezed is read, and Note is already unsubscribed,
        // so the read cannot add to them.
        Assert.Equal((name, notices, frozen), (name, string.Join(" ", _calls), _hub.IsInputFreezed));
        // Released twice because the case that locks twice with the same object leaves one hold
        // over.
        _hub.UnlockInput(s_a);
        _hub.UnlockInput(s_a);
        _hub.UnlockInput(s_b);

        void Note(bool isFrozen) => _calls.Add(isFrozen.ToString());
    }

    [Fact]
    public void Saving_and_loading_go_on_past_a_handler_that_fails()
    {
        using var saves = new TestSaves();
        PlayerSaveManager.AddSave("save_name", "first");
        _hub.SaveGame();
        Assert.False(PlayerSaveManager.HasSave("temp"));

        _hub.OnSaveGame += First;
        _hub.OnSaveGame += Fail;
        _hub.OnSaveGame += Last;
        // Subscribed twice, so loading must log two errors and still reach Last.
        _hub.OnLoadGame += Fail;
        _hub.OnLoadGame += Fail;
        _hub.OnLoadGame += Last;

        _hub.SaveGame();
        Assert.StartsWith("Something failed while saving broken ", Assert.Single(_test.TakeErrors()));
        Assert.Equal("first", PlayerSaveManager.GetSaveName("temp"));
        _hub.LoadGame();
        Assert.Equal(["Something went wrong while loading", "Something went wrong while loading"], _test.TakeErrors());
        // Saving gives "first" and "last"; loading adds the second "last".
        Assert.Equal(["first", "last", "last"], _calls);

        _hub.OnSaveGame -= First;
        _hub.OnSaveGame -= Fail;
        _hub.OnSaveGame -= Last;
        _hub.OnLoadGame -= Fail;
        // One removal takes off one subscription, so the second Fail needs its own; left on the
        // shared hub, it would break later loads.
        _hub.OnLoadGame -= Fail;
        _hub.OnLoadGame -= Last;
    }

    [Fact]
    public void Elsewhere_an_error_ends_the_raise_and_reaches_the_raiser()
    {
        _hub.OnReborn += First;
        _hub.OnReborn += Fail;
        _hub.OnReborn += Last;

        // First has run and Last has not, because the exception leaves the raise at once.
        Assert.Throws<InvalidOperationException>(_hub.SendOnReborn);
        Assert.Equal(["first"], _calls);

        _hub.OnReborn -= First;
        _hub.OnReborn -= Fail;
        _hub.OnReborn -= Last;
    }

    public void Dispose() => _test.Dispose();

    private static void LockAndDie(EventManager hub)
    {
        Recorder locker = new Entity("Locker").Add<Recorder>();
        hub.LockInput(locker);
        // Destroyed at once and without unlocking, so the hub is left holding a dead locker when
        // this returns.
        Objects.DestroyNow(locker);
    }

    private static void Fail() => throw new InvalidOperationException("broken");

    private void First() => _calls.Add("first");

    private void Last() => _calls.Add("last");
}
