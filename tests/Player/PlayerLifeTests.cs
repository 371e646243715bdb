/*
 * Checks that loading a save brings a dead player back to life with the money he had, and that his
 * mouse sensitivity follows the settings.
 */
using System;
using Xunit;

namespace Emberwold.Tests;

public sealed class PlayerLifeTests
{
    [Fact]
    public void Death_ends_with_the_save_that_is_loaded()
    {
        using var levels = new TestLevels();
        Player player = Player.Instance!;
        Player? died = null;
        Action<Player> onDie = dead => died = dead;
        EventManager.Instance.OnPlayerDie += onDie;
        player.Money = 30;
        levels.Facade.SaveGame(1);
        // Set to 0 after the save, so the 30 at the end can only come from loading.
        player.Money = 0;
        player.FailGame();
        player.FPPlayer.Dead.TryStart();
        // Taken off before the restart, so the shared event manager does not keep this test's
        // handler.
        EventManager.Instance.OnPlayerDie -= onDie;
        Assert.Same(player, died);

        EventManager.Instance.RestartGame();
        levels.FinishLoading();

        Assert.Equal((false, 30, false), (player.FPPlayer.Dead.Active, player.Money, player.IsGameFailed));
    }

    [Fact]
    public void The_look_follows_the_settings()
    {
        using var saves = new TestSaves();
        using var yard = new PlayedYard();
        Setting<float> setting = SettingsController.Instance.GetSetting("sensetivity", -1f);
        Assert.Equal(Player.Instance!.MouseLookSensivity, setting.Value);

        setting.Value = 7f;
        // No frame is run after the change, so he must have the new value at once.
        Assert.Equal(7f, Player.Instance.MouseLookSensivity);
    }
}
