using System;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Draws head and shoulders of a person for the interface: "Portraits/Ida".</summary>
internal static class Bust
{
    private const int Size = 168;
    private const float PointsInMetre = 390f, RoomAbove = 0.025f;

    /// <summary>What lies below, in metres, is never in the picture.</summary>
    private const float Waist = 1.1f;

    public static void Write(ContentOutput output, string name, PersonLook look)
    {
        output.Write($"Portraits/{name}.png", Draw(PersonWriter.MakeBody(name, look).Levels[0]).ToPng());
    }

    private static Picture Draw(Shape body)
    {
        // People look along z, portraits against it. Their left half has some facets turned inwards, which is seen nowhere else,
        // since people are drawn from both sides.
        var shape = new Shape();
        foreach (Facet facet in body.Facets.ToArray().Where(facet => facet.A.Position.Y > Waist))
        {
            shape.AddFacet(facet.A, facet.B, facet.C);
            shape.AddFacet(Turn(facet.A), Turn(facet.C), Turn(facet.B));
        }

        static Corner Turn(Corner corner) => corner with { Normal = -corner.Normal };

        Matrix4x4 pose = Matrix4x4.CreateRotationY(MathF.PI * 0.9f) * Matrix4x4.CreateRotationX(-0.06f);
        Shape turned = new Shape().Add(shape, pose);
        (Vector3 low, Vector3 high) = turned.Measure();
        int width = (int)((high.X - low.X) * PointsInMetre), height = (int)((high.Y - low.Y) * PointsInMetre);
        Picture whole = Portrait.Draw(turned, width, height, turn: 0f, tilt: 0f, margin: 0f);
        int left = (int)(-low.X * PointsInMetre) - (Size / 2), top = (int)(-RoomAbove * PointsInMetre);
        return new Picture(Size, Size).Paint((x, y) =>
        {
            (int column, int row) = (x + left, y + top);
            return column >= 0 && column < width && row >= 0 && row < height ? whole[column, row] : Vector4.Zero;
        });
    }
}
