/*
 * Checks how animated figures of the shipped content behave in physics, both while the animation
 * drives their limbs and after the simulation has taken over. Each test runs in a fresh world with
 * the yard loaded, places a copy of a template and finds its limbs as the rigid bodies below the
 * figure's root. A limb follows the animation while it is kinematic, and falls once that is
 * switched off and the animator is gone or disabled. The tests step the world by hand, so whatever
 * they read belongs to the last step run.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>People and wolves in the test yard: their limbs are hit where the animation has them, and fall when they let go.</summary>
public sealed class LimbTests : IDisposable
{
    private static readonly Vector3 s_level = new(-20f, 0f, -20f);

    private readonly ShippedWorld _test = new();

    public LimbTests()
    {
        _test.World.Scenes.Load("TestYard");
        _test.Run();
    }

    /// <summary>
    /// Two templates in five situations make ten cases. The last two numbers are the running speed
    /// and the strength of the blast.
    /// </summary>
    public static TheoryData<string, string, Vector3, float, float> Falls
    {
        get
        {
            var falls = new TheoryData<string, string, Vector3, float, float>();
            foreach (string body in new[] { "People/Tomas", "Beasts/Wolf" })
            {
                falls.Add(body, "shot where it stands", s_level, 0f, 0f);
                falls.Add(body, "running", s_level, 5f, 0f);
                falls.Add(body, "on a slope", new Vector3(3f, 1.65f, -34f), 0f, 0f);
                falls.Add(body, "on stairs", new Vector3(2.2f, 1.6f, -19f), 0f, 0f);
                falls.Add(body, "thrown by a blast", s_level, 0f, 9f);
            }

            return falls;
        }
    }

    [Theory]
    [MemberData(nameof(Falls))]
    public void A_body_falls_without_a_jump_and_comes_to_rest(string template, string how, Vector3 place, float speed, float blast)
    {
        Animator body = Place(template, place);
        // The two templates name the animation parameter for their speed differently, so the
        // template's path decides which one is set.
        body.SetFloat(template.StartsWith("People") ? "Forward" : "Speed", speed);
        for (int i = 0; i < 40; i++)
        {
            // Moves the root by the distance that the speed covers in one step of 0.02 s, 0.1 m at
            // 5 m/s, so the limbs have a real motion to pass on when they are let go.
            body.Transform.Position += body.Transform.Forward * (speed * 0.02f);
            _test.Run();
        }

        RigidBody[] limbs = FindLimbs(body);
        // Has to be read before the limbs are let go, as the check for a jump compares the first
        // free step with this last animated pose.
        Vector3[] before = limbs.Select(limb => limb.Transform.Position).ToArray();
        LetGo(body);
        float mass = limbs.Sum(limb => limb.Mass);
        // Total momentum divided by total mass is the speed of the figure as a whole. Single limbs
        // may swing faster or slower, but the sum must keep the running speed to within 0.6 m/s.
        Vector3 momentum = limbs.Aggregate(Vector3.Zero, (sum, limb) => sum + (limb.Velocity * limb.Mass));
        Assert.Equal(speed, Vector3.Dot(momentum, body.Transform.Forward) / mass, 0.6f);
        foreach (RigidBody limb in limbs)
        {
            // The strength grows with the limb's mass, so heavy and light limbs are pushed in
            // proportion and the figure isn't torn at its joints by the difference.
            limb.AddExplosion(limb.Mass * blast, place + new Vector3(0.8f, 0.1f, 0.3f), 4f, 0.4f);
        }

        _test.Run();
        float farthest = limbs.Select((limb, i) => Vector3.Distance(limb.Transform.Position, before[i])).Max();
        // The allowance grows with the motion: 0.05 m when standing, 0.25 m when running at 5 and
        // 0.41 m for a blast of 9. A limb that snaps to another pose as it is let go goes beyond
        // it.
        Assert.InRange(farthest, 0f, 0.05f + ((speed + blast) * 0.04f));
        int frames = 0;
        while (!limbs.All(limb => limb.IsAsleep))
        {
            // 300 steps of 0.02 s are the 6 s of the message. The count also ends the loop if a
            // limb never falls asleep.
            Assert.True(++frames < 300, $"{how}: still moves after 6 s: {limbs.Max(limb => limb.Velocity.Length())} m/s");
            _test.Run();
        }

        Assert.All(limbs, limb => Assert.True(HasGroundBelow(limb), $"{how}: {limb.Entity.Name} has sunk in"));
    }

    [Fact]
    public void Limbs_are_hit_where_they_are_now_and_meet_nothing_else()
    {
        Animator body = Place("People/Tomas", s_level);
        body.SetFloat("Forward", 1.5f);
        // Reaches 15 m to each side, so the figure and the ball stay inside for the whole test and
        // any note comes from how they are treated, not from crossing the border.
        BoxCollider volume = Yard.Box("Volume", s_level, new Vector3(30f, 6f, 30f), isTrigger: true);
        volume.Entity.Layer = Layers.Find("IgnoreRaycast");
        volume.Entity.Add<ContactRecorder>();
        // The list is static and may still hold notes of an earlier test.
        ContactRecorder.Notes.Clear();
        RigidBody ball = Yard.Sphere("Ball", s_level + new Vector3(-3f, 1.2f, 0f), 0.2f).WithBody();
        ball.UseGravity = false;
        // At 6 m/s the ball covers about 6 m in the 50 steps, from 3 m on one side of the place to
        // 3 m on the other. Without gravity, only a collision could change its speed much.
        ball.Velocity = new Vector3(6f, 0f, 0f);
        for (int i = 0; i < 50; i++)
        {
            body.Transform.Position += body.Transform.Forward * 0.03f;
            _test.Run();
            foreach (string name in new[] { "head", "chest", "shinL" })
            {
                Transform bone = body.FindBone(name)!;
                // The aim is shifted along the bone's own up axis, 0.2 m back for the shin and
                // 0.12 m on for the others, so it turns with the pose of this very frame.
                Vector3 place = bone.Position + (bone.Up * (name == "shinL" ? -0.2f : 0.12f));
                Vector3 from = place + new Vector3(0f, 0f, 1f);
                // The ray starts 1 m beside the aim and is just long enough to reach it, so a
                // collider left behind by the animation is missed or another limb is hit.
                Assert.True(Physics.RayCast(from, place - from, 1f, out CastHit hit) && hit.Collider.Entity.Name == name, $"{name} at {i}");
                // The closest point is asked of the collider itself, so this shows that it agrees
                // with the ray about where the limb is.
                Assert.InRange(Vector3.Distance(hit.Collider.ClosestPoint(from), hit.Point), 0f, 0.15f);
            }
        }

        Assert.Equal(6f, ball.Velocity.X, 0.5f);
        string notes = ContactRecorder.TakeNotes();
        // The ball has a free body and is noted, while the animated chest stays silent although it
        // is inside, too.
        Assert.True(notes.Contains("Volume+Ball") && !notes.Contains("chest"), notes);
        Vector3 chest = body.FindBone("chest")!.Position;
        // The same spot is asked twice with different layer masks: nothing is found on Default,
        // but at least four limbs on Friendly.
        Assert.False(Physics.SphereCast(chest + Vector3.UnitX, 0.1f, -Vector3.UnitX, 2f, out _, 1 << Layers.Find("Default")));
        Assert.True(Physics.OverlapSphere(chest, 0.5f, new Collider[20], 1 << Layers.Find("Friendly")) >= 4);

        LetGo(body);
        _test.Run();
        // The chest didn't move into the volume, it only became a free body there, and one step is
        // enough for the volume to hear of it.
        Assert.Contains("Volume+chest", ContactRecorder.TakeNotes());
    }

    /// <summary>Also the second time, when what held the limbs before is used again.</summary>
    [Fact]
    public void Who_gives_way_for_a_moment_comes_back_to_the_same_stance()
    {
        Animator body = Place("People/Tomas", s_level);
        _test.Run(20);
        RigidBody[] limbs = FindLimbs(body);
        List<BodyJoint> joints = body.Entity.GetAllInChildren<BodyJoint>();
        foreach (BodyJoint joint in joints)
        {
            // Infinite limits let the limbs twist and swing freely, so each joint only keeps its
            // two anchors together. That is what the gap is measured for below.
            joint.LowTwist = float.NegativeInfinity;
            joint.HighTwist = joint.Swing1 = joint.Swing2 = float.PositiveInfinity;
        }

        for (int time = 0; time < 2; time++)
        {
            (Vector3 Position, Quaternion Rotation)[] stance =
                limbs.Select(limb => (limb.Transform.Position, limb.Transform.Rotation)).ToArray();
            // The animator is disabled before the limbs are freed, so that it doesn't work against
            // the simulation while they move.
            body.ComponentEnabled = false;
            foreach (RigidBody limb in limbs)
            {
                limb.IsKinematic = false;
                limb.UseGravity = false;
                limb.Drag = limb.AngularDrag = 4f;
            }

            // Only the chest is pushed. More than five limbs must then have moved by over 5 cm,
            // which shows that the joints pull the others along.
            limbs.First(limb => limb.Entity.Name == "chest").AddImpulse(new Vector3(0f, 0f, -60f));
            _test.Run(30);
            Assert.True(limbs.Where((limb, i) => Vector3.Distance(limb.Transform.Position, stance[i].Position) > 0.05f).Count() > 5);
            Assert.All(joints, joint => Assert.InRange(joint.Gap.Length(), 0f, 0.05f));

            for (int i = 0; i < limbs.Length; i++)
            {
                // The limb is made kinematic before it is posed, so the simulation no longer moves
                // it. The index fits because the stance was read from the same array.
                limbs[i].IsKinematic = true;
                limbs[i].Transform.SetPose(stance[i].Position, stance[i].Rotation);
            }

            _test.Run(5);
            body.ComponentEnabled = true;
            _test.Run();
            Assert.All(limbs, (limb, i) => Assert.Equal(0f, Vector3.Distance(limb.Transform.Position, stance[i].Position), 0.02f));
            Vector3 chest = body.FindBone("chest")!.Position;
            // Being back in place isn't enough: the collider that the ray meets must be one driven
            // by the animation again.
            Assert.True(Physics.RayCast(chest + Vector3.UnitX, -Vector3.UnitX, 2f, out CastHit hit) && hit.Collider.IsAnimated);
        }
    }

    [Fact]
    public void What_a_hand_holds_is_a_body_of_its_own_once_it_is_dropped()
    {
        Animator body = Place("People/Tomas", s_level);
        RigidBody tool = Yard.Box("Tool", s_level, new Vector3(0.1f), parent: body.FindBone("handR")!.Entity).WithBody(isKinematic: true);
        tool.Transform.Position = s_level + new Vector3(1f, 1f, 0f);
        _test.Run(10);
        // While it hangs on the hand, the kinematic tool has no simulated body of its own. It
        // needs one as soon as it is detached and no longer kinematic.
        Assert.Null(tool.Simulated);
        tool.Transform.SetParent(null);
        tool.IsKinematic = false;
        _test.Run(60);
        // Half of the tool's 0.1 m edge: it has fallen from about 1 m and lies flat on the ground.
        Assert.Equal(0.05f, tool.Transform.Position.Y, 0.02f);
    }

    public void Dispose() => _test.Dispose();

    private static Animator Place(string template, Vector3 place)
    {
        return Assets.Load<Entity>(template)!.Copy(place, Quaternion.Identity).Get<Animator>()!;
    }

    /// <summary>
    /// Leaves out a body on the root entity itself, which belongs to the figure as a whole and is
    /// no limb.
    /// </summary>
    private static RigidBody[] FindLimbs(Animator body)
    {
        return body.Entity.GetAllInChildren<RigidBody>().Where(limb => limb.Entity != body.Entity).ToArray();
    }

    /// <summary>
    /// Takes all bodies, also one on the root, unlike the search for limbs. Removing the animator
    /// ends its hold on the pose, so the figure can't be animated again afterwards.
    /// </summary>
    private static void LetGo(Animator body)
    {
        body.Entity.GetAllInChildren<RigidBody>().ForEach(limb => limb.IsKinematic = false);
        Objects.Destroy(body);
    }

    /// <summary>Nothing but the ground may be within a limb's middle.</summary>
    private static bool HasGroundBelow(RigidBody limb)
    {
        // A limb that has sunk through the ground finds nothing below it. The mask keeps to the
        // Default layer, so a limb of another layer lying underneath doesn't pass for ground.
        return Physics.RayCast(limb.CenterOfMass, -Vector3.UnitY, 2f, out _, 1 << Layers.Find("Default"));
    }
}
