using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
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
}
