/*
 * Walks character bodies through the yard scene and lets its crates settle, so a change to the
 * content or to the movement code shows up as a way that can no longer be walked. The constructor
 * loads the scene and runs one step before any test looks at it. Walking needs no further steps,
 * because each move changes the transform at once and the loops only call that. Only the test of
 * the crates lets time pass.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The yard of the game's content, walked through.</summary>
public sealed class TestYardTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    public TestYardTests()
    {
        _test.World.Scenes.Load("TestYard");
        _test.Run();
    }

    /// <summary>Places by x and z that the body goes to one after the other, and the height where it ends.</summary>
    public static TheoryData<string, float[], float> Ways => new()
    {
        { "the slope of 25 degrees", [-2f, -34f, 10f, -34f], 3f },
        { "the slope of 40 degrees", [-2f, -29f, 10f, -29f], 3f },
        { "the stairs up and down", [-2f, -19f, 5f, -19f, 12f, -19f], 0f },
        { "through the door, up to the second floor and to its window", [14f, -1f, 14f, 6f, 10.8f, 6f, 10.8f, 8.1f, 16.6f, 8.1f, 14f, 3f], 3f },
        { "over the hills", [0f, 10f, 5f, 35f, -30f, 30f, -30f, 10f], 0f },
    };

    [Theory]
    [MemberData(nameof(Ways))]
    public void Can_be_walked(string way, float[] places, float height)
    {
        // The first two numbers are where the walker starts, each further pair is a goal.
        CharacterBody walker = Yard.Place<CharacterBody>(
            "Walker", new Vector3(places[0], 0.1f, places[1]), null, body => body.Entity.Layer = Layers.Find("LocalPlayer"));
        for (int i = 2; i < places.Length; i += 2)
        {
            var goal = new Vector3(places[i], 0f, places[i + 1]);
            int moves = 0;
            Vector3 rest;
            // Only the distance on the plane counts, as the goals have no height. The limit of
            // 0.07 m is a little more than one move of 0.06 m, so the walker can't keep stepping
            // over the goal.
            while ((rest = (goal - walker.Transform.Position) with { Y = 0f }).Length() > 0.07f)
            {
                Assert.True(++moves < 1500, $"{way}: stands at {walker.Transform.Position} on the way to {goal}");
                // The pull down is three times the move forward, so the walker keeps to the ground
                // on the way down a slope or stairs.
                walker.Move((Vector3.Normalize(rest) * 0.06f) - new Vector3(0f, 0.18f, 0f));
            }
        }

        Assert.Equal(height, walker.Transform.Position.Y, 0.1f);
    }

    [Fact]
    public void The_steep_slope_and_the_low_passage_hold_back_whoever_stands()
    {
        CharacterBody walker = Yard.Walker(new Vector3(-2f, 0.1f, -24f));
        Walk(walker, Vector3.UnitX);
        // Unhindered, 300 moves of 0.06 m would take the walker 18 m on, to x = 16. The slope must
        // stop it before 0.
        Assert.InRange(walker.Transform.Position.X, -0.6f, 0f);

        walker.Transform.Position = new Vector3(-8f, 0.1f, -30f);
        Walk(walker, -Vector3.UnitX);
        Assert.True(walker.Transform.Position.X > -18f && walker.HasHitWall);

        walker.Height = 0.9f;
        // The centre is half the new height, so the feet stay at the pivot. The lower walker goes
        // on from where the tall one was stopped.
        walker.Center = new Vector3(0f, 0.45f, 0f);
        Walk(walker, -Vector3.UnitX);
        Assert.True(walker.Transform.Position.X < -22f);
    }

    [Fact]
    public void The_crates_come_to_rest()
    {
        _test.Run(250);
        RigidBody[] bodies = Objects.FindAll<RigidBody>().Where(body => !body.IsKinematic).ToArray();
        Assert.Equal(7, bodies.Length);
        Assert.All(bodies, body => Assert.True(body.IsAsleep, body.Entity.Name));
        // The height shows that the stack still stands, since crates that had tumbled down would
        // be asleep as well.
        Assert.Equal(2.5f, Objects.FindByName("Crate 6")!.Transform.Position.Y, 0.06f);
    }

    public void Dispose() => _test.Dispose();

    private static void Walk(CharacterBody walker, Vector3 way)
    {
        for (int i = 0; i < 300; i++)
        {
            walker.Move((way * 0.06f) - new Vector3(0f, 0.18f, 0f));
        }
    }
}
