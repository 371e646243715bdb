using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>A way from one state to another, taken when its time has come and all conditions hold.</summary>
public sealed class AnimatorTransition
{
    [UsesName("state of an animation")] public string to = "";

    /// <summary>Passes of the state after which it may be taken; −1 at any time.</summary>
    public float after = -1f;

    /// <summary>One that is possible from every state may lead from its own one back to its beginning: a second hit.</summary>
    public bool again;

    /// <summary>Seconds in which one movement gives way to the other.</summary>
    public float fade = 0.1f;

    /// <summary>Such as "Speed > 0.1", "Fire" or "!Run".</summary>
    [UsesName("parameter of an animation", IsInCondition = true)] public List<string> when = new();

    private readonly List<AnimatorCondition> _conditions = new();

    internal int Target { get; private set; }

    internal void Prepare(AnimatorController controller, AnimatorLayer layer)
    {
        Target = layer.Find(AnimatorController.Hash(to));
        if (Target < 0)
        {
            throw new InvalidOperationException($"The layer '{layer.name}' of '{controller.Name}' has no state '{to}'.");
        }

        foreach (string condition in when)
        {
            _conditions.Add(AnimatorCondition.Parse(condition, controller));
        }
    }

    /// <summary>A transition that is taken uses up its triggers, and only those.</summary>
    internal bool TryTake(double passes, float[] parameters)
    {
        if (after < 0f ? _conditions.Count == 0 : passes < after)
        {
            return false;
        }

        foreach (AnimatorCondition condition in _conditions)
        {
            if (!condition.Holds(parameters))
            {
                return false;
            }
        }

        foreach (AnimatorCondition condition in _conditions)
        {
            condition.UseUp(parameters);
        }

        return true;
    }
}
