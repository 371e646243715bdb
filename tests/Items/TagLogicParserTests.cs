/*
 * Checks how TagLogicParser answers a filter of quoted tags, brackets and operators for a set of
 * tags, and what it logs when a filter can't be read.
 */
using System;
using System.Collections.Generic;
using Xunit;

namespace Emberwold.Tests;

public sealed class TagLogicParserTests : IDisposable
{
    private readonly TestWorld _test = new();

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// And binds tighter than or, so the tag a satisfies 'a' | 'b' &amp; 'c' but not the bracketed
    /// form. Case matters in tags, and text after a complete expression is ignored.
    /// </summary>
    [Theory]
    [InlineData("~", "", true)]
    [InlineData("!~", "a", false)]
    [InlineData("'quest_item'", "Quest_item", false)]
    [InlineData("!!'a'", "a", true)]
    [InlineData("'a' | 'b' & 'c'", "a", true)]
    [InlineData("('a' | 'b') & 'c'", "a", false)]
    [InlineData("'c' | ('a' & 'b')", "a b", true)]
    [InlineData("!'a' & 'b'", "b", true)]
    [InlineData("!('a' & 'b') & !'c'", "a", true)]
    [InlineData("'a')", "a", true)]
    [InlineData("'a' 'b'", "a", true)]
    [InlineData("'a' | ! & 'b'", "a", true)]
    public void A_filter_is_answered_by_the_tags(string filter, string tags, bool answer)
    {
        Assert.Equal(answer, TagLogicParser.Evaluate(filter, [.. tags.Split(' ')]));
    }

    /// <summary>
    /// The last filter differs from a valid one above only in its left side: when that is true, the
    /// broken right side raises no error.
    /// </summary>
    [Theory]
    [InlineData("", "The filter is empty")]
    [InlineData("'a", "Expected '''")]
    [InlineData("('a'", "Expected ')'")]
    [InlineData("'a' + 'b'", "Syntax error")]
    [InlineData("'a' &", "An operand is missing")]
    [InlineData("'x' | ! & 'b'", "An operand is missing")]
    public void A_broken_filter_is_logged_every_time_and_satisfied_by_nothing(string filter, string message)
    {
        HashSet<string> tags = ["a"];
        Assert.False(TagLogicParser.Evaluate(filter, tags));
        // Asked again because a repeated filter must log its error again.
        Assert.False(TagLogicParser.Evaluate(filter, tags));
        Assert.Equal([message, message], _test.TakeErrors());
    }
}
