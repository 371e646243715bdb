namespace Emberwold.Engine;

/// <summary>A corner between cells. The neighbour belongs to the side that ends here: a region, or one of the constants.</summary>
internal readonly record struct OutlinePoint(int X, int Z, int Neighbour)
{
    public const int Wall = -1;

    /// <summary>A cut inside the region, made while it is divided into convex pieces.</summary>
    public const int Inside = -2;

    /// <summary>Twice the area of a triangle; positive when it turns left.</summary>
    public static long Turn(OutlinePoint a, OutlinePoint b, OutlinePoint c)
    {
        return ((long)(b.X - a.X) * (c.Z - a.Z)) - ((long)(b.Z - a.Z) * (c.X - a.X));
    }

    public bool IsAt(OutlinePoint other) => X == other.X && Z == other.Z;

    public long SquaredDistance(OutlinePoint other)
    {
        long x = X - other.X;
        long z = Z - other.Z;
        return (x * x) + (z * z);
    }
}
