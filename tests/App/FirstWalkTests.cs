/*
 * Drives the shipped menu and the first level by the names of buttons and by held keys. A test
 * clicks its way out of the menu, waits in Arrive for the end of the loading screen, and then uses
 * Walk and OpenSave. Places are noted on the way and compared later, so the order of the steps
 * matters: a load has to lead back to where he was saved.
 */
using System;
using System.Numerics;
using System.Runtime.CompilerServices;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The road of every player through the shipped content: menu, new game, a walk, a save, the way out and back.</summary>
public sealed class FirstWalkTests : IDisposable
{
    private readonly PlayedGame _game = new();

    [Fact]
    public void Nothing_can_be_done_behind_the_loading_screen_of_a_new_game()
    {
        Find<Button>("New game").Click();
        // Small steps, so that the loop stops as soon as the level is active, while the loading
        // screen is still up.
        while (World.Current.Scenes.Active.Name != "TestLevel1")
        {
            _game.Run(0.02f);
        }

        // Escape, P and W come too early on purpose: afterwards time must run at 1, and he must
        // stand within 0.2 of the start.
        World.Current.Input.Press(Key.Escape, down: true);
        World.Current.Input.Press(Key.P, down: true);
        Walk(Key.W, seconds: 0.3f);

        Vector3 arrived = Arrive("TestLevel1");
        Assert.Equal(1f, Time.Scale);
        Assert.InRange(Vector3.Distance(Objects.FindFirst<PlayerStartPoint>()!.Transform.Position, arrived), 0f, 0.2f);
    }

    [Fact]
    public void A_game_is_begun_walked_saved_left_and_gone_on_with()
    {
        Assert.False(Find<Button>("Continue").Reacts);

        Find<Button>("New game").Click();
        Vector3 start = Arrive("TestLevel1");
        Vector3 walked = Walk(Key.W, seconds: 3f);
        Assert.InRange(Vector3.Distance(start, walked), 6f, 20f);

        OpenSave(1);
        Find<Button>("Save").Click();
        UIManager.Instance!.CloseAndOpenOptions();
        Assert.Equal(0f, Time.Scale);
        UIManager.Instance.CloseAndOpenOptions();
        Assert.Equal(1f, Time.Scale);
        // Leads away from the saved place. Otherwise the load further down would pass even if it
        // moved nobody.
        Walk(Key.S, seconds: 1f);
        Walk(Key.Escape, seconds: 0.1f);
        Assert.Equal(0f, Time.Scale);
        World.Current.Input.Type("", Key.Escape);
        Walk(Key.Escape, seconds: 0.1f);
        Assert.Equal(1f, Time.Scale);

        Vector3 paused = Walk(Key.P, seconds: 0.1f);
        // Compared without tolerance: in the pause a second of walking may not move him at all.
        Assert.Equal(paused, Walk(Key.S, seconds: 1f));
        OpenSave(1);
        Walk(Key.P, seconds: 0.1f);
        Find<Button>("Load save").Click();
        Find<Button>("Do it").Click();
        Assert.InRange(Vector3.Distance(walked, Arrive("TestLevel1")), 0f, 0.2f);
        // The load was asked for from the options, after P had been pressed twice. No pause may
        // outlast it.
        Assert.Equal((1f, false), (Time.Scale, zt_TimeUtility.Paused));

        UIManager.Instance.CloseAndOpenOptions();
        Find<Toggle>("Aim for 60 frames a second").IsOn = false;
        Assert.Equal(30, World.Current.Window.FrameRateTarget);
        Find<Button>("Exit to main menu").Click();
        Find<Button>("Do it").Click();
        _game.Run(0.1f);
        Assert.Equal("MainMenu", World.Current.Scenes.Active.Name);
        Assert.True(Player.Instance == null);
        Assert.False(Input.IsCursorCaptured);

        Find<Button>("Continue").Click();
        _game.Hold(3.8f, Key.W); // all behind the loading screen
        Vector3 resumed = Arrive("TestLevel1");
        Assert.InRange(Vector3.Distance(walked, resumed), 0f, 0.2f);
        // The keys pressed behind the loading screen did nothing, but now they have to work again.
        Assert.InRange(Vector3.Distance(resumed, Walk(Key.D, seconds: 1f)), 1f, 8f);
    }

    /// <summary>What outlives the levels keeps the last player at most.</summary>
    [Fact]
    public void Whoever_left_for_the_menu_does_not_stay_in_memory()
    {
        WeakReference former = PlayAndLeave("New game");
        PlayAndLeave("Continue");
        // Twice, because an object with a finalizer outlives the first collection and can be freed
        // after the finalizer has run.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.False(former.IsAlive);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Keeps the references to the player in a frame of its own, which is gone when the test
    /// collects. Inlined, they could keep him alive.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference PlayAndLeave(string button)
    {
        Find<Button>(button).Click();
        Arrive("TestLevel1");
        var player = new WeakReference(Player.Instance);
        UIManager.Instance!.CloseAndOpenOptions();
        Find<Button>("Exit to main menu").Click();
        Find<Button>("Do it").Click();
        _game.Run(0.5f);
        Assert.Equal("MainMenu", World.Current.Scenes.Active.Name);
        return player;
    }

    /// <summary>
    /// Takes the first control whose entity has this name, and names the missing one instead of
    /// returning null.
    /// </summary>
    private static T Find<T>(string name)
        where T : Component
    {
        return Objects.FindAll<T>().Find(control => control.Entity.Name == name) ?? throw new InvalidOperationException($"There is no '{name}'.");
    }

    /// <summary>Goes through the options to the list of saves.</summary>
    private void OpenSave(int slot)
    {
        UIManager.Instance!.CloseAndOpenOptions();
        Find<Button>("Open saves").Click();
        _game.Run(0.04f);
        // The slot counts from 0 among the buttons of the rows, so 1 is the second.
        Objects.FindFirst<SaveLoadWindow>()!.Entity.FindInChildren("Rows")!.GetAllInChildren<Button>()[slot].Click();
        _game.Run(0.02f);
    }

    /// <summary>Waits behind the loading screen, and tells where the player stands after it.</summary>
    private Vector3 Arrive(string level)
    {
        Assert.Equal(level, _game.Arrive());
        Assert.False(EventManager.Instance.IsInputFreezed);
        return PlayedGame.Place;
    }

    /// <summary>
    /// The half second after the key is let go lets him come to rest, so that two places can be
    /// compared. It serves for Escape and P as well.
    /// </summary>
    private Vector3 Walk(Key key, float seconds)
    {
        _game.Hold(seconds, key);
        _game.Run(0.5f);
        return PlayedGame.Place;
    }
}
