/*
 * Plays an Animator on a small body of five bones and checks its states, fades, events, goals and
 * root motion. A test makes states with MakeState, joins them with MakeController, puts them on
 * entities with MakeBody and then moves time on with _test.Run. Run without a length takes frames
 * of 0.02 s, so 50 of them make one pass of the usual 1 s clip. CountingBehaviour.Open is static,
 * but keyed by animator.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class AnimatorTests : IDisposable
{
    /// <summary>
    /// The arrays run in step, and a parent is given by its index: thigh, shin and footR form a
    /// chain below root, and head hangs from root. The shin stands 0.02 forward and the foot 0.02
    /// back, so the leg is slightly bent at rest and the foot ends at height 0.
    /// </summary>
    private static readonly Skeleton s_body = new(
        ["root", "thigh", "shin", "footR", "head"], [-1, 0, 1, 2, 0],
        [Vector3.Zero, new(0f, 1f, 0f), new(0f, -0.5f, 0.02f), new(0f, -0.5f, -0.02f), new(0f, 1.5f, 0f)],
        Enumerable.Repeat(Quaternion.Identity, 5).ToArray());

    private readonly TestWorld _test = new();

    /// <summary>Frame lengths from a smooth run to a long stall: the shot at 0.3 of a pass of 1 s is fired once a pass.</summary>
    [Theory]
    [InlineData(0.01f, 1000, 10)]
    [InlineData(0.3f, 10, 3)]
    [InlineData(2f, 3, 6)]
    public void Events_fire_once_in_each_pass(float frame, int frames, int expected)
    {
        Animator animator = MakeBody(MakeController(MakeState(0.3f)));
        Recorder recorder = animator.Entity.Add<Recorder>();
        _test.Run(frames, frame);
        // Time counts on over the passes: ten frames of 0.3 s end at 3 and cross 0.3, 1.3 and 2.3,
        // while a single frame of 2 s has to fire two shots.
        Assert.Equal((expected, frame * frames), (recorder.Counted, MathF.Round(animator.GetState(0).Time, 2)));
    }

    [Fact]
    public void An_event_at_the_very_start_fires_on_entering()
    {
        Recorder recorder = MakeBody(MakeController(MakeState(0f))).Entity.Add<Recorder>();
        _test.Run(1, 0.1f);
        Assert.Equal(1, recorder.Counted);
    }

    /// <summary>Steps and shots come several times a second for everybody in sight.</summary>
    [Fact]
    public void Events_cost_no_memory()
    {
        StepTaker taker = MakeBody(MakeController(MakeState(0.3f))).Entity.Add<StepTaker>();
        // The first run gets whatever is made only once out of the way before the bytes are read.
        // Both runs together last 200 frames of 0.02 s, or four passes, hence the count of 4.
        _test.Run(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        _test.Run(100);
        Assert.Equal((0L, 4), (GC.GetAllocatedBytesForCurrentThread() - before, taker.Counted));
    }

    [Fact]
    public void Transitions_follow_conditions_and_use_up_only_their_own_trigger()
    {
        AnimatorState idle = MakeState(), fire = MakeState();
        idle.transitions.Add(new AnimatorTransition { to = "Fire", when = { "Fire", "Ammo > 0" }, fade = 0.1f });
        fire.transitions.Add(new AnimatorTransition { to = "Idle", after = 0.9f, fade = 0.1f });
        Animator animator = MakeBody(MakeController(("Idle", idle), ("Fire", fire)));

        animator.SetTrigger("Fire");
        _test.Run(2);
        // The trigger is set but Ammo is still 0, so the transition isn't taken and must leave the
        // trigger for later.
        Assert.True(animator.GetState(0).Is("Idle") && !animator.IsInTransition(0) && animator.GetBool("Fire"));

        animator.SetInt("Ammo", 3);
        _test.Run(2);
        Assert.True(animator.IsInTransition(0) && animator.GetNextState(0).Is("Fire") && !animator.GetBool("Fire"));
        _test.Run(10);
        Assert.True(animator.GetState(0).Is("Fire") && !animator.IsInTransition(0));
        // With these, 62 frames or 1.24 s have gone by since Ammo was set, enough for the wait
        // until 0.9 and the fade of 0.1. Idle then stays, as the trigger is used up.
        _test.Run(50);
        Assert.True(animator.GetState(0).Is("Idle"));
    }

    /// <summary>Hit while still reeling from the last blow.</summary>
    [Fact]
    public void A_state_may_begin_again_from_any_state_and_is_left_before()
    {
        AnimatorState idle = MakeState(), hit = MakeState();
        hit.behaviours.Add(new CountingBehaviour());
        AnimatorController controller = MakeController(("Idle", idle), ("Hit", hit));
        controller.layers[0].fromAny.Add(new AnimatorTransition { to = "Hit", when = { "Fire" }, again = true, fade = 0.1f });
        Animator animator = MakeBody(controller);
        animator.Play("Hit", from: 0.5f);
        Assert.Equal(0.5f, animator.GetState(0).Time);

        animator.SetTrigger("Fire");
        _test.Run(2);
        // The old pass would stand past 0.5, so 0.02 shows that the new one is current even before
        // its fade of 0.1 s is over. Open is 1 from two entries and one exit.
        Assert.Equal(("Hit", 0.02f, 1), (animator.GetState(0).Name, animator.GetState(0).Time, CountingBehaviour.Open[animator]));
    }

    /// <summary>
    /// A run of 3.1 s crosses 0.3, 1.3 and 2.3 but not 3.3. Of two frames of 1.5 s, the first
    /// crosses two of these and the second one. A clip that doesn't loop reaches its share once.
    /// </summary>
    [Theory]
    [InlineData(0.01f, 310, true, 3)]
    [InlineData(1.5f, 2, true, 3)]
    [InlineData(0.01f, 310, false, 1)]
    public void Something_happens_once_in_each_pass_at_its_share(float frame, int frames, bool loops, int expected)
    {
        var state = new AnimatorState { clip = MakeClip(1f, loops: loops), behaviours = { new OnceAPass() } };
        Animator animator = MakeBody(MakeController(state));
        StepTaker taker = animator.Entity.Add<StepTaker>();
        _test.Run(frames, frame);
        Assert.Equal(expected, taker.Counted);
    }

    /// <summary>The other file has its bones in another order, and one more.</summary>
    [Fact]
    public void Clips_of_other_files_find_their_bones_by_name_or_are_refused()
    {
        Quaternion nod = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 1f);
        var others = new Skeleton(
            ["root", "head", "jaw"], [-1, 0, 1], [default, new(0f, 1.4f, 0f), new(0f, 0f, 0.1f)], Enumerable.Repeat(Quaternion.Identity, 3).ToArray());
        // The turns lie picture after picture, three bones to each: places 1 and 4 are the head's,
        // which is bone 1 here but bone 4 in s_body. The jaw has no partner in the body.
        var clip = new AnimationClip(others, 1f, true, [default, nod, default, default, nod, default], [], [], default, 0f, []);
        Animator animator = MakeBody(MakeController(("Wait", MakeState()), ("Nod", new AnimatorState { clip = clip })));
        animator.Play("Nod");
        _test.Run();
        // The turn comes from the clip, but the height stays at the body's own 1.5 and doesn't
        // become the other file's 1.4.
        Assert.Equal((nod.X, 1.5f), (animator.FindBone("head")!.LocalRotation.X, animator.FindBone("head")!.LocalPosition.Y));

        // Here shin hangs straight from root, while the body has a thigh between them. The error
        // comes as soon as the body is made, though Swim is not the state it starts in.
        var wrong = new Skeleton(["root", "shin"], [-1, 0], new Vector3[2], new Quaternion[2]);
        clip = new AnimationClip(wrong, 1f, true, new Quaternion[4], [], [], default, 0f, []) { Name = "Swim" };
        AnimatorController controller = MakeController(("Wait", MakeState()), ("Swim", new AnimatorState { clip = clip }));
        Assert.Contains("'Swim'", Assert.Throws<InvalidOperationException>(() => MakeBody(controller)).Message);
    }

    [Fact]
    public void Every_enter_has_its_exit_in_any_play()
    {
        CountingBehaviour.Open.Clear();
        string[] names = ["A", "B", "C"];
        (string, AnimatorState)[] states = names.Select(name => (name, MakeState())).ToArray();
        foreach ((_, AnimatorState state) in states)
        {
            state.behaviours.Add(new CountingBehaviour());
        }

        Animator animator = MakeBody(MakeController(states));
        var random = new Random(5);
        for (int i = 0; i < 500; i++)
        {
            animator.CrossFade(names[random.Next(3)], random.Next(3) * 0.05f);
            _test.Run(random.Next(4));
            // During a fade both the old and the new state may be open. Missed exits would pile up
            // over the 500 rounds, and an exit too many would go below 1.
            Assert.InRange(CountingBehaviour.Open[animator], 1, animator.IsInTransition(0) ? 2 : 1);
        }
    }

    [Fact]
    public void Only_switching_the_entity_off_resets_and_it_calls_no_exit()
    {
        CountingBehaviour.Open.Clear();
        AnimatorState first = MakeState(), second = MakeState();
        second.behaviours.Add(new CountingBehaviour());
        Animator animator = MakeBody(MakeController(("First", first), ("Second", second)));
        animator.Play("Second");
        animator.SetInt("Ammo", 2);

        animator.ComponentEnabled = false;
        animator.ComponentEnabled = true;
        Assert.True(animator.GetState(0).Is("Second"));

        animator.Entity.SetActive(false);
        animator.Entity.SetActive(true);
        Assert.Equal(("First", 0, 1), (animator.GetState(0).Name, animator.GetInt("Ammo"), CountingBehaviour.Open[animator]));

        animator.Entity.SetActive(false);
        // Parameters are cleared on switching off and not on switching on, so a value set in
        // between is kept.
        animator.SetInt("Ammo", 3);
        animator.Entity.SetActive(true);
        Assert.Equal(3, animator.GetInt("Ammo"));
    }

    [Fact]
    public void A_fade_cut_short_before_the_first_picture_leaves_the_bones_whole()
    {
        Animator animator = MakeBody(MakeController(("A", MakeState()), ("B", MakeState())));
        animator.CrossFade("B", 0.2f);
        animator.CrossFade("A", 0.2f);
        _test.Run(1, 0f);
        Assert.Equal(1f, animator.FindBone("shin")!.Rotation.W, 3);
    }

    [Fact]
    public void States_that_switch_one_another_in_a_circle_end_with_an_error()
    {
        AnimatorState a = MakeState(), b = MakeState();
        a.behaviours.Add(new CountingBehaviour { Then = "B" });
        b.behaviours.Add(new CountingBehaviour { Then = "A" });
        // The first state is entered as soon as the controller is set, and each entry starts a
        // fade to the other, so the error has to come without a frame being run.
        MakeBody(MakeController(("A", a), ("B", b)));
        Assert.Contains("without end", string.Join(" ", _test.TakeErrors()));
    }

    [Fact]
    public void A_limb_reaches_its_goal_and_bends_towards_the_hint()
    {
        Animator animator = MakeBody(MakeController(MakeState()));
        _test.Run();
        Transform foot = animator.FindBone("footR")!;
        var goal = new Vector3(0.2f, 0.3f, 0.1f);
        // From the hip at (0, 1, 0) the goal is about 0.73 away and the leg is 1 long, so the knee
        // has to bend, and the hint far along Z says which way.
        LimbSolver.Reach(foot, goal, 1f, new Vector3(0f, 0.5f, 5f), 1f);

        Assert.True(Vector3.Distance(goal, foot.Position) < 0.002f, $"{foot.Position}");
        Assert.True(animator.FindBone("shin")!.Position.Z > 0.2f);
        Assert.True(Angles.Between(foot.Rotation, Quaternion.Identity) < 0.1f);
    }

    [Fact]
    public void Each_layer_that_asks_sets_goals_of_its_own_and_no_head_turns_backwards()
    {
        AnimatorController controller = MakeController(MakeState());
        controller.layers.Add(new AnimatorLayer { name = "Reach", asksForGoals = true, states = { ["Only"] = MakeState() } });
        Animator animator = MakeBody(controller);
        _test.Run();
        Reaching reaching = animator.Entity.Add<Reaching>();
        reaching.Foot = new Vector3(0.1f, 0.4f, 0.3f);
        reaching.LookAt = new Vector3(5f, 1.5f, 0.5f);
        _test.Run();
        Transform foot = animator.FindBone("footR")!, head = animator.FindBone("head")!;
        // Layer starts at 0, so 1 shows that the added layer asked, and that Body didn't ask after
        // it.
        Assert.Equal(1, reaching.Layer);
        Assert.True(Vector3.Distance(new Vector3(0.1f, 0.4f, 0.3f), foot.Position) < 0.002f, $"{foot.Position}");
        Assert.InRange(Angles.Between(head.Forward, Vector3.UnitX), 0f, 20f);

        reaching.LookAt = new Vector3(0.1f, 1.5f, -5f);
        _test.Run();
        // The point lies almost straight behind, yet the head stops at 60 to 80 degrees from the
        // front.
        Assert.InRange(Angles.Between(head.Forward, Vector3.UnitZ), 60f, 80f);
        Assert.True(head.Up.Y > 0.9f);
    }

    [Fact]
    public void A_body_that_nobody_sees_may_leave_its_bones_alone_but_still_moves_on()
    {
        Animator animator = MakeBody(MakeController(MakeState(0.3f)), typeof(SkinnedMeshRenderer), typeof(StepTaker));
        animator.RestsUnseen = true;
        // A bone moved by hand shows whether the animator writes it: it stays put while the body
        // rests, but the event at 0.3 is still counted.
        animator.FindBone("shin")!.LocalPosition = Vector3.UnitX;
        _test.Run(50);
        Assert.Equal((Vector3.UnitX, 1), (animator.FindBone("shin")!.LocalPosition, animator.Entity.Get<StepTaker>()!.Counted));

        animator.RestsUnseen = false;
        _test.Run();
        Assert.NotEqual(Vector3.UnitX, animator.FindBone("shin")!.LocalPosition);
    }

    [Fact]
    public void Steps_move_and_turn_the_body()
    {
        var strides = new AnimatorState { clip = MakeClip(1f, new Vector3(0f, 0f, 1.5f)) };
        Animator animator = MakeBody(MakeController(("Walk", strides)));
        animator.AppliesRootMotion = true;
        // Turned by 90 degrees the body faces along X, so the clip's 1.5 along Z becomes 1.5 along
        // X in 50 frames. Half a pass of the turning clip later adds 45 degrees, which makes 135.
        animator.Entity.Transform.EulerAngles = new Vector3(0f, 90f, 0f);
        _test.Run(50);
        Assert.True(Vector3.Distance(animator.Transform.Position, new Vector3(1.5f, 0f, 0f)) < 0.01f, $"{animator.Transform.Position}");

        animator.Controller = MakeController(new AnimatorState { clip = MakeClip(1f, default, MathF.PI / 2f) });
        _test.Run(25);
        Assert.Equal(135f, animator.Transform.EulerAngles.Y, 1);

        Animator other = MakeBody(MakeController(strides), typeof(StepTaker));
        _test.Run(50);
        Assert.Equal((Vector3.Zero, 1.5f), (other.Transform.Position, MathF.Round(other.Entity.Get<StepTaker>()!.Way.Z, 2)));
        Time.Scale = 0f;
        _test.Run();
        // With the clock stopped a frame has no length, and the velocity must still come out as
        // zero and not as a division by it.
        Assert.Equal(Vector3.Zero, animator.RootVelocity);
    }

    public void Dispose()
    {
        Recorder.Notes.Clear();
        _test.Dispose();
    }

    private static AnimationClip MakeClip(float length, Vector3 stride = default, float turn = 0f, bool loops = true, params ClipEvent[] events)
    {
        // Ten rotations are two pictures of the five bones.
        return new AnimationClip(s_body, length, loops, Enumerable.Repeat(Quaternion.Identity, 10).ToArray(), [], [], stride, turn, events);
    }

    /// <summary>
    /// An event time below 0 means no event. Any other calls Count by its name, on a component of
    /// the body.
    /// </summary>
    private static AnimatorState MakeState(float eventAt = -1f)
    {
        return new AnimatorState { clip = eventAt < 0f ? MakeClip(1f) : MakeClip(1f, default, 0f, true, new ClipEvent(eventAt, "Count", null)) };
    }

    private static AnimatorController MakeController(AnimatorState state) => MakeController(("Only", state));

    /// <summary>
    /// The tests count on the animator starting in the first state given. Two states of the same
    /// name throw in ToDictionary.
    /// </summary>
    private static AnimatorController MakeController(params (string Name, AnimatorState State)[] states)
    {
        return new AnimatorController
        {
            parameters = { ["Fire"] = ParameterKind.Trigger, ["Ammo"] = ParameterKind.Int },
            layers = { new AnimatorLayer { name = "Body", states = states.ToDictionary(state => state.Name, state => state.State) } },
        };
    }

    private static Animator MakeBody(AnimatorController controller, params Type[] others)
    {
        var body = new Entity("Body");
        var thigh = new Entity("thigh", new Entity("root", body));
        _ = new Entity("footR", new Entity("shin", thigh));
        _ = new Entity("head", thigh.Transform.Parent!.Entity);
        for (int bone = 0; bone < s_body.Count; bone++)
        {
            body.FindInChildren(s_body.Names[bone])!.Transform.LocalPosition = s_body.RestPositions[bone];
        }

        // The other components come before the Animator, and the controller last, because setting
        // it already enters the first state.
        Array.ForEach(others, other => body.Add(other));
        Animator animator = body.Add<Animator>();
        animator.Controller = controller;
        return animator;
    }
}
