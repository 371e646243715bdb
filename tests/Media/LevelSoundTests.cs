/*
 * Plays a whole game and listens to the level: its loops must sound after a new game as after a
 * load, and the phrase at dusk must end by itself. xUnit makes a new instance for each test, so
 * each has a game of its own.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What a level sounds like all the time.</summary>
public sealed class LevelSoundTests : IDisposable
{
    private static readonly string[] s_loops = ["Wind", "Crickets", "Small poisoned field", "Campfire"];

    private readonly PlayedGame _game = new();

    [Fact]
    public void It_sounds_so_after_a_new_game_and_after_a_load()
    {
        _game.Begin();
        AssertAllPlay();
        _game.SaveAndLoad();
        AssertAllPlay();
    }

    [Fact]
    public void A_pipe_plays_once_while_the_lamps_of_the_farm_are_lit()
    {
        _game.Begin();
        PlayedGame.WaitForHour(18.75);
        _game.Run(2f);
        Entity phrase = PlayedGame.Find("Dusk");
        Assert.True(phrase.Get<AudioSource>()!.IsPlaying);
        // After 22 seconds in all the phrase must have switched its entity off.
        _game.Run(20f);
        Assert.False(phrase.IsActive);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// One looping source that plays is enough for each name.
    /// </summary>
    private static void AssertAllPlay() => Assert.All(s_loops, static name =>
        Assert.Contains(PlayedGame.Find(name).GetAllInChildren<AudioSource>(), static source => source.Loop && source.IsPlaying));
}
