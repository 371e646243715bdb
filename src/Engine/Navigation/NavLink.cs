using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A way off the mesh from one place of it to another: a jump, a ladder, a gap in a wall.</summary>
internal sealed class NavLink(NavigationLink source, int from, Vector2 start, int to, Vector2 end, Vector3 startPoint, Vector3 endPoint)
{
    public NavigationLink Source { get; } = source;

    public int From { get; } = from;

    public Vector2 Start { get; } = start;

    public int To { get; } = to;

    public Vector2 End { get; } = end;

    public Vector3 StartPoint { get; } = startPoint;

    public Vector3 EndPoint { get; } = endPoint;
}
