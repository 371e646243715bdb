/*
 * Drives a CharacterBody through small scenes and checks where it ends up, what it says it has met
 * and that it does not tremble. The tests call Move themselves, mostly many times with a part
 * along the way and a part downwards, and read the position and the state of the body right after
 * it. Yard builds the ground, obstacles and walkers in the test's own world. On level ground the
 * body rests 0.03 above the surface, and beside a wall its centre stays 0.48 away; many expected
 * numbers follow from these two.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The body walks at 6 cm a step, pressed down by 18 cm as the player's motor does it on the ground.</summary>
public sealed class CharacterBodyTests : IDisposable
{
    /// <summary>
    /// Two hundred moves of this length make 12 m, which is how far an open way leads in Ways.
    /// </summary>
    private const float Pace = 0.06f;

    private readonly TestWorld _test = new();

    public CharacterBodyTests()
    {
        // Collisions must not depend on layers that an earlier test has loaded.
        Layers.Clear();
    }

    /// <summary>What stands on the ground, the way, and where 200 steps from the origin lead: x, height, z.</summary>
    public static TheoryData<string, Action, Vector3, Vector3> Ways => new()
    {
        { "level", () => { }, new(1f, 0f, 0f), new(12f, 0.03f, 0f) },
        { "40 degrees", () => Yard.Ramp(2f, 40f), new(1f, 0f, 0f), new(12f, 8.55f, 0f) },
        { "60 degrees", () => Yard.Ramp(2f, 60f), new(1f, 0f, 0f), new(1.74f, 0.03f, 0f) },
        { "stairs", () => Yard.Stairs(2f, 0.2f, 0.3f, 20), new(1f, 0f, 0f), new(12f, 4.03f, 0f) },
        { "a block of 40 cm", () => Yard.Box("Block", new(7f, 0.2f, 0f), new(10f, 0.4f, 4f)), new(1f, 0f, 0f), new(1.52f, 0.03f, 0f) },
        { "a low ceiling", () => Yard.Box("Ceiling", new(7f, 2.7f, 0f), new(10f, 2f, 4f)), new(1f, 0f, 0f), new(1.64f, 0.03f, 0f) },
        {
            "along a wall of many parts",
            () =>
            {
                for (int i = 0; i < 20; i++)
                {
                    // The boxes join into one face at z 0.5, and the seams must not catch the
                    // body. It keeps the whole part of its way along x, 0.8 * 12 = 9.6, and stops
                    // at z 0.5 - 0.48 = 0.02.
                    Yard.Box("Wall", new(i, 1f, 1f), new(1f, 2f, 1f));
                }
            },
            new(0.8f, 0f, 0.6f), new(9.6f, 0.03f, 0.02f)
        },
        {
            "into a corner",
            () =>
            {
                // The near faces are at x 2.5 and z 2.5, so the body ends 0.48 short of both, at
                // 2.02.
                Yard.Box("A", new(3f, 1f, 0f), new(1f, 2f, 20f));
                Yard.Box("B", new(0f, 1f, 3f), new(20f, 2f, 1f));
            },
            new(0.8f, 0f, 0.6f), new(2.02f, 0.03f, 2.02f)
        },
        {
            "into a blunt corner",
            () =>
            {
                // The two walls are turned 51 degrees against each other. Sliding along one leads
                // into the other, and the body must settle between them, not swing to and fro.
                Yard.Box("A", new(3.37f, 1f, 0.33f), new(1f, 2f, 20f)).Transform.EulerAngles = new(0f, -41f, 0f);
                Yard.Box("B", new(3.49f, 1f, -0.09f), new(1f, 2f, 20f)).Transform.EulerAngles = new(0f, 10f, 0f);
            },
            new(0.9f, 0f, 0.43f), new(2.49f, 0.03f, -0.14f)
        },
    };

    [Theory]
    [MemberData(nameof(Ways), DisableDiscoveryEnumeration = true)]
    public void Walks(string name, Action build, Vector3 way, Vector3 end)
    {
        Yard.Ground(40, 1f);
        build();
        CharacterBody walker = Yard.Walker(new Vector3(0f, 0.03f, 0f));
        for (int i = 0; i < 200; i++)
        {
            // Each way has a length of about 1, so this is one pace forward. The downward part
            // keeps the body on ramps and steps that lead down or up.
            walker.Move((way * Pace) - new Vector3(0f, 0.18f, 0f));
        }

        Vector3 reached = walker.Transform.Position;
        Assert.True(Vector3.Distance(end, reached) < 0.02f && walker.IsGrounded, $"{name}: {reached}, not {end}");

        // What holds it, holds it still.
        Vector3 last = reached;
        // The largest movement up, down or back against the way. Moving on along the way is not
        // counted, since a body may go on sliding along a wall.
        float tremble = 0f;
        // Stops as soon as no wall is met, so on open ways tremble stays 0 and the check below
        // passes.
        for (int i = 0; i < 20 && walker.HasHitWall; i++)
        {
            walker.Move((way * Pace) - new Vector3(0f, 0.18f, 0f));
            Vector3 made = walker.Transform.Position - last;
            tremble = MathF.Max(tremble, MathF.Max(MathF.Abs(made.Y), -Vector3.Dot(made, way)));
            last = walker.Transform.Position;
        }

        Assert.True(tremble < 1e-4f, $"{name}: trembles by {tremble}");
    }

    /// <summary>From the short ways of 240 frames a second to a sprint at 15.</summary>
    [Theory]
    [InlineData(0.0125f)]
    [InlineData(0.06f)]
    [InlineData(0.4f)]
    public void Steep_stairs_are_climbed_at_any_pace(float pace)
    {
        Yard.Ground(40, 1f);
        Yard.Stairs(2f, 0.28f, 0.28f, 9);
        CharacterBody walker = Yard.Walker(Vector3.Zero);
        // Starts 5 cm apart make the moves meet the edges of the steps at different points of a
        // pace.
        for (float start = 0f; start < 0.4f; start += 0.05f)
        {
            walker.Transform.Position = new Vector3(start, 0.03f, -1f);
            for (float way = 0f; way < 7f; way += pace)
            {
                walker.Move(new Vector3(pace * 0.95f, -0.18f, pace * 0.3f));
            }

            // Nine steps of 0.28 are 2.52 high, and the body rests 0.03 above the last.
            Assert.Equal(2.55f, walker.Transform.Position.Y, 0.01f);
        }
    }

    [Theory]
    [InlineData(0.0125f)]
    [InlineData(0.06f)]
    public void Stands_still_where_it_pushes_into_furniture(float pace)
    {
        Yard.Ground(40, 1f);
        Yard.Box("Chair", new Vector3(1f, 0.22f, 0f), new Vector3(0.45f, 0.44f, 0.45f)).Transform.EulerAngles = new Vector3(0f, 25f, 0f);
        Yard.Box("Crate", new Vector3(1f, 0.3f, 0.8f), new Vector3(0.8f, 0.6f, 0.8f));
        for (int degrees = -60; degrees <= 60; degrees += 5)
        {
            Vector3 way = Vector3.Transform(Vector3.UnitX, Angles.ToRotation(0f, degrees, 0f));
            // Starts 1 m back from a point in front of the chair, so each direction heads for the
            // same spot.
            CharacterBody walker = Yard.Walker(new Vector3(0.8f, 0.03f, 0f) - way);
            Vector3 last = default;
            for (int i = 0; i < 300; i++)
            {
                Vector3 before = walker.Transform.Position;
                walker.Move((way * pace) - new Vector3(0f, 0.18f, 0f));
                Vector3 made = walker.Transform.Position - before;
                // A move may not turn back on the one before it: a negative product means that the
                // body is jumping to and fro. The first comparison is with zero and passes.
                Assert.True(Vector3.Dot(made, last) > -1e-6f, $"{degrees} degrees: {last}, then {made} at {before}");
                last = made;
            }

            Objects.Destroy(walker.Entity);
            // Destroy waits for the end of a frame. Without this one the old walker would still
            // stand in the way of the next.
            _test.Run();
        }
    }

    [Fact]
    public void Tells_at_once_what_a_move_has_met()
    {
        Yard.Ground(20, 1f);
        RigidBody crate = Yard.Box("Crate", new Vector3(1f, 0.5f, 0f), Vector3.One).WithBody();
        CharacterBody walker = Yard.Walker(new Vector3(0f, 0.03f, 0f));
        BoxCollider own = Yard.Box("Own", new Vector3(0f, 1f, 0f), new Vector3(0.5f), parent: walker.Entity);
        // The box moves with the walker and lies within it; if they met, it could stop the move or
        // add a second touch.
        Physics.IgnorePair(walker, own);

        walker.Move(new Vector3(0.5f, 0f, 0f));

        // No frame has run since the move, and exactly one touch is expected: the crate, whose
        // near face is at x 0.5.
        BodyTouch touch = Assert.Single(walker.Touches.ToArray());
        Assert.Same(crate, touch.Collider.Body);
        Assert.Equal((1f, -1f), (MathF.Round(touch.MoveDirection.X, 3), MathF.Round(touch.Normal.X, 3)));
        Assert.True(walker.HasHitWall);

        walker.Transform.Position = new Vector3(0f, 5f, 0f);
        _test.Run();
        walker.Move(new Vector3(0f, -0.5f, 0f));
        // A move that meets nothing must clear what the earlier one reported.
        Assert.False(walker.IsGrounded || walker.HasHitWall || walker.Touches.Length > 0);
        // Half a metre down within a step of 0.02 s is 25 m/s.
        Assert.Equal(new Vector3(0f, -25f, 0f), walker.Velocity);
        // The feet are now at 4.5, so a ray at height 5 finds the body where the move has left it,
        // again without a frame in between.
        Assert.True(Physics.RayCast(new Vector3(-3f, 5f, 0f), Vector3.UnitX, 9f, out CastHit hit) && hit.Collider == walker);
    }

    [Fact]
    public void Moves_elsewhere_between_two_steps_leave_no_trace()
    {
        Yard.Ground(40, 1f);
        Yard.Stairs(2f, 0.2f, 0.3f, 20);
        CharacterBody plain = Yard.Walker(new Vector3(0f, 0.03f, 0f));
        CharacterBody smoothed = Yard.Walker(new Vector3(0f, 0.03f, 0f));
        // Both walkers go the same way at the same place and would otherwise block each other.
        Physics.IgnorePair(plain, smoothed);
        for (int i = 0; i < 150; i++)
        {
            plain.Move(new Vector3(Pace, -0.18f, 0f));
            smoothed.Move(new Vector3(Pace, -0.18f, 0f));
            Vector3 place = smoothed.Transform.Position;
            // Between none and four extra moves, changing from step to step.
            for (int frame = 0; frame < i % 5; frame++)
            {
                smoothed.Transform.Position = place + new Vector3(frame * 0.01f, 0.02f, 0f);
                smoothed.Move(new Vector3(Pace * 0.2f, -0.03f, 0f));
            }

            // Puts back the position alone. Anything else that the extra moves had left in the
            // body would make the next steps differ.
            smoothed.Transform.Position = place;
            _test.Run();
            // Compared without a tolerance, so even the smallest trace shows.
            Assert.Equal(plain.Transform.Position, smoothed.Transform.Position);
        }
    }

    [Fact]
    public void A_lift_raises_it_and_a_closing_wall_pushes_it_aside()
    {
        Yard.Ground(20, 1f);
        BoxCollider lift = Yard.Box("Lift", new Vector3(0f, -0.2f, 0f), new Vector3(3f, 0.4f, 3f));
        lift.WithBody(isKinematic: true);
        BoxCollider wall = Yard.Box("Wall", new Vector3(-2.5f, 2f, 0f), new Vector3(1f, 9f, 3f));
        CharacterBody walker = Yard.Walker(new Vector3(0f, 0.03f, 0f));
        for (int i = 0; i < 100; i++)
        {
            lift.Transform.Position += new Vector3(0f, 0.03f, 0f);
            wall.Transform.Position += new Vector3(0.02f, 0f, 0f);
            // Presses down by far less than the lift rises in a step, and not sideways at all, so
            // what carries and shifts the body are the lift and the wall.
            walker.Move(new Vector3(0f, -0.004f, 0f));
            _test.Run();
        }

        // The lift's top goes from 0 to 100 * 0.03 = 3. The wall's face goes from x -2 to 0, which
        // leaves the centre of the body some 0.48 beside it.
        Assert.InRange(walker.Transform.Position.Y, 3f, 3.05f);
        Assert.InRange(walker.Transform.Position.X, 0.45f, 0.5f);
    }

    [Fact]
    public void Squeezed_below_a_ceiling_it_gets_out_but_not_up()
    {
        Yard.Ground(20, 1f);
        // The underside is at 2.295 - 0.5 = 1.795, and the ceiling reaches 1.5 to each side.
        Yard.Box("Ceiling", new Vector3(0f, 2.295f, 0f), new Vector3(3f, 1f, 3f));
        CharacterBody walker = Yard.Walker(Vector3.Zero);
        for (int i = 0; i < 20; i++)
        {
            // Pushes up against the ceiling while creeping sideways; the height must stay within 1
            // cm of the ground.
            walker.Move(new Vector3(0.02f, 0.09f, 0f));
        }

        Assert.InRange(walker.Transform.Position.Y, -0.01f, 0.01f);
        for (int i = 0; i < 60; i++)
        {
            walker.Move(new Vector3(0.06f, -0.18f, 0f));
        }

        // The moves add up to 20 * 0.02 + 60 * 0.06 = 4 at most. Reaching 3 shows that the body is
        // well clear of the edge at 1.5.
        Assert.InRange(walker.Transform.Position.X, 3f, 4.1f);
    }

    [Fact]
    public void Never_ends_below_the_ground_or_inside_a_wall()
    {
        // Boxes, ways and jumps all draw from this one sequence, so one more or one less draw
        // anywhere changes everything after it.
        var random = new Random(7);
        Yard.Ground(40, 1f, Height);
        for (int i = 0; i < 120; i++)
        {
            float x = Next(-18f, 18f);
            float z = Next(-18f, 18f);
            BoxCollider box = Yard.Box("Box", new(x, Height(x, z) + Next(-0.5f, 1.5f), z), new(Next(0.3f, 4f), Next(0.2f, 3f), Next(0.3f, 4f)));
            box.Transform.EulerAngles = new Vector3(Next(-60f, 60f), Next(0f, 360f), Next(-60f, 60f));
        }

        CharacterBody walker = Yard.Walker(new Vector3(0f, 8f, 0f));
        var found = new Collider[2];
        Vector3 way = Vector3.Zero;
        float fall = 0f;
        for (int i = 0; i < 6000; i++)
        {
            if (i % 30 == 0)
            {
                way = Vector3.Transform(new Vector3(Next(0.01f, 0.3f), 0f, 0f), Angles.ToRotation(0f, Next(0f, 360f), 0f));
            }

            // In the air it falls faster with each move. On the ground it is pressed down, but
            // jumps on moves whose number divides by 40.
            fall = !walker.IsGrounded ? fall - 0.004f : i % 40 == 0 ? Next(0.05f, 0.3f) : -0.18f;
            walker.Move(way with { Y = fall });
            Vector3 place = walker.Transform.Position;
            // Near the edge of the ground it is dropped in again from above, and this move is not
            // checked.
            if (MathF.Abs(place.X) > 19f || MathF.Abs(place.Z) > 19f)
            {
                walker.Transform.Position = new Vector3(Next(-15f, 15f), 8f, Next(-15f, 15f));
                continue;
            }

            Assert.True(place.Y > Height(place.X, place.Z) - 0.35f, $"move {i}: below the ground at {place}");
            // The position is at the feet, so the centres of the capsule's round ends lie one
            // radius in from either end.
            Vector3 foot = place + new Vector3(0f, walker.Radius, 0f);
            Vector3 head = place + new Vector3(0f, walker.Height - walker.Radius, 0f);
            // The one overlap allowed is the walker itself. The radius is 5 mm smaller, so that
            // mere contact does not count, and the second place in the buffer is there to show
            // anything else.
            Assert.True(Physics.OverlapCapsule(foot, head, walker.Radius - 0.005f, found) == 1, $"move {i}: inside a wall at {place}");
        }

        static float Height(float x, float z) => MathF.Sin(x * 0.3f) * MathF.Cos(z * 0.25f) * 2f;

        float Next(float from, float to) => from + ((to - from) * random.NextSingle());
    }

    public void Dispose() => _test.Dispose();
}
