extern alias builder;

using System;
using System.Linq;
using builder::Emberwold.ContentBuilder;
using Xunit;

namespace Emberwold.Tests;

public sealed class TrackTests
{
    /// <summary>A crack at the very beginning is what a limiter that looks ahead misses most easily.</summary>
    [Theory]
    [InlineData(0f, -14f, false)]
    [InlineData(0.3f, -14f, false)]
    [InlineData(0f, -30f, false)]
    [InlineData(0.3f, -22f, true)]
    public void Every_sound_is_as_loud_as_asked_and_holds_its_peaks(float crackAt, float loudness, bool loops)
    {
        Track track = Waves.Hiss(1f, 1).Gain(0.1f).Mix(Waves.Hiss(0.002f, 2), crackAt, 3f).Level(loudness, loops, ceiling: 0.8f);
        Assert.Equal(loudness, track.GetLoudness(loops), 0.5f);
        Assert.InRange(track.Samples.Max(MathF.Abs), 0.01f, 0.801f);
    }
}
