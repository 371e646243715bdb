/*
 * Drives the clock of the daylight prefab and checks the sun, sky, moon and reflection probe that
 * follow it. The constructor sets the clock's speed to 0, so a test moves it through Show, which
 * adds time and runs a frame, or sets a speed of its own. Sun and Sky are read from static state
 * at each use. Look turns the present light into plain numbers, so that two moments can be
 * compared.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The sky that the levels use, driven by its clock.</summary>
public sealed class DaylightTests : IDisposable
{
    private readonly ShippedWorld _test = new();
    private readonly TimeController _clock;

    public DaylightTests()
    {
        _clock = Assets.Load<Entity>("Sky/Daylight")!.Copy().Get<TimeController>()!;
        _clock.TimeSpeed = 0f;

        // In the first frame the clock stands still for the reflections.
        _test.Run(2);

        // It would wait for the item database, which isn't here.
        TaskManager.Instance.StopAllRoutines();
    }

    private static Light Sun => PrimaryLight.Light!;

    private static Sky Sky => Sky.Current!;

    /// <summary>
    /// Day lasts from 4 to 20, 16 hours for 180 degrees, so 8:00 gives 4 / 16 * 180 = 45. In the 8
    /// hours of night the angle falls back to 0, so 22:00 gives 180 - 2 / 8 * 180 = 135.
    /// </summary>
    [Theory]
    [InlineData(4.0, 0f, true)]
    [InlineData(8.0, 45f, true)]
    [InlineData(12.0, 90f, true)]
    [InlineData(20.0, 180f, true)]
    [InlineData(20.001, 180f, false)]
    [InlineData(22.0, 135f, false)]
    [InlineData(2.0, 45f, false)]
    public void The_light_crosses_the_sky_by_day_and_comes_back_at_night(double hour, float angle, bool hasSun)
    {
        Show(hour);
        Assert.Equal(angle, Angles.Between(Vector3.UnitZ, Vector3.Transform(Vector3.UnitZ, Sun.Transform.Parent!.LocalRotation)), 0.1f);
        Assert.Equal(hasSun, Sky.Material.GetFloat(Sky.SunSize) > 0f);
    }

    [Fact]
    public void A_clock_without_colours_leaves_those_that_are_there()
    {
        Vector3 shade = Sky.Present.ambientUp;
        new Entity("Bare clock").Add<TimeController>().ApplyEnvironment(0.5f);
        Assert.True(Vector3.Distance(shade, Sky.Present.ambientUp) < 0.001f, $"{shade} is {Sky.Present.ambientUp} now.");
        Assert.NotEmpty(_test.TakeErrors());
    }

    [Fact]
    public void Nothing_leaps_in_a_whole_day()
    {
        Show(0.0);
        float[] former = Look();
        for (int minute = 2; minute <= 1440; minute += 2)
        {
            Show(minute / 60.0);
            float[] now = Look();
            for (int i = 0; i < now.Length; i++)
            {
                // The limit holds for each step of two minutes, not for the day as a whole, so
                // slow changes may be as large as they like.
                Assert.True(MathF.Abs(now[i] - former[i]) < 0.1f, $"Value {i} goes from {former[i]} to {now[i]} at {minute / 60.0:0.00}.");
            }

            former = now;
        }
    }

    [Fact]
    public void The_moon_changes_its_phase_only_while_it_is_below_the_horizon()
    {
        MeshRenderer moon = Objects.FindFirst<MoonPhaseChanger>()!.Entity.Get<MeshRenderer>()!;
        Show(24.0 * 5);
        Assert.Equal("Moon1", moon.GetMaterial()!.GetTexture(Material.MainTexture)!.Name);
        // Hours count from the clock's start, so this is noon of day 15. The clock jumps ten and a
        // half days at once, and the old picture must stay; by the midnight that follows it has
        // changed.
        Show((24.0 * 15) + 12.0);
        Assert.Equal("Moon1", moon.GetMaterial()!.GetTexture(Material.MainTexture)!.Name);
        Show(24.0 * 16);
        Assert.Equal("Moon5", moon.GetMaterial()!.GetTexture(Material.MainTexture)!.Name);
    }

    [Fact]
    public void A_locker_holds_the_clock_and_its_sky()
    {
        _clock.TimeSpeed = 3600f;
        double before = _clock.TimeSinceStart;
        using (new TimeController.Locker(_clock))
        {
            // The sky set by hand must stay bright for as long as the locker lives, although
            // frames run. The first frame after its disposal shows the clock's own, darker time
            // again.
            _clock.ApplyEnvironment(0.5f);
            _test.Run(5);
            Assert.Equal(before, _clock.TimeSinceStart);
            Assert.True(Sun.Intensity > 2f);
        }

        _test.Run();
        // At a speed of 3600, one frame of 0.02 seconds adds 72 seconds.
        Assert.Equal(before + 72.0, _clock.TimeSinceStart, 0.01);
        Assert.True(Sun.Intensity < 1f);
    }

    [Fact]
    public void The_probe_holds_the_clock_for_a_frame_and_leaves_the_sky_as_it_was()
    {
        var anchor = new Entity("Anchor").Add<ReflectionProbeAnchor>();
        anchor.Transform.Position = new Vector3(5f, 1f, 7f);
        Entity probe = new("Probe");
        probe.Add<ReflectionProbe>();
        Show(10.0);
        float light = Sun.Intensity;
        _clock.TimeSpeed = 3600f;
        double before = _clock.TimeSinceStart;
        // The controller comes last, after time and light are noted, because adding it already
        // moves the probe to the anchor and the hold covers the very next frame.
        probe.Add<ReflectionProbeController>();
        Assert.Equal(anchor.Transform.Position, probe.Transform.Position);
        _test.Run(1);
        Assert.Equal((before, light), (_clock.TimeSinceStart, Sun.Intensity));
        _test.Run(1);
        Assert.True(_clock.TimeSinceStart > before);
    }

    [Fact]
    public void Its_frames_allocate_nothing()
    {
        _clock.TimeSpeed = 5000f;
        // The first hundred frames take the allocations that happen only once, so that they don't
        // count in the measured hundred.
        _test.Run(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        _test.Run(100);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100);
    }

    public void Dispose() => _test.Dispose();

    private void Show(double hour)
    {
        // The clock only goes forward: an hour that has passed adds 0, so callers must ask for
        // hours in rising order. Hours beyond 24 mean later days.
        _clock.AddTimeAmount(Math.Max(0.0, (hour * 3600.0) - _clock.TimeSinceStart));
        _test.Run();
    }

    /// <summary>All light as it meets the eye: what the ground gets from the sun, the shade, the air, the sky above.</summary>
    private static float[] Look()
    {
        SkyMood mood = Sky.Present;
        // The downward part of the sun's direction says how much of its light flat ground gets; a
        // sun that shines upwards counts as 0.
        Vector3 sun = Sun.Color.ToLight() * (Sun.Intensity * MathF.Max(0f, -Sun.Transform.Forward.Y));
        Vector3 above = Sky.Material.GetColor(Sky.Tint).ToLight() * Sky.Material.GetFloat(Sky.Exposure);
        Vector3[] lights = [sun, mood.ambientUp, mood.ambientDown, mood.horizon, above, mood.cloudLit, mood.cloudDark];
        var values = new float[lights.Length * 3];
        for (int i = 0; i < values.Length; i++)
        {
            // Each light fills three values, so value 4 is light 1, channel 1: the green of
            // ambientUp. The square root spreads dark tones, so that a leap at night counts too.
            values[i] = MathF.Sqrt(lights[i / 3][i % 3] * mood.exposure);
        }

        return values;
    }
}
