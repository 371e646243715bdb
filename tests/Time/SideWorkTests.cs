/*
 * Plays one hunt twice from the same seed, each in a world of its own that is gone before the next
 * begins, and compares the wolves' recorded places exactly.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class SideWorkTests
{
    /// <summary>The ways are read and joined beside the game, and the wolves set off as soon as they are there.</summary>
    [Fact]
    public void With_the_same_seed_a_hunt_takes_the_same_course_to_the_frame()
    {
        List<Vector3> first = Play(), second = Play();
        Assert.True(Vector3.Distance(first[0], first[^3]) > 10f, "The wolf hasn't run.");
        // FindIndex gives -1 when no pair differs; otherwise the failure shows the index of the
        // first place that does.
        Assert.Equal(-1, first.Zip(second).ToList().FindIndex(static places => places.First != places.Second));
    }

    private static List<Vector3> Play()
    {
        using var test = new ShippedWorld();
        Chance.Seed(6);
        test.World.Scenes.Load("TestLevel1");
        test.Run(2);
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 2f, 6f));
        List<Entity> pack = HuntTests.AddPack(new Vector3(0f, 2f, -12f));
        BirdRepeller.MakeLoudSound(Player.Instance.Transform.Position, 40f);
        var course = new List<Vector3>();
        for (int frame = 0; frame < 600; frame++)
        {
            test.Run(1, 1f / 30f);
            // A wolf that is gone still adds an entry, so each frame keeps the same number of
            // places.
            course.AddRange(pack.Select(static wolf => wolf == null ? default : wolf.Transform.Position));
        }

        return course;
    }
}
