/*
 * Plays whole levels through PlayedGame to check when killed inhabitants are replaced. The
 * constructor begins a new game, since travel and the clock need one running. Each test enters a
 * level, kills who is there, and then goes through ComeBack, which lets days pass elsewhere before
 * the living are counted again.
 */
using System;
using Emberwold.AI;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Where somebody has lived, others live some days after his death, as long as there is a reason to.</summary>
public sealed class SuccessorTests : IDisposable
{
    private readonly PlayedGame _game = new();

    public SuccessorTests()
    {
        _game.Begin();
    }

    private static int Guards => Tag.GetObjectsWithTagCount("raider");

    /// <summary>
    /// Counted by tag, one number for each kind, so that one kind returning twice can't hide that
    /// the other is missing.
    /// </summary>
    private static (int Hounds, int Shapes) Kindled => (Tag.GetObjectsWithTagCount("mineHound"), Tag.GetObjectsWithTagCount("ashShape"));

    [Fact]
    public void The_post_above_the_quarry_is_held_again()
    {
        _game.Travel("Quarry");
        Assert.Equal(4, Guards);
        foreach (BaseScript raider in Objects.FindAll<BaseScript>().FindAll(static mind => mind.Entity.Get<Tag>() is { ObjectTag: "raider" }))
        {
            raider.Entity.Get<HealthScript>()!.Damage(1000f);
        }

        // One day is too soon, and four more are enough. Three return where four stood, and
        // neither a load nor nine further days may add to them.
        ComeBack("Quarry", days: 1);
        Assert.Equal(0, Guards);
        ComeBack("Quarry", days: 4);
        Assert.Equal(3, Guards);
        _game.SaveAndLoad();
        Assert.Equal(3, Guards);
        ComeBack("Quarry", days: 9);
        Assert.Equal(3, Guards);
    }

    [Fact]
    public void The_kindled_come_back_until_the_river_does()
    {
        _game.Travel("Adit");
        Assert.Equal((1, 1), Kindled);
        // The two kinds keep their health in different components, so each is killed through its
        // own.
        Objects.FindFirst<MonsterAI>()!.Entity.Get<Destructable>()!.GetDamage(1000f, default, null);
        Objects.FindFirst<TeleportAttack>()!.Entity.Get<AnimalHealth>()!.DealDamage(1000f, null);
        ComeBack("Adit", days: 1);
        Assert.Equal((0, 0), Kindled);
        ComeBack("Adit", days: 3);
        Assert.Equal((1, 1), Kindled);

        // From here on even those who had already returned must be gone, and a long absence brings
        // nobody back.
        PlayedGame.GetFact("Valley", "flooded").value = true;
        ComeBack("Adit", days: 1);
        Assert.Empty(Objects.FindAll<MonsterAI>());
        Assert.Empty(Objects.FindAll<TeleportAttack>());
        ComeBack("Adit", days: 9);
        Assert.Empty(Objects.FindAll<MonsterAI>());
        Assert.Empty(Objects.FindAll<TeleportAttack>());
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The clock moves while the player is in another level, so the level is entered anew with the
    /// days already past.
    /// </summary>
    private void ComeBack(string level, int days)
    {
        _game.Travel("TestLevel1");
        TimeCounter.Instance!.AddTimeAmount(days * TimeCounter.SecondsInDay);
        _game.Travel(level);
        _game.WaitForWays();
        _game.Run(2f);
    }
}
