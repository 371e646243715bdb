/*
 * Turns glTF animations into clips sampled at even steps and keeps them by file in s_files, which
 * Assets.Gate guards. Read takes a clip from there or has ReadAll load the whole file: joints are
 * sorted, one skeleton is made for all clips, and ReadClip samples each animation against it. A
 * root's travel and turn are taken out of its keys and handed over as stride and turn. ReadGroup
 * holds the gate while it goes through Read, and ReadAhead loads outside of it; Read takes no lock
 * itself, so its caller must hold the gate.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text.Json.Nodes;
using System.Threading;
using SharpGLTF.Schema2;

namespace Emberwold.Engine;

/// <summary>
/// Reads all clips of a glTF file. A clip's extras may say "loop" (true unless it ends), "rate", the frames a second that it
/// was made with, and "events": a list of { at: seconds, call: method, with: argument }. An argument is a number, a text, or an
/// asset: { AudioClip: "Sounds/Body/pant" }, which may have a number beside it: { AudioClip: "Sounds/Body/pant", number: 0.4 }.
/// </summary>
internal static class ClipReader
{
    /// <summary>For files that don't say it. Short clips need enough frames, too, or quick feet would slide.</summary>
    private const float UsualRate = 30f;
    private const int FewestFrames = 24;

    private static readonly Dictionary<string, (DateTime Changed, Dictionary<string, AnimationClip> Clips)> s_files = new();

    /// <summary>"Motion/Person#walk" is one clip; without a name it is the first.</summary>
    public static DataAsset Read(string path, string file)
    {
        DateTime changed = File.GetLastWriteTimeUtc(file);
        // Any other write time, even an older one, has the whole file read again. If ReadAll
        // throws, nothing is stored, so the next call tries again.
        if (!s_files.TryGetValue(file, out (DateTime Changed, Dictionary<string, AnimationClip> Clips) known)
            || known.Changed != changed)
        {
            s_files[file] = known = (changed, ReadAll(file));
        }

        int mark = path.IndexOf('#');
        string name = mark < 0 ? known.Clips.Keys.FirstOrDefault("") : path[(mark + 1)..];
        return known.Clips.GetValueOrDefault(name)
            ?? throw new InvalidDataException($"there is no clip '{name}'. There are: {string.Join(", ", known.Clips.Keys)}");
    }

    /// <summary>
    /// Reads a file's clips on a worker. Nothing is held meanwhile: who needs them before they are ready reads them itself.
    /// </summary>
    public static void ReadAhead(string file)
    {
        lock (Assets.Gate)
        {
            // The write time isn't compared here: an outdated entry is left for Read to replace.
            if (s_files.ContainsKey(file))
            {
                return;
            }
        }

        // Taken before reading, so that a file that changes meanwhile is kept with an outdated
        // time and Read loads it again.
        DateTime changed = File.GetLastWriteTimeUtc(file);
        Dictionary<string, AnimationClip> clips = ReadAll(file);
        lock (Assets.Gate)
        {
            // Read may have stored the file in the meantime; then its entry stays and these clips
            // are dropped.
            s_files.TryAdd(file, (changed, clips));
        }
    }

    /// <summary>All clips of a file whose names begin alike, in the order of the file.</summary>
    public static IReadOnlyList<AnimationClip> ReadGroup(string path)
    {
        int mark = path.IndexOf('#');
        string file = Assets.FindFile(mark < 0 ? path : path[..mark], ".glb", ".gltf")
            ?? throw new FileNotFoundException($"There is no clip file '{path}'.");
        using Lock.Scope scope = Assets.Gate.EnterScope();
        // Called only to fill or refresh the entry in s_files. The part after '#' is left off, as
        // Read would take a beginning such as "walk" for a full name and throw.
        Read(path[..Math.Max(mark, 0)], file);
        string start = mark < 0 ? "" : path[(mark + 1)..];
        // Without a match this gives an empty list, not an exception.
        return s_files[file].Clips.Where(clip => clip.Key.StartsWith(start, StringComparison.Ordinal)).Select(clip =>
            clip.Value).ToArray();
    }

    private static Dictionary<string, AnimationClip> ReadAll(string file)
    {
        var settings = new ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Skip };
        ModelRoot model = ModelRoot.Load(file, settings);
        Node[] joints = SortJoints(model);
        Skeleton skeleton = MakeSkeleton(joints);
        var clips = new Dictionary<string, AnimationClip>();
        foreach (Animation animation in model.LogicalAnimations)
        {
            AnimationClip clip = ReadClip(animation, joints, skeleton);
            clip.Name = animation.Name;
            // Names must be unique within a file; a second animation of the same name throws here.
            clips.Add(animation.Name, clip);
        }

        return clips;
    }

    /// <summary>The bones of the first skin, parents first; in a file without a skin, all nodes.</summary>
    private static Node[] SortJoints(ModelRoot model)
    {
        // Without a skin, only nodes that carry no mesh count as joints.
        HashSet<Node> joints = model.LogicalSkins.Count > 0
            ? model.LogicalSkins[0].Joints.ToHashSet()
            : model.LogicalNodes.Where(node => node.Mesh is null).ToHashSet();
        var sorted = new List<Node>();
        foreach (Node root in model.DefaultScene.VisualChildren)
        {
            Visit(root);
        }

        return sorted.ToArray();

        // Goes depth-first, so a parent gets a lower index than its children. Nodes that aren't
        // joints are passed through, so that joints below them are still found.
        void Visit(Node node)
        {
            if (joints.Contains(node))
            {
                sorted.Add(node);
            }

            foreach (Node child in node.VisualChildren)
            {
                Visit(child);
            }
        }
    }

    private static Skeleton MakeSkeleton(Node[] joints)
    {
        // A joint whose direct parent isn't a joint gets the parent −1, which ReadClip takes as
        // the mark of a root.
        return new Skeleton(
            joints.Select(joint => joint.Name).ToArray(),
            joints.Select(joint => Array.IndexOf(joints, joint.VisualParent)).ToArray(),
            joints.Select(joint => Mirror.Of(joint.LocalTransform.Translation)).ToArray(),
            joints.Select(joint => Mirror.Of(joint.LocalTransform.Rotation)).ToArray());
    }

    private static AnimationClip ReadClip(Animation animation, Node[] joints, Skeleton skeleton)
    {
        // Without a rate, 0.5 s would give 15 frames and is raised to 24, while 2 s give 60. With
        // a stated rate, 1 frame is enough.
        int frames = animation.Extras?["rate"] is { } rate
            ? Math.Max(1, (int)MathF.Round(animation.Duration * rate.GetValue<float>()))
            : Math.Max(FewestFrames, (int)MathF.Round(animation.Duration * UsualRate));
        float step = animation.Duration / frames;
        int count = joints.Length;
        // One key more than there are frames, so that both ends are stored. Keys lie frame by
        // frame, each frame with all bones.
        var rotations = new Quaternion[(frames + 1) * count];
        var moving = new List<int>();
        var places = new List<Vector3[]>();
        Vector3 stride = Vector3.Zero;
        float turn = 0f;
        for (int bone = 0; bone < count; bone++)
        {
            var turns = animation.FindRotationChannel(joints[bone])?.GetRotationSampler()?.CreateCurveSampler();
            // Starting from the rest rotation gives a bone without a channel that rotation in
            // every frame.
            Quaternion former = skeleton.RestRotations[bone];
            for (int frame = 0; frame <= frames; frame++)
            {
                Quaternion rotation = turns is null ? former : Quaternion.Normalize(Mirror.Of(turns.GetPoint(frame * step)));
                // Keeps neighbouring keys on the same side of q and −q; TakeTurn measures its
                // steps by this.
                former = Quaternion.Dot(rotation, former) < 0f ? -rotation : rotation;
                rotations[(frame * count) + bone] = former;
            }

            // Must come after the loop, as TakeTurn needs all of the bone's keys and rewrites
            // them.
            if (skeleton.Parents[bone] < 0 && turns is not null)
            {
                turn = TakeTurn(rotations, bone, count);
            }

            var moves = animation.FindTranslationChannel(joints[bone])?.GetTranslationSampler()?.CreateCurveSampler();
            if (moves is null)
            {
                continue;
            }

            Vector3[] path = Enumerable.Range(0, frames + 1).Select(frame => Mirror.Of(moves.GetPoint(frame * step))).ToArray();
            if (skeleton.Parents[bone] < 0)
            {
                stride = path[^1] - path[0];
                // A travel of 1.2 loses 0.6 at frame 12 of 24 and all of it at the end, so the
                // path ends where it began and a loop doesn't jump.
                path = path.Select((place, frame) => place - (stride * ((float)frame / frames))).ToArray();
            }

            // The limit is a squared distance: a bone that stays within 0.0001 of its rest place
            // isn't stored, and BodyPose then adds no offset for it.
            if (path.Any(place => Vector3.DistanceSquared(place, skeleton.RestPositions[bone]) > 1e-8f))
            {
                moving.Add(bone);
                places.Add(path);
            }
        }

        var positions = new Vector3[(frames + 1) * moving.Count];
        for (int i = 0; i < positions.Length; i++)
        {
            // Turns paths by bone into rows by frame: with 3 moving bones, i = 7 is the entry 1 of
            // frame 2.
            positions[i] = places[i % moving.Count][i / moving.Count];
        }

        JsonNode? extras = animation.Extras;
        bool loops = extras?["loop"]?.GetValue<bool>() ?? true;
        return new AnimationClip(
            skeleton, animation.Duration, loops, rotations, moving.ToArray(), positions, stride, turn,
            ReadEvents(extras, animation.Duration));
    }

    /// <summary>Takes the whole turn about the upright out of a bone's frames.</summary>
    private static float TakeTurn(Quaternion[] rotations, int bone, int count)
    {
        float turn = 0f;
        for (int i = bone + count; i < rotations.Length; i += count)
        {
            // Neighbours lie on the same side, so W isn't negative and a step counts as half a
            // turn at most, either way. Summing the steps lets two full spins give 4π, which the
            // first and last key alone wouldn't show.
            Quaternion change = rotations[i] * Quaternion.Conjugate(rotations[i - count]);
            turn += 2f * MathF.Atan2(change.Y, change.W);
        }

        int frames = (rotations.Length / count) - 1;
        for (int frame = 1; frame <= frames; frame++)
        {
            ref Quaternion rotation = ref rotations[(frame * count) + bone];
            // Multiplied from the left, this turns about the parent's upright, not the bone's own.
            // Half a turn over 24 frames is turned back by a quarter at frame 12 and wholly at the
            // last; frame 0 stays as it is.
            rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -turn * frame / frames) * rotation;
        }

        return turn;
    }

    private static ClipEvent[] ReadEvents(JsonNode? extras, float length)
    {
        if (extras?["events"] is not JsonArray events)
        {
            return [];
        }

        // Seconds become a share of the clip: 0.5 s of 2 s is 0.25. Events of the same moment keep
        // the order of the file. An entry without "at" or "call" throws.
        return events.Select(entry => new ClipEvent(
            entry!["at"]!.GetValue<float>() / length, entry["call"]!.GetValue<string>(), ReadArgument(entry["with"])))
            .OrderBy(entry => entry.Moment)
            .ToArray();
    }

    private static object? ReadArgument(JsonNode? argument)
    {
        // The decimal point chooses the type: 3 becomes an int, 3.0 a float. An object with a
        // number must be tested before the plain one, which would match it, too. Other kinds, such
        // as true or a list, give null.
        return argument?.GetValueKind() switch
        {
            System.Text.Json.JsonValueKind.String => argument.GetValue<string>(),
            System.Text.Json.JsonValueKind.Number when !argument.ToJsonString().Contains('.') => argument.GetValue<int>(),
            System.Text.Json.JsonValueKind.Number => argument.GetValue<float>(),
            System.Text.Json.JsonValueKind.Object when argument["number"] is { } number
                => new AssetWithNumber(ReadAsset(argument.AsObject().First(entry => entry.Key != "number")),
                    number.GetValue<float>()),
            System.Text.Json.JsonValueKind.Object => ReadAsset(argument.AsObject().First()),
            _ => null,
        };
    }

    private static EngineObject ReadAsset(KeyValuePair<string, JsonNode?> argument)
    {
        // The key names the type, the value the path. A failure here goes up through ReadAll, so
        // one wrong event keeps the whole file from being read.
        Type type = TypeNames.Find(argument.Key,
            typeof(DataAsset)) ?? throw new InvalidDataException($"there is no kind of asset '{argument.Key}'");
        string path = argument.Value!.GetValue<string>();
        return Assets.Load(path, type) ?? throw new InvalidDataException($"there is no {argument.Key} '{path}'");
    }
}
