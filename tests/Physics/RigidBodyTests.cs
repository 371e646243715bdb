/*
 * Checks rigid bodies through what a game sees of them: their transforms, velocities, sleep,
 * contacts and the answers of ray casts. Each test builds its scene from simple shapes, steps the
 * world and compares the result with values that can be worked out by hand, at 0.02 s for a step.
 * Several tests ask right after a change and before the next step, because such changes have to
 * take effect at once. Layers and contact notes are static, so the constructor clears both before
 * each test.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class RigidBodyTests : IDisposable
{
    private readonly TestWorld _test = new();

    public RigidBodyTests()
    {
        Layers.Clear();
        ContactRecorder.Notes.Clear();
    }

    [Fact]
    public void A_post_with_its_pivot_at_the_feet_falls_over_and_sleeps()
    {
        Yard.Ground(20, 1f);
        RigidBody post = Yard.Place<BoxCollider>("Post", new Vector3(0.2f, 0.02f, 0.3f), null, box =>
        {
            // The box spans 0 to 2 m above the pivot, so its centre of mass is 1 m away from the
            // transform's position. The simulation turns it round the one while the test reads the
            // other.
            box.Center = new Vector3(0f, 1f, 0f);
            box.Size = new Vector3(0.2f, 2f, 0.2f);
        }).WithBody(mass: 20f);
        // The push acts at the top of the post, 1 m above its centre, so it tips the post over
        // instead of only sliding it.
        post.AddImpulse(new Vector3(20f, 0f, 0f), new Vector3(0.2f, 2f, 0.3f));
        _test.Run(300);

        Assert.True(post.IsAsleep);
        Assert.InRange(post.Transform.Up.Y, -0.02f, 0.02f);
        // Lying down, the pivot is in the middle of the 0.2 m thick end, so it rests just under
        // 0.1 m above the ground.
        Assert.InRange(post.Transform.Position.Y, 0.08f, 0.1f);
    }

    [Fact]
    public void A_lift_carries_what_lies_on_it_and_a_body_rides_along_with_its_parts()
    {
        RigidBody lift = Yard.Box("Lift", Vector3.Zero, new Vector3(4f, 0.4f, 4f)).WithBody(isKinematic: true);
        // 0.7 m is half the lift's height plus half the crate's, 0.2 + 0.5, so the crate starts
        // out touching the deck and doesn't drop onto it.
        RigidBody crate = Yard.Box("Crate", new Vector3(1f, 0.7f, 0f), Vector3.One).WithBody(mass: 30f);
        BoxCollider rail = Yard.Box("Rail", new Vector3(0f, 0.5f, 1.9f), new Vector3(4f, 1f, 0.2f), parent: lift.Entity);
        _test.Run(20);
        for (int i = 0; i < 150; i++)
        {
            // The lift is moved by its transform alone, and the crate can only follow by friction.
            // In the last round, i = 149, the lift is 4.47 m along and 2.98 m up.
            lift.Transform.SetPose(new Vector3(i * 0.03f, i * 0.02f, 0f), Angles.ToRotation(0f, i * 0.4f, 0f));
            _test.Run();
        }

        Vector3 onLift = lift.Transform.PointToLocal(crate.Transform.Position);
        // Measured in the lift's own space, the crate must still lie where it was put, however far
        // the lift has moved and turned.
        Assert.True(Vector3.Distance(new Vector3(1f, 0.69f, 0f), onLift) < 0.1f, $"{onLift}");
        Assert.Same(lift, rail.Body);
        // The line runs 0.5 m above the lift's middle, over the deck and past the crate, which
        // begins at about x = 0.5. A rail that hadn't come along would be missed.
        Assert.True(Physics.LineCast(lift.Transform.PointToWorld(new(0.2f, 0.5f, 0f)), rail.Transform.Position, out CastHit hit));
        // The hit tells both: the collider that was met belongs to the rail, the entity of the hit
        // is that of the body carrying it.
        Assert.Equal(("Rail", "Lift"), (hit.Collider.Entity.Name, hit.Entity.Name));
    }

    [Fact]
    public void Pushes_change_the_motion_at_once_and_frozen_axes_hold()
    {
        RigidBody free = Ball("Free", Vector3.Zero);
        RigidBody held = Ball("Held", new Vector3(5f, 0f, 0f));
        held.Frozen = FrozenAxes.MoveX | FrozenAxes.Turn;
        free.AddImpulse(new Vector3(4f, 0f, 0f));
        // Applied 0.5 m off the centre, so it would also spin the ball if turning weren't frozen.
        // Its X part must be lost, its Y part kept.
        held.AddImpulse(new Vector3(4f, 2f, 0f), new Vector3(5f, 0f, 0.5f));
        // 4 / 2 kg gives 2 m/s, and no step has run yet.
        Assert.Equal(new Vector3(2f, 0f, 0f), free.Velocity);
        for (int i = 0; i < 50; i++)
        {
            free.AddForce(new Vector3(0f, 2f, 0f));
            _test.Run();
        }

        // A force of 2 on 2 kg for 50 steps, which is 1 s, adds 1 m/s upwards and leaves the 2 m/s
        // of the impulse alone.
        Assert.True(Vector3.Distance(new Vector3(2f, 1f, 0f), free.Velocity) < 0.01f);
        // Of the impulse only 2 / 2 kg = 1 m/s upwards is left, which makes 1 m in the same
        // second.
        Assert.True(Vector3.Distance(new Vector3(5f, 1f, 0f), held.Transform.Position) < 0.01f);
        Assert.Equal(Quaternion.Identity, held.Transform.Rotation);
    }

    [Fact]
    public void An_explosion_throws_away_and_up_what_is_near_and_wakes_it()
    {
        RigidBody near = Ball("Near", new Vector3(2f, 0f, 0f));
        RigidBody far = Ball("Far", new Vector3(9f, 0f, 0f));
        // Nothing moves the balls, so 80 steps are enough for them to fall asleep. Without this
        // the test couldn't show that the explosion wakes one.
        _test.Run(80);
        Assert.True(near.IsAsleep);

        near.AddExplosion(10f, Vector3.Zero, 5f, lift: 1f);
        far.AddExplosion(10f, Vector3.Zero, 5f, lift: 1f);
        _test.Run();

        Assert.True(near.Velocity.X > 1f && near.Velocity.Y > 0.5f);
        // At 9 m this ball is outside the radius of 5 m, so it mustn't get even a trace of the
        // push.
        Assert.Equal(Vector3.Zero, far.Velocity);
    }

    [Fact]
    public void Contacts_are_told_once_for_a_pair_with_the_speed_of_the_impact()
    {
        Yard.Ground(20, 0.5f).Entity.Add<ContactRecorder>();
        RigidBody box = Yard.Box("Box", new Vector3(0f, 3f, 0f), Vector3.One).WithBody();
        ContactRecorder recorder = box.Entity.Add<ContactRecorder>();
        _test.Run(120);

        // Each side notes the contact once, though the box goes on lying there for the rest of the
        // 120 steps.
        Assert.Equal("Ground*Box Box*Ground", ContactRecorder.TakeNotes());
        // The box falls 2.5 m until its lower side is at the ground, which gives about 7 m/s. A
        // speed read after the impact was resolved would be near zero.
        Assert.InRange(recorder.Last.RelativeVelocity.Y, -7.2f, -6.5f);
        Assert.Equal(1f, recorder.Last.Normal.Y, 2);
        Assert.InRange(recorder.Last.Point.Y, -0.2f, 0.1f);
    }

    [Fact]
    public void An_interpolated_body_moves_evenly_at_any_frame_rate()
    {
        RigidBody ball = Ball("Ball", Vector3.Zero, interpolate: true);
        ball.Velocity = new Vector3(5f, 0f, 0f);
        // Frames of 0.007 s are shorter than a step, so many of them have none. The first ten give
        // the interpolation steps to work between before anything is measured.
        _test.Run(10, 0.007f);
        for (int i = 0; i < 40; i++)
        {
            float before = ball.Transform.Position.X;
            _test.Run(1, 0.007f);
            // 5 m/s for 0.007 s is 0.035 m, in frames with a step as well as in those without.
            Assert.Equal(0.035f, ball.Transform.Position.X - before, 4);
        }

        // A jump set from outside must win over the interpolation, which would otherwise draw the
        // ball back towards its old poses.
        ball.Transform.Position = new Vector3(0f, 50f, 0f);
        _test.Run(3, 0.02f);
        Assert.Equal(50f, ball.Transform.Position.Y, 3);
    }

    /// <summary>A hand moves it in each frame, and at 60 frames a second each sixth has no step.</summary>
    [Fact]
    public void What_is_let_go_between_two_steps_flies_as_it_was_thrown()
    {
        RigidBody stone = Ball("Stone", Vector3.Zero);
        stone.IsKinematic = true;
        stone.Transform.Position = new Vector3(0f, 0f, 0.1f);
        Assert.True(Physics.RayCast(new Vector3(0f, 5f, 0.1f), -Vector3.UnitY, 9f, out _));
        stone.IsKinematic = false;
        stone.Velocity = new Vector3(0f, 0f, 10f);
        _test.Run(10);
        // From z = 0.1, ten steps of 0.02 s at 10 m/s add 2 m. The last move by hand must neither
        // be lost nor added to the speed.
        Assert.Equal(2.1f, stone.Transform.Position.Z, 0.1f);
    }

    [Fact]
    public void A_change_of_form_kind_or_parent_takes_effect_at_once()
    {
        RigidBody body = Ball("Ball", Vector3.Zero);
        BoxCollider part = Yard.Box("Part", new Vector3(0f, 2f, 0f), Vector3.One);
        part.Transform.SetParent(body.Transform);
        Assert.Same(body, part.Body);
        body.IsKinematic = true;
        body.Transform.Position = new Vector3(0f, 10f, 0f);
        // The part was 2 m above the ball when it was attached, so moving the ball to 10 m takes
        // it to 12 m. The ray must find it there before any step has run.
        Assert.True(Physics.RayCast(new Vector3(-9f, 12f, 0f), Vector3.UnitX, 20f, out CastHit hit) && hit.Collider == part);

        part.Transform.SetParent(null);
        body.IsKinematic = false;
        body.UseGravity = true;
        _test.Run(50);
        Assert.Null(part.Body);
        // Without a parent the part belongs to no body and stays at 12 m, while the ball falls by
        // about 4.9 m in 1 s.
        Assert.Equal(12f, part.Transform.Position.Y, 4);
        Assert.True(body.Transform.Position.Y < 6f);

        body.Entity.SetActive(false);
        _test.Run();
        body.Entity.SetActive(true);
        _test.Run(5);
        Vector3 place = body.Transform.Position;
        // After being switched off and on again, the ball must still be found by rays and lead to
        // the same body.
        Assert.True(Physics.RayCast(place - new Vector3(9f, 0f, 0f), Vector3.UnitX, 20f, out hit) && hit.Collider.Body == body);
        Objects.DestroyNow(body);
        // Only the body component is gone. Its collider stays in the world and is still hit, now
        // without a body.
        Assert.True(Physics.RayCast(place - new Vector3(9f, 0f, 0f), Vector3.UnitX, 20f, out hit) && hit.Collider.Body is null);
    }

    /// <summary>The simulation goes through all pairs at each step, and a wall round a land would be in thousands.</summary>
    [Fact]
    public void Only_what_can_collide_is_paired()
    {
        Yard.Ground(40, 1f);
        Yard.Box("Wall", Vector3.Zero, new Vector3(40f, 40f, 40f));
        Yard.Box("Volume", Vector3.Zero, new Vector3(40f, 40f, 40f), isTrigger: true).WithBody(isKinematic: true);
        _test.Run(2);
        (_, int pairs) = _test.World.GetSystem<PhysicsWorld>().Simulation.DynamicTree.HashSetInfo;
        Assert.Equal(0, pairs);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// The entity is switched off while the body is added and set up, so it becomes active with its
    /// final mass, gravity and interpolation instead of changing them afterwards.
    /// </summary>
    private static RigidBody Ball(string name, Vector3 position, bool interpolate = false)
    {
        Entity entity = Yard.Sphere(name, position, 0.5f).Entity;
        entity.SetActive(false);
        var body = entity.Add<RigidBody>();
        body.UseGravity = false;
        body.Mass = 2f;
        body.IsInterpolated = interpolate;
        entity.SetActive(true);
        return body;
    }
}
