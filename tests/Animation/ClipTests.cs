/*
 * Writes a sound group, a model file and a controller as texts and bytes, loads the controller by
 * its path and plays it for about one pass. CallNotes on the body records what the clip's events
 * and the state's behaviour call, while root motion moves the body. MakeFile builds the model in
 * memory, so the clip's way, turn and events are known beforehand.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Text.Json.Nodes;
using Emberwold.Engine;
using SharpGLTF.Schema2;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Controllers and clips as their authors write them.</summary>
public sealed class ClipTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();

    /// <summary>A clip that turns a quarter to the left and walks 1 m, seen from its file's right-handed side.</summary>
    [Fact]
    public void A_controller_written_as_text_plays_a_clip_with_its_way_its_turn_and_its_calls()
    {
        _content.Write("Sounds/Step.asset", """{ $type: "MixerGroup", parameter: "Steps" }""");
        _content.Write("Motion/Body.glb", MakeFile("""
            [{ "at": 0.1, "call": "Note" }, { "at": 0.2, "call": "Note", "with": "left" }, { "at": 0.3, "call": "Note", "with": 7 },
             { "at": 0.4, "call": "Note", "with": { "MixerGroup": "Sounds/Step" } },
             { "at": 0.41, "call": "Note", "with": { "number": 0.5, "MixerGroup": "Sounds/Step" } }]
            """));
        // Pace stands at 2, so the clip of 1 s is over after 25 frames of 0.02 s. Wait goes on to
        // Step at once and without a fade.
        _content.Write("Motion/Body.asset", """
            {
              $type: "AnimatorController", parameters: { Pace: "Float" }, defaults: { Pace: 2 },
              layers: [{ name: "Body", states: {
                Wait: { clip: "Motion/Body#step", transitions: [{ to: "Step", after: 0, fade: 0 }] },
                Step: { clip: "Motion/Body#step", speedParameter: "Pace", behaviours: [{ $type: "NotingBehaviour", Text: "stepping" }] },
              } }],
            }
            """);
        var body = new Entity("Body");
        _ = new Entity("root", body);
        CallNotes notes = body.Add<CallNotes>();
        Animator animator = body.Add<Animator>();
        animator.AppliesRootMotion = true;
        animator.Controller = Assets.Load<AnimatorController>("Motion/Body");
        _test.Run();
        Assert.Equal("stepping", string.Join(" ", notes.Texts));

        // The first frame may already have moved the body, so the way is measured anew from here.
        body.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        _test.Run(25);
        Assert.Equal("stepping nothing left 7 Steps Steps:0.5", string.Join(" ", notes.Texts));
        // The file's quarter turn of 90 degrees comes out as 270, because the engine's side is
        // mirrored.
        Assert.Equal(270f, body.Transform.EulerAngles.Y, 0);
        // Walking 1 m while turning evenly by a quarter makes an arc of radius 2/π, about 0.64 m,
        // so both distances pass 0.5.
        Assert.True(body.Transform.Position.Z > 0.5f && body.Transform.Position.X < -0.5f, $"{body.Transform.Position}");
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    private static byte[] MakeFile(string events)
    {
        ModelRoot model = ModelRoot.CreateModel();
        Node root = model.UseScene(0).CreateNode("root");
        Animation step = model.CreateAnimation("step");
        step.CreateTranslationChannel(root, new Dictionary<float, Vector3> { [0f] = Vector3.Zero, [1f] = Vector3.UnitZ });
        step.CreateRotationChannel(root, new Dictionary<float, Quaternion>
        {
            [0f] = Quaternion.Identity,
            [1f] = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2f),
        });
        // JsonNode.Parse wants strict JSON, so the keys of the events need their quotes, unlike
        // those in the .asset texts.
        step.Extras = new JsonObject { ["events"] = JsonNode.Parse(events) };
        return model.WriteGLB().ToArray();
    }
}
