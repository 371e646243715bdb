/*
 * Builds the four content files of the ash shape: a model with a near and a far body, a template,
 * an animator controller and the clips. Make creates one rig and hands it to bodies, limbs and
 * clips, so that bone names and rest places agree in all of them. The clips sample the postures of
 * AshMoves through callbacks that turn a share of the clip into a time. The controller finds clips
 * by name, so a clip renamed in MakeClips must be renamed there too.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The burnt-out shape that steps through ash, "Beasts/AshShape": its body, its clips and how they play. It sinks into the ground
/// and rises elsewhere; what a death leaves of it is a heap.
/// </summary>
internal sealed class AshShape : IContentMaker
{
    /// <summary>From this distance on, in metres, the simpler shape is drawn.</summary>
    private const float Until = 14f;

    /// <summary>It is taller than anybody who ever lived.</summary>
    private const float Scale = 1.1f;
    private const string Feet = "{ $type: \"HeldFeet\", ground: [\"Default\", \"MovingPlatform\"] }";

    /// <summary>
    /// Speed is metres a second. While it is on its way through the ash, a blow can't make it flinch. "Die" stays set: a trigger
    /// that still waits then would raise it again.
    /// </summary>
    private const string Controller = """
        {
          $type: "AnimatorController",
          parameters: {
            Speed: "Float", Attack: "Trigger", AttackKind: "Float", Hit: "Trigger", HitSide: "Float", Listen: "Trigger",
            Sink: "Trigger", Rise: "Trigger", Die: "Bool",
          },
          feet: ["footL", "footR"],
          layers: [ {
            name: "Body",
            states: {
              Go: {
                strides: { clips: "Motion/AshShape#go", idle: "Motion/AshShape#stand", forward: "Speed", areGaits: true },
                transitions: [ { to: "Hit", when: ["Hit"], fade: 0.04 }, { to: "Listen", when: ["Listen"], fade: 0.1 } ],
              },
              Listen: {
                clip: "Motion/AshShape#listen",
                transitions: [ { to: "Go", after: 0.95, fade: 0.15 }, { to: "Go", when: ["Speed > 0.3"], fade: 0.15 } ],
              },
              Strike: {
                grid: { across: "AttackKind", from: 0, rows: [["Motion/AshShape#rake", "Motion/AshShape#tear"]] },
                transitions: [ { to: "Go", after: 0.95, fade: 0.1 } ],
              },
              Hit: {
                grid: { across: "HitSide", from: 0, rows: [["Motion/AshShape#hit-left", "Motion/AshShape#hit-right"]] },
                transitions: [ { to: "Go", after: 0.95, fade: 0.1 } ],
              },
              Sink: { clip: "Motion/AshShape#sink" },
              Rise: { clip: "Motion/AshShape#rise", transitions: [ { to: "Go", after: 0.97, fade: 0.05 } ] },
              Die: { clip: "Motion/AshShape#die" },
            },
            fromAny: [
              { to: "Die", when: ["Die"], fade: 0.06 }, { to: "Sink", when: ["Sink", "!Die"], fade: 0.12 },
              { to: "Rise", when: ["Rise", "!Die"] }, { to: "Strike", when: ["Attack", "!Die"], fade: 0.1 },
            ],
          } ],
        }
        """;

    public void Make(ContentOutput output)
    {
        Rig rig = AshRig.Make();
        output.Write("Beasts/AshShape.glb", new RigWriter(rig)
            .Add("Body_LOD0", AshBody.Make(rig, isFar: false), Until)
            .Add("Body_LOD1", AshBody.Make(rig, isFar: true))
            .ToBytes());
        // Only the template gets Scale; the bodies, limb forms and clips are all made in the rig's
        // own measures.
        output.Write("Beasts/AshShape.object", BoneTemplate.Write(
            "AshShape", "Beasts/AshShape", "Motion/AshShape", rig, MakeLimbs(rig), Scale, Feet));
        output.Write("Motion/AshShape.asset", Controller);
        output.Write("Motion/AshShape.glb", MakeClips(rig));
    }

    /// <summary>Limbs that are only there to be hit. Nothing of the ash shape falls.</summary>
    private static LimbSet MakeLimbs(Rig rig)
    {
        var limbs = new LimbSet(rig, 1.9f, "Enemy");
        AddLimb("hips", 1f, () => limbs.AddBox("hips", new Vector3(-0.14f, 0.80f, -0.1f), new Vector3(0.14f, 1.1f, 0.1f)));
        AddLimb("chest", 1f, () => limbs.AddBox("chest", new Vector3(-0.18f, 1.15f, -0.13f), new Vector3(0.18f, 1.54f, 0.13f)));
        AddLimb("head", 2f, () => limbs.AddRod("head", new Vector3(0f, 1.97f, 0.01f), 0.1f));
        foreach (string side in new[] { "L", "R" })
        {
            AddRod("arm", "forearm", 0.055f);
            // Runs past the hand to the fingers, as the hand gets no limb of its own; the shin's
            // rod covers the foot likewise.
            AddRod("forearm", "fingers", 0.05f);
            AddRod("thigh", "shin", 0.08f);
            AddRod("shin", "toes", 0.055f);

            // A rod ends where the next bone rests, so it follows a changed rig. The boxes and the
            // head's end above are fixed numbers and have to be adapted by hand.
            void AddRod(string from, string to, float radius) =>
                AddLimb(from + side, 0.5f, () => limbs.AddRod(from + side, rig.At(to + side), radius));
        }

        return limbs;

        void AddLimb(string bone, float damage, Action addForm)
        {
            // With a body of its own, each bone begins a new limb; without it, the form would
            // belong to the limb above.
            limbs.AddBody(bone, 4f);
            addForm();
            // AddComponent takes finished text, so the number is formatted invariantly here: under
            // a culture with decimal commas, 0.5 would otherwise become 0,5.
            limbs.AddComponent(bone, FormattableString.Invariant(
                $"$type: \"AnimalHitBox\", damageScaller: {damage}, explosionDamageScaler: 0.15"));
            limbs.AddComponent(bone, "$type: \"SFXHitManager\", prefabs: [\"Effects/HitAsh\"]");
        }
    }

    private static byte[] MakeClips(Rig rig)
    {
        var file = new RigWriter(rig);
        // Both names begin with "go", which the controller's strides refer to. Haste 0 and 1 are
        // the two ends between which Walk blends its posture.
        foreach ((string name, float speed, float haste) in new[] { ("go-walk", 0.8f, 0f), ("go-haste", 2.6f, 1f) })
        {
            var gait = new Gait(rig, speed, 0f);
            file.Add(name, gait.Length, 24, true, (pose, share) =>
            {
                AshMoves.Walk(pose, gait, share, haste);
                // Comes after Walk because it starts from the chest's place in this pose. One
                // whole round per gait cycle lets the loop close.
                AshMoves.Shed(pose, share, 1f + haste);
            }, gait.Stride);
        }

        Add("stand", 6f, true, AshMoves.Stand);
        Add("listen", 3f, false, AshMoves.Listen);
        // The blow has to fall when the claws arrive: Rake reaches its low posture at 0.47 s, Tear
        // its own at 0.46 s. Whoever moves those keys must move these notes.
        Add("rake", 1f, false, AshMoves.Rake, new ClipEventNote(0.46f, "DamageFinal"));
        Add("tear", 1f, false, AshMoves.Tear, new ClipEventNote(0.46f, "DamageFinal"));
        Add("hit-left", 0.5f, false, time => AshMoves.Flinch(time, -1f));
        Add("hit-right", 0.5f, false, time => AshMoves.Flinch(time, 1f));
        Add("sink", AshMoves.SinkTime, false, AshMoves.Sink);
        Add("rise", AshMoves.RiseTime, false, AshMoves.Rise);
        // Doesn't go through Add, because the flakes weaken from force 1.6 to 0.6 and the skull
        // needs a step of its own. The 1.8 rounds needn't be whole, since nothing loops here.
        file.Add("die", AshMoves.DieTime, (int)(AshMoves.DieTime * 30f), false, (pose, share) =>
        {
            float time = share * AshMoves.DieTime;
            AshMoves.Die(time).Apply(pose);
            AshMoves.Shed(pose, share * 1.8f, 1.6f - share);
            // Has to be last: it reads the head as Apply left it, then overrides head and jaw.
            AshMoves.KeepSkull(pose, time);
        });
        return file.ToBytes();

        void Add(string name, float seconds, bool loops, Func<float, AshStance> move, params ClipEventNote[] events)
        {
            // Whole rounds bring the flakes of a looping clip back to where they began: 6 s give
            // 2, 3 s give 1. A clip of 1 s would round to 0 and its flakes would hang still, hence
            // the lower bound.
            float rounds = MathF.Max(1f, MathF.Round(seconds / 3f));
            file.Add(name, seconds, (int)(seconds * 30f), loops, (pose, share) =>
            {
                move(share * seconds).Apply(pose);
                AshMoves.Shed(pose, share * rounds, 1f);
            }, default, 0f, events);
        }
    }
}
