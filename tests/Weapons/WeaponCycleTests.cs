using System;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The pistol in the player's hand: drawn, fired, reloaded, aimed and put away by its clips.</summary>
public sealed class WeaponCycleTests : IDisposable
{
    private const int Loaded = 8;
    private const int Carried = 40;

    private readonly BagFixture _bag = new();
    private int _fired;

    public WeaponCycleTests()
    {
        WeaponItem pistol = (WeaponItem)BagFixture.Carry("ServicePistol").Item;
        pistol.Ammo!.Count = Loaded;
        BagFixture.Carry("Cartridges9x18", Carried);
        Equpment.Instance!.AddItem(BagFixture.Find(BagFixture.Bag.Grid, "ServicePistol"), playSound: false, WearTypes.None);
        EventManager.Instance.OnFireBullet += Count;
        Run(1f);
    }

    private static Player Player => Player.Instance!;

    private static FPPlayerEventHandler Hub => Player.FPPlayer;

    private static int Rounds => ((WeaponItem)BagFixture.Find(BagFixture.Bag.Grid, "ServicePistol").Item).Ammo!.Count;

    private static int Reserve => BagFixture.Bag.Items.Where(item => item.PrefabName == "Cartridges9x18").Sum(item => item.Count);

    [Fact]
    public void One_pull_is_one_shot_and_reloading_fills_the_magazine()
    {
        Hub.Attack.TryStart();
        Run(1f);
        Hub.Attack.TryStop();
        Run(0.3f);
        Assert.Equal((1, Loaded - 1, Carried), (_fired, Rounds, Reserve));

        Hub.Reload.TryStart();
        Run(0.5f);
        Assert.Equal(Loaded - 1, Rounds);
        Run(1.5f);
        Assert.Equal((Loaded, Carried - 1, false), (Rounds, Reserve, Hub.Reload.Active));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_he_does_no_round_is_lost_and_the_pistol_still_works(int seed)
    {
        var random = new Random(seed);
        Action[] deeds =
        [
            () => Hub.Attack.TryStart(), () => Hub.Attack.TryStart(), () => Hub.Attack.TryStop(), () => Hub.Attack.TryStop(),
            () => Hub.Reload.TryStart(), () => Hub.Zoom.TryStart(), () => Hub.Zoom.TryStop(), Player.NextWeapon, Player.PreviousWeapon,
            Player.SwitchWeaponHideState, () => Hub.Binoculars.PingPong(), Die, SaveAndLoad,
        ];
        for (int i = 0; i < 400; i++)
        {
            deeds[random.Next(deeds.Length - (random.Next(12) == 0 ? 0 : 2))]();
            Run(0.02f * random.Next(1, 30));
            Assert.Equal(Loaded + Carried, _fired + Rounds + Reserve);
        }

        Hub.Attack.TryStop();
        Hub.Zoom.TryStop();
        Hub.Binoculars.TryStop();
        Run(3f);
        for (int i = 0; i < 3 && Player.UsedWeapon == null; i++)
        {
            Player.NextWeapon();
            Run(2f);
        }

        if (Player.UsedWeapon!.InHideState)
        {
            Player.SwitchWeaponHideState();
            Run(2f);
        }

        int before = _fired;
        BagFixture.Carry("Cartridges9x18", 5);
        Hub.Reload.TryStart();
        Run(3f);
        Hub.Attack.TryStart();
        Run(1f);
        Assert.Equal(before + 1, _fired);
    }

    public void Dispose()
    {
        EventManager.Instance.OnFireBullet -= Count;
        _bag.Dispose();
    }

    private static void Die()
    {
        Player.DamageHandler.Damage(1000f);
        Player.Reborn();
    }

    private static void SaveAndLoad()
    {
        ItemHolderSaveHandler.Save();
        EventManager.Instance.SaveGame();
        EventManager.Instance.LevelReloadEnd();
    }

    private void Count(Bullet bullet, Transform origin) => _fired++;

    private void Run(float seconds) => _bag.Test.Run((int)(seconds * 50f));
}
