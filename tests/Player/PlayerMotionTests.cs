/*
 * Drives a player through a yard in simulated time and compares his place, speed, eyes and states
 * with worked figures. A test makes a PlayedYard, sets him down with Put (place and yaw, where 90
 * looks along +X), then passes time with Hold, which presses keys for that long, or Run, which
 * leaves the keys as they are. What is read right after Hold is still the state under the keys; a
 * Run in between lets him coast or settle first. The helpers at the end sample him through
 * callbacks while time passes and boil that down to one figure.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.SFX;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// The player in the test yard by his keys alone. The expected figures follow from the motor's rules and the template's
/// values, worked out step by step beforehand; they hold at every frame rate.
/// </summary>
public sealed class PlayerMotionTests
{
    /// <summary>What a step of input is worth in metres, all in all: acceleration by damping, at 30 steps a second.</summary>
    private const float WalkStep = 0.0635f;

    /// <summary>An input begins and ends at a frame, so one physics step more or less counts.</summary>
    private const float OneStep = 0.07f;

    [Theory]
    [InlineData(30f)]
    [InlineData(60f)]
    [InlineData(144f)]
    public void Walks_runs_crouches_and_jumps_as_far_as_the_rules_say(float framesPerSecond)
    {
        using var yard = new PlayedYard(framesPerSecond);
        yard.Put(-8f, 0f, -12f, 90f);
        yard.Hold(1f, Key.W);
        // The second without keys belongs to the way, as he coasts to a stop in it. 49.6 steps of
        // 0.0635 m make 3.15 m, so X ends near -4.85.
        yard.Run(1f);
        Assert.Equal(-8f + (49.6f * WalkStep), PlayedYard.Place.X, OneStep);

        yard.Put(-8f, 0f, -12f, 90f);
        yard.Hold(1f, Key.S);
        yard.Run(1f);
        // Backwards he gets 0.65 of the way: 2.05 m, to an X near -10.05.
        Assert.Equal(-8f - (49.6f * WalkStep * 0.65f), PlayedYard.Place.X, OneStep);

        yard.Put(-8f, 0f, -12f, 90f);
        yard.Hold(1.5f, Key.W, Key.LeftShift);
        // No Run comes before this, because without keys the damping would eat up the speed that
        // is to be read.
        Assert.Equal(5.47f, PlayedYard.Motor.Velocity.Length(), 0.03f);

        yard.Put(-8f, 0f, -12f, 90f);
        yard.Hold(1.5f, Key.W, Key.C);
        Assert.Equal(1.59f, PlayedYard.Motor.Velocity.Length(), 0.03f);
        Assert.Equal(0.83f, PlayedYard.Eyes.Transform.Position.Y, 0.05f);

        yard.Put(-8f, 0f, -12f, 90f);
        // A tap gives the low jump and a held key the high one. CheckJump waits another second
        // after the key, so the second jump starts from the ground.
        CheckJump(yard, 0.04f, 0.717f, 0.54f);
        CheckJump(yard, 1f, 1.064f, 0.84f);
    }

    [Theory]
    [InlineData(30f)]
    [InlineData(60f)]
    [InlineData(144f)]
    public void The_view_glides_between_the_physics_steps(float framesPerSecond)
    {
        using var yard = new PlayedYard(framesPerSecond);
        yard.Put(-8f, 0f, -12f, 90f);
        // 0.06 asks the slowest frame for 94 % of the fastest one's speed: with 3.2 m/s at best,
        // about 3.0 at worst. Eyes that moved with the 30 physics steps alone would stand still in
        // some frames at 144 a second and give 1.
        Assert.InRange(FindUnrest(yard, framesPerSecond, 1f, Key.W), 0f, 0.06f);

        // Along a wall that he runs against, and into a corner.
        yard.Put(8.5f, 0f, 4f, 70f);
        Assert.InRange(FindUnrest(yard, framesPerSecond, 1f, Key.W), 0f, 0.06f);
        yard.Put(15f, 0.1f, 3.5f, 140f);
        yard.Hold(2f, Key.W);
        // After 2 s he is wedged in; though he goes on pushing, the eyes may stray no more than 5
        // mm from here.
        Vector3 corner = PlayedYard.Eyes.Transform.Position;
        yard.Hold(0.5f, () => Assert.Equal(0f, Vector3.Distance(corner, PlayedYard.Eyes.Transform.Position), 0.005f), Key.W);

        // Up from a crouch: at most 7 m/s, reached and left in more than a frame.
        yard.Hold(1f, Key.C);
        float height = PlayedYard.Eyes.Transform.Position.Y;
        float speed = 0f;
        yard.Run(0.5f, () =>
        {
            float now = PlayedYard.Eyes.Transform.Position.Y;
            float rise = (now - height) * framesPerSecond;
            // Half of 7 m/s for a frame, so the full speed takes at least two frames to reach or
            // to lose.
            Assert.InRange(MathF.Abs(rise - speed), 0f, 3.5f);
            (height, speed) = (now, rise);
        });

        // Behind a crate that he pushes.
        Objects.FindByName("Crate 6")!.Transform.Position = new Vector3(-6.8f, 0.5f, -14f);
        yard.Put(-8f, 0f, -14f, 90f);
        Assert.InRange(FindUnrest(yard, framesPerSecond, 0.5f, Key.W), 0f, 0.35f);
        // Slower than a free walk of about 3 m/s, yet not stopped: this shows that he was pushing
        // the crate while the view was measured.
        Assert.InRange(PlayedYard.Motor.Velocity.Length(), 0.5f, 1.5f);

        // On the ferry nothing moves against him, not even where it turns.
        Transform ferry = Objects.FindByName("Ferry")!.Transform;
        // Setting his place anew for 0.1 s keeps him with the moving ferry; the second after it
        // lets him settle before the offset is taken.
        yard.Run(0.1f, () => PlayedYard.Motor.SetPosition(new Vector3(ferry.Position.X, 0.35f, ferry.Position.Z)));
        yard.Run(1f);
        // Measured from the ferry, its own motion drops out, so 2 mm of slack are enough for the
        // next 6 s.
        Vector3 seen = PlayedYard.Eyes.Transform.Position - ferry.Position;
        yard.Run(6f, () => Assert.Equal(0f, Vector3.Distance(seen, PlayedYard.Eyes.Transform.Position - ferry.Position), 0.002f));

        yard.Put(5.75f, 0f, -16f, 180f);
        yard.Hold(0.1f, Key.F);
        yard.Run(0.5f);
        // If he had missed the ladder, W would just walk him about, and the figure below would say
        // nothing about climbing.
        Assert.True(PlayedYard.Hub.Climb.Active);
        Assert.InRange(FindUnrest(yard, framesPerSecond, 0.5f, Key.W), 0f, 0.06f);
    }

    [Theory]
    [InlineData(30f)]
    [InlineData(60f)]
    [InlineData(144f)]
    public void The_view_glides_up_and_down_stairs(float framesPerSecond)
    {
        using var yard = new PlayedYard(framesPerSecond);
        foreach (Key pace in (Key[])[Key.LeftShift, Key.C])
        {
            // The pace key stays down for the way up and the way down. Letting it go at the end
            // keeps the next pace from starting with both keys.
            yard.Input.Press(pace, down: true);
            yard.Put(10.7f, 0.1f, 8.15f, 90f);
            Assert.InRange(FindJolt(yard, framesPerSecond), 0f, 1.6f);

            // Under the edge of the upper floor.
            yard.Put(16.3f, 3f, 8.15f, 270f);
            Assert.InRange(FindJolt(yard, framesPerSecond), 0f, 1.6f);
            yard.Input.Press(pace, down: false);
        }
    }

    [Fact]
    public void Falls_hurt_by_their_height_and_low_ceilings_knock_and_hold_down()
    {
        using var yard = new PlayedYard();
        // He walks off a height of 3 m. The range below stands for 2.13 to 3 m of counted fall
        // (0.16 / 0.075 and 0.225 / 0.075), and Single rules out a second landing.
        yard.Put(3.8f, 3f, -19f, 0f);
        yard.Hold(2f, Key.W);

        // 0.075 for each metre from where he lost the ground, which is after he has slid over the edge.
        Assert.InRange(Assert.Single(yard.Landings), 0.16f, 0.225f);

        // Below 1.9 m there is no room for a jump: it ends at once, and the next one has to wait for a second.
        yard.Put(-11.5f, 0f, -30f, 270f);
        yard.Hold(0.4f, Key.Space);
        Assert.Single(yard.Knocks);
        // The key goes down again within the second of waiting, so no jump may be running.
        yard.Hold(0.3f, Key.Space);
        Assert.False(PlayedYard.Hub.Jump.Active);

        yard.Hold(2f, Key.C, Key.W);
        yard.Hold(2.5f, Key.C, Key.W);
        // Crouched he makes 1.59 m/s: 4.5 s bring him about 7.2 m, from -11.5 to near -18.7.
        Assert.InRange(PlayedYard.Place.X, -20.9f, -18.1f);
        yard.Run(1f);
        // C has been up for a second, so it is the low ceiling that keeps him crouched, at half
        // his standing height.
        Assert.Equal((true, 0.9f), (PlayedYard.Hub.Crouch.Active, PlayedYard.Motor.CharacterController.Height));
        yard.Hold(3f, Key.W);
        yard.Run(1f);
        // Out from under the ceiling he gets up by himself, without another press of C.
        Assert.Equal((false, 1.8f), (PlayedYard.Hub.Crouch.Active, PlayedYard.Motor.CharacterController.Height));
    }

    /// <summary>Small bulbs are at his feet, and a great one of the same growth hangs over him.</summary>
    [Fact]
    public void Who_has_crawled_below_something_round_doesnt_stand_up_into_it()
    {
        using var yard = new PlayedYard();
        Assets.Load<Entity>("Props/EmberBulbs")!.Copy(new Vector3(-8f, 0f, -12f), Quaternion.Identity);
        // He crouches in the open first and is put below the bulb in that state; after that the
        // key is let go, and 2.5 s would be enough to rise.
        yard.Input.Press(Key.C, down: true);
        yard.Run(0.3f);
        yard.Put(-10.125f, 0f, -14.097f, 0f);
        yard.Input.Press(Key.C, down: false);
        yard.Run(2.5f);
        Assert.True(PlayedYard.Hub.Crouch.Active);
    }

    /// <summary>Between two of the great fingers stands one that reaches to his belt, and before it lies a stone.</summary>
    [Fact]
    public void What_is_too_low_to_be_seen_stops_shots_but_not_him()
    {
        using var yard = new PlayedYard();
        Assets.Load<Entity>("Props/EmberFingers")!.Copy(new Vector3(-8f, 0f, -12f), Quaternion.Identity);
        yard.Put(-5.1f, 0f, -8.3f, 211f);
        yard.Hold(1.5f, Key.W);
        // The way to the middle of the fingers is 4.7 m. Height is left out, and had he been held
        // up by the low finger or the stone, he would end farther off than 1.2 m.
        Assert.True(Vector2.Distance(new Vector2(PlayedYard.Place.X, PlayedYard.Place.Z), new Vector2(-8f, -12f)) < 1.2f);

        // The ray runs half a metre above the ground from Z -9.6 to -12.6, and what it hits must
        // carry the component that answers shots.
        Assert.True(Physics.RayCast(new Vector3(-5.9f, 0.5f, -9.6f), new Vector3(0f, 0f, -1f), 3f, out CastHit hit, zt_Layer.Mask.BulletBlockers));
        Assert.NotNull(hit.Collider.Entity.Get<SFXHitManager>());
    }

    [Fact]
    public void Who_stops_on_the_stairs_stands_there_and_can_go_on()
    {
        using var yard = new PlayedYard();
        yard.Put(10.7f, 0.1f, 8.15f, 90f);
        for (int i = 0; i < 4; i++)
        {
            yard.Hold(0.35f, Key.W);
            yard.Run(0.8f);
            Vector3 rest = PlayedYard.Place;
            // He has had 0.8 s to coast out, so whatever still moves him now would be a slide down
            // the steps.
            yard.Run(0.5f);
            Assert.Equal(0f, Vector3.Distance(rest, PlayedYard.Place), 0.01f);
        }

        // The four short walks have to add up to the whole flight; a step that he couldn't start
        // from would leave him below the upper floor.
        Assert.Equal(3.03f, PlayedYard.Place.Y, 0.01f);
    }

    [Fact]
    public void The_third_person_is_seen_from_behind_but_never_through_a_wall()
    {
        using var yard = new PlayedYard();
        yard.Put(-8f, 0f, -12f, 270f);
        PlayedYard.Hub.CameraToggle3rdPerson.Send();
        yard.Run(4f);
        // He looks along -X from -8, so the camera is 1.6 to 2.3 m behind him.
        Assert.InRange(PlayedYard.Eyes.Transform.Position.X, -6.4f, -5.7f);

        // The house is behind him now.
        yard.Put(9.4f, 0f, 5.5f, 270f);
        yard.Run(4f);
        // With the wall at his back the camera comes as near as 0.55 m or less, instead of
        // standing inside the house.
        Assert.InRange(PlayedYard.Eyes.Transform.Position.X, 9f, 9.95f);
        PlayedYard.Hub.CameraToggle3rdPerson.Send();
        yard.Run(0.1f);
        // Back in the first person the eyes are 0.1 m in front of his place, on the side he looks
        // to.
        Assert.Equal(9.3f, PlayedYard.Eyes.Transform.Position.X, 0.05f);
    }

    [Fact]
    public void The_speed_of_a_state_can_be_worked_out_without_walking()
    {
        using var yard = new PlayedYard();
        yard.Put(-8f, 0f, -12f, 90f);
        yard.Hold(1.5f, Key.W, Key.LeftShift);
        float running = PlayedYard.Motor.Velocity.Length();
        // The motor's figure is twice the speed that he reaches: 5.47 m/s measured make about
        // 10.94.
        Assert.Equal(running * 2f, PlayedYard.Motor.CalculateMaxSpeed("Run"), 0.05f);
        Assert.Equal(6.353f, PlayedYard.Motor.CalculateMaxSpeed(), 0.001f);

        // He has stayed as he was.
        yard.Run(0.1f);
        // Working out the run must not leave its values behind in the motor.
        Assert.Equal(0.18f, PlayedYard.Motor.MotorAcceleration);
        // An unknown state gives 0 and reports exactly one error; it doesn't throw.
        Assert.Equal(0f, PlayedYard.Motor.CalculateMaxSpeed("Dance"));
        Assert.Contains("Controller has no such state: 'Dance'.", Assert.Single(yard.TakeErrors()));
    }

    [Fact]
    public void Runs_from_the_first_step_and_no_more_when_the_key_was_let_go_in_a_window()
    {
        using var yard = new PlayedYard();
        yard.Put(-8f, 0f, -12f, 90f);
        // Shift comes before W, so the run has to begin with the first step and not with a press
        // of its own key while walking.
        yard.Input.Press(Key.LeftShift, down: true);
        yard.Run(0.2f);
        yard.Input.Press(Key.W, down: true);
        yard.Run(0.5f);
        Assert.True(PlayedYard.Hub.Run.Active);

        EventManager.Instance.LockInput(this);
        // The lock hides the release of Shift from him. W stays down throughout, so after the
        // unlock he must walk on at more than 2 m/s but no longer run.
        yard.Input.Press(Key.LeftShift, down: false);
        yard.Run(0.2f);
        Assert.Equal(0f, PlayedYard.Motor.Velocity.Length(), 0.01f);
        EventManager.Instance.UnlockInput(this);
        yard.Run(0.5f);
        Assert.Equal((false, true), (PlayedYard.Hub.Run.Active, PlayedYard.Motor.Velocity.Length() > 2f));
    }

    [Fact]
    public void A_run_that_the_stick_began_ends_with_it()
    {
        using var yard = new PlayedYard();
        yard.Put(-8f, 0f, -12f, 90f);
        yard.Input.MoveStick(AxisSource.LeftStickY, 1f);
        yard.Run(0.5f);
        Assert.True(PlayedYard.Hub.Run.Active);
        // The full stick has started the run without a key; half of it still walks, but must end
        // the run within 0.1 s.
        yard.Input.MoveStick(AxisSource.LeftStickY, 0.5f);
        yard.Run(0.1f);
        Assert.False(PlayedYard.Hub.Run.Active);
    }

    [Fact]
    public void The_zoom_closes_in_with_every_frame_and_ends_a_run()
    {
        using var yard = new PlayedYard(144f);
        new Entity("Items").Add<ItemDatabase>();
        yard.Run(1f);
        BagFixture.Wear(BagFixture.Carry("ServicePistol"));
        yard.Run(1f);
        yard.Put(-8f, 0f, -12f, 90f);
        yard.Input.Press(Key.LeftShift, down: true);
        yard.Hold(0.5f, Key.W);
        Assert.True(PlayedYard.Hub.Run.Active);

        yard.Hold(0.05f, Key.MouseRight);
        yard.Run(0.03f);
        // Taken when the zoom is already under way, so that the first comparison sees a narrowing
        // too. The 0.08 s after it are about 11 frames, and a single one without progress fails.
        float last = PlayedYard.Eyes.Camera.FieldOfView;
        yard.Run(0.08f, () =>
        {
            Assert.True(PlayedYard.Eyes.Camera.FieldOfView < last);
            last = PlayedYard.Eyes.Camera.FieldOfView;
        });
        yard.Run(0.2f);
        // Shift is still down here, so it is the zoom that ended the run.
        Assert.Equal((40f, false), (MathF.Round(PlayedYard.Eyes.Camera.FieldOfView, 2), PlayedYard.Hub.Run.Active));

        // The look is slow as long as it lasts, whatever else he does.
        FPInput hands = PlayedYard.Player.Entity.Get<FPInput>()!;
        yard.Hold(0.6f, Key.C);
        // Half of the usual 2.4. Crouching in between must not put the full value back while the
        // zoom lasts.
        Assert.Equal(1.2f, hands.MouseLookSensitivity.X, 0.001f);
        yard.Hold(0.05f, Key.MouseRight);
        yard.Run(0.4f);
        Assert.Equal((60f, 2.4f), (MathF.Round(PlayedYard.Eyes.Camera.FieldOfView, 2), hands.MouseLookSensitivity.X));
    }

    /// <summary>What shakes the view, and how far it must move it at least: metres downward, degrees of turn and roll.</summary>
    [Theory]
    [InlineData("bomb", 0.3f, 0f, 0.5f)]
    [InlineData("stomp", 0.05f, 0f, 0f)]
    [InlineData("fall", 0.3f, 0f, 0.3f)]
    [InlineData("knock", 0f, 0f, 0.5f)]
    [InlineData("tremor", 0f, 0.05f, 0f)]
    public void What_shakes_the_view_lets_it_come_to_rest(string cause, float down, float turn, float roll)
    {
        using var yard = new PlayedYard();
        yard.Put(-8f, 0f, -12f, 90f);
        FPCamera eyes = PlayedYard.Eyes;
        float height = eyes.Transform.Position.Y;
        Transform body = PlayedYard.Player.Transform;
        switch (cause)
        {
            case "bomb":
                zt_TargetEvent<float>.Send(body, "CameraBombShake", 0.1f);
                break;
            case "stomp":
                zt_TargetEvent<float>.Send(body, "CameraGroundStomp", 0.1f);
                break;
            case "fall":
                PlayedYard.Hub.FallImpact.Send(0.5f);
                break;
            case "knock":
                PlayedYard.Hub.HeadImpact.Send(0.1f);
                break;
            default:
                // Unlike the single pushes above, this goes on until it is set back to 0, which
                // happens before the wait for rest.
                eyes.ShakeSpeed = 20f;
                break;
        }

        (float Down, float Turn, float Roll) most = default;
        yard.Run(0.6f, () =>
        {
            // Starts from 0 and keeps the maximum, so a row's 0 asks for nothing: "knock" has to
            // show its roll alone.
            most.Down = MathF.Max(most.Down, height - eyes.Transform.Position.Y);
            most.Turn = MathF.Max(most.Turn, MathF.Abs(Angles.Difference(90f, eyes.Yaw)));
            most.Roll = MathF.Max(most.Roll, MathF.Abs(Angles.Difference(0f, eyes.Transform.EulerAngles.Z)));
        });
        Assert.True(most.Down >= down && most.Turn >= turn && most.Roll >= roll, $"{cause}: {most}");

        eyes.ShakeSpeed = 0f;
        yard.Run(3f);
        Assert.Equal(height, eyes.Transform.Position.Y, 0.002f);
        Assert.Equal(0f, Angles.Difference(0f, eyes.Transform.EulerAngles.Z), 0.02f);
    }

    [Fact]
    public void Nothing_moves_while_time_stands_still()
    {
        using var yard = new PlayedYard();
        yard.Put(-8f, 0f, -12f, 90f);
        Vector3 place = PlayedYard.Place;
        Time.Scale = 0f;
        // The force and the keys come while the time scale is 0. Once it is 1 again, none of them
        // may have been stored up and move him by more than 1 mm.
        PlayedYard.Motor.AddForce(Vector3.UnitX);
        yard.Hold(0.2f, Key.Space, Key.W);
        Time.Scale = 1f;
        yard.Run(0.5f);
        Assert.Equal(0f, Vector3.Distance(place, PlayedYard.Place), 0.001f);
    }

    /// <summary>
    /// Jumps once from where he stands and checks the height gained and the time from the press to
    /// the last frame in the air.
    /// </summary>
    private static void CheckJump(PlayedYard yard, float held, float height, float seconds)
    {
        float ground = PlayedYard.Place.Y;
        float highest = ground;
        double start = Time.Now;
        double end = start;
        void Look()
        {
            highest = MathF.Max(highest, PlayedYard.Place.Y);
            // Moves on as long as he is more than 1 cm above the ground, so it stops at the
            // landing. If he never left the ground it would equal the start and give 0 s.
            end = PlayedYard.Place.Y > ground + 0.01f ? Time.Now : end;
        }

        yard.Hold(held, Look, Key.Space);
        yard.Run(1f, Look);
        Assert.Equal(height, highest - ground, 0.02f);
        Assert.Equal(seconds, (float)(end - start), 0.05f);
    }

    /// <summary>The greatest change of the eyes' velocity in a frame, in metres a second, on the whole way over the house's stairs.</summary>
    private static float FindJolt(PlayedYard yard, float framesPerSecond)
    {
        Vector3 last = PlayedYard.Eyes.Transform.Position;
        Vector3 velocity = Vector3.Zero;
        float jolt = 0f;
        int frames = 0;
        yard.Hold(4f, () =>
        {
            Vector3 now = PlayedYard.Eyes.Transform.Position;
            Vector3 former = velocity;
            (velocity, last) = ((now - last) * framesPerSecond, now);
            // He starts outside this range, so the jerk of setting off isn't counted. The velocity
            // is kept up outside it as well, so the first frame inside has a true predecessor.
            if (PlayedYard.Place.X is > 11f and < 15.8f)
            {
                jolt = MathF.Max(jolt, Vector3.Distance(velocity, former));
                frames++;
            }
        }, Key.W);
        // Guards against a figure from a way not walked: at 5.47 m/s the 4.8 m take 0.88 s, just
        // over the 0.8 s asked for, and he must have left the stairs by the end.
        Assert.True(frames > 0.8f * framesPerSecond && PlayedYard.Place.X is < 11f or > 15.8f);
        return jolt;
    }

    /// <summary>
    /// How much the speed of the eyes over ground changes from frame to frame at most, as a share of it, after a time to settle.
    /// </summary>
    private static float FindUnrest(PlayedYard yard, float framesPerSecond, float settle, params ReadOnlySpan<Key> keys)
    {
        // The keys are pressed here and not by Hold, so that settling and measuring share one
        // unbroken press.
        foreach (Key key in keys)
        {
            yard.Input.Press(key, down: true);
        }

        yard.Run(settle);
        Vector3 last = PlayedYard.Eyes.Transform.Position;
        float slowest = float.MaxValue;
        float fastest = 0f;
        yard.Run(0.5f, () =>
        {
            Vector3 now = PlayedYard.Eyes.Transform.Position;
            // Taken in all three dimensions, so climbing a ladder counts as well.
            float speed = Vector3.Distance(now, last) * framesPerSecond;
            (slowest, fastest, last) = (MathF.Min(slowest, speed), MathF.Max(fastest, speed), now);
        });
        foreach (Key key in keys)
        {
            yard.Input.Press(key, down: false);
        }

        // 3.0 and 3.1 m/s give 0.03. Eyes that never move give 0 / 0, which is not a number and
        // fails the range checks of the callers.
        return (fastest - slowest) / fastest;
    }
}
