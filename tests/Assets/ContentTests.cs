/*
 * Writes small content files, loads them through Assets or the scene system, and checks what comes
 * out or how wrong content is refused. The constructor writes two templates that several tests
 * build on, and each test adds its own files before it loads them. Recorder components write what
 * happens to them into the static Recorder.Notes, from which the order of events is read. That
 * list is shared, so it is emptied before and after each test.
 */
using System;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ContentTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly TestContent _content = new();

    public ContentTests()
    {
        Recorder.Notes.Clear();
        // The comment, the bare keys and the trailing comma are there on purpose, as the reader
        // has to accept them. Other names a child by its id within the same template.
        _content.Write("Props/Crate.object", """
            // A crate with a lid.
            { id: "crate", name: "Crate", components: [ { $type: "Recorder", Label: "box", Other: "#lid", Numbers: [1, 2] } ],
              children: [ { id: "lid", position: [0, 1, 0], components: [ { $type: "Recorder", Label: "lid" } ] } ], }
            """);
        // Both crates bring a child with the id lid, so ids need to be unique only within each
        // placed template.
        _content.Write("Props/Pile.object", """
            { children: [ { template: "Props/Crate", id: "low" }, { template: "Props/Crate", id: "high", position: [0, 2, 0] } ] }
            """);
    }

    [Fact]
    public void A_scene_places_templates_changes_them_and_wires_events()
    {
        // The lamp refers to an entity that comes after it, and first/lid reaches into a placed
        // template. Components given beside a template change the one of the same type: first gets
        // a new Label but keeps Numbers 1 and 2 from the crate.
        _content.Write("Levels/Yard.scene", """
            { entities: [
              { id: "lamp", components: [ { $type: "Recorder", Label: "lamp", Other: "#first/lid",
                  Event: [ { target: "#first", call: "Recorder.Add", with: 5 }, { target: "#first", call: "Recorder.Count" },
                           { target: "#first/lid", call: "Entity.SetActive", with: false } ] } ] },
              { template: "Props/Crate", id: "first", position: [3, 0, 1], rotation: [0, 90, 0],
                components: [ { $type: "Recorder", Label: "changed" } ],
                inside: { lid: { name: "Roof", components: [ { $type: "Recorder", $enabled: false } ] } } },
              { template: "Props/Pile", id: "pile", active: false },
            ] }
            """);

        _test.World.Scenes.Load("Yard");
        _test.Run(2);

        Entity[] roots = _test.World.Roots.ToArray();
        Recorder lamp = roots[0].Get<Recorder>()!;
        Recorder first = roots[1].Get<Recorder>()!;
        Assert.Equal("Content/Loadable/Levels/Yard.scene", _test.World.Scenes.Active.Path);
        Assert.Equal(("changed", "lid", false), (first.Label, first.Other!.Label, first.Other.ComponentEnabled));
        Assert.Equal([1, 2], first.Numbers);
        Assert.Same(first.Other, lamp.Other);
        // The lid sits straight above the crate, so turning the crate doesn't shift it sideways: 3
        // - 1 + 2 = 4.
        Assert.Equal(4f, first.Other.Transform.Position.X - first.Other.Transform.Position.Z + 2f, 4);
        // The calls run with their own arguments: Add brings 5, Count makes it 6, and the last
        // switches the lid off.
        lamp.Event.Raise();
        Assert.Equal((6, false), (first.Counted, first.Other.Entity.IsActive));
        // The note says changed and not box, so the scene's values are in place before a component
        // is told that it was created.
        Assert.StartsWith("lamp.created lamp.enabled changed.created", Recorder.TakeNotes());
        // Two are found, the lamp and the first crate, since the event has switched the lid off.
        // With inactive ones there are seven: the lamp, two in the first crate and four in the
        // pile.
        Assert.Equal(3, Objects.FindAll<Recorder>().Count + 1);
        Assert.Equal(7, Objects.FindAll<Recorder>(includeInactive: true).Count);
    }

    /// <summary>Saves name templates, and may come from anybody.</summary>
    [Fact]
    public void No_path_leads_out_of_the_content()
    {
        string crate = Assets.FindFile("Props/Crate", ".object")!;
        string folder = Path.GetDirectoryName(Path.GetDirectoryName(crate))!;
        // Climbs out of the content folder and back in by its name. It leads to a crate that
        // exists and loads below, so a null comes from the form of the path and not from a missing
        // file.
        string around = $"../{Path.GetFileName(folder)}/Props/Crate";
        foreach (string path in new[] { crate[..^".object".Length], around, "Props/../" + around, around.Replace('/', '\\') })
        {
            Assert.Null(Assets.Load<Entity>(path));
        }

        Assert.Empty(Assets.ListPaths(folder, ".object"));
        Assert.NotNull(Assets.Load<Entity>("Props/Crate"));
    }

    [Fact]
    public void A_font_that_was_cut_off_is_refused()
    {
        byte[] font = File.ReadAllBytes(Path.Combine(Project.Root, "Content/Built/Fonts/Roboto-Black.ttf"));
        // The whole copy must load, or the refusal of the cut one would prove nothing about its
        // length.
        _content.Write("Fonts/Whole.ttf", font);
        _content.Write("Fonts/Cut.ttf", font[..45681]);
        Assert.NotNull(Assets.Load<Font>("Fonts/Whole"));
        Assert.Throws<ContentException>(() => Assets.Load<Font>("Fonts/Cut"));
    }

    [Fact]
    public void One_file_holds_assets_that_refer_to_one_another_and_to_other_files()
    {
        // The first note has no $id and goes by the file's name, while the second is reached by
        // #bye, from other files with the path before it. The references run in a circle, so each
        // note has to be one shared object and not a new copy for each mention.
        _content.Write("Quests/Smuggler.asset", """
            [ { $type: "Note", Text: "The smuggler", Next: "#bye", Others: ["#bye", "Quests/Other"], Speaker: "Props/Crate" },
              { $type: "Note", $id: "bye", Next: "Quests/Smuggler", Fade: [[0, 0], [1, 2]], Ink: "#FF8000", Seen: ["Default"],
                Record: { Mass: 5, Kind: "Sealed" }, Records: [ {}, { IsHeavy: false } ], Counts: { a: 1, b: 2 } } ]
            """);
        _content.Write("Quests/Other.asset", """{ $type: "Note", Next: "Quests/Smuggler#bye" }""");

        Note quest = Assets.Load<Note>("Quests/Smuggler")!;
        Note bye = quest.Next!;

        Assert.Equal(("Smuggler", "bye"), (quest.Name, bye.Name));
        Assert.Same(bye, Assets.Load<Note>("Quests/Smuggler#bye"));
        Assert.Same(quest, bye.Next);
        Assert.Same(bye, quest.Others[1].Next);
        Assert.Equal("box", quest.Speaker!.Label);
        // Record doesn't mention IsHeavy, which therefore keeps its default of true. Only the
        // second of Records sets it to false.
        Assert.Equal((5f, true, NoteRecord.LogKind.Sealed), (bye.Record.Mass, bye.Record.IsHeavy, bye.Record.Kind));
        // Fade runs from 0 at time 0 to 2 at time 1, so halfway it gives 1.
        Assert.Equal((1f, 1, false, 2), (bye.Fade!.Evaluate(0.5f), bye.Seen.Bits, bye.Records[1].IsHeavy, bye.Counts["b"]));
        // A folder yields the main asset of each file, so bye is not among them.
        Assert.Equal(["Other", "Smuggler"], Assets.LoadAll<Note>("Quests").Select(note => note.Name));
        // Speaker refers to a component of a template, and loading that must not place anything in
        // the world.
        Assert.Empty(Objects.FindAll<Recorder>(includeInactive: true));
        Assert.True(Assets.Load<Note>("Quests/Missing") is null);
    }

    [Theory]
    [InlineData("{ $type: \"Note\",\n Txt: \"\" }", ":2: Note has no field 'Txt'. It has: Text, Number")]
    [InlineData("{ $type: \"Nothing\" }", ":1: there is no DataAsset 'Nothing'")]
    [InlineData("{ $type: \"Note\",\n Number: \"5\" }", ":2: here should be a number, not '5'")]
    [InlineData("{ $type: \"Note\",\n\n Next: \"Quests/Missing\" }", ":3: there is no Note 'Quests/Missing'")]
    [InlineData("{ $type: \"Note\", Next: \"#bye\" }", ":1: nothing has the id 'bye'")]
    [InlineData("{ $type: \"Note\", Text: \"a\", Text: \"b\" }", ":1: 'Text' stands twice")]
    [InlineData("{ $type: \"Note\", Record: { Kind: \"Open\" } }", ":1: here should be one of Plain, Sealed, not 'Open'")]
    [InlineData("{ $type: \"Note\", Codes: {\n one: \"a\" } }", ":2: 'one' is no Int32")]
    [InlineData("{ $type: \"Note\", Text: \"a\"", ":1: the file ends too early")]
    [InlineData("{ $type: \"Note\" } { }", ":1: ")]
    public void Wrong_data_is_refused_with_file_and_line(string text, string message)
    {
        _content.Write("Bad.asset", text);
        ContentException error = Assert.Throws<ContentException>(() => Assets.Load<Note>("Bad"));
        Assert.Contains("Bad.asset" + message, error.Message);
    }

    [Fact]
    public void Templates_that_contain_themselves_and_calls_that_fit_no_method_are_refused()
    {
        _content.Write("Props/Loop.object", """{ children: [ { template: "Props/Loop" } ] }""");
        _content.Write("Props/Bell.object", """
            { id: "bell", components: [ { $type: "Recorder",
              Event: [ { target: "#bell", call: "Recorder.Ring" } ] } ] }
            """);

        // Both faults must show on loading: the loop instead of endless nesting, and the unknown
        // method before anybody raises the event.
        Assert.Contains("contains itself", Assert.Throws<ContentException>(() => Assets.Load<Entity>("Props/Loop")).Message);
        Assert.Contains("Bell.object:2: Recorder has no method 'Ring'",
            Assert.Throws<ContentException>(() => Assets.Load<Entity>("Props/Bell")).Message);
    }

    [Fact]
    public void A_scene_change_keeps_survivors_and_a_broken_scene_leaves_the_old_one_running()
    {
        _content.Write("A.scene", """{ entities: [ { components: [ { $type: "Recorder", Label: "A" } ] } ] }""");
        _content.Write("B.scene", """{ entities: [ { components: [ { $type: "Recorder", Label: "B" } ] } ] }""");
        _content.Write("Broken.scene", """{ entities: [ { nonsense: 1 } ] }""");
        var survivor = new Entity("Survivor");
        survivor.KeepAcrossScenes();
        // Scene events go into the same list as the components' notes, so one string shows the
        // order of both.
        _test.World.Scenes.Unloaded += scene => Recorder.Notes.Add("unloaded:" + scene.Name);
        _test.World.Scenes.Loaded += scene => Recorder.Notes.Add("loaded:" + scene.Name);
        _test.World.Scenes.ActiveChanged += (_, scene) => Recorder.Notes.Add("active:" + scene.Name);
        _test.World.Scenes.Load("A");
        _test.Run(1, 0.001f);
        Recorder.Notes.Clear();
        // Makes an entity in the middle of the scene's removal. It must not slip through into the
        // next scene, which is checked by its name below.
        Objects.FindFirst<Recorder>()!.Reaction = what => _ = what == "removed" ? new Entity("Remains") : null;

        SceneLoad load = _test.World.Scenes.LoadOverFrames("B");
        _test.Run(2, 0.001f);

        // A still plays a full frame, then is removed entirely before anything of B is created. B
        // becomes active before its components start.
        Assert.Equal(
            "A.started A.frame A.late A.disabled A.removed unloaded:A B.created B.enabled loaded:B active:B B.started B.frame B.late",
            Recorder.TakeNotes());
        Assert.True(load is { IsDone: true, HasFailed: false, Progress: 1f } && survivor != null);
        Assert.Null(Objects.FindByName("Remains"));

        // A failed load counts as done, and its fault is logged with file and line instead of
        // being thrown at the caller.
        SceneLoad broken = _test.World.Scenes.Load("Broken");
        _test.Run(1, 0.001f);
        Assert.True(broken is { IsDone: true, HasFailed: true });
        Assert.Equal("B", _test.World.Scenes.Active.Name);
        Assert.Contains("Broken.scene:1", Assert.Single(_test.TakeErrors()));
    }

    /// <summary>
    /// The notes are cleared last, so that whatever disposing of the world may add to them goes as
    /// well.
    /// </summary>
    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
        Recorder.Notes.Clear();
    }
}
