/*
 * Types cheats into the real console and checks both the reply and what changed in the yard. The
 * constructor copies the console from its asset and runs a moment so that it can start; Write then
 * focuses its field, fills it and leaves it, and leaving is what carries the line out. Replies
 * gather in one Results text, each beginning with a line break. Tests that need no time to pass
 * check right after Write.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.MiniGames;
using Xunit;

namespace Emberwold.Tests;

public sealed class CheatTests : IDisposable
{
    private readonly TestSaves _saves = new();
    private readonly PlayedYard _yard = new();
    private readonly CheatManager _console;
    private readonly Text _results;

    public CheatTests()
    {
        _console = Assets.Load<Entity>("Interface/CheatConsole")!.Copy().Get<CheatManager>()!;
        _results = _console.Entity.FindInChildren("Results")!.Get<Text>()!;
        _yard.Run(0.1f);
    }

    /// <summary>
    /// One space or one comma parts the cheat from its number. Two spaces, a word, a part too many,
    /// NaN and an empty line do nothing and give no reply.
    /// </summary>
    [Theory]
    [InlineData(Cheats.MoneyCheat + " 250", "\nSet 250 money amount")]
    [InlineData(Cheats.MoneyCheat + ",250", "\nSet 250 money amount")]
    [InlineData(Cheats.MoneyCheat + "  250", "")]
    [InlineData(Cheats.MoneyCheat + " many", "")]
    [InlineData(Cheats.MoneyCheat + " 250 1", "")]
    [InlineData(Cheats.RunSpeedCheat + " 1.5e0", "\nThe speed scaler changed to 1.5")]
    [InlineData(Cheats.RunSpeedCheat + " NaN", "")]
    [InlineData("", "")]
    public void A_line_acts_only_with_the_right_number_of_parts(string line, string reply)
    {
        PlayedYard.Player.Money = 7;
        Write(line);

        Assert.Equal(reply, _results.Content);
        // The expected values follow from the reply: one that mentions money means 250 and one
        // that mentions speed means 1.5, else the 7 set above and the scaler 1 must be untouched.
        Assert.Equal(reply.Contains("money") ? 250 : 7, PlayedYard.Player.Money);
        Assert.Equal(reply.Contains("speed") ? 1.5f : 1f, PlayedYard.Motor.speedScaler);
        // The field is emptied and loses the focus whether or not the line was understood.
        Assert.Equal(("", false), (Field.Content, Field.IsFocused));
    }

    [Fact]
    public void Answers_stay_together_until_two_seconds_after_the_last_also_while_the_game_stands_still()
    {
        // With the game's time stopped, the replies can only vanish if their clock ignores
        // Time.Scale.
        Time.Scale = 0f;
        Write(Cheats.GodmodeCheat + " on");
        Assert.Equal((3f, 3f), (PlayedYard.Motor.speedScaler, PlayedYard.Motor.motorJumpForceScaler));
        _yard.Run(1.5f);
        Write(Cheats.GodmodeCheat + " off");
        _yard.Run(1.5f);

        // Three seconds after the first reply, but only 1.5 after the second: both must still be
        // there. Another 0.6 makes 2.1 since the last one, and the whole text goes at once.
        Assert.Equal((1f, 1f), (PlayedYard.Motor.speedScaler, PlayedYard.Motor.motorJumpForceScaler));
        Assert.Contains("\nThe speed scaler changed to 3\n", _results.Content);
        Assert.EndsWith("\nThe jump scaler changed to 1", _results.Content);
        _yard.Run(0.6f);
        Assert.Equal("", _results.Content);
    }

    /// <summary>
    /// Opening the options must not take the keys for the console, and closing them must give up a
    /// focus the player chose himself.
    /// </summary>
    [Fact]
    public void Who_opens_the_options_writes_in_the_field_only_after_choosing_it()
    {
        OptionsWindow options = Assets.Load<Entity>("Interface/OptionsWindow")!.Copy().Get<OptionsWindow>()!;
        Entity console = options.Entity.FindInChildren("Cheat console")!;
        console.SetActive(true);
        _yard.Run(0.1f);
        options.TryEnable();
        Assert.False(console.Get<TextInput>()!.IsFocused);
        console.Get<TextInput>()!.Focus();
        options.Disable();
        Assert.False(console.Get<TextInput>()!.IsFocused);
    }

    [Fact]
    public void Locks_open_while_their_listeners_are_enabled()
    {
        var opened = new List<string>();
        AddLock("door");
        // Only the listener is switched off here; its entity and its mini-game stay active, yet
        // the box must stay shut.
        AddLock("box").ComponentEnabled = false;
        Write(Cheats.OpenLocksCheat);

        Assert.Equal(["door"], opened);
        Assert.Equal("\nThe doors on location has been opened", _results.Content);

        LockCheatHandler AddLock(string name)
        {
            var entity = new Entity(name);
            // The cheat opens a lock by way of the mini-game's success, so whatever listens to a
            // lock picked by hand hears of this one too.
            entity.Add<MiniGameController>().onSuccess.Add(() => opened.Add(name));
            return entity.Add<LockCheatHandler>();
        }
    }

    [Fact]
    public void Places_of_the_world_map_open_for_good()
    {
        var place = new Entity("Mill");
        place.Add<GlobalMapLocation>();
        // The place is inactive when the cheat runs, so a search among active entities alone would
        // miss it.
        place.SetActive(false);
        Write(Cheats.OpenAllLocations);

        Assert.True(place.IsActive);
        // The saved flag is what keeps the places open in a later session.
        Assert.True(PlayerSaveManager.LoadSave<bool>(GlobalMapLocation.Key));
    }

    [Fact]
    public void The_frame_rate_follows_the_frames_while_it_is_shown()
    {
        Entity counter = Assets.Load<Entity>("Interface/FrameRate")!.Copy();
        _yard.Run(3f);
        // Until the cheat is given the counter is not just invisible but writes no text either.
        Assert.Equal((0f, ""), (counter.Get<CanvasGroup>()!.Alpha, counter.Get<Text>()!.Content));

        Write(Cheats.FPSCheat + " on");
        _yard.Run(3f);
        Assert.Equal((1f, "60.0"), (counter.Get<CanvasGroup>()!.Alpha, counter.Get<Text>()!.Content));
        Write(Cheats.FPSCheat + " off");
        Assert.Equal(0f, counter.Get<CanvasGroup>()!.Alpha);
    }

    public void Dispose()
    {
        _yard.Dispose();
        _saves.Dispose();
    }

    private TextInput Field => _console.Entity.Get<TextInput>()!;

    /// <summary>
    /// The order matters: the line is taken up when a focused field is left, so its text has to be
    /// set in between.
    /// </summary>
    private void Write(string line)
    {
        Field.Focus();
        Field.Content = line;
        Field.Leave();
    }
}
