using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>A movement with its ways out. It plays one clip, or blends several by parameters. Without any, the layers below are seen.</summary>
public sealed class AnimatorState
{
    public AnimationClip? clip;

    /// <summary>Walking and running in all directions.</summary>
    public StrideBlend? strides;

    /// <summary>A row or a field of poses, such as aiming.</summary>
    public GridBlend? grid;

    public string tag = "";
    public float speed = 1f;

    /// <summary>A float parameter that multiplies the speed.</summary>
    [UsesName("parameter of an animation")] public string speedParameter = "";
    public List<AnimatorTransition> transitions = new();

    /// <summary>Each animator gets copies of its own.</summary>
    public List<StateBehaviour> behaviours = new();

    public string Name { get; private set; } = "";

    internal int Hash { get; private set; }

    internal int TagHash { get; private set; }

    internal int SpeedPlace { get; private set; }

    /// <summary>The one clip, fitted to the controller's skeleton.</summary>
    internal AnimationClip? Clip { get; private set; }

    /// <summary>Seconds of a pass at speed 1; blends change with their parameters.</summary>
    internal float Length => Clip is not null ? Clip.Length : grid?.Length ?? 1f;

    internal bool Loops => Clip is null || Clip.Loops;

    internal void SetName(string name)
    {
        Name = name;
        Hash = AnimatorController.Hash(name);
        TagHash = AnimatorController.Hash(tag);
    }

    internal void Prepare(AnimatorController controller, AnimatorLayer layer)
    {
        SpeedPlace = controller.FindParameter(speedParameter);
        Clip = clip;
        strides?.Prepare(controller);
        grid?.Prepare(controller);
        foreach (AnimatorTransition transition in transitions)
        {
            transition.Prepare(controller, layer);
        }
    }

    /// <summary>Puts another clip in the place of each one.</summary>
    internal void Replace(Func<AnimationClip, AnimationClip> choose)
    {
        Clip = Clip is null ? null : choose(Clip);
        strides?.Replace(choose);
        grid?.Replace(choose);
    }
}
