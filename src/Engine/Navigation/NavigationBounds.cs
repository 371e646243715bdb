using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The part of a level that can be reached at all. Land outside is only looked at and gets no ways.</summary>
public sealed class NavigationBounds : Component
{
    /// <summary>West and south, then east and north, from the entity's place.</summary>
    [Authored] private Vector2 _low;
    [Authored] private Vector2 _high;

    internal Bounds Bounds => new(At(_low), At(_high));

    /// <summary>Whether a place is in that part, at any height.</summary>
    public bool Contains(Vector3 place)
    {
        place.Y = Transform.Position.Y;
        return Bounds.ClosestPoint(place) == place;
    }

    private Vector3 At(Vector2 offset) => Transform.Position + new Vector3(offset.X, 0f, offset.Y);
}
