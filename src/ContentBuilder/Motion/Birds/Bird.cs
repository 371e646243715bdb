/*
 * Turns a bird's plan into the files the game loads: a model in two levels of detail, an object
 * template, an animation controller and the clips it plays. Make builds one rig and uses it for
 * them all, so bone names agree between the model and its clips. A derived bird supplies only the
 * Plan; its class name becomes the name of each file. The clip names in MakeClips must match those
 * after the # in Controller, as nothing here checks them.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>A bird: its shape, its clips, how they play, and a template with all of it, "Birds/Crow".</summary>
internal abstract class Bird : IContentMaker
{
    /// <summary>
    /// The least rate of a clip, enough for slow movements.
    /// </summary>
    private const float FramesASecond = 30f;

    /// <summary>
    /// A wing needs this many poses from one beat to the next, or its stroke turns into a few
    /// jumps.
    /// </summary>
    private const float FramesABeat = 8f;

    /// <summary>From this distance on, in metres, the simpler shape is drawn.</summary>
    private const float Until = 12f;

    /// <summary>Direction goes from −1, left, to 1. At Speed 1 it brakes before it lands.</summary>
    private const string Controller = """
        {
          $type: "AnimatorController",
          parameters: { Direction: "Float", Speed: "Float", "Is flying": "Bool", Sing: "Trigger", Peck: "Trigger" },
          layers: [ {
            name: "Body",
            states: {
              Perch: {
                clip: "Motion/NAME#perch",
                transitions: [
                  { to: "Rise", when: ["Is flying"], fade: 0.08 }, { to: "Sing", when: ["Sing"], fade: 0.15 },
                  { to: "Peck", when: ["Peck"], fade: 0.15 },
                ],
              },
              Sing: {
                clip: "Motion/NAME#sing",
                transitions: [ { to: "Perch", after: 0.95, fade: 0.15 }, { to: "Rise", when: ["Is flying"], fade: 0.08 } ],
              },
              Peck: {
                clip: "Motion/NAME#peck",
                transitions: [ { to: "Perch", after: 0.95, fade: 0.15 }, { to: "Rise", when: ["Is flying"], fade: 0.08 } ],
              },
              Rise: {
                clip: "Motion/NAME#rise",
                transitions: [ { to: "Fly", after: 4, fade: 0.3 }, { to: "Perch", when: ["!Is flying"], fade: 0.15 } ],
              },
              Fly: {
                grid: {
                  across: "Direction", up: "Speed", lowest: 0,
                  rows: [
                    ["Motion/NAME#fly-left", "Motion/NAME#fly-ahead", "Motion/NAME#fly-right"],
                    ["Motion/NAME#brake", "Motion/NAME#brake", "Motion/NAME#brake"],
                  ],
                },
                transitions: [ { to: "Perch", when: ["!Is flying"], fade: 0.15 } ],
              },
            },
          } ],
        }
        """;

    /// <summary>
    /// Beat has to be above zero, because the clips divide by it.
    /// </summary>
    protected abstract BirdPlan Plan { get; }

    public void Make(ContentOutput output)
    {
        // Renaming a derived class renames its files and the clip paths in its controller, and
        // breaks whatever still asks for the old ones.
        string name = GetType().Name;
        Rig rig = BirdRig.Make(Plan);
        output.Write($"Birds/{name}.glb", new RigWriter(rig)
            .Add("Body_LOD0", new BirdBody(Plan, rig, isFar: false).Make(), Until)
            .Add("Body_LOD1", new BirdBody(Plan, rig, isFar: true).Make())
            .ToBytes());
        output.Write($"Birds/{name}.object", BoneTemplate.Write(name, $"Birds/{name}", $"Motion/{name}", rig));
        // Replace is case-sensitive and changes each NAME in the text, so the key "name" survives;
        // don't use the word in capitals for anything else there.
        output.Write($"Motion/{name}.asset", Controller.Replace("NAME", name));
        output.Write($"Motion/{name}.glb", MakeClips(rig));
    }

    /// <summary>
    /// Each clip is sampled from a method of BirdMoves, which computes a pose from the time alone,
    /// so frames don't depend on one another.
    /// </summary>
    private byte[] MakeClips(Rig rig)
    {
        var moves = new BirdMoves(Plan);
        var file = new RigWriter(rig);
        // A whole number of beats, so that the stroke is in the same phase at the end of the loop
        // as at its start. A beat of 0.333 s gives 3.33 s.
        float beat = Plan.Beat, cruise = beat * (Plan.Bounds ? 6f : 10f);
        Add("perch", 6f, true, moves.Perch);
        Add("sing", 2f, false, moves.Sing);
        Add("peck", 2f, false, moves.Peck);
        // Rise and Brake want a share of the beat, not seconds, so the time is divided back.
        Add("rise", beat, true, (pose, time) => moves.Rise(pose, time / beat));
        Add("brake", beat, true, (pose, time) => moves.Brake(pose, time / beat));
        Add("fly-left", cruise, true, (pose, time) => moves.Cruise(pose, time, cruise, -1f));
        Add("fly-ahead", cruise, true, (pose, time) => moves.Cruise(pose, time, cruise, 0f));
        Add("fly-right", cruise, true, (pose, time) => moves.Cruise(pose, time, cruise, 1f));
        return file.ToBytes();

        void Add(string name, float seconds, bool loops, Action<RigPose, float> move)
        {
            // Flying needs frames for each beat.
            float rate = seconds <= cruise ? MathF.Max(FramesASecond, FramesABeat / beat) : FramesASecond;
            // The writer hands over a share from 0 to 1 and the moves expect seconds. A beat of
            // 0.1 s asks for 80 frames a second, so a cruise of 0.6 s gets 48 frames; at 0.333 s
            // the 24 needed are fewer than 30, and 30 holds. The test above goes by length, so a
            // sing of 2 s also gets the denser rate when the cruise is as long.
            file.Add(name, seconds, (int)MathF.Round(seconds * rate), loops, (pose, share) => move(pose, share * seconds));
        }
    }
}
