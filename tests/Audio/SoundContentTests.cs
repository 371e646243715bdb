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
    [InlineData("Nature/Night")]
    [InlineData("Nature/Fire")]
    [InlineData("Doors/Machine")]
    [InlineData("Body/CounterHigh")]
    [InlineData("Music/Embers")]
    public void Loops_have_no_click_at_their_end(string name)
    {
        using IAudioStream stream = new WavStream(Path.Combine(Project.Root, "Content", "Built", "Sounds", name + ".wav"));
        var samples = new short[(int)MathF.Round(stream.Length * stream.SampleRate) * stream.Channels];
        Assert.Equal(samples.Length, stream.Read(samples));
        short[] left = samples.Where((_, i) => i % stream.Channels == 0).ToArray();
        int usual = left.Skip(1).Zip(left, (a, b) => Math.Abs(a - b)).Max();
        Assert.InRange(Math.Abs(left[0] - left[^1]), 0, usual);
    }
}
