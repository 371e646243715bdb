/*
 * Checks the table of sides: who is whose enemy, who is a friend for good, and what a save keeps.
 * The constructor writes a table with enemies 1 and 3, permanent friends 1 and 2, and side 4 bound
 * to nobody; the tests change it through Info.
 */
using System;
using System.Collections.Generic;
using Xunit;

namespace Emberwold.Tests;

public sealed class TeamsInfoTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();

    public TeamsInfoTests()
    {
        _content.Write("AI/Teams.asset", """
            {
              $type: "TeamsInfo",
              teams: [{ id: 1 }, { id: 2 }, { id: 3 }, { id: 4 }],
              enemies: [{ first: 1, second: 3 }],
              permanentFriends: [{ first: 1, second: 2 }],
            }
            """);
    }

    private static TeamsInfo Info => TeamsInfo.Info;

    [Fact]
    public void Enemies_and_friends_are_mutual()
    {
        Info.MakeEnemy(2, 4, ignorePermanentFriendship: false);
        // The same enmity declared from both ends is one: a single MakeFriend ends it below.
        Info.MakeEnemy(4, 2, ignorePermanentFriendship: false);
        Assert.True(Info.IsEnemy(4, 2) && Info.IsEnemy(2, 4) && Info.IsEnemy(3, 1));
        Assert.False(Info.IsEnemy(2, 2) || Info.IsEnemy(1, 4));
        Info.MakeFriend(4, 2);
        Assert.False(Info.IsEnemy(2, 4));
    }

    [Fact]
    public void An_enmity_between_friends_for_good_waits_for_their_friendship_to_end()
    {
        var ids = new List<int>();
        Info.MakeEnemy(1, 2, ignorePermanentFriendship: false);
        Info.MakeEnemy(1, 2, ignorePermanentFriendship: true);
        Info.MakeEnemy(2, 1, ignorePermanentFriendship: true);
        Info.GetEnemies(1, ids);
        Assert.Equal([3], ids);

        Info.RemoveFromPermanentFriendsList(2, 1);
        // The enmity shows now, once for the repeated calls. The list is emptied before it is
        // filled, or 3 would stand in it twice.
        Info.GetEnemies(1, ids);
        Assert.Equal([2, 3], ids);
    }

    [Fact]
    public void A_save_changes_relations_and_nothing_else()
    {
        Info.MakeEnemy(2, 4, ignorePermanentFriendship: false);
        // Permanent friendship outweighs the enmity that the table gives 1 and 3. Reset brings
        // that back, so Load has something to change.
        Info.MakePermanentFriends(1, 3);
        string saved = TeamsInfo.Save();
        TeamsInfo.Reset();
        Assert.True(Info.IsEnemy(1, 3) && !Info.IsEnemy(2, 4));

        int changes = 0;
        void Count() => changes++;
        // The event is static, so the handler has to come off again or it would outlive the test.
        TeamsInfo.OnChanged += Count;
        Info.Load(saved);
        Info.Load("");
        TeamsInfo.OnChanged -= Count;
        Assert.True(!Info.IsEnemy(1, 3) && Info.IsEnemy(2, 4) && Info.IsPermanentFriends(3, 1));
        Assert.Equal((4, 2), (Info.Teams.Count, changes));
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }
}
