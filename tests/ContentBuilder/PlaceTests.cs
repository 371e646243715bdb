extern alias builder;

using System.Linq;
using builder::Emberwold.ContentBuilder;
using Xunit;

namespace Emberwold.Tests;

public class PlaceTests
{
    [Fact]
    public void One_more_crate_moves_nothing_that_levels_reach()
    {
        var crate = new Thing("Props/Crate", 6f, 2f, Name: "YardCrate");
        Part[] alone = Arrange(crate), both = Arrange(new Thing("Props/Crate", -9f, 3f), crate);
        Assert.Equal(["YardCrate"], alone.Select(part => part.Name));
        Assert.Equal(["", "YardCrate"], both.Select(part => part.Name));
        Assert.Equal(alone[0].Position, both[1].Position);
    }

    private static Part[] Arrange(params Thing[] things)
    {
        Part template = new Yard(things).Arrange(new ContentOutput("", "", []));
        return template.Parts.Where(part => part.Template == "Props/Crate").ToArray();
    }

    private sealed class Yard(Thing[] things) : Place
    {
        protected override Thing[] ListThings(ContentOutput output) => things;
    }
}
