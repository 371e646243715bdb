/*
 * Checks that NameCheck finds names in the content that lead to nothing, tells where they stand
 * and proposes the right one. s_files holds a small project whose names all fit together, and the
 * constructor writes it out anew for each test. A test then spoils a file and runs the check
 * again. All runs of a test share one stamp file, so they also show that an error is told again
 * when nothing has changed since the last run.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Xunit;

namespace Emberwold.Tests;

public sealed class NameCheckTests : IDisposable
{
    /// <summary>A small project in which every name is that of something.</summary>
    private static readonly Dictionary<string, string> s_files = new()
    {
        ["Levels/Mill.scene"] = """
            { entities: [{ template: "Props/Door" }] }
            """,
        ["Levels/Yard.scene"] = """
            { entities: [
              { components: [{ $type: "Teleport", transfer: { scene: "Mill", tag: "Road" } }] },
              { components: [{ $type: "EventSender", eventName: "BellRings" }] },
              { components: [{ $type: "EnablableObject", key: "roadToTheMill" }, { $type: "EnablableObject", key: "lamp" }] },
              { components: [{ $type: "ToggleSettingChanger", settingName: "shadows" }] },
              { components: [{ $type: "MonsterWander", acts: [{ key: "Sniff" }] }, { $type: "SceneObject", id: "Bell" }] },
              { components: [{ $type: "NPC", purchaseFilter: "~ & !'stolen'" }] },
              { components: [{ $type: "FootStepManager", surfaceTypes: [{ SurfaceName: "Grass" }] }] },
            ] }
            """,
        ["Props/Door.object"] = """
            { name: "Door", components: [{ $type: "EntryPoint", tag: "Road" }] }
            """,
        ["Motion/Boar.asset"] = """
            { $type: "AnimatorController", parameters: { Sniff: "Trigger", Speed: "Float" }, layers: [{ states: {
              Stand: { transitions: [{ to: "Go", when: ["Speed > 0.2"] }] }, Go: {},
            } }] }
            """,
        ["Input/Keys.object"] = """
            { components: [{ $type: "zt_Input", ButtonKeys: ["Jump",
              "Flashlight"] }] }
            """,
        ["Item scripts/Bandage.txt"] = "{amount=10:heal;}\nHeal(amount):4;\nWait():2;",
        ["Items/Tags/stolen.asset"] = """{ $type: "MetaTag" }""",
        ["Recipes/Kit.asset"] = """
            { $type: "Recipe", ingredients: [{ item: "2 Bandage" }] }
            """,
        ["Characters/Loot.asset"] = """
            { $type: "ItemsGroupSet", groups: [{ items: ["Bandage"] }] }
            """,
        ["Items/Pickups/Bandage.object"] = "{ }",
        ["_Emberwold/State machines/Ringing.machine"] = """
            machine The bell
            on BellRings
                switch roadToTheMill on
                hide object Bell
                go to Mill
            """,
    };

    private readonly TestContent _content = new();
    /// <summary>
    /// GetTempFileName creates the file at once, so the first check of a test meets a stamp that
    /// exists but is empty.
    /// </summary>
    private readonly string _stamp = Path.GetTempFileName();

    public NameCheckTests()
    {
        foreach ((string path, string text) in s_files)
        {
            _content.Write(path, text);
        }
    }

    /// <summary>
    /// Each row gives the file, the right text, the wrong one, part of the complaint and the name
    /// to be proposed. The line numbers in the complaints count the lines of the texts in s_files,
    /// so a line added there shifts them. Where the tag in Door.object is spoilt, the complaint
    /// stands in Yard.scene, which uses the arrival: Mill takes in the door and now offers only
    /// 'Mill/Roda'.
    /// </summary>
    [Theory]
    [InlineData("Recipes/Kit.asset", "Bandage", "Bandige", "Kit.asset:1: there is no item 'Bandige'", "Bandage")]
    [InlineData("Characters/Loot.asset", "Bandage", "Bandige", "Loot.asset:1: there is no item 'Bandige'", "Bandage")]
    [InlineData("Levels/Yard.scene", "tag: \"Road", "tag: \"Roda", "Yard.scene:2: there is no arrival 'Mill/Roda'", "Mill/Road")]
    [InlineData("Props/Door.object", "tag: \"Road", "tag: \"Roda", "Yard.scene:2: there is no arrival 'Mill/Road'", "Mill/Roda")]
    [InlineData("Levels/Yard.scene", "BellRings", "BelRings", "Yard.scene:3: there is no event 'BelRings'", "BellRings")]
    [InlineData("Levels/Yard.scene", "roadToTheMill", "roadToTheMil", "Yard.scene:4: nothing uses the switch", "roadToTheMill")]
    [InlineData("Levels/Yard.scene", "shadows", "shaddows", "Yard.scene:5: there is no option 'shaddows'", "shadows")]
    [InlineData("Levels/Yard.scene", "Sniff", "Snif", "Yard.scene:6: there is no parameter of an animation 'Snif'", "Sniff")]
    [InlineData("Levels/Yard.scene", "'stolen'", "'stollen'", "Yard.scene:7: there is no tag 'stollen'", "stolen")]
    [InlineData("Levels/Yard.scene", "Grass", "Gras", "Yard.scene:8: there is no surface 'Gras'", "Grass")]
    [InlineData("Input/Keys.object", "Flashlight", "Flashligt", "Keys.object:2: there is no button 'Flashligt'", "Flashlight")]
    [InlineData("Item scripts/Bandage.txt", "Heal", "Hael", "Bandage.txt:2: there is no operation 'Hael'", "Heal")]
    [InlineData("Motion/Boar.asset", "Speed >", "Sped >", "Boar.asset:2: there is no parameter of an animation 'Sped'", "Speed")]
    [InlineData("_Emberwold/State machines/Ringing.machine", "object Bell", "object Bel", "Ringing.machine:4: there is no object", "Bell")]
    [InlineData("_Emberwold/State machines/Ringing.machine", "to Mill", "to Mil", "Ringing.machine:5: there is no level 'Mil'", "Mill")]
    public void A_name_that_leads_nowhere_is_refused_where_it_stands(
        string file, string right, string wrong, string complaint, string meant)
    {
        // The whole project has to pass first, or a complaint further down could have another
        // cause.
        Assert.Empty(new NameCheck(_stamp).Run());
        // Replace is case-sensitive and changes each place it finds. "Heal" leaves the "heal" in
        // the first line of the script alone, and "Speed >" spares the line that declares Speed,
        // so the right name is still there to be proposed.
        _content.Write(file, s_files[file].Replace(right, wrong));

        // It is refused until it is mended, though nothing changes in between.
        for (int i = 0; i < 2; i++)
        {
            IReadOnlyList<string> errors = new NameCheck(_stamp).Run();
            // Other complaints may stand beside the expected one, as a single wrong name can break
            // more than one use.
            Assert.Contains(errors, error => error.Contains(complaint) && error.EndsWith($"Did you mean '{meant}'?"));
        }

        // The same stamp is used once more: an error that was told before must not outlive its
        // mending.
        _content.Write(file, s_files[file]);
        Assert.Empty(new NameCheck(_stamp).Run());
    }

    [Fact]
    public void What_cannot_be_read_is_told_until_it_can()
    {
        // The new text also takes away the sender of BellRings and the object Bell, which
        // Ringing.machine names. Single allows no complaints about those: while a file can't be
        // read, only that is told.
        _content.Write("Levels/Yard.scene", "{ entities: [{ layr: 1 }] }");
        Assert.Contains("layr", Assert.Single(new NameCheck(_stamp).Run()));
        Assert.Contains("layr", Assert.Single(new NameCheck(_stamp).Run()));
    }

    /// <summary>Who is asked for one bandage would lose all that he has.</summary>
    [Fact]
    public void Who_takes_things_that_lie_in_stacks_must_say_how_many()
    {
        // Needs the built Data.db of the project. Where it is missing, ReadAllBytes throws and the
        // test fails before any check is run.
        _content.Write("Data.db", File.ReadAllBytes(Path.Combine(Project.Root, "Content", "Built", "Data.db")));
        _content.Write("Items/Pickups/Detector.object", "{ }");
        // The Detector has no number and must pass in both runs, so a number is asked for only
        // with things that lie in stacks.
        const string Talk = "machine A gift\n== given\ntake Detector\ntake 1 Bandage\n";
        _content.Write("_Emberwold/State machines/Gift.machine", Talk);
        Assert.Empty(new NameCheck(_stamp).Run());

        // "1 " occurs only before Bandage, so the fourth line becomes "take Bandage" and the
        // others stay as they are.
        _content.Write("_Emberwold/State machines/Gift.machine", Talk.Replace("1 ", ""));
        Assert.StartsWith("Gift.machine:4: 'Bandage' can lie in stacks", Assert.Single(new NameCheck(_stamp).Run()));
    }

    public void Dispose()
    {
        _content.Dispose();
        File.Delete(_stamp);
    }
}
