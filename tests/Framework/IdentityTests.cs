/*
 * Checks how new ids are chosen and how stored paths are turned into templates and objects. Each
 * test writes small assets into temporary content and then asks the mapper or the object manager
 * about them.
 */
using Xunit;

namespace Emberwold.Tests;

public sealed class IdentityTests
{
    [Fact]
    public void New_ids_follow_the_highest_that_exists()
    {
        using var content = new TestContent();
        using var world = new TestWorld();
        content.Write("Mapping/Info.asset", "{ $type: \"IDInfo\", maxKey: 3 }");
        content.Write("Mapping/One.asset", "{ $type: \"IDKeyPair\", key: \"Key 1\", id: 1 }");
        content.Write("Mapping/Seven.asset", "{ $type: \"IDKeyPair\", key: \"Key 7\", id: 7 }");
        content.Write("Mapping/Everywhere.asset", "{ $type: \"IDMapper\" }");

        IDMapper mapper = Assert.Single(IDMapper.CurrentSceneMappers);
        // The stored maximum is 3, but a pair with id 7 exists, so the next is 8. MaxKey is read
        // after the generation and has moved up with it.
        Assert.Equal(("Key 8", 8), (mapper.GenerateNewPair().Key, IDMapper.IDInfo.MaxKey));
        Assert.Equal(9, mapper.GenerateNewPair().Id);
        Assert.Equal((false, true), (IDMapper.IsUniqueKey("Key 7"), IDMapper.IsUniqueID(8)));
    }

    [Theory]
    [InlineData("Content/Loadable/Items/Pistol.object", true)]
    [InlineData("Content/Loadable/Items/Pistol", true)]
    [InlineData("Content/Loadable/Items/Rifle.object", false)]
    [InlineData("Content/", false)]
    [InlineData("", false)]
    public void Stored_paths_lead_to_templates(string path, bool found)
    {
        using var content = new TestContent();
        using var world = new TestWorld();
        content.Write("Items/Pistol.object", "{ name: \"Pistol\" }");

        // The stored path carries a folder prefix that the written one lacks, and its extension
        // may be left out.
        Assert.Equal(found, ObjectManager.Instance.GetTemplate(path) != null);
        // GetObject returns a clone of the template, hence the suffix in the name.
        Assert.Equal(found ? "Pistol(Clone)" : null, ObjectManager.Instance.GetObject(path)?.Name);
        Assert.Equal(found || path.Length == 0 ? 0 : 1, world.TakeErrors().Count);
    }
}
