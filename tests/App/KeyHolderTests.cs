/*
 * Checks how scene objects get their save keys: an object that a KeyHolder lists keeps its number,
 * and another takes the lowest number not in use. Add runs the world once before the key is read.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class KeyHolderTests : IDisposable
{
    private readonly TestLevels _levels = new("""
        { id: "listed", name: "Listed", components: [ { $type: "SaveKey" } ] },
        { name: "Holder", components: [ { $type: "KeyHolder", pairs: [ { key: 1, keyObject: "#listed" } ] } ] },
        """);

    [Fact]
    public void Listed_objects_keep_their_keys_and_others_get_the_lowest_free_ones()
    {
        Assert.Equal("Scene Content/Loadable/Levels/Farm.scene item 1", Objects.FindByName("Listed")!.Get<SaveKey>()!.Key);
        Assert.EndsWith("item 0", TestLevels.Crate.Get<SaveKey>()!.Key);
        Assert.EndsWith("item 2", Add().Key);

        // Numbers 0, 1 and 2 are taken by now; destroying the crate frees 0, so the next key is 0
        // and not 3.
        Objects.DestroyNow(TestLevels.Crate);
        Assert.EndsWith("item 0", Add().Key);
    }

    public void Dispose() => _levels.Dispose();

    private SaveKey Add()
    {
        SaveKey key = new Entity("New").Add<SaveKey>();
        _levels.World.Run();
        return key;
    }
}
