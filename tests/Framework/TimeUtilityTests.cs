/*
 * Tests how zt_TimeUtility drives the engine's clock by clamping, pausing and fading the scale.
 * Each test sets the utility and reads the result back from Time, in a TestWorld of its own that
 * Dispose takes down.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class TimeUtilityTests : IDisposable
{
    private readonly TestWorld _test = new();

    [Fact]
    public void The_scale_is_clamped_and_takes_the_physics_step_along()
    {
        using var log = new LogNotes();
        zt_TimeUtility.TimeScale = 0.5f;
        Assert.Equal((0.5f, 0.01f, 1f), (Time.Scale, Time.StepLength, zt_TimeUtility.AdjustedTimeScale));
        zt_TimeUtility.TimeScale = 2f;

        Assert.Equal((1f, 0.02f), (Time.Scale, Time.StepLength));
        Assert.Equal(["Warning: (qk_TimeUtility) TimeScale was clamped to within the supported range (0.1 - 1)."], log.Texts);
    }

    [Fact]
    public void A_pause_gives_back_the_scale_from_before_it()
    {
        zt_TimeUtility.TimeScale = 0.5f;
        zt_TimeUtility.Paused = true;
        // The second pause must not remember the 0 of the first one as the scale to go back to.
        zt_TimeUtility.Paused = true;
        Assert.Equal((0f, 0f), (Time.Scale, zt_TimeUtility.AdjustedTimeScale));

        zt_TimeUtility.Paused = false;
        Assert.Equal(0.5f, Time.Scale);
    }

    [Fact]
    public void Fading_ends_exactly_at_the_target()
    {
        for (int i = 0; i < 40; i++)
        {
            _test.Run();
            // Called once a frame; after 40 calls the scale has to equal 0.2 without any
            // tolerance.
            zt_TimeUtility.FadeTimeScale(0.2f, 0.3f);
        }

        Assert.Equal(0.2f, Time.Scale);
    }

    public void Dispose() => _test.Dispose();
}
