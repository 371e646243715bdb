using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Engine;

/// <summary>
/// How a body chooses its movements: layers of states with blends and transitions, steered by parameters. Written as a data
/// asset, shared by all animators that use it.
/// </summary>
public sealed class AnimatorController : DataAsset
{
    [GivesName("parameter of an animation")] public Dictionary<string, ParameterKind> parameters = new();

    /// <summary>What parameters are at first, where that isn't 0.</summary>
    public Dictionary<string, float> defaults = new();
    public List<AnimatorLayer> layers = new();

    /// <summary>End bones of the legs. Their paths are blended, too, so that planted feet don't slide.</summary>
    public List<string> feet = new();

    /// <summary>
    /// The end bones of the limbs that can have goals, where they aren't called as people's are: "footL", "handR" …
    /// </summary>
    public Dictionary<Limb, string> limbs = new();

    private readonly Dictionary<int, int> _places = new();
    private ParameterKind[] _kinds = [];
    private bool _isPrepared;

    internal IReadOnlyList<ParameterKind> Kinds => _kinds;

    /// <summary>All bones that its clips move, from whatever files they come.</summary>
    internal Skeleton? Skeleton { get; private set; }

    /// <summary>The number of a name, the same in every run.</summary>
    public static int Hash(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name)
        {
            hash = (hash ^ letter) * 16777619;
        }

        return unchecked((int)hash);
    }

    /// <summary>The place of a parameter, or −1.</summary>
    internal int FindParameter(int hash) => _places.GetValueOrDefault(hash, -1);

    internal int FindParameter(string name)
    {
        int place = FindParameter(Hash(name));
        return name.Length == 0 ? -1 : place >= 0 ? place
            : throw new InvalidOperationException($"'{Name}' has no parameter '{name}'.");
    }

    /// <summary>The parameters of an animator that begins.</summary>
    internal float[] MakeParameters()
    {
        float[] values = _kinds.Length == 0 ? [] : new float[_kinds.Length];
        foreach ((string name, float value) in defaults)
        {
            values[FindParameter(name)] = value;
        }

        return values;
    }

    /// <summary>Looks all names up once, and says what is wrong in the data.</summary>
    internal void Prepare()
    {
        if (_isPrepared)
        {
            return;
        }

        _isPrepared = true;
        _kinds = parameters.Values.ToArray();
        foreach (string name in parameters.Keys)
        {
            _places.Add(Hash(name), _places.Count);
        }

        foreach (AnimatorLayer layer in layers)
        {
            layer.Prepare(this);
        }

        Replace(clip =>
        {
            Join(clip);
            return clip;
        });
        Replace(clip => clip.FitTo(Skeleton!));
    }

    internal string GetEnd(Limb limb) => limbs.GetValueOrDefault(limb) ?? limb switch
    {
        Limb.LeftFoot => "footL",
        Limb.RightFoot => "footR",
        Limb.LeftHand => "handL",
        _ => "handR",
    };

    private void Replace(Func<AnimationClip, AnimationClip> choose)
    {
        foreach (AnimatorLayer layer in layers)
        {
            Array.ForEach(layer.StateList, state => state.Replace(choose));
        }
    }

    private void Join(AnimationClip clip)
    {
        try
        {
            Skeleton = Skeleton?.Join(clip.Skeleton) ?? clip.Skeleton;
        }
        catch (InvalidOperationException error)
        {
            throw new InvalidOperationException($"'{Name}' can't play the clip '{clip.Name}': {error.Message}.", error);
        }
    }
}
