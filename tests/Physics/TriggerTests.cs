/*
 * Checks which entities are told when something enters or leaves a trigger volume, and in which
 * order. Most cases are rows of a table: an action builds a scene and steps the world, and the
 * notes taken afterwards must equal the expected string, word by word. Only entities with a
 * recorder show up on the left of a note, so a row also proves silence by what its string lacks.
 * Notes and layer rules are static and are cleared before each test.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Who hears of whom when something comes into a volume or leaves it. Each volume is a 2 m cube round the origin.</summary>
public sealed class TriggerTests : IDisposable
{
    /// <summary>
    /// Far enough from the origin that a 1 m box here doesn't touch a volume there.
    /// </summary>
    private static readonly Vector3 s_away = new(9f, 0f, 0f);

    private readonly TestWorld _test = new();

    public TriggerTests()
    {
        Layers.Clear();
        ContactRecorder.Notes.Clear();
    }

    /// <summary>
    /// The actions run only inside the test, when its world exists. The helpers that build the
    /// scenes take no world, so nothing may be made while the table itself is put together.
    /// </summary>
    public static TheoryData<string, Action<TestWorld>, string> Rules => new()
    {
        {
            "both sides hear of a free body that falls through",
            test =>
            {
                Zone();
                Noting(Yard.Box("Box", new Vector3(0f, 2f, 0f), Vector3.One).WithBody());
                // 1.2 s of falling are about 7 m, enough to pass the whole cube. Both entities
                // have a recorder, so each event is noted twice.
                test.Run(60);
            },
            "Zone+Box Box+Zone Zone-Box Box-Zone"
        },
        {
            "a volume that is made round a sleeping body is entered by it, and so is one that is moved there",
            test =>
            {
                RigidBody body = Yard.Box("Box", Vector3.Zero, Vector3.One).WithBody();
                body.UseGravity = false;
                test.Run(80);
                // The body has to be asleep first, or the row wouldn't show that a volume finds
                // bodies that no longer move.
                Assert.True(body.IsAsleep);
                Zone("Made");
                test.Run();
                BoxCollider moved = Zone("Moved", s_away);
                test.Run();
                moved.Transform.Position = Vector3.Zero;
                test.Run();
            },
            "Made+Box Moved+Box"
        },
        {
            "a kinematic body by its transform, also with a jump",
            test =>
            {
                Zone();
                RigidBody body = Yard.Box("Lift", s_away, Vector3.One).WithBody(isKinematic: true);
                test.Run();
                body.Transform.Position = Vector3.Zero;
                test.Run(3);
                // Leaves by 9000 m in a single step without passing through the border. The three
                // steps before it add no further note, as staying is only counted.
                body.Transform.Position = s_away * 1000f;
                test.Run();
            },
            "Zone+Lift Zone-Lift"
        },
        {
            "a character body needs no other body",
            test =>
            {
                Zone();
                CharacterBody walker = Yard.Walker(new Vector3(-3f, 0f, 0f));
                for (int i = 0; i < 60; i++)
                {
                    // 60 moves of 0.1 m lead from x = -3 to 3, in at one side and out at the
                    // other. Each is followed by a step so that the volume can notice.
                    walker.Move(new Vector3(0.1f, 0f, 0f));
                    test.Run();
                }
            },
            "Zone+Walker Zone-Walker"
        },
        {
            "volumes meet each other if one has a body, scenery never does",
            test =>
            {
                Zone("A");
                Zone("B");
                Yard.Box("Wall", Vector3.Zero, Vector3.One);
                // The only one here with a body, so each pair that is noted includes it. A and B
                // overlap each other and the wall, too, but none of these three has a body.
                Noting(Yard.Sphere("View", Vector3.Zero, 1f, isTrigger: true).WithBody(isKinematic: true));
                test.Run(2);
            },
            "A+View View+A B+View View+B View+Wall"
        },
        {
            "the collider's entity and that of its body hear it, the parents of that body don't",
            test =>
            {
                Entity root = Noting(Yard.Box("Root", s_away, Vector3.One).WithBody(isKinematic: true));
                // Has a body of its own below the root's, so the part's collider belongs to this
                // one. The root has a recorder as well, and its silence is what the row is about.
                Entity middle = Noting(Yard.Place<RigidBody>("Middle", s_away, root, body => body.IsKinematic = true));
                Noting(Yard.Box("Part", Vector3.Zero, Vector3.One, true, middle));
                Yard.Box("Wall", Vector3.Zero, Vector3.One);
                test.Run();
            },
            "Part+Wall Middle+Wall"
        },
        {
            "a resting sensor meets a mesh that appears, and keeps it while it moves along",
            test =>
            {
                Noting(Yard.Sphere("Sensor", Vector3.Zero, 1f, isTrigger: true).WithBody(isKinematic: true));
                test.Run(2);
                MeshCollider raft = Yard.Ground(8, 1f);
                test.Run();
                // The mesh still touches the sensor after this move, so there must be neither a
                // leaving nor a second entering.
                raft.Transform.Position = new Vector3(1f, 0f, 0f);
                test.Run();
                raft.Transform.Position = s_away;
                test.Run();
            },
            "Sensor+Ground Sensor-Ground"
        },
        {
            "disabled components hear it, too",
            test =>
            {
                // The recorder is disabled, not the volume's collider, and must be told all the
                // same.
                Zone().Entity.Get<ContactRecorder>()!.ComponentEnabled = false;
                Yard.Box("Box", Vector3.Zero, Vector3.One).WithBody(isKinematic: true);
                test.Run();
            },
            "Zone+Box"
        },
        {
            "what is switched off inside leaves without a word and comes in again",
            test =>
            {
                BoxCollider zone = Zone();
                RigidBody body = Yard.Box("Box", Vector3.Zero, Vector3.One).WithBody(isKinematic: true);
                test.Run();
                // Neither switching off the volume nor destroying the body writes a leaving note.
                // Switching it on again forgets the earlier contact, hence the second entering.
                zone.ComponentEnabled = false;
                test.Run();
                zone.ComponentEnabled = true;
                test.Run();
                Objects.Destroy(body.Entity);
                test.Run(2);
            },
            "Zone+Box Zone+Box"
        },
        {
            "layers that are apart and ignored pairs don't meet, and what was inside then leaves",
            test =>
            {
                Layers.SetCollide(0, 5, false);
                BoxCollider zone = Zone();
                BoxCollider a = Yard.Box("A", Vector3.Zero, Vector3.One);
                BoxCollider b = Yard.Box("B", Vector3.Zero, Vector3.One);
                a.WithBody(isKinematic: true);
                b.WithBody(isKinematic: true);
                // In the first step A is kept out by the ignored pair, so only B enters. Then the
                // two change roles: B goes to a layer that is set apart and leaves, and A is
                // allowed in.
                Physics.IgnorePair(zone, a);
                test.Run();
                b.Entity.Layer = 5;
                Physics.IgnorePair(zone, a, false);
                test.Run();
            },
            "Zone+B Zone-B Zone+A"
        },
        {
            "a volume that grows or turns solid",
            test =>
            {
                BoxCollider zone = Zone();
                Yard.Box("Box", new Vector3(3f, 0f, 0f), Vector3.One).WithBody(isKinematic: true);
                test.Run();
                // At first the volume ends at x = 1 and the box begins at 2.5. With a size of 8 it
                // reaches to x = 4 and takes the box in without either having moved.
                zone.Size = new Vector3(8f);
                test.Run();
                // A solid collider has no inside, so the box counts as having left although it is
                // still there.
                zone.IsTrigger = false;
                test.Run();
            },
            "Zone+Box Zone-Box"
        },
        {
            "whoever was taken out before a scene change has left, even while time stands still",
            test =>
            {
                Zone();
                CharacterBody walker = Yard.Walker(Vector3.Zero);
                walker.Entity.KeepAcrossScenes();
                test.Run();
                Time.Scale = 0f;
                // No step follows this move and time is at a standstill, so the leaving has to be
                // told by the change of scene itself. The walker is kept across scenes and thus
                // isn't simply destroyed with the old one.
                walker.Transform.Position += new Vector3(0f, 9999f, 0f);
                test.World.Scenes.Change(new Scene("Next", "Next"), []);
            },
            "Zone+Walker Zone-Walker"
        },
    };

    /// <summary>
    /// The rows hold delegates, which xUnit can't serialize when it discovers tests, so they are
    /// enumerated only when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Rules), DisableDiscoveryEnumeration = true)]
    public void Contacts_follow_the_rules(string rule, Action<TestWorld> act, string expected)
    {
        act(_test);
        // The rule stands on both sides of the comparison only so that a failure names the row.
        Assert.Equal((rule, expected), (rule, ContactRecorder.TakeNotes()));
    }

    [Fact]
    public void Staying_is_told_at_every_step_until_the_end()
    {
        ContactRecorder zone = Zone().Entity.Get<ContactRecorder>()!;
        RigidBody body = Yard.Box("Box", Vector3.Zero, Vector3.One).WithBody(isKinematic: true);
        _test.Run(5);
        body.Transform.Position = s_away;
        _test.Run(5);
        // The first of the five steps is the entering and the other four are stays. After the body
        // is moved away, five more steps add none.
        Assert.Equal(4, zone.Stays);
    }

    public void Dispose()
    {
        _test.Dispose();
        // One of the rows sets two layers apart. The rule is static and would otherwise outlast
        // this class and reach tests that don't clear it.
        Layers.Clear();
    }

    /// <summary>
    /// Without a position the cube is centred at the origin, from -1 to 1 on each axis. It gets a
    /// recorder but no body.
    /// </summary>
    private static BoxCollider Zone(string name = "Zone", Vector3 position = default)
    {
        BoxCollider zone = Yard.Box(name, position, new Vector3(2f), isTrigger: true);
        zone.Entity.Add<ContactRecorder>();
        return zone;
    }

    /// <summary>
    /// Returns the entity, so that a noting object can be used directly as the parent of the next
    /// one.
    /// </summary>
    private static Entity Noting(Component component)
    {
        component.Entity.Add<ContactRecorder>();
        return component.Entity;
    }
}
