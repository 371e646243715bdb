/*
 * Writes the files a game animal needs, all under names taken from the runtime class. Make first
 * writes the mesh in two levels of detail and keeps the rig it was built on, then uses that same
 * rig for the template and for the clips. The controller text refers to those clips by name, so
 * the names in MakeClips and AddStrikes and those in the controller must change together. A
 * derived class supplies the plan, the details and, if it likes, other strikes.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A four-legged animal: its shape, its clips, how they play, and a template with all of it, "Beasts/Wolf". A new one needs
/// nothing but its class. A class that derives from an animal's is a variant of that: a shape alone, which moves as the other.
/// </summary>
internal abstract class Beast : IContentMaker
{
    /// <summary>From this distance on, in metres, the simpler shape is drawn.</summary>
    private const float Until = 12f;

    private const string Feet =
        "{ $type: \"HeldFeet\", feet: [\"pawL\", \"pawR\", \"toesL\", \"toesR\"], leans: true, ground: [\"Default\", \"MovingPlatform\"] }";

    /// <summary>
    /// Speed is metres a second. Attack and Hit are triggers; AttackKind and HitSide, 0 to 1, choose among their clips.
    /// </summary>
    private const string Controller = """
        {
          $type: "AnimatorController",
          parameters: {
            Speed: "Float", Attack: "Trigger", AttackKind: "Float", Hit: "Trigger", HitSide: "Float", Look: "Trigger",
                Sniff: "Trigger",
            Howl: "Trigger", Eat: "Bool", Sleep: "Bool", Threat: "Bool",
          },
          limbs: { LeftFoot: "hockL", RightFoot: "hockR", LeftHand: "wristL", RightHand: "wristR" },
          layers: [ {
            name: "Body",
            states: {
              Go: {
                strides: { clips: "Motion/NAME#go", idle: "Motion/NAME#stand", forward: "Speed", areGaits: true },
                transitions: [
                  { to: "Look", when: ["Look"], fade: 0.2 }, { to: "Sniff", when: ["Sniff"], fade: 0.2 },
                  { to: "Howl", when: ["Howl"], fade: 0.2 },
                  { to: "Eat", when: ["Eat"], fade: 0.5 }, { to: "LieDown", when: ["Sleep"], fade: 0.15 },
                  { to: "Threaten", when: ["Threat", "Speed < 0.3"], fade: 0.25 },
                ],
              },
              Threaten: { clip: "Motion/NAME#threaten", transitions: [ { to: "Go", when: ["!Threat"], fade: 0.2 },
              { to: "Go", when: ["Speed > 0.4"], fade: 0.2 } ] },
              Look: { clip: "Motion/NAME#look",
              transitions: [ { to: "Go", after: 0.95, fade: 0.2 }, { to: "Go", when: ["Speed > 0.2"], fade: 0.15 } ] },
              Sniff: { clip: "Motion/NAME#sniff",
              transitions: [ { to: "Go", after: 0.95, fade: 0.2 }, { to: "Go", when: ["Speed > 0.2"], fade: 0.2 } ] },
              Howl: { clip: "Motion/NAME#howl",
              transitions: [ { to: "Go", after: 0.95, fade: 0.2 }, { to: "Go", when: ["Speed > 0.2"], fade: 0.2 } ] },
              Eat: { clip: "Motion/NAME#eat", transitions: [ { to: "Go", when: ["!Eat"], fade: 0.4 },
              { to: "Go", when: ["Speed > 0.2"], fade: 0.25 } ] },
              LieDown: { clip: "Motion/NAME#lie-down", transitions: [ { to: "Sleep", after: 0.98, fade: 0.1 } ] },
              Sleep: {
                clip: "Motion/NAME#sleep",
                transitions: [ { to: "GetUp", when: ["!Sleep"], fade: 0.1 }, { to: "GetUp", when: ["Speed > 0.2"], fade: 0.1 } ],
              },
              GetUp: { clip: "Motion/NAME#get-up", transitions: [ { to: "Go", after: 0.95, fade: 0.1 } ] },
              Strike: {
                grid: { across: "AttackKind", from: 0, rows: [["Motion/NAME#strike-low", "Motion/NAME#strike-high"]] },
                transitions: [ { to: "Go", after: 0.95, fade: 0.1 } ],
              },
              Hit: {
                grid: { across: "HitSide", from: 0, rows: [["Motion/NAME#hit-left", "Motion/NAME#hit-right"]] },
                transitions: [ { to: "Go", after: 0.95, fade: 0.1 } ],
              },
            },
            fromAny: [ { to: "Hit", when: ["Hit"], again: true, fade: 0.04 }, { to: "Strike", when: ["Attack"], fade: 0.08 } ],
          } ],
        }
        """;

    /// <summary>
    /// Read anew at each use, even for each pose of a clip, so an implementation must give the same
    /// values every time; otherwise shape, rig and clips no longer fit each other.
    /// </summary>
    protected abstract BeastPlan Plan { get; }

    public void Make(ContentOutput output)
    {
        string name = GetType().Name;
        Rig rig = WriteBody(output);
        // A class right under Beast, or under another abstract class, has an abstract base and
        // goes on to the rest. One that derives from a concrete animal stops here with only its
        // mesh written, so its AddStrikes is never called.
        if (!GetType().BaseType!.IsAbstract)
        {
            return;
        }

        // The paths without endings match those of the mesh and of the motion files written here,
        // and all are made from the same name.
        output.Write($"Beasts/{name}.object", BoneTemplate.Write(
            name, $"Beasts/{name}", $"Motion/{name}", rig, BeastLimbs.Make(Plan, rig), 1f, Feet));
        // Replaces every "NAME" in the controller, so that for Wolf "Motion/NAME#eat" becomes
        // "Motion/Wolf#eat".
        output.Write($"Motion/{name}.asset", Controller.Replace("NAME", name));
        output.Write($"Motion/{name}.glb", MakeClips(rig));
    }

    /// <summary>What isn't common to all: ears, manes, tusks.</summary>
    protected abstract void AddDetails(BeastBody body);

    /// <summary>Two attacks, a low and a high one. They call "DamageFinal" when they hit.</summary>
    protected virtual void AddStrikes(Action<string, float, Func<float, BeastStance>, float> add)
    {
        // The controller's Strike state blends these two clip names by AttackKind, so an override
        // has to keep both names. The last number is the moment of the hit in seconds and must lie
        // within the clip's length.
        add("strike-low", 0.8f, BeastMoves.Bite, 0.36f);
        add("strike-high", 1f, BeastMoves.Leap, 0.44f);
    }

    private Rig WriteBody(ContentOutput output)
    {
        Rig rig = BeastRig.Make(Plan);
        // The near shape is given the limit of 12 metres and the far one none, so the far one
        // serves from there on. Both hang on one rig.
        output.Write($"Beasts/{GetType().Name}.glb", new RigWriter(rig)
            .Add("Body_LOD0", MakeBody(rig, isFar: false), Until)
            .Add("Body_LOD1", MakeBody(rig, isFar: true))
            .ToBytes());
        return rig;
    }

    private Shape MakeBody(Rig rig, bool isFar)
    {
        var body = new BeastBody(Plan, rig, isFar);
        body.Add();
        AddDetails(body);
        // Breaking comes before the sparks, so the sparks themselves aren't broken. Without heat
        // in the plan the shape stays as it was built.
        return Plan.Heat is { } heat ? Sparks.AddTo(Charring.Break(body.Shape, heat), rig) : body.Shape;
    }

    private byte[] MakeClips(Rig rig)
    {
        var file = new RigWriter(rig);
        string[] gaits = ["go-walk", "go-trot", "go-gallop"];
        // The index picks both the gait and its entry in the plan's speeds, so the plan must hold
        // at least three speeds in the order walk, trot, gallop.
        for (int i = 0; i < gaits.Length; i++)
        {
            // Gait and speed are declared inside the loop, so each clip's function keeps its own
            // pair, whenever it is called.
            var gait = new BeastGait(Plan, rig, i);
            float speed = Plan.Speeds[i];
            file.Add(gaits[i], gait.Length, 24, true, (pose, share) =>
            {
                gait.Apply(pose, share);
                PutSparks(pose, share, gait.Length, speed);
            }, gait.Stride);
        }

        Add("stand", 8f, true, BeastMoves.Stand);
        Add("look", 5f, false, BeastMoves.Look);
        Add("sniff", 6f, false, BeastMoves.Sniff);
        Add("eat", 4f, true, BeastMoves.Eat);
        Add("lie-down", 1.7f, false, BeastMoves.LieDown);
        Add("sleep", 5f, true, BeastMoves.Sleep);
        // Plays lying down backwards, its 1.7 s squeezed into 1.5 s: at 0 it asks for second 1.7,
        // at 0.75 for 0.85 and at 1.5 for 0. It thus starts as lie-down ends; a change of either
        // length must be made here too.
        Add("get-up", 1.5f, false, time => BeastMoves.LieDown((1.5f - time) * 1.7f / 1.5f));
        Add("howl", 5f, false, BeastMoves.Howl);
        Add("threaten", 3f, true, BeastMoves.Threaten);
        Add("hit-left", 0.5f, false, time => BeastMoves.Flinch(time, -1f));
        Add("hit-right", 0.5f, false, time => BeastMoves.Flinch(time, 1f));
        // Turns the time of the hit into a "DamageFinal" event on the clip. Strikes don't loop.
        AddStrikes((name, seconds, move, hits) => Add(name, seconds, false, move, new ClipEventNote(hits, "DamageFinal")));
        return file.ToBytes();

        void Add(string name, float seconds, bool loops, Func<float, BeastStance> move, params ClipEventNote[] events)
        {
            // Thirty frames for each second, cut to a whole number: 0.5 s gives 15. The share runs
            // through the clip, so half of the 8 s of "stand" asks the move for second 4.
            file.Add(name, seconds, (int)(seconds * 30f), loops, (pose, share) =>
            {
                move(share * seconds).Apply(pose, Plan);
                // These clips stay in place, hence speed 0, while the gaits pass on their own
                // speed.
                PutSparks(pose, share, seconds, 0f);
            }, default, 0f, events);
        }

        void PutSparks(RigPose pose, float share, float seconds, float speed)
        {
            // The same condition under which MakeBody adds sparks to the shape; the two must
            // agree. It is called after the pose is applied.
            if (Plan.Heat is not null)
            {
                Sparks.Place(pose, share, seconds, speed);
            }
        }
    }
}
