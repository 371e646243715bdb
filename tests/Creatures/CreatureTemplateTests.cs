using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

public sealed class CreatureTemplateTests
{
    /// <summary>A level makes them anew by this path; with a wrong one they would be gone, or somebody else, after a load.</summary>
    [Fact]
    public void Who_has_no_name_knows_the_path_of_his_template()
    {
        using var content = new ShippedContent();
        var wrong = new List<string>();
        int count = 0;
        foreach (string path in Assets.ListPaths("", ".object").Where(path => path.StartsWith("Creatures/") || path.StartsWith("Characters/")))
        {
            if (Assets.Load<Entity>(path)?.Get<NPCSaver>() is { IsMadeAnew: true } saver && path != "Creatures/Beast")
            {
                count++;
                wrong.AddRange(saver.PrefabPath == path ? [] : [$"{path} says '{saver.PrefabPath}'"]);
            }
        }

        Assert.Equal([], wrong);
        Assert.InRange(count, 5, 100);
    }

    /// <summary>Loot alone would be there again after every load.</summary>
    [Fact]
    public void Who_can_be_searched_when_he_is_dead_remembers_what_was_taken()
    {
        using var content = new ShippedContent();
        string[] forgetful = Assets.ListPaths("Creatures", ".object")
            .Where(static path => Assets.Load<Entity>(path)!.GetInChildren<Box>(includeInactive: true) is not null
                && Assets.Load<Entity>(path)!.Get<NPCSaver>() is not null && Assets.Load<Entity>(path)!.Get<PocketsSaver>() is null)
            .ToArray();
        Assert.Equal([], forgetful);
    }
}
