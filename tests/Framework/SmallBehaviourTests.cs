/*
 * Covers small components and helpers, each in a tiny scene of its own: signs and wheels, anchors
 * and followers, thrown debris, sound pitch and line of sight. The pattern is to build entities,
 * let the test world run some frames where the behaviour needs them, and read transforms, bodies
 * or sources. Each test has a fresh world, which Dispose ends.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class SmallBehaviourTests : IDisposable
{
    private readonly TestWorld _test = new();

    [Fact]
    public void Signs_turn_and_face_the_camera_upright()
    {
        var camera = new Entity("Camera") { Tag = "MainCamera" };
        // The tag sits on the parent and the camera component, switched off, on its child. The
        // sign follows the angles of the tagged entity.
        new Entity("Eye", camera).Add<Camera>().ComponentEnabled = false;
        camera.Transform.EulerAngles = new Vector3(10f, 60f, 20f);
        var sign = new Entity("Sign");
        var wheel = new Entity("Wheel");
        sign.Add<zt_Billboard>();
        wheel.Add<zt_Spin>();

        // Four frames of 0.125 seconds make half a second, in which the wheel turns 45 degrees,
        // that is 90 a second.
        _test.Run(4, 0.125f);

        // Pitch and yaw are taken over, but the roll of 20 is dropped to keep the sign upright.
        Assert.True(Vector3.Distance(new Vector3(10f, 60f, 0f), sign.Transform.EulerAngles) < 0.01f, $"{sign.Transform.EulerAngles}");
        Assert.Equal(45f, wheel.Transform.EulerAngles.Y, 2);
    }

    [Fact]
    public void Places_are_handed_on_as_long_as_there_is_a_target()
    {
        UpdateManager.Init();
        var leader = new Entity("Leader");
        var carried = new Entity("Carried");
        var shadow = new Entity("Shadow");
        leader.Add<ObjectAnchor>().target = carried.Transform;
        TransformFollower follower = shadow.Add<TransformFollower>();
        follower.target = carried.Transform;
        leader.Transform.SetPose(new Vector3(1f, 2f, 3f), Angles.ToRotation(0f, 90f, 0f));

        _test.Run();
        // The anchor pushes position and rotation to its target, while the follower pulls only the
        // position from its own. Both links of the chain are done within one frame.
        Assert.Equal((new Vector3(1f, 2f, 3f), leader.Transform.Rotation), (carried.Transform.Position, carried.Transform.Rotation));
        Assert.Equal((new Vector3(1f, 2f, 3f), Quaternion.Identity), (shadow.Transform.Position, shadow.Transform.Rotation));

        Objects.DestroyNow(carried);
        _test.Run(2);
        // Without a target the follower removes itself, but leaves its entity alive.
        Assert.True(follower == null && shadow != null);
    }

    [Fact]
    public void Debris_is_thrown_each_time_it_appears()
    {
        var shell = new Entity("Shell");
        // Switched off while it is put together, so that the body is there when the impulse comes
        // with SetActive.
        shell.SetActive(false);
        shell.Add<zt_RigidbodyImpulse>();
        shell.Add<BoxCollider>();
        RigidBody body = shell.Add<RigidBody>();
        for (int i = 0; i < 2; i++)
        {
            shell.SetActive(true);
            // The speed is 5 in the second round as well. If pushes piled up on what was left from
            // before, it would be 10.
            Assert.Equal(5f, body.Velocity.Y, 3);
            Assert.NotEqual(Vector3.Zero, body.AngularVelocity);
            shell.SetActive(false);
        }
    }

    [Theory]
    [InlineData(1f, 1f, 0.5f, 0.5f)]
    [InlineData(2f, 2f, 0.5f, 1f)]
    [InlineData(2f, 2f, 1f, 2f)]
    public void The_pitch_of_sounds_follows_slow_motion(float lowest, float highest, float scale, float pitch)
    {
        AudioSource source = new Entity("Radio").Add<AudioSource>();
        zt_TimeUtility.TimeScale = scale;
        // An empty list of clips is accepted and plays nothing.
        zt_AudioUtility.PlayRandomSound(source, []);
        Assert.False(source.IsPlaying);

        // Equal limits take the chance out of the pitch, which is then multiplied by the time
        // scale: 2 at half speed gives 1. The clip of 22050 samples lasts half a second, so it is
        // still playing when checked.
        zt_AudioUtility.PlayRandomSound(source, [new AudioClip(new short[22050], 44100, 1)], new Vector2(lowest, highest));
        Assert.Equal((pitch, true), (source.Pitch, source.IsPlaying));
    }

    /// <summary>What stands between the eye and the target, and whether it is seen.</summary>
    [Theory]
    [InlineData("nothing", true)]
    [InlineData("the target itself", true)]
    [InlineData("a wall", false)]
    [InlineData("a wall on another layer", true)]
    public void A_target_is_seen_unless_something_else_is_in_the_way(string between, bool isSeen)
    {
        var target = new Entity("Target");
        target.Transform.Position = Vector3.UnitZ * 10f;
        if (between == "the target itself")
        {
            // A collider on a child of the target counts as the target itself and doesn't block
            // the view.
            new Entity("Shield", target).Add<BoxCollider>();
        }
        else if (between != "nothing")
        {
            BoxCollider wall = Yard.Box("Wall", Vector3.UnitZ * 5f, Vector3.One);
            // The wall stands half way in both cases; only its layer decides whether the mask of
            // the ray catches it.
            zt_Layer.Set(wall.Entity, between == "a wall" ? zt_Layer.Default : zt_Layer.Debris);
        }

        _test.Run();
        Assert.Equal(isSeen, zt_3DUtility.InLineOfSight(Vector3.Zero, target.Transform, Vector3.Zero, zt_Layer.Mask.BulletBlockers));
    }

    public void Dispose() => _test.Dispose();
}
