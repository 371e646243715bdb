/*
 * Runs short scripts in a TestWorld and compares the notes that Recorder hooks leave in a shared
 * static list with an expected string. Make builds the recorders, a script from Rules changes
 * objects and runs frames, and Hooks_run_in_order takes the notes and compares them. The other
 * tests assert directly on destruction, errors, searches, copies, messages, events and poses.
 * Hooks of creation and enabling run inside the calls that cause them, while the rest need a frame
 * from Run.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The rules of life that everything else relies on, as lists of what happens.</summary>
public sealed class LifeTests : IDisposable
{
    private readonly TestWorld _test = new();

    public LifeTests()
    {
        // Notes of an earlier test would otherwise stand before those of the first script.
        Recorder.Notes.Clear();
    }

    /// <summary>
    /// Each row holds a name, a script and the notes it must leave, joined by spaces. Run() gives a
    /// frame with a physics step; Run(1, 0.001f) gives one too short for it, which is why those
    /// rows have no step note.
    /// </summary>
    public static TheoryData<string, Action<TestWorld>, string> Rules => new()
    {
        {
            "creation and enable run back to back inside the call, start and the rest in the frame",
            test =>
            {
                Make("A");
                test.Run();
            },
            "A.created A.enabled A.started A.step A.frame A.late"
        },
        {
            "an inactive entity is created when it is first activated, and only once",
            test =>
            {
                Recorder a = Make("A", active: false);
                // The bar shows that nothing is noted while the entity is still inactive.
                Recorder.Notes.Add("|");
                a.Entity.SetActive(true);
                a.Entity.SetActive(false);
                a.Entity.SetActive(true);
                test.Run();
            },
            "| A.created A.enabled A.disabled A.enabled A.started A.step A.frame A.late"
        },
        {
            "a disabled component is created, but neither enabled nor started",
            test =>
            {
                Recorder a = Make("A", enabled: false);
                // This frame adds nothing after A.created; all notes from A.enabled on come from
                // the change below and the second frame.
                test.Run();
                a.ComponentEnabled = true;
                test.Run();
            },
            "A.created A.enabled A.started A.step A.frame A.late"
        },
        {
            "what a start hook makes starts in the same frame, what a frame hook makes in the next",
            test =>
            {
                // A reaction gets the name of the hook that has just been noted. So B is made
                // within A's start and still joins this frame, while C, made within B's frame
                // hook, is created and enabled at once but has no started note yet.
                Make("A").Reaction = what =>
                {
                    if (what == "started")
                    {
                        Make("B").Reaction = then =>
                        {
                            if (then == "frame")
                            {
                                Make("C");
                            }
                        };
                    }
                };
                test.Run(1, 0.001f);
            },
            "A.created A.enabled A.started B.created B.enabled B.started A.frame B.frame C.created C.enabled A.late B.late"
        },
        {
            "destroying disables at the end of the frame, and children go with their parent",
            test =>
            {
                Recorder a = Make("A");
                Make("B", parent: a.Entity);
                // Both still get their whole frame. At its end the parent and child are both
                // disabled before either is removed.
                Objects.Destroy(a.Entity);
                test.Run(1, 0.001f);
                // A second frame must add no more notes of either.
                test.Run(1, 0.001f);
            },
            "A.created A.enabled B.created B.enabled A.started B.started A.frame B.frame A.late B.late "
                + "A.disabled B.disabled A.removed B.removed"
        },
        {
            "destroying at once runs the hooks before the next statement, destroying later waits for game time",
            test =>
            {
                Objects.DestroyNow(Make("A").Entity);
                Recorder.Notes.Add("|");
                // Frames last 0.001 here, so 0.0015 has not passed in the first but has in the
                // second: B gets two frame and late notes, then goes. The third frame adds
                // nothing.
                Objects.Destroy(Make("B").Entity, 0.0015f);
                test.Run(3, 0.001f);
            },
            "A.created A.enabled A.disabled A.removed | B.created B.enabled B.started B.frame B.late B.frame B.late B.disabled B.removed"
        },
        {
            "all of a copy exists with its values before the first hook runs, and parents come first",
            test =>
            {
                Seeker seeker = new Entity("Seeker").Add<Seeker>();
                seeker.Other = Make("A", parent: seeker.Entity);
                // The original seeker was created before Other was set, so its note has no label.
                // Only what the copy notes counts.
                Recorder.Notes.Clear();
                seeker.Entity.Copy();
            },
            "sees:A A.created A.enabled"
        },
        {
            "a frame has a fixed order",
            test =>
            {
                test.World.GetSystem<TurnRecorder>();
                Recorder a = Make("A");
                // The three routines are started in another order than they resume, so the order
                // of their notes can come only from what each one waits for.
                a.StartRoutine(NoteAfter(Wait.EndOfFrame, "end"));
                a.StartRoutine(NoteAfter(Wait.NextFrame, "routine"));
                a.StartRoutine(NoteAfter(Wait.PhysicsStep, "stepped"));
                // Even a delay of zero does not call at once: the note comes after the frame hook
                // and the routine that waited for the next frame.
                a.CallLater(nameof(Recorder.Call), 0f);
                Objects.Destroy(a.Entity);
                test.Run();
            },
            "A.created A.enabled input A.started A.step physics stepped motion A.frame routine A.called pose A.late draw end "
                + "A.disabled A.removed"
        },
        {
            "run order holds in every hook, component order otherwise",
            test =>
            {
                var entity = new Entity("E");
                // Kept inactive until all three are added and labelled. Otherwise each would be
                // created within its own Add, and run order could not show.
                entity.SetActive(false);
                entity.Add<Recorder>().Label = "A";
                entity.Add<Recorder>().Label = "B";
                // Added last, but its run order of -10 puts it before the other two in each hook.
                entity.Add<EarlyRecorder>().Label = "C";
                entity.SetActive(true);
                test.Run(1, 0.001f);
            },
            "C.created C.enabled A.created A.enabled B.created B.enabled C.started A.started B.started "
                + "C.frame A.frame B.frame C.late A.late B.late"
        },
        {
            "a component that switches itself off in its creation hook is never enabled",
            test =>
            {
                Recorder a = Make("A", active: false);
                // The switch goes off only for "created"; for other hooks the right side is true
                // and leaves it as it is.
                a.Reaction = what => a.ComponentEnabled &= what != "created";
                a.Entity.SetActive(true);
                test.Run();
            },
            "A.created"
        },
        {
            "no physics step and no game time at scale 0, but frames go on",
            test =>
            {
                Make("A");
                Time.Scale = 0f;
                test.Run(2);
            },
            "A.created A.enabled A.started A.frame A.late A.frame A.late"
        },
    };

    /// <summary>
    /// The rows hold delegates, which the test runner cannot serialize, so they are enumerated when
    /// the test runs and not at discovery.
    /// </summary>
    [Theory]
    [MemberData(nameof(Rules), DisableDiscoveryEnumeration = true)]
    public void Hooks_run_in_order(string rule, Action<TestWorld> act, string expected)
    {
        act(_test);
        // The rule stands on both sides so that a failure names its row; it cannot cause a
        // difference itself.
        Assert.Equal((rule, expected), (rule, Recorder.TakeNotes()));
    }

    [Fact]
    public void A_destroyed_object_reads_as_none_but_keeps_its_fields()
    {
        Recorder a = Make("A");
        IDisposable? none = null;
        object role = a;
        Entity entity = a.Entity;
        Objects.Destroy(a.Entity);
        // Destroy takes effect at the end of the frame, so until then the object still counts as
        // there. Exists must also take a null reference without throwing.
        Assert.True(a != null && role.Exists() && !none.Exists());

        _test.Run();

        // The reference itself is still set. Comparing a Recorder with null asks whether it lives,
        // but role is typed as object, where == would only compare references, so it needs Exists.
        Assert.True(a == null && !role.Exists());
        Assert.Throws<InvalidOperationException>(() => a!.Entity);
        Assert.Throws<InvalidOperationException>(() => new Entity("Child", entity));
        // A plain field stays readable, unlike Entity, which throws after the removal.
        Assert.Equal("A", a!.Label);
    }

    [Fact]
    public void An_error_in_one_hook_is_logged_and_the_frame_goes_on()
    {
        // The throw needs an expression to stand in, hence the discard; hooks other than the frame
        // one just yield 0.
        Make("A").Reaction = what => _ = what == "frame" ? throw new InvalidOperationException("broken") : 0;
        Make("B");
        _test.Run(2, 0.001f);

        Assert.Equal(2, _test.TakeErrors().Count);
        // A.frame is noted before its reaction throws. B's hooks and A's own late hook still
        // follow, and the same happens again in the second frame.
        Assert.EndsWith("A.frame B.frame A.late B.late A.frame B.frame A.late B.late", Recorder.TakeNotes());
    }

    [Fact]
    public void Searches_go_depth_first_and_find_the_inactive_only_when_asked()
    {
        Recorder a = Make("A");
        // B is active itself, but its parent is not, so the plain search must leave out both.
        Make("B", parent: Make("Twin", active: false, parent: a.Entity).Entity);
        Make("C", parent: Make("D", parent: a.Entity).Entity);
        Recorder twin = Make("Twin", parent: a.Entity);

        Assert.Equal(["A", "D", "C", "Twin"], Objects.FindAll<Recorder>().ConvertAll(found => found.Label));
        Assert.Equal(["A", "Twin", "B", "D", "C", "Twin"], Objects.FindAll<Recorder>(includeInactive: true).ConvertAll(found => found.Label));
        // The inactive twin comes earlier in the tree, yet the search by name passes over it.
        Assert.Same(twin.Entity, Objects.FindByName("Twin"));
    }

    [Fact]
    public void A_copy_is_deep_points_into_itself_and_starts_afresh()
    {
        Recorder original = Make("A");
        Recorder inner = Make("B", parent: original.Entity);
        Recorder outside = Make("C");
        // This reference stays within the copied tree and must lead to the copied child. The next
        // one leads out of the tree and must still lead to the same object.
        original.Other = inner;
        inner.Other = outside;
        original.Numbers.Add(7);
        original.Counted = 5;
        original.Event.Add(original.Count);

        Recorder copy = original.Entity.Copy().Get<Recorder>()!;
        // If the list were shared, the 8 would turn up in the original as well.
        copy.Numbers.Add(8);
        copy.Event.Raise();

        Assert.Equal("A(Clone)", copy.Entity.Name);
        Assert.Same(copy.Entity.Transform.GetChild(0).Entity.Get<Recorder>(), copy.Other);
        Assert.Same(outside, copy.Other!.Other);
        Assert.Equal([7], original.Numbers);
        // The original stays at 5, so raising the copy's event did not reach its listener. The
        // copy is at 0, so it took over neither the count nor a listener of its own.
        Assert.Equal((5, 0), (original.Counted, copy.Counted));
    }

    [Fact]
    public void Assets_are_copied_and_destroyed_like_entities()
    {
        var plan = new Note { Name = "Plan", Text = "dig" };
        // A reference to itself makes a cycle, which the copy must close on itself and not on the
        // original.
        plan.Others.Add(plan);
        Note copy = Objects.CopyAsset(plan);
        Assert.Equal(("Plan(Clone)", "dig"), (copy.Name, copy.Text));
        Assert.Same(copy, copy.Others[0]);

        Objects.Destroy(copy);
        _test.Run();
        Assert.True(copy == null && plan != null);
        // The suffix appears only with the destruction, and the text can still be read afterwards.
        Assert.Equal("dig (removed)", copy!.Text);
    }

    [Fact]
    public void Assets_copied_together_refer_to_each_others_copies()
    {
        var elsewhere = new Note();
        var first = new Note();
        // The first two refer to each other, while elsewhere is not among the copied and must stay
        // the same object in the copy's list.
        var second = new Note { Others = { first, elsewhere } };
        first.Others.Add(second);
        Note[] copies = Objects.CopyAssets(first, second);
        Assert.Equal([copies[1]], copies[0].Others);
        Assert.Equal([copies[0], elsewhere], copies[1].Others);
    }

    [Fact]
    public void A_message_reaches_who_takes_it_also_above()
    {
        Recorder above = Make("above");
        Recorder below = Make("below", parent: above.Entity);
        Assert.True(below.Entity.SendMessageToParents("Weigh", 2));
        below.Entity.SendMessage("Add", 5);
        below.Entity.SendMessage("Count", 7f);
        // Below gets 2 from Weigh, 5 from Add and 1 from Count, which takes no argument and is
        // called despite the 7: 8 in all. Above has only the 2 from Weigh.
        Assert.Equal((8, 2), (below.Counted, above.Counted));
        Assert.False(below.Entity.SendMessageToParents("Sing"));
    }

    /// <summary>A button gets its next action while it does the present one.</summary>
    [Fact]
    public void An_event_tells_those_who_listened_when_it_began_and_still_do()
    {
        var calls = new GameEvent();
        var log = new List<string>();
        Action last = () => log.Add("last");
        calls.Add(Exchange);
        calls.Add(last);
        // Exchange and last are listening when this begins. Exchange removes last before its turn,
        // and what it adds must wait, so only "exchanged" is logged.
        calls.Raise();
        Assert.Equal(["exchanged"], log);
        // Now Exchange and the new action listen. Exchange takes itself out and in again, but must
        // not run twice in one raise.
        calls.Raise();
        Assert.Equal(["exchanged", "exchanged", "new"], log);

        void Exchange()
        {
            log.Add("exchanged");
            calls.Remove(last);
            calls.Remove(Exchange);
            calls.Add(Exchange);
            // Adds the new action on the first call only, or each raise would add one more.
            if (log.Count == 1)
            {
                calls.Add(() => log.Add("new"));
            }
        }
    }

    [Fact]
    public void World_pose_survives_a_change_of_parent()
    {
        var parent = new Entity("Parent");
        parent.Transform.Position = new(1f, 2f, 3f);
        parent.Transform.EulerAngles = new(20f, 130f, 5f);
        parent.Transform.LocalScale = new(2f);
        var child = new Entity("Child");
        child.Transform.SetPose(new(4f, 0f, 1f), Angles.ToRotation(10f, 250f, 30f));

        child.Transform.SetParent(parent.Transform);

        Assert.True((child.Transform.Position - new System.Numerics.Vector3(4f, 0f, 1f)).Length() < 1e-4f);
        Assert.True((child.Transform.EulerAngles - new System.Numerics.Vector3(10f, 250f, 30f)).Length() < 1e-2f);
        // A child of world scale 1 under a parent of scale 2 needs a local scale of 0.5.
        Assert.Equal(0.5f, child.Transform.LocalScale.X, 5);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Notes only once the engine resumes it, so the place of the note among the others tells when
    /// that kind of wait ends.
    /// </summary>
    private static IEnumerator<Wait> NoteAfter(Wait wait, string note)
    {
        yield return wait;
        Recorder.Notes.Add(note);
    }

    /// <summary>
    /// The entity is inactive while the label and the switch are set, because an active one would
    /// run the creation hook within Add, before either is known. Activating it last runs the first
    /// hooks inside this call; with active false they wait for a later SetActive.
    /// </summary>
    private static Recorder Make(string label, bool active = true, bool enabled = true, Entity? parent = null)
    {
        var entity = new Entity(label, parent);
        entity.SetActive(false);
        Recorder recorder = entity.Add<Recorder>();
        recorder.Label = label;
        recorder.ComponentEnabled = enabled;
        entity.SetActive(active);
        return recorder;
    }
}
