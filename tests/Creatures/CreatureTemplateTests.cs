/*
 * Checks the shipped creature templates, partly in play and partly by reading them. Two tests put
 * creatures into small levels and see whether a mine notices them and whether a shot rat stays
 * put. The other two go through the templates and gather those whose components for saving don't
 * fit together, so that a failure names each faulty one at once.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;
using Emberwold.Weaponry;
using Xunit;

namespace Emberwold.Tests;

public sealed class CreatureTemplateTests
{
    /// <summary>Levels put whole groups of them below one entity.</summary>
    [Theory]
    [InlineData("Wolf")]
    [InlineData("CinderHound")]
    [InlineData("AshShape")]
    public void Whoever_walks_over_a_mine_sets_it_off(string kind)
    {
        // With two dollar signs only the doubled braces insert a value; single ones belong to the
        // level's text. The creature sits below a nameless parent and bears a tag, by which it is
        // found later.
        using var level = new PlayedLevel("Mined", $$"""
            { template: "Yard/Block", position: [0, -0.5, 0], scale: [60, 1, 60] }, { template: "Props/Mine" },
            { children: [{ template: "Creatures/{{kind}}", position: [-8, 0, 0], components: [{ $type: "Tag", objectTag: "walker" }] }] },
            """);
        level.Test.Run(250);
        Detonator mine = Objects.FindFirst<Detonator>()!;
        // Nobody has come near yet. Without this check, a mine that goes off by itself would pass.
        Assert.False(mine.isTriggered);
        Tag.GetAllByTag("walker")[0].Transform.Position = new Vector3(0.2f, 0f, 0f);
        level.Test.Run(3);
        // A mine that has gone off may already be destroyed, so its absence counts as well.
        Assert.True(mine == null || mine.isTriggered);
    }

    /// <summary>It weighs a kilogram, and what throws a wolf over sent it through the floor.</summary>
    [Fact]
    public void A_shot_rat_lies_where_it_was()
    {
        using var level = new PlayedLevel("Cellar", """
            { template: "Yard/Block", position: [0, -0.5, 0], scale: [60, 1, 60] },
            { template: "Creatures/Rat", position: [0, 0, 5] },
            """);
        level.Test.Run(5);
        var hunter = new Entity("Hunter") { Transform = { Position = new Vector3(0f, 1.7f, 0f) } };
        AnimalHitBox rat = Objects.FindFirst<AnimalHitBox>()!;
        // Taken after the first frames, when the rat has settled on the floor.
        Vector3 place = rat.Transform.Position;
        rat.Damage(24f, hunter.Transform, DamageInfo.DamageType.Bullet, null);
        level.Test.Run(100);
        // Measures height too, so a fall through the floor fails just like a long flight.
        Assert.InRange(Vector3.Distance(rat.Transform.Position, place), 0f, 3f);
    }

    /// <summary>A level makes them anew by this path; with a wrong one they would be gone, or somebody else, after a load.</summary>
    [Fact]
    public void Who_has_no_name_knows_the_path_of_his_template()
    {
        using var content = new ShippedContent();
        var wrong = new List<string>();
        int count = 0;
        foreach (string path in Assets.ListPaths("", ".object").Where(path => path.StartsWith("Creatures/") || path.StartsWith("Characters/")))
        {
            // Only templates whose saver has them made anew need the path; Creatures/Beast is left
            // out by name.
            if (Assets.Load<Entity>(path)?.Get<NPCSaver>() is { IsMadeAnew: true } saver && path != "Creatures/Beast")
            {
                count++;
                wrong.AddRange(saver.PrefabPath == path ? [] : [$"{path} says '{saver.PrefabPath}'"]);
            }
        }

        Assert.Equal([], wrong);
        // If the search found no templates, the list above would be empty and prove nothing. Hence
        // the lower limit.
        Assert.InRange(count, 5, 100);
    }

    /// <summary>Loot alone would be there again after every load.</summary>
    [Fact]
    public void Who_can_be_searched_when_he_is_dead_remembers_what_was_taken()
    {
        using var content = new ShippedContent();
        // Picks those that have a Box, even an inactive one, and an NPCSaver but no PocketsSaver:
        // the creature would be remembered, but not what was taken from it.
        string[] forgetful = Assets.ListPaths("Creatures", ".object")
            .Where(static path => Assets.Load<Entity>(path)!.GetInChildren<Box>(includeInactive: true) is not null
                && Assets.Load<Entity>(path)!.Get<NPCSaver>() is not null && Assets.Load<Entity>(path)!.Get<PocketsSaver>() is null)
            .ToArray();
        Assert.Equal([], forgetful);
    }
}
