/*
 * Kills both raiders of a small level and checks the guns, the quest variable and the pockets they
 * leave, first in the running level and again after a save and a load. The loot text and the place
 * of the pockets are kept in locals, because the objects are looked up anew once the level has
 * been loaded. Describe and DescribeGuns turn items into text, so that both sides of the load can
 * be compared by equality.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Two raiders whom the player kills: what they leave, and what is still there after a save and a load.</summary>
public sealed class DeadRaidersTests : IDisposable
{
    private readonly PlayedLevel _level = new("Post", """
        { template: "Yard/Block", position: [0, -0.5, 0], scale: [90, 1, 90] },
        { template: "Player/Player", position: [0, 0.05, -30] },
        { template: "Characters/RaiderWithCarbine", position: [-4, 0, 0],
          components: [{ $type: "HealthScript", variableToSetIfKilledByPlayer: "Toll.paid" }] },
        { template: "Characters/RaiderWithRifle", position: [4, 0, 0] },
        """);

    [Fact]
    public void They_stay_dead_drop_one_gun_each_and_keep_what_a_quest_needs()
    {
        BaseScript needed = Objects.FindAll<BaseScript>().First(raider => raider.Entity.Name == "RaiderWithRifle");
        Box pockets = FindPockets(needed);
        BaseItem letter = Inventory.AllItems.First(item => item.PrefabName == "SealedLetter").Copy(1);
        // Only this raider gets a quest item, and only one box of pockets is expected after the
        // load.
        letter.IsQuestItem = true;
        pockets.AddItem(letter);
        // Taken before he dies, so the comparison after the load covers the letter and whatever
        // else he carried.
        string loot = Describe(pockets);
        foreach (BaseScript raider in Objects.FindAll<BaseScript>())
        {
            raider.gunScript.currentBulletsUntilReload = 3;
            Kill(raider);
        }

        _level.Test.Run(150);
        Assert.Equal("Carbine 3, HuntingRifle 3", DescribeGuns());
        Assert.Equal(1, (DatabaseVaribleReference.GetReference("Toll", "paid")!.Variable as IntegerDatabaseVariable)!.value);
        Vector3 place = pockets.Transform.Position;

        _level.SaveAndLoad();
        _level.Test.Run(100);

        Assert.Equal("Carbine 3, HuntingRifle 3", DescribeGuns());
        Assert.Empty(Objects.FindAll<BaseScript>());
        Box again = Assert.Single(Objects.FindAll<Box>(), box => box.Entity.Name == "Pockets");
        Assert.Equal(loot, Describe(again));
        Assert.True(again.CanInteract(Player.Instance!));
        Assert.InRange(Vector3.Distance(place, again.Transform.Position), 0f, 0.3f);
    }

    public void Dispose() => _level.Dispose();

    private static Box FindPockets(BaseScript raider)
    {
        return raider.animationScript.myAIBodyTransform.Entity.GetInChildren<Box>(includeInactive: true)!;
    }

    private static string Describe(Box box) => string.Join(' ', box.Items.Select(item => $"{item.PrefabName} {item.Count}"));

    /// <summary>More of a shot than it takes.</summary>
    private static void Kill(BaseScript raider)
    {
        // Eight hits of 60 alternate between the first two hit boxes, four each: 480 points before
        // any multiplier. At least two boxes must be found under the body.
        var limbs = new List<HitBox>();
        raider.animationScript.myAIBodyTransform.Entity.GetAllInChildren(limbs);
        for (int i = 0; i < 8; i++)
        {
            limbs[i % 2].Damage(60f, Player.Instance!.Transform, DamageInfo.DamageType.Bullet, Player.Instance.TargetScript);
        }
    }

    private static string DescribeGuns()
    {
        // Sorted by name, so the order in which items are found doesn't matter. A gun without the
        // raider_gun tag gets a suffix, which makes the comparison with the expected text fail.
        return string.Join(", ", Objects.FindAll<PickUpItem>().Select(static lying => lying.Item).OfType<WeaponItem>()
            .OrderBy(static gun => gun.PrefabName)
            .Select(static gun => $"{gun.PrefabName} {gun.Ammo!.Count}{(gun.Meta.HasTag("raider_gun") ? "" : " for sale")}"));
    }
}
