/*
 * Checks that the layer of a person's body tells friend from enemy, and still does after a load
 * and after leaving the level and coming back. The test gives people opinions about the player's
 * side, moves one of them to another side, and compares the layers that Describe lists by
 * position.
 */
using System;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// Raiders who have made friends with the player, and others who have fallen out with him. Crosshair and automatic fire know them
/// by their bodies.
/// </summary>
public sealed class SidesInSavesTests : IDisposable
{
    private const int Raiders = 5;
    private const int Pickers = 4;
    private const int Newcomer = 1;

    /// <summary>
    /// Two dollar signs let single braces stand as text, while the doubled ones put in the number
    /// of the side. The people stand 5 apart along x, which fixes their places in the list of
    /// Describe.
    /// </summary>
    private readonly PlayedLevel _level = new("Truce", $$"""
        { template: "Yard/Block", position: [0, -0.5, 0], scale: [90, 1, 90] },
        { template: "Player/Player", position: [0, 0.05, -30] },
        { name: "Gate", position: [0, 0, -30], components: [{ $type: "EntryPoint", tag: "gate" }] },
        { template: "Characters/RaiderWithCarbine", name: "Raider", position: [-10, 0, 0] },
        { template: "Characters/Sentry", name: "Sentry", position: [-5, 0, 0], components: [{ $type: "NPCStateSaver", key: "Sentry" }] },
        { template: "Characters/Picker", name: "Picker", position: [0, 0, 0] },
        { template: "Characters/Villager", name: "Villager", position: [5, 0, 0], components: [
          { $type: "NPCStateSaver", key: "Villager" }, { $type: "TargetScript", myTeamID: {{Pickers}} }] },
        { template: "Characters/Villager", name: "Traitor", position: [10, 0, 0], components: [
          { $type: "NPCStateSaver", key: "Traitor" }, { $type: "TargetScript", myTeamID: {{Pickers}} }] },
        """);

    [Fact]
    public void Whose_friend_somebody_is_can_still_be_seen_after_a_load_and_a_return()
    {
        foreach (TargetScript one in Objects.FindAll<TargetScript>().Where(static one => one.myAIBaseScript.Exists()))
        {
            one.SetPersonalRelation(Newcomer, one.myTeamID == Raiders ? Relation.Friend : Relation.Enemy);
        }

        TargetScript traitor = NPCStateSaver.Find("Traitor")!.Entity.Get<TargetScript>()!;
        traitor.RemoveRelationToTeam(Newcomer);
        // Without an opinion of his own the traitor, last in the list, falls back on his side, and
        // that is at peace with side 1.
        Assert.Equal("Friendly, Friendly, Hostile, Hostile, Friendly", Describe());
        // As a raider without a personal opinion he turns Hostile, while the first two stay
        // Friendly by theirs. ForceUpdate comes before the layers are read again.
        traitor.myTeamID = Raiders;
        TeamsInfo.Info.ForceUpdate();

        const string Seen = "Friendly, Friendly, Hostile, Hostile, Hostile";
        Assert.Equal(Seen, Describe());
        _level.SaveAndLoad();
        Assert.Equal(Seen, Describe());
        _level.LeaveAndReturn();
        Assert.Equal(Seen, Describe());
    }

    public void Dispose() => _level.Dispose();

    /// <summary>From west to east.</summary>
    private static string Describe()
    {
        return string.Join(", ", Objects.FindAll<HealthScript>().OrderBy(static one => one.Transform.Position.X).Select(FindLayer));
    }

    private static string FindLayer(HealthScript person)
    {
        // Single throws unless the person's colliders share one layer, so a body changed in part
        // fails the test.
        int layer = person.collidersToEnable.Select(static collider => collider.Entity.Layer).Distinct().Single();
        return Layers.Names.Single(name => Layers.Find(name) == layer);
    }
}
