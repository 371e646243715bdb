/*
 * Sets off charges beside three people in a played level and checks health, sides, the toll
 * variable and a quest item. Blast finds its victim by the key of the NPCStateSaver, places a
 * charge beside them and explodes it in the player's name. The single test runs in a fixed order,
 * since each step builds on the state left by the former, and the save and load come last.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Emberwold.Weaponry;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The player's blasts among people with and without guns, and what they leave after a save and a load.</summary>
public sealed class BlastedPeopleTests : IDisposable
{
    /// <summary>
    /// The people stand 20 m apart and a blast reaches 6 m, so each charge hurts only the one it is
    /// meant for. The player is 30 m away or more.
    /// </summary>
    private readonly PlayedLevel _level = new("Yard", """
        { template: "Yard/Block", position: [0, -0.5, 0], scale: [90, 1, 90] },
        { template: "Player/Player", position: [0, 0.05, -30] },
        { template: "Characters/Settler", position: [-20, 0, 0], components: [{ $type: "NPCStateSaver", key: "Settler" }] },
        { template: "Characters/Resident", position: [0, 0, 0], components: [{ $type: "NPCStateSaver", key: "Resident" }] },
        { template: "Characters/Sentry", position: [20, 0, 0], components: [
          { $type: "NPCStateSaver", key: "Sentry" }, { $type: "HealthScript", variableToSetIfKilledByPlayer: "Toll.paid" }] },
        """);

    [Fact]
    public void All_are_hurt_but_who_is_spared_and_who_dies_was_killed_by_him()
    {
        _level.Test.Run(50);
        TargetScript player = Player.Instance!.TargetScript!;
        Blast("Resident");
        Blast("Resident");
        // Two blasts have left the health at 80: who is spared loses nothing.
        Assert.True(Find("Resident") is { IsSpared: true, health: 80f });
        Assert.False(TargetScript.IsEnemies(Find("Settler").Entity.Get<TargetScript>()!, player));

        // Lifts the protection, so that the next blast does hurt him.
        Find("Settler").isAllowedToBeKilled = true;
        Blast("Settler");
        Assert.InRange(Find("Settler").health, -500f, 60f);
        // Even after he was hurt, his team must not count the player's as an enemy.
        Assert.False(TeamsInfo.Info.IsEnemy(Find("Settler").Entity.Get<TargetScript>()!.myTeamID, player.myTeamID));

        // The pockets belong to the body, not to the entity that thinks, and they may be inactive
        // while he lives.
        Box pockets = Find("Sentry").myAIBaseScript!.animationScript.myAIBodyTransform.Entity.GetInChildren<Box>(includeInactive: true)!;
        BaseItem letter = Inventory.AllItems.First(item => item.PrefabName == "SealedLetter").Copy(1);
        letter.IsQuestItem = true;
        pockets.AddItem(letter);
        // So little health that one blast is sure to kill.
        Find("Sentry").health = 10f;
        Blast("Sentry");
        Assert.True(Find("Sentry").IsDead);
        // The variable is set only for a kill by the player, so this shows that the blast was put
        // down to him.
        Assert.Equal(1, (DatabaseVaribleReference.GetReference("Toll", "paid")!.Variable as IntegerDatabaseVariable)!.value);

        _level.SaveAndLoad();
        _level.Test.Run(100);
        // The letter may lie in any box after loading; what counts is that it was not lost with
        // the dead.
        Assert.Contains(Objects.FindAll<Box>(), static box => box.Items.Exists(static item => item.PrefabName == "SealedLetter"));
    }

    public void Dispose() => _level.Dispose();

    private static HealthScript Find(string key) => NPCStateSaver.Find(key)!.Entity.Get<HealthScript>()!;

    /// <summary>
    /// The charge goes off 1.5 m beside the person and slightly above the ground, well inside its
    /// radius. Passing the player's TargetScript makes him the one who did it, and the five frames
    /// let the effects come in before the caller checks.
    /// </summary>
    private void Blast(string key)
    {
        Vector3 place = Find(key).Transform.Position + new Vector3(1.5f, 0.3f, 0f);
        Entity charge = _level.Test.Content.Place("""
            { components: [{ $type: "Explosive", createTrigger: false, damageRadius: 6, damageOverDistance: [[0, 60], [1, 0]],
              explosionMask: ["Default"], blockingMask: ["Default"] }] }
            """);
        charge.Transform.Position = place;
        charge.Get<Explosive>()!.Explode(null, Player.Instance!.TargetScript);
        _level.Test.Run(5);
    }
}
