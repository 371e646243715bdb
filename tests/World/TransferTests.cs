/*
 * Checks where a transfer leads: to the entry point with its tag, or to the world map if there is
 * none. The constructor writes a level with both and loads it, so a transfer can look them up
 * among the entities present.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class TransferTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test;

    public TransferTests()
    {
        _content.Write("Levels/Yard.scene", """
            { entities: [
                { name: "Map", position: [9, 0, 0], components: [ { $type: "GlobalMapController" } ] },
                { name: "Gate", active: false, position: [1, 2, 3], rotation: [0, 90, 0], components: [ { $type: "EntryPoint", tag: "gate" } ] },
            ] }
            """);
        _test = new TestWorld();
        _test.World.Scenes.Load("Yard");
        _test.Run();
    }

    [Fact]
    public void A_tag_leads_to_its_place_and_saves_keep_the_place_only()
    {
        var way = new Transfer(new SceneReference("Levels/Yard.scene"), "gate");
        Assert.Equal((new Vector3(1f, 2f, 3f), 90f), (way.Position, MathF.Round(Angles.FromRotation(way.Rotation).Y)));
        // With the entry point gone, the position must come from what the transfer kept when it
        // was first asked.
        Objects.DestroyNow(way.EntryPoint!.Entity);
        Assert.Equal(new Vector3(1f, 2f, 3f), way.Position);

        var saved = (Transfer)SaveJson.ReadTyped<object>(SaveJson.WriteTyped(way))!;
        Assert.Equal((false, way.Position, way.Rotation, "Yard"), (saved.UseTag, saved.Position, saved.Rotation, saved.Scene.SceneName));
    }

    [Fact]
    public void Without_its_place_a_way_ends_on_the_world_map()
    {
        // The tag differs from the one in the level only by its capital letter, which is enough
        // for it not to be found.
        var way = new Transfer(new SceneReference("Levels/Yard.scene"), "Gate");
        Assert.Equal(new Vector3(9f, 0f, 0f), way.Position);
        Assert.Equal("There is no entry point with tag Gate", Assert.Single(_test.TakeErrors()));
    }

    public void Dispose()
    {
        // The world goes before the content its level was loaded from.
        _test.Dispose();
        _content.Dispose();
    }
}
