/*
 * Saves a game, changes nearly everything the save holds or the player is doing, loads it again
 * and checks what remains. The player, lamp and arms fetched at the start are used after the load
 * too, so the test relies on these same objects living on.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A save that is loaded from inside the game: he who was there goes on in it.</summary>
public sealed class ReloadTests : IDisposable
{
    private readonly PlayedGame _game = new();

    [Fact]
    public void What_he_did_before_is_over()
    {
        _game.Begin();
        Player player = Player.Instance!;
        FlashLight lamp = Objects.FindFirst<FlashLight>()!;
        WeaponItem pistol = (WeaponItem)BagFixture.Carry("ServicePistol").Item;
        BagFixture.Wear("ServicePistol");
        BagFixture.Carry("NightVision");
        BagFixture.Wear("NightVision");
        Objects.FindFirst<NightVision>()!.OnToggle(true);
        player.FlashlightSwitch();
        // Adds guns until the weight leaves its normal state, so the test needs no figure for the
        // limit.
        while (player.WeightHandler.State == WeightHandler.STATE.None)
        {
            PlayedGame.Give("MachineGun");
        }

        _game.Run(1f);
        ApplicationManager.Instance!.SaveGame(1);
        _game.Run(0.5f);

        // From here on all is done after the save: an empty lamp, a crouch by the gamepad, a shot.
        // The load has to undo the lamp and the arms, but not the crouch.
        lamp.BatteryCharge = 0f;
        _game.Hold(0.1f, Key.GamepadLeftStick);
        _game.Run(1f);
        pistol.SetFullAmmo();
        _game.Hold(0.1f, Key.MouseLeft);
        Animator arms = player.WeaponHolder!.Entity.GetInParents<Animator>()!;
        int isBusy = AnimatorController.Hash("Is not in idle");
        // Makes sure that the changes took hold; otherwise the checks after the load would prove
        // nothing.
        Assert.Equal((FlashLight.STATE.Blink, true, true), (lamp.State, player.FPPlayer.Crouch.Active, arms.GetBool(isBusy)));

        // Behind the options nobody hears that he no longer aims.
        player.FPPlayer.Zoom.Start();
        UIManager.Instance!.CloseAndOpenOptions();
        _game.Run(0.1f);
        // The slot is chosen before the restart, which then goes on from it.
        ApplicationManager.TakeSlot(1);
        EventManager.Instance.RestartGame();
        _game.Arrive();
        _game.Run(1f);
        LookButton prompt = Objects.FindFirst<LookButton>()!;
        prompt.SetText(new Entity("Lever").Add<Lever>());
        Assert.True(prompt.Entity.Get<Button>()!.Interactable);
        // One and not two: the goggles worn before the load must not be counted again.
        Assert.Equal(1, NightVision.NightVisionsCount);
        Assert.Equal((FlashLight.STATE.On, false), (lamp.State, arms.GetBool(isBusy)));
        // The overload comes back with the guns, and with it energy that doesn't grow.
        Assert.Equal((WeightHandler.STATE.Overload, 0f), (player.WeightHandler.State, player.EnergyHandler.GrowthSpeed));

        // Who crouches until the next press still does, with his eyes. The key has him stand up without the gamepad.
        Assert.True(player.FPPlayer.Crouch.Active);
        Assert.InRange(player.FPCamera.Transform.LocalPosition.Y, 0.7f, 0.9f);
        _game.Hold(0.6f, Key.C);
        _game.Run(0.1f);
        Assert.False(player.FPPlayer.Crouch.Active);
    }

    public void Dispose() => _game.Dispose();
}
