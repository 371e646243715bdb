/*
 * Checks how version texts are parsed, which of them count as invalid, and how two versions
 * compare.
 */
using Xunit;

namespace Emberwold.Tests;

public sealed class VersionTests
{
    /// <summary>
    /// A missing part becomes -1 and makes the version invalid, so 1.2 reads as 1.2.-1. All zeros
    /// are invalid too, although every part was read.
    /// </summary>
    [Theory]
    [InlineData("1.2.3", "1.2.3", false)]
    [InlineData("1.2", "1.2.-1", true)]
    [InlineData("0.0.0", "0.0.0", true)]
    [InlineData("", "-1.-1.-1", true)]
    public void A_version_is_read_part_by_part(string text, string expected, bool isInvalid)
    {
        var version = new Version(text);
        Assert.Equal((expected, isInvalid), (version.ToString(), version.IsInvalid));
    }

    [Fact]
    public void A_version_of_four_parts_is_told_and_not_read()
    {
        // The world collects what is logged, so the single error can be taken from it.
        using var test = new TestWorld();
        Assert.True(new Version("1.2.3.4").IsInvalid);
        Assert.Single(test.TakeErrors());
    }

    /// <summary>
    /// 2.0.0 beats 1.5.0 on the first part, whatever the second says. 1.0.5 and 1.0.4 agree on two
    /// parts, so the third decides.
    /// </summary>
    [Theory]
    [InlineData("2.0.0", "1.5.0", true, true)]
    [InlineData("1.5.0", "2.0.0", false, false)]
    [InlineData("1.0.5", "1.0.4", true, true)]
    [InlineData("1.2.3", "1.2.3", false, true)]
    [InlineData("1.0.0", null, false, false)]
    [InlineData("0.0.0", null, true, true)]
    public void The_first_part_that_differs_decides_which_is_newer(string text, string? other, bool isNewer, bool isNewerOrEqual)
    {
        var version = new Version(text);
        Version? compared = other is null ? null : new Version(other);
        Assert.Equal((isNewer, isNewerOrEqual), (version.IsNewerThan(compared), version.IsNewerOrEqual(compared)));
    }
}
