using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;

namespace Emberwold.ContentBuilder;

/// <summary>Writes bones, shapes that hang on them and clips as glTF.</summary>
public sealed class RigWriter
{
    private readonly ModelWriter _file = new();
    private readonly Rig _rig;
    private readonly Node[] _bones;
    private Skin? _skin;

    public RigWriter(Rig rig)
    {
        _rig = rig;
        var nodes = new ModelNode[rig.Count];
        for (int bone = 0; bone < rig.Count; bone++)
        {
            int parent = rig.Parents[bone];
            Vector3 origin = parent < 0 ? Vector3.Zero : rig.Positions[parent];
            nodes[bone] = new ModelNode(rig.Names[bone]) { Position = rig.Positions[bone] - origin };
            if (parent >= 0)
            {
                nodes[parent].Children.Add(nodes[bone]);
            }
        }

        _file.Add(nodes[0]);
        _bones = Array.ConvertAll(nodes, _file.Find);
    }

    public byte[] ToBytes() => _file.ToBytes();

    /// <summary>
    /// Adds a shape; one named "Body_LOD1" is drawn instead of "Body_LOD0" from that one's distance on. What is seen from very near
    /// has soft facets: see <see cref="ModelNode.Softness"/>.
    /// </summary>
    public RigWriter Add(string name, Shape shape, float until = 0f, float softness = 0f)
    {
        if (_skin is null)
        {
            _skin = _file.Root.CreateSkin();
            _skin.BindJoints(_bones.Select((bone, i) => (bone, Matrix4x4.CreateTranslation(-ModelWriter.Mirror(_rig.Positions[i])))).ToArray());
        }

        var node = new ModelNode(name, shape) { Until = until, Softness = softness };
        _file.Add(node).Find(node).Skin = _skin;
        return this;
    }

    /// <summary>
    /// Adds a clip whose pose is set for a share of it, 0 to 1. In a loop the end is the beginning again, except for the way
    /// and the turn in degrees that the body has made.
    /// </summary>
    public RigWriter Add(
        string name, float seconds, int frames, bool loops, Action<RigPose, float> pose, Vector3 stride = default, float turn = 0f,
        params ClipEventNote[] events)
    {
        var poses = new RigPose[frames + 1];
        for (int frame = 0; frame <= frames; frame++)
        {
            poses[frame] = new RigPose(_rig);
            pose(poses[frame], loops && frame == frames ? 0f : (float)frame / frames);
            poses[frame].Turn(_rig.Names[0], Turn.Y(turn * frame / frames));
        }

        Animation animation = _file.Root.CreateAnimation(name);
        float step = seconds / frames;
        for (int bone = 0; bone < _rig.Count; bone++)
        {
            int index = bone;
            // A clip without any key has no length.
            if (bone == 0 || poses.Any(each => each.GetLocalRotation(index) != Quaternion.Identity))
            {
                animation.CreateRotationChannel(_bones[bone], MakeKeys(step, poses, each => ModelWriter.Mirror(each.GetLocalRotation(index))));
            }

            Vector3 rest = new RigPose(_rig).GetLocalPosition(bone);
            bool travels = bone == 0 && stride != default;
            if (travels || poses.Any(each => Vector3.DistanceSquared(each.GetLocalPosition(index), rest) > 1e-9f))
            {
                int frame = 0;
                animation.CreateTranslationChannel(_bones[bone], MakeKeys(
                    step, poses, each => ModelWriter.Mirror(each.GetLocalPosition(index) + (travels ? stride * frame++ / frames : Vector3.Zero))));
            }
        }

        animation.Extras = new JsonObject
        {
            ["loop"] = loops,
            ["rate"] = frames / seconds,
            ["events"] = new JsonArray(events.Select(entry => (JsonNode)new JsonObject
            {
                ["at"] = entry.Time, ["call"] = entry.Method, ["with"] = entry.Argument?.DeepClone(),
            }).ToArray()),
        };
        return this;
    }

    private static Dictionary<float, T> MakeKeys<T>(float step, RigPose[] poses, Func<RigPose, T> read)
    {
        var keys = new Dictionary<float, T>();
        for (int frame = 0; frame < poses.Length; frame++)
        {
            keys[frame * step] = read(poses[frame]);
        }

        return keys;
    }
}
