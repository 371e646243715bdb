using System.Numerics;

namespace Emberwold.ContentBuilder;

internal static class Panes
{
    /// <summary>A square with its whole texture, from its middle to a side and to its top.</summary>
    public static void AddPane(this Shape shape, Vector3 middle, Vector3 side, Vector3 up, Vector3 color, float brightness)
    {
        Corner At(int x, int y) => new()
        {
            Position = middle + (side * x) + (up * y),
            Uv = new Vector2((x + 1) / 2f, (1 - y) / 2f),
            Color = color,
            Sky = brightness,
        };
        shape.AddFacet(At(-1, -1), At(-1, 1), At(1, 1));
        shape.AddFacet(At(-1, -1), At(1, 1), At(1, -1));
    }
}
