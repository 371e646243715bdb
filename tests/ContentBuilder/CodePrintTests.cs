/*
 * Checks two promises of the content builder: that CodePrint.Of gives equal prints for makers
 * whose reached code does the same and different ones otherwise, and that a ContentOutput hands
 * out only sources its maker has named. The nested Sample classes are the material for the first
 * check. Each is compared with Original and differs from it in one respect, so a failing case
 * points at what the print overlooks or wrongly counts.
 */
extern alias builder;

using System;
using System.IO;
using System.Linq;
using builder::Emberwold.ContentBuilder;
using Xunit;

namespace Emberwold.Tests;

public class CodePrintTests
{
    [Theory]
    [InlineData(typeof(Twin), true)]
    [InlineData(typeof(OtherValue), false)]
    [InlineData(typeof(OtherWork), false)]
    [InlineData(typeof(OtherText), false)]
    [InlineData(typeof(OtherPart), false)]
    public void It_changes_with_all_that_a_maker_reaches_and_with_nothing_else(Type changed, bool isSame)
    {
        // Original makes "03.plain": Range(0, 2) gives 0 and 1, times 3 is "03", then the dot and
        // Part's text. The four false cases would make "036.plain", "04.plain", "03,plain" and
        // "03.fine".
        Assert.Equal(isSame, CodePrint.Of(typeof(Original)) == CodePrint.Of(changed));
    }

    [Fact]
    public void A_maker_reads_no_file_that_it_does_not_name()
    {
        // One named source is a folder and the other a file. Items2 begins with the same letters
        // as the folder Items, so a bare comparison of prefixes would let it through.
        var output = new ContentOutput("/project", "/built", ["Content/Sources/Items", "Icons.txt"]);
        Assert.Equal(Path.Combine("/project", "Content/Sources/Items/Food.json"),
            output.GetSource("Content/Sources/Items/Food.json"));
        Assert.Throws<InvalidOperationException>(() => output.GetSource("Content/Sources/Items2/Food.json"));
    }

    private abstract class Sample
    {
        public abstract string Make();
    }

    private class Part
    {
        public override string ToString() => "plain";
    }

    private sealed class FinePart : Part
    {
        public override string ToString() => "fine";
    }

    private sealed class Original : Sample
    {
        private static readonly int s_size = 2;

        public override string Make() => Join(s_size) + "." + new Part();

        private static string Join(int size) => string.Concat(Enumerable.Range(0, size).Select(i => i * 3));
    }

    /// <summary>
    /// Field, method and parameters have other names than in Original, yet the work is the same, so
    /// the print must stay equal.
    /// </summary>
    private sealed class Twin : Sample
    {
        private static readonly int s_length = 2;

        /// <summary>
        /// Make never reaches this, so its factor of 4 must leave the print alone.
        /// </summary>
        public static Func<int, int> Unused() => i => i * 4;

        public override string Make() => Concat(s_length) + "." + new Part();

        private static string Concat(int length) => string.Concat(Enumerable.Range(0, length).Select(number => number * 3));
    }

    private sealed class OtherValue : Sample
    {
        private static readonly int s_size = 3;

        public override string Make() => Join(s_size) + "." + new Part();

        private static string Join(int size) => string.Concat(Enumerable.Range(0, size).Select(i => i * 3));
    }

    private sealed class OtherWork : Sample
    {
        private static readonly int s_size = 2;

        public override string Make() => Join(s_size) + "." + new Part();

        private static string Join(int size) => string.Concat(Enumerable.Range(0, size).Select(i => i * 4));
    }

    private sealed class OtherText : Sample
    {
        private static readonly int s_size = 2;

        public override string Make() => Join(s_size) + "," + new Part();

        private static string Join(int size) => string.Concat(Enumerable.Range(0, size).Select(i => i * 3));
    }

    /// <summary>
    /// Make differs only in the class it creates; the changed text itself stands in
    /// FinePart.ToString, so the print has to tell the two parts apart.
    /// </summary>
    private sealed class OtherPart : Sample
    {
        private static readonly int s_size = 2;

        public override string Make() => Join(s_size) + "." + new FinePart();

        private static string Join(int size) => string.Concat(Enumerable.Range(0, size).Select(i => i * 3));
    }
}
