/*
 * Checks how a written path is cut into tokens and followed through fields and list items to a
 * value. The private classes at the end form the object that is searched.
 */
using System.Collections.Generic;
using System.Linq;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ValuePathTests
{
    private readonly Shelf _shelf = new()
    {
        boxes = [new Box { label = "salt" }, new Box { label = "flour", sizes = [3, 5] }],
    };

    /// <summary>
    /// A step that leads nowhere gives null for both value and class instead of throwing: a null
    /// field, an index past the end, an index into a string, an unknown field. The class is that of
    /// the value found, so the empty "sizes" has none, although it is declared as int[].
    /// </summary>
    [Theory]
    [InlineData("label", "shelf", "String")]
    [InlineData("boxes[1].label", "flour", "String")]
    [InlineData("boxes.Array.data[1].sizes.Array.data[0]", 3, "Int32")]
    [InlineData("boxes[0].sizes", null, null)]
    [InlineData("boxes[0].sizes[0]", null, null)]
    [InlineData("boxes[2].label", null, null)]
    [InlineData("label[0]", null, null)]
    [InlineData("lid", null, null)]
    public void A_path_leads_to_a_value_and_its_class(string path, object? value, string? type)
    {
        ValuePath parsed = ValuePath.Parse(path);
        Assert.Equal((value, type), (parsed.GetFieldObject(_shelf), parsed.GetFieldTypeDescriptor(_shelf)?.Type.Name));
    }

    /// <summary>
    /// "Array" is dropped while "data" stays a token of its own, so the text written back differs
    /// from the one parsed.
    /// </summary>
    [Theory]
    [InlineData("a.b[3].c", "a b 3 c", "a.b[3].c")]
    [InlineData("items.Array.data[2].name", "items data 2 name", "items.data[2].name")]
    public void Paths_are_cut_at_dots_and_brackets(string text, string tokens, string written)
    {
        ValuePath path = ValuePath.Parse(text);
        Assert.Equal(tokens, string.Join(' ', Enumerable.Range(0, path.Count).Select(i => path[i].Text)));
        Assert.Equal(written, path.ToString());
    }

    /// <summary>
    /// Holds "label" in a base class, so finding it on a Shelf needs the inherited fields too.
    /// </summary>
    private class Thing
    {
        public string label = "shelf";
    }

    private sealed class Shelf : Thing
    {
        public List<Box> boxes = [];
    }

    private sealed class Box
    {
        public string label = "";
        public int[]? sizes;
    }
}
