/*
 * Reads each looped sound as built and compares the step from its last sample to its first with
 * the steps around it. The seam passes if it is no larger than the largest step nearby, so loud or
 * rough sounds are allowed larger jumps than soft ones.
 */
using System;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class SoundContentTests
{
    /// <summary>A jump between the last sample and the first is heard as a click in every round.</summary>
    [Theory]
    [InlineData("Nature/Wind")]
    [InlineData("Nature/Leaves")]
    [InlineData("Nature/Night")]
    [InlineData("Fire/Burning")]
    [InlineData("FlameThrower/Stream")]
    [InlineData("Fields/Heat")]
    [InlineData("Fields/Chemical")]
    [InlineData("Fields/Radiation")]
    [InlineData("Fields/Psycho")]
    [InlineData("Places/MillSaw")]
    [InlineData("Places/MoorWind")]
    [InlineData("Doors/Machine")]
    [InlineData("Body/Heartbeat")]
    [InlineData("Body/CounterHigh")]
    [InlineData("Music/Embers")]
    public void Loops_have_no_click_at_their_end(string name)
    {
        using IAudioStream stream = new WavStream(Path.Combine(Project.Root, "Content", "Built", "Sounds", name + ".wav"));
        var samples = new short[(int)MathF.Round(stream.Length * stream.SampleRate) * stream.Channels];
        Assert.Equal(samples.Length, stream.Read(samples));
        // Channels alternate in the buffer; only the first is examined.
        short[] left = samples.Where((_, i) => i % stream.Channels == 0).ToArray();
        // The end is put before the beginning, as it is heard when the sound repeats.
        short[] seam = [.. left[^400..], .. left[..400]];
        int[] steps = seam.Skip(1).Zip(seam, (a, b) => Math.Abs(a - b)).ToArray();
        // Step 399 leads from seam[399], the last sample, to seam[400], the first one; the other
        // 798 steps set the limit.
        Assert.InRange(steps[399], 0, steps.Where((_, i) => i != 399).Max());
    }
}
