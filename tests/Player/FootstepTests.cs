/*
 * Walks the player over the test yard's grass and checks the names of the clips heard at his
 * steps.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class FootstepTests
{
    [Fact]
    public void Each_step_on_grass_sounds_and_never_twice_alike()
    {
        using var yard = new PlayedYard();
        yard.Put(-8f, 0f, -12f, 90f);
        var heard = new List<string>();
        // The name is taken within the callback, because the source holds one clip at a time.
        PlayedYard.Eyes.BobStepCallback += () => heard.Add(PlayedYard.Player.AudioSource!.Clip!.Name);
        yard.Hold(4.49f, Key.W);
        Assert.InRange(heard.Count, 10, 11);
        for (int i = 1; i < heard.Count; i++)
        {
            Assert.StartsWith("Grass", heard[i][(heard[i].LastIndexOf('/') + 1)..]);
            Assert.NotEqual(heard[i - 1], heard[i]);
        }
    }
}
