extern alias builder;

using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using builder::Emberwold.ContentBuilder;
using Xunit;

namespace Emberwold.Tests;

public class PlaceTests
{
    [Fact]
    public void One_more_crate_moves_nothing_that_levels_reach()
    {
        var crate = new Thing("Props/Crate", 6f, 2f, Name: "YardCrate");
        // The nameless crate is listed before the named one, so a name or position that hung on
        // the order of the list would show up here.
        Part[] alone = Arrange(crate), both = Arrange(new Thing("Props/Crate", -9f, 3f), crate);
        Assert.Equal(["YardCrate"], alone.Select(part => part.Name));
        Assert.Equal(["", "YardCrate"], both.Select(part => part.Name));
        // The named crate is now second, but must stand exactly where it stood alone.
        Assert.Equal(alone[0].Position, both[1].Position);
    }

    [Theory]
    [InlineData("Props/Crate 4 2", "a line is a template")]
    [InlineData("Props/Crate 4 2 0 from Camp", "there is no place to measure from 'Camp'. Did you mean 'Camps'?")]
    [InlineData("Peet 4 2 0", "there is no group of things 'Peet'")]
    [InlineData("Props/Crate 4 x 0", "'x' should be a number")]
    public void A_wrong_line_is_refused_where_it_stands(string line, string complaint)
    {
        string root = WriteList(line), file = ThingList.GetFile("Yard");
        // The only known spot is "Camps", so that "Camp" is unknown yet close enough for the
        // suggestion.
        var list = new ThingList { Spots = new Dictionary<string, Vector2> { ["Camps"] = default } };
        var error = Assert.Throws<SourceException>(() => list.Read(new ContentOutput(root, "", [file]), "Yard"));
        // Only the start is compared, so the message may go on after the complaint.
        Assert.StartsWith($"{file}(2): error: {complaint}", error.Message);
        Directory.Delete(root, recursive: true);
    }

    [Fact]
    public void A_template_that_nobody_makes_is_refused_where_it_is_listed()
    {
        string root = WriteList("Props/Crat 4 2 0\nProps/Crate 4 2 0"), props = Path.Combine(root, "Content/Built/Props");
        Directory.CreateDirectory(props);
        File.WriteAllText(Path.Combine(props, "Crate.object"), "{}");
        SourceException error = Assert.Single(ThingList.FindUnknownTemplates(root));
        Assert.Equal($"{ThingList.GetFile("Yard")}(2): error: there is no template 'Props/Crat'. Did you mean 'Props/Crate'?",
            error.Message);
        Directory.Delete(root, recursive: true);
    }

    /// <summary>Gives the root of a project whose yard has these lines below a comment.</summary>
    private static string WriteList(string lines)
    {
        // GetFile gives a path relative to the project, which the messages repeat; only here is it
        // joined to the root.
        string root = Directory.CreateTempSubdirectory().FullName, path = Path.Combine(root, ThingList.GetFile("Yard"));
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, $"// The yard.\n{lines}\n");
        return root;
    }

    /// <summary>
    /// Keeps the crates only, in the order of the parts, so that whatever else a place adds doesn't
    /// disturb the comparison.
    /// </summary>
    private static Part[] Arrange(params Thing[] things)
    {
        Part template = new Yard(things).Arrange(new ContentOutput("", "", []));
        return template.Parts.Where(part => part.Template == "Props/Crate").ToArray();
    }

    /// <summary>
    /// Ignores the output it is given, which is why Arrange can pass one without folders or
    /// sources.
    /// </summary>
    private sealed class Yard(Thing[] things) : Place
    {
        protected override Thing[] ListThings(ContentOutput output) => things;
    }
}
