using System;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>A player with no more than levels need. He floats where he is put.</summary>
internal static class TestPlayer
{
    /// <summary>More can be added before he comes to life.</summary>
    public static Entity Make(Action<Entity>? add = null)
    {
        var player = new Entity("Player");
        player.SetActive(false);
        player.Add<FPPlayerEventHandler>();
        player.Add<CharacterBody>();
        player.Add<FPController>().PhysicsGravityModifier = 0f;
        add?.Invoke(player);
        player.Add<FPPlayerDamageHandler>().MaxHealth = 100f;
        player.Add<Player>();
        var eyes = new Entity("Camera", player);
        eyes.Add<Camera>();
        eyes.Add<FPCamera>();
        player.SetActive(true);
        return player;
    }
}
