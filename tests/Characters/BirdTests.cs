/*
 * Lets crows fly in a shipped world and checks where they are after each frame. The constructor
 * writes the templates for zones and perches, then places them before the crows. The tests add a
 * higher zone, a loud sound or repellers, and watch the static list BirdTarget.Targets or a crow's
 * position. Chance is seeded where the outcome depends on the crows' choices.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Three crows, two rooms of air that overlap, and four perches.</summary>
public sealed class BirdTests : IDisposable
{
    private readonly ShippedWorld _test = new();
    private readonly List<FlyToPlace> _crows = new();

    public BirdTests()
    {
        _test.Content.Write("Zone.object", """
            { components: [{ $type: "FlyableNavigationZone",
              bounds: { center: [0, 3, 0], size: [40, 20, 40] }, flyingBounds: { center: [0, 5, 0], size: [40, 8, 40] } }] }
            """);
        _test.Content.Write("Perch.object", """{ components: [{ $type: "BirdTarget" }] }""");
        Make("Zone", Vector3.Zero);
        // The flying bounds are 40 wide, so the two zones share the air from x = -5 to x = 20.
        Make("Zone", new Vector3(15f, 0f, 0f));
        for (int i = 0; i < 4; i++)
        {
            // Perches stand at x = -4, 4, 12 and 20, one more than there are crows.
            Make("Perch", new Vector3((i * 8f) - 4f, 1f, 4f));
        }

        for (int i = 0; i < 3; i++)
        {
            _crows.Add(Make("Creatures/Crow", new Vector3(i, 5f, 0f)).Get<FlyToPlace>()!);
        }
    }

    /// <summary>
    /// A perch has its UsedBy set without the bird being there yet, so only birds within a
    /// centimetre of it are counted.
    /// </summary>
    private int PerchedCount => BirdTarget.Targets.Count(
        perch => perch.UsedBy != null && Vector3.Distance(perch.UsedBy.Transform.Position, perch.Transform.Position) < 0.01f);

    [Fact]
    public void They_fly_perch_and_are_frightened()
    {
        Chance.Seed(3);
        int mostPerched = 0;
        // Ends as soon as all three have sat at the same moment; 3000 frames are the limit.
        for (int i = 0; i < 3000 && mostPerched < 3; i++)
        {
            _test.Run();
            mostPerched = Math.Max(mostPerched, PerchedCount);
            Assert.All(_crows, crow => Assert.InRange(crow.Transform.Position.Y, 0.9f, 8f));
            Assert.All(_crows, crow => Assert.InRange(crow.Transform.Position.X, -11f, 26f));
        }

        Assert.Equal(3, mostPerched);
        // All perches are within 17 m of this place.
        BirdRepeller.MakeLoudSound(new Vector3(4f, 0f, 0f), 40f);
        _test.Run(60);
        Assert.Equal(0, PerchedCount);
    }

    [Fact]
    public void They_come_to_a_fence_over_the_house_beside_it_and_not_through()
    {
        _test.Content.Write("High.object", """
            { components: [{ $type: "FlyableNavigationZone",
              bounds: { center: [0, 5, 0], size: [80, 50, 80] }, flyingBounds: { center: [0, 12, 0], size: [72, 10, 76] } }] }
            """);
        // Nothing solid is built here: the house is only the box around this point that the check
        // in the loop keeps free.
        var house = new Vector3(200f, 0f, 0f);
        Make("High", house);
        // The perch lies at height 1, below the flying bounds, which reach from 7 to 17, so the
        // crow has to leave them to land.
        var fence = new Vector3(190f, 1f, 0f);
        Make("Perch", fence);
        Chance.Seed(3);
        // The crow starts on the far side of the house from the fence, so the straight way down
        // would lead through it.
        Transform crow = Make("Creatures/Crow", house + new Vector3(9f, 11f, 0f)).Transform;
        int visits = 0;
        for (int i = 0; i < 20000 && visits < 3; i++)
        {
            bool wasThere = crow.Position == fence;
            _test.Run();
            // Counts arrivals, not frames: only the step from elsewhere to exactly the perch adds
            // one.
            visits += !wasThere && crow.Position == fence ? 1 : 0;
            Vector3 fromHouse = Vector3.Abs(crow.Position - house);
            Assert.False(fromHouse.X < 6f && fromHouse.Z < 6f && fromHouse.Y < 5f, $"It is in the house, at {crow.Position}.");
        }

        Assert.Equal(3, visits);
    }

    [Fact]
    public void Nobody_lands_beside_what_they_fear()
    {
        foreach (BirdTarget perch in BirdTarget.Targets)
        {
            new Entity("Scarecrow") { Transform = { Position = perch.Transform.Position } }.Add<BirdRepeller>();
        }

        for (int i = 0; i < 1500; i++)
        {
            _test.Run();
            // Not even a claim is allowed, so a bird that is only on its way would fail this too.
            Assert.All(BirdTarget.Targets, perch => Assert.True(perch.UsedBy == null));
        }
    }

    public void Dispose() => _test.Dispose();

    private static Entity Make(string template, Vector3 place)
    {
        return Assets.Load<Entity>(template)!.Copy(place, Quaternion.Identity);
    }
}
