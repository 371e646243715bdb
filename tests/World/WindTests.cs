/*
 * Steps a test world frame by frame and checks what a wind does to the things around it. The first
 * test loads an entity from written content and follows its zone and its sound over many frames.
 * The second builds a zone in code and watches the wind that the drawing system takes from it.
 * Both use the content and the world that the test class makes anew for each test.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The restless wind of a level.</summary>
public sealed class WindTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();

    [Fact]
    public void The_wind_changes_at_its_own_times_and_is_soon_heard_as_strong_as_it_blows()
    {
        _content.Write("Wind.object", """
            { name: "Wind", components: [
              { $type: "WindZone" }, { $type: "AudioSource" },
              { $type: "WindController", minMainChangeTime: 2, maxMainChangeTime: 2, minTurbulenceChangeTime: 3, maxTurbulenceChangeTime: 3 },
            ] }
            """);
        Entity wind = Assets.Load<Entity>("Wind")!.Copy();
        WindZone zone = wind.Get<WindZone>()!;
        AudioSource sound = wind.Get<AudioSource>()!;
        var changes = new List<(int Main, int Turbulence)>();
        (float main, float turbulence, float loudness) = (0f, 0f, 0f);
        // 1500 frames stand for 30 seconds, so a frame lasts 0.02. A main change every 2 seconds
        // gives 15, a turbulence change every 3 gives 10, and one fewer is let pass at the end.
        for (int frame = 0; frame < 1500; frame++)
        {
            _test.Run();
            if (main != zone.Main || turbulence != zone.Turbulence)
            {
                // Here main still holds the strength that has just ended, so the sound has had its
                // whole time to catch up: 0.75 should be heard as 0.5. The first change is left
                // out, as nothing blew before it.
                if (main != zone.Main && main > 0f)
                {
                    Assert.Equal(main / 1.5f, sound.Volume, 0.03f);
                }

                changes.Add((main != zone.Main ? 1 : 0, turbulence != zone.Turbulence ? 1 : 0));
                (main, turbulence) = (zone.Main, zone.Turbulence);
            }

            Assert.InRange(main, 0.2f, 1.5f);
            Assert.Equal(0.9f + (0.2f * sound.Volume), sound.Pitch, 0.001f);
            // Only the first frame may jump to any loudness; after it the volume moves by 0.05 a
            // frame at most.
            Assert.InRange(MathF.Abs(sound.Volume - loudness), 0f, frame == 0 ? 1f : 0.05f);
            loudness = sound.Volume;
            Assert.Equal(0f, wind.Transform.Forward.Y, 0.001f);
        }

        // In 30 seconds.
        Assert.InRange(changes.Sum(change => change.Main), 14, 15);
        Assert.InRange(changes.Sum(change => change.Turbulence), 9, 10);
    }

    /// <summary>Plants follow the zone, and the sky's wind again when that is gone.</summary>
    [Fact]
    public void All_that_grows_leans_the_way_that_the_wind_blows()
    {
        var wind = new Entity("Wind");
        wind.Transform.Rotation = Angles.ToRotation(0f, 90f, 0f);
        WindZone zone = wind.Add<WindZone>();
        Drawing drawing = _test.World.GetSystem<Drawing>();
        // Taken before the zone has had a frame to act, to compare with once it is destroyed.
        Vector3 calm = drawing.Wind;
        (zone.Main, zone.PulseMagnitude) = (1f, 0f);
        // The zone is turned by 90 degrees, so its wind should blow along X; the many frames give
        // the drawing's wind time to get there.
        _test.Run(1000);
        Assert.InRange(drawing.Wind.X, 0.5f, 1f);
        Assert.Equal(0f, drawing.Wind.Y, 0.01f);

        Objects.Destroy(wind);
        _test.Run();
        Assert.Equal(calm, drawing.Wind);
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }
}
