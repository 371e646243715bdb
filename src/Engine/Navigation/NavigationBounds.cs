using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The part of a level that can be reached at all. Land outside is only looked at and gets no ways.</summary>
public sealed class NavigationBounds : Component
{
    /// <summary>West and south, then east and north, from the entity's place.</summary>
    [Authored] private Vector2 _low;
    [Authored] private Vector2 _high;

    internal Bounds Bounds => new(Transform.Position + new Vector3(_low.X, 0f, _low.Y), Transform.Position + new Vector3(_high.X, 0f, _high.Y));
}
