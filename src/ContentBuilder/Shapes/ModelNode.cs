using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A part of a model with its own place, so that it can be moved or drawn alone: a door leaf, a wheel.</summary>
public sealed class ModelNode(string name, Shape? shape = null)
{
    public string Name { get; } = name;

    /// <summary>In the node's own space: its pivot is at 0.</summary>
    public Shape? Shape { get; } = shape;

    /// <summary>From this distance on the next level of detail is drawn; 0 where its size decides.</summary>
    public float Until { get; init; }

    /// <summary>How much of a body's light comes from its corners' normals, 0 to 1; the rest from its facets.</summary>
    public float Softness { get; init; }

    public Vector3 Position { get; init; }

    public Quaternion Rotation { get; init; } = Quaternion.Identity;

    public List<ModelNode> Children { get; } = new();
}
