using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets an event of a level put an object into one of several poses. For makers of levels: see PartsYard.</summary>
public sealed class TransformChanger : Component
{
    [Authored] private List<TransformState> states = new();

    public void SetState(int index)
    {
        if ((uint)index >= (uint)states.Count)
        {
            Log.Error($"There is no state {index} to change to", this);
            return;
        }

        Transform.LocalPosition = states[index].position;
        Transform.LocalEulerAngles = states[index].rotaion;
    }

    /// <summary>Relative to the parent.</summary>
    public sealed class TransformState
    {
        public Vector3 position;
        public Vector3 rotaion;
    }
}
