/*
 * Drops the player far below the ground in a played game and checks that three seconds later he is
 * near his starting place again, with full health.
 */
using System;
using System.Numerics;
using Xunit;

namespace Emberwold.Tests;

public sealed class FallRescueTests : IDisposable
{
    private readonly PlayedGame _game = new();

    /// <summary>The second one is loaded where he was saved in his fall.</summary>
    [Theory]
    [InlineData(-100f, false)]
    [InlineData(-500f, true)]
    public void Nobody_falls_for_ever(float y, bool isSaved)
    {
        _game.Begin();
        Vector3 place = PlayedGame.Place;
        Player.Instance!.FPController.SetPosition(place with { Y = y });
        // The test runs no frame between the drop and the save, so the save is made while he is at
        // depth y.
        if (isSaved)
        {
            _game.SaveAndLoad();
        }

        _game.Run(3f);

        Assert.InRange(PlayedGame.Place.Y, -5f, 20f);
        Assert.InRange(Vector3.Distance(PlayedGame.Place, place), 0f, 300f);
        Assert.Equal(100f, Player.Instance.DamageHandler.CurrentHealth, 1f);
    }

    public void Dispose() => _game.Dispose();
}
