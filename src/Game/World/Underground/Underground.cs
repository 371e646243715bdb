using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Marks what lies below the ground, where light is precious: a camera with an <see cref="UndergroundRenderer"/> draws all that
/// is seen on and below its object once more. A marker for furniture takes its things out of the rock or the room around them.
/// </summary>
public sealed class Underground : Component
{
    private static readonly List<Underground> undergrounds = new();

    [Authored] private bool isFurniture;

    public bool IsFurniture => isFurniture;

    /// <summary>In the order in which they were switched on.</summary>
    public static void Foreach(Action<Underground> action, bool furniture)
    {
        foreach (Underground underground in undergrounds)
        {
            if (underground.isFurniture == furniture)
            {
                action(underground);
            }
        }
    }

    protected override void OnEnabled() => undergrounds.Add(this);

    protected override void OnDisabled() => undergrounds.Remove(this);
}
