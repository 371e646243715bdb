using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>One of the movements that a body makes at the same time. Later layers lie over earlier ones.</summary>
public sealed class AnimatorLayer
{
    public string name = "";
    public float weight = 1f;

    /// <summary>The bones, each with all below it, that this layer moves. Empty means the whole body.</summary>
    public List<string> mask = new();

    /// <summary>
    /// A bone whose keys count from the body's root instead of its parent: an aiming chest must not turn with the hips at
    /// every step.
    /// </summary>
    public string keyedToRoot = "";

    /// <summary>Components of the entity may set goals for this layer: <see cref="IAnimatorGoals"/>.</summary>
    public bool asksForGoals;

    /// <summary>By name; the first one is where the layer begins.</summary>
    [GivesName("state of an animation")] public Dictionary<string, AnimatorState> states = new();

    /// <summary>Transitions that are possible from every state.</summary>
    public List<AnimatorTransition> fromAny = new();

    internal AnimatorState[] StateList { get; private set; } = [];

    internal int Find(int hash)
    {
        for (int i = 0; i < StateList.Length; i++)
        {
            if (StateList[i].Hash == hash)
            {
                return i;
            }
        }

        return -1;
    }

    internal void Prepare(AnimatorController controller)
    {
        if (states.Count == 0)
        {
            throw new InvalidOperationException($"The layer '{name}' of '{controller.Name}' has no states.");
        }

        StateList = new AnimatorState[states.Count];
        int next = 0;
        foreach ((string stateName, AnimatorState state) in states)
        {
            StateList[next++] = state;
            state.SetName(stateName);
        }

        foreach (AnimatorState state in StateList)
        {
            state.Prepare(controller, this);
        }

        foreach (AnimatorTransition transition in fromAny)
        {
            transition.Prepare(controller, this);
        }
    }
}
