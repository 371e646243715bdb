/*
 * Starts levels by name from the main menu, without beginning a game first, and checks that the
 * player finds the state of a proper game there. Each test calls TryLevel and then Arrive before
 * it looks at anything.
 */
using System;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A level that somebody who works on it begins by its name.</summary>
public sealed class TriedLevelTests : IDisposable
{
    private readonly PlayedGame _game = new();

    [Fact]
    public void It_is_as_a_new_game_has_it()
    {
        Objects.FindFirst<MainMenuController>()!.TryLevel("Quarry");
        Assert.Equal("Quarry", _game.Arrive());
        Assert.True(NPC.GetNPC("Konrad")!.Entity.GetInParents<BaseScript>(includeInactive: true)!.Entity.Get<TargetScript>()!.aiEnabled);
        // The bag must hold one letter and three bandages, and trying a level must leave save slot
        // 0 empty.
        Assert.Equal((1, 3), (PlayedGame.Count("AnselmsLetter"), PlayedGame.Count("Bandage")));
        Assert.False(PlayerSaveManager.HasSave(0));
        Assert.Empty(_game.TakeErrors());
    }

    [Fact]
    public void It_may_have_quests_that_have_come_to_something_and_none_of_them_twice()
    {
        Objects.FindFirst<MainMenuController>()!.TryLevel("MachineYard");
        _game.Arrive();
        // Checked on both sides of a load, because a quest handed out again on loading would raise
        // one of the four counts to two.
        CheckQuests();
        _game.SaveAndLoad();
        CheckQuests();

        static void CheckQuests()
        {
            PlayerQuestsHolder quests = PlayerQuestsHolder.Instance!;
            Assert.Equal((1, 1), (quests.ActiveQuestsCount, quests.CompletedQuestsCount));
            Assert.Equal((1, 1), (quests.CanceledQuestsCount, quests.FailedQuestsCount));
        }
    }

    public void Dispose() => _game.Dispose();
}
