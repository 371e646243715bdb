/*
 * Builds a log palisade: two variants of a wall piece, a gate with open leaves and a watchtower.
 * MakeAll calls a builder for each part, which fills a Shape, bakes the sky light once all is in
 * place, and wraps it in a Part with solid boxes. Wall pieces and tower also carry a plainer far
 * shape with the measures of the near one, so a change of size has to be made in both. Loops over
 * -1 and 1 mirror what stands on two sides.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What keeps a settlement safe: a wall of logs, its gate and the tower above it.</summary>
internal sealed class LogWalls : PropFamily
{
    /// <summary>A piece of the wall along x; the next one begins where it ends.</summary>
    public const float Length = 2.4f;

    private static readonly float[] s_rails = [1f, 2.45f];
    private static readonly SkyRays s_light = new() { Count = 32, Reach = 1.6f, Ground = 0f, Least = 0.3f, Inwards = 0.3f };

    protected override Part[] MakeAll() => [Piece("LogWall1", 301), Piece("LogWall2", 302), Gate(), Tower()];

    private static Vector3 V(float x, float y, float z) => new(x, y, z);

    /// <summary>
    /// The origin is the left end, not the middle, so pieces placed Length apart join. The seed
    /// sets the two variants apart through radii, heights and shades.
    /// </summary>
    private static Part Piece(string name, int seed)
    {
        const int Pales = 8;
        var shape = new Shape(seed) { Variety = 0.05f, Material = "Wood" };
        // Kept for FarPiece, so that both shapes have the same outline; drawn anew, the heights
        // would differ.
        float[] heights = new float[Pales];
        for (int i = 0; i < Pales; i++)
        {
            // Pales stand 0.3 apart, the first at 0.15 and the last at 2.25, so a radius of at
            // least 0.15 lets neighbours touch.
            float radius = shape.Dice.Range(0.15f, 0.175f);
            heights[i] = shape.Dice.Range(3.1f, 3.6f);
            Logs.AddPale(shape, V((i + 0.5f) * Length / Pales, 0f, 0f), radius, heights[i], Logs.Bark * 1.1f);
        }

        foreach (float y in s_rails)
        {
            // The end faces are left out, since the rail goes on in the next piece.
            shape.Block(V(Length / 2f, y, -0.2f), V(Length, 0.16f, 0.1f), Palette.Wood, Sides.Left | Sides.Right);
        }

        shape.BakeSky(s_light);
        return new Part(name, shape) { FarShape = FarPiece(seed, heights), FarFrom = 14f }
            .Solid(V(0f, -0.8f, -0.2f), V(Length, 3.2f, 0.2f));
    }

    /// <summary>The same pales as flat boards, on which light falls as on something round.</summary>
    private static Shape FarPiece(int seed, float[] heights)
    {
        // Point has to equal the one in Logs.AddPale, or the tips would begin at another height
        // than up close.
        const float Half = 0.14f, Point = 0.42f;
        var far = new Shape(seed) { Variety = 0.1f, Material = "Wood" };
        for (int i = 0; i < heights.Length; i++)
        {
            float left = i * Length / heights.Length, right = left + (Length / heights.Length), high = heights[i] - Point;
            Vector3 color = Logs.Bark * far.Dice.Range(0.85f, 1.15f), top = V((left + right) / 2f, heights[i], 0f);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                // Swapping the ends along with the side keeps both boards facing outwards: in
                // front the corners run from left to right, behind from right to left.
                float from = side > 0 ? left : right, to = side > 0 ? right : left, z = side * Half;
                // Taken before the quad is added, so that LightAsRound starts at this board and
                // not at earlier ones.
                int first = far.Facets.Length;
                far.Quad(V(from, -0.6f, z), V(to, -0.6f, z), V(to, high, z), V(from, high, z), color);
                far.LightAsRound(first, top with { Y = 0f }, top);
                // Added after the rounding, so the cut point keeps its flat light. Front and back
                // points meet at z = 0.
                far.Triangle(V(from, high, z), V(to, high, z), top, Logs.Cut);
            }
        }

        foreach (float y in s_rails)
        {
            float low = y - 0.08f, high = y + 0.08f;
            far.Quad(V(Length, low, -0.25f), V(0f, low, -0.25f), V(0f, high, -0.25f), V(Length, high, -0.25f), Palette.Wood);
        }

        far.BakeSky(s_light);
        return far;
    }

    /// <summary>Two trunks with a beam, from which an old saw blade hangs. The leaves stand open inwards, which is −z.</summary>
    private static Part Gate()
    {
        const float Half = 2.3f, Post = Half + 0.3f;
        var shape = new Shape(303) { Variety = 0.05f, Material = "Wood" };
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            Logs.Add(shape, V(side * (Post + 0.05f), -0.8f, 0f), V(side * Post, 5.5f, 0f), 0.34f, Logs.Bark * 1.15f, 9, showsFrom: false);
            Logs.Add(shape, V(side * (Half + 1.2f), -0.8f, 0f), V(side * (Half + 1.2f), 4.1f, 0f), 0.24f, Logs.Bark, showsFrom: false);
            shape.Board(V(side * (Half + 1.6f), 3.4f, 0f), V(side * Half, 4.6f, 0f), 0.14f, 0.18f, Palette.Timber);
            // A leaf is built from its hinge towards the middle, about 2.2 long, and then turned.
            // By 76 degrees its free end comes about 2.1 back towards −z and 0.5 inwards; the
            // solid boxes for the leaves lie along the axes and are wide enough for that slant.
            shape.Within(V(side * Half, 0f, -0.1f), side * -76f, () => AddLeaf(shape, side));
            // The slope rises by 0.8 on its way from z = ±0.85 to 0, so both halves meet in a
            // ridge at 5.8, above the trunks' 5.5.
            Roofs.AddShingles(shape, V(-Half - 1.3f, 5f, side * 0.85f), V(Half + 1.3f, 5f, side * 0.85f), V(0f, 0.8f, side * -0.85f), 2, 0.7f,
                Palette.Roof * 0.95f);
        }

        Logs.Add(shape, V(-Half - 1.1f, 4.65f, 0f), V(Half + 1.1f, 4.75f, 0f), 0.24f, Logs.Bark * 1.1f, 8);
        shape.Within(Matrix4x4.CreateTranslation(0f, 3.72f, 0.06f), () => MillWorks.AddBlade(shape, 0.72f, 22, 0.05f));
        shape.Material = "Metal";
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Board(V(side * 0.3f, 4.35f, 0.05f), V(side * 0.3f, 4.6f, 0.05f), 0.03f, 0.03f, Palette.DarkIron);
        }

        shape.BakeSky(s_light);
        return new Part("LogGate", shape)
            .Solid(V(-Post - 1.3f, -0.8f, -0.35f), V(-Half, 5f, 0.35f)).Solid(V(Half, -0.8f, -0.35f), V(Post + 1.3f, 5f, 0.35f))
            .Solid(V(-Half - 0.1f, 0f, -2.4f), V(-Half + 0.6f, 3.2f, -0.1f)).Solid(V(Half - 0.6f, 0f, -2.4f), V(Half + 0.1f, 3.2f, -0.1f))
            .With(new Part("LeftLamp") { Template = "Props/WallLamp", Position = V(-Post, 2.5f, 0.34f) },
                new Part("RightLamp") { Template = "Props/WallLamp", Position = V(Post, 2.5f, 0.34f) });
    }

    /// <summary>
    /// Works in the space that Within sets up: the hinge is at x = 0, and -side points to the
    /// middle of the gate for either leaf.
    /// </summary>
    private static void AddLeaf(Shape shape, int side)
    {
        for (int i = 0; i < 7; i++)
        {
            // Each pale is 0.1 higher than the last, so the leaf climbs from 3.2 at the hinge to
            // 3.8 at its free end.
            Logs.AddPale(shape, V(-side * (0.16f + (i * 0.31f)), 0f, 0f), 0.15f, 3.2f + (0.1f * i), Logs.Bark * 1.2f);
        }

        foreach (float y in (ReadOnlySpan<float>)[0.7f, 2.4f])
        {
            shape.Block(V(-side * 1.08f, y, 0.18f), V(2.2f, 0.2f, 0.09f), Palette.Wood);
        }

        shape.Board(V(-side * 0.1f, 0.8f, 0.18f), V(-side * 2.05f, 2.3f, 0.18f), 0.08f, 0.16f, Palette.Wood);
    }

    /// <summary>Its platform is 6 m up; a long ladder leads there from its front, along z.</summary>
    private static Part Tower()
    {
        // Foot and Half are half widths at the ground and the platform, so the tower narrows
        // upwards. Rung is where the upper ladder begins, which leaves Floor - Rung = 3 for its
        // bars. The lower ladder's trigger has its middle at 3.45 and is 6.9 high, so it reaches
        // 0.95 above the platform.
        const float Floor = 5.95f, Half = 1.55f, Foot = 2.1f, Eaves = Floor + 2.15f, Rung = 2.95f;
        var shape = new Shape(304) { Variety = 0.08f, Material = "Wood" };
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            AddTowerSide(shape, side, Floor, Half, Foot);
            AddRoofSides(shape, side, Half + 0.5f, Eaves - 0.2f, Eaves + 1.5f);
        }

        for (int i = 0; i < 11; i++)
        {
            float left = -Half + (i * 0.282f);
            shape.Box(V(left, Floor - 0.06f, -Half), V(left + 0.27f, Floor, Half), Palette.Boards);
        }

        // The great lamp looks out over the gate.
        Vector3 lamp = V(0f, Floor + 2.6f, 0f);
        // The Flame part takes the same lamp and the same 0.22, so that the flame sits in this
        // cage; change them together.
        Lanterns.Add(shape, lamp, 0.22f);
        shape.Board(lamp + V(0f, 0.35f, 0f), V(0f, Eaves + 1.48f, 0f), 0.04f, 0.04f, Palette.DarkIron);
        // The with-expression makes a changed copy, so wall and gate keep their reach of 1.6.
        shape.BakeSky(s_light with { Reach = 2f });

        var far = new Shape(304) { Variety = 0.04f, Material = "Wood" };
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                far.Board(V(side * Foot, -0.6f, end * Foot), V(side * Half, Eaves, end * Half), 0.25f, 0.25f, Logs.Bark);
            }

            far.Board(V(side * Foot, 0.5f, -1.8f), V(side * Half, Floor, 1.5f), 0.06f, 0.14f, Palette.Wood);
            AddRoofSides(far, side, Half + 0.5f, Eaves - 0.2f, Eaves + 1.5f);
        }

        far.Box(V(-Half, Floor - 0.1f, -Half), V(Half, Floor + 0.95f, Half), Palette.Boards);

        // Both ladders are climbed in one go: the lower one can be used, and is as long as both.
        Part tower = new Part("WatchTower", shape) { FarShape = far, FarFrom = 75f }
            .Solid(V(-Half, Floor - 0.2f, -Half), V(Half, Floor, Half))
            .Solid(V(-Half - 0.05f, Floor, -Half), V(-Half + 0.05f, Floor + 1f, Half))
            .Solid(V(Half - 0.05f, Floor, -Half), V(Half + 0.05f, Floor + 1f, Half))
            .Solid(V(-Half, Floor, -Half - 0.05f), V(Half, Floor + 1f, -Half + 0.05f))
            .With(
                new Part("Ladder") { Template = "Props/Ladder", Position = V(0f, 0f, Half + 0.12f) }
                    .Has("BoxCollider", "center: [0, 3.45, 0], size: [0.6, 6.9, 0.1], isTrigger: true"),
                new Part("UpperLadder") { Position = V(0f, Rung, Half + 0.12f) }.Has("MeshRenderer", "mesh: \"Models/Ladder\"")
                    .Bars(V(-0.27f, 0f, -0.03f), V(0.27f, Floor - Rung, 0.03f)),
                new Part("Flame", Lanterns.MakeFlame(lamp, 0.22f)) { IsStatic = false }
                    .Light(lamp - V(0f, 0.5f, 0f), 0xFFBE66, 4f, 12f, 1.6f, true));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                // The signs of side and end decide which point is lower on an axis: at side -1
                // outer has x = -2.3 and inner -1.55, at side 1 it is 2.3 and 1.55. Min and Max
                // sort them for Bars.
                Vector3 outer = V(side * (Foot + 0.2f), -0.6f, end * (Foot + 0.2f)), inner = V(side * Half, Floor, end * Half);
                tower.SolidPost(V(side * (Foot + 0.1f), -0.6f, end * (Foot + 0.1f)), inner, 0.28f)
                    .Bars(Vector3.Min(outer, inner), Vector3.Max(outer, inner));
            }
        }

        return tower;
    }

    /// <summary>The two posts on one side with their braces, and the boards that one hides behind up there.</summary>
    private static void AddTowerSide(Shape shape, int side, float floor, float half, float foot)
    {
        // Half the distance between the posts at height y: 2.1 at the ground, 1.45 at the floor,
        // about 1.76 at Middle. Braces and beams ask it, so they follow the lean of the posts.
        float Out(float y) => float.Lerp(foot, half - 0.1f, y / floor);
        foreach (int end in (ReadOnlySpan<int>)[-1, 1])
        {
            Logs.Add(shape, V(side * (foot + 0.1f), -0.6f, end * (foot + 0.1f)), V(side * Out(floor), floor, end * Out(floor)), 0.17f,
                Logs.Bark * 1.15f, 6, false, false);
            shape.Block(
                V(side * (half - 0.08f), floor + 1.2f, end * (half - 0.08f)), V(0.13f, 2.4f, 0.13f), Palette.Timber * 1.1f);
        }

        // Two storeys of crossed braces, with 0.15 left between them for the beams at Middle.
        foreach ((float low, float high) in (ReadOnlySpan<(float, float)>)[(0.5f, 3f), (3.15f, floor - 0.3f)])
        {
            foreach (int way in (ReadOnlySpan<int>)[-1, 1])
            {
                shape.Board(V(side * (Out(low) + 0.1f), low, way * Out(low)), V(side * (Out(high) + 0.1f), high, -way * Out(high)),
                    0.06f, 0.13f, Palette.Wood);
                // The same cross for the back, where z is below 0. The front gets none, as the
                // ladder stands there.
                if (side < 0)
                {
                    shape.Board(V(way * Out(low), low, side * (Out(low) + 0.1f)), V(-way * Out(high), high, side * (Out(high) + 0.1f)),
                        0.13f, 0.06f, Palette.Wood);
                }
            }
        }

        const float Middle = 3.08f;
        shape.Block(V(side * Out(Middle), Middle, 0f), V(0.14f, 0.16f, Out(Middle) * 2f), Palette.Timber);
        shape.Block(V(0f, Middle, side * Out(Middle)), V(Out(Middle) * 2f, 0.16f, 0.14f), Palette.Timber);
        shape.Block(V(side * half, floor - 0.14f, 0f), V(0.16f, 0.2f, (half * 2f) + 0.5f), Palette.Timber);
        for (int i = 0; i < 8; i++)
        {
            float at = -half + ((i + 0.5f) * half / 4f);
            AddShield(V(side * half, floor + 0.47f, at), 0.05f, 0.36f);

            // In front there is a gap, where the ladder ends.
            if (side < 0 || i is < 2 or > 5)
            {
                // Leaving out 2 to 5 opens about 1.58 in front, from x = -0.79 to 0.79.
                AddShield(V(at, floor + 0.47f, side * half), 0.36f, 0.05f);
            }
        }

        void AddShield(Vector3 middle, float alongX, float alongZ) => shape.Block(
            middle, V(alongX, shape.Dice.Range(0.86f, 1.02f), alongZ), Palette.Boards * shape.Dice.Vary(0.12f));
    }

    /// <summary>Two opposite slopes of a pointed roof: those towards the side along z, and along x.</summary>
    private static void AddRoofSides(Shape shape, int side, float half, float low, float high)
    {
        // Turned by 90 degrees, the slope along z becomes the one along x; calls for -1 and 1
        // together close the roof.
        foreach (float turn in (ReadOnlySpan<float>)[0f, 90f])
        {
            shape.Within(Vector3.Zero, turn, () =>
            {
                // The side is in x as well as in z, so the corners keep their turning direction
                // and the slope faces outwards either way.
                Vector3 a = V(-side * half, low, side * half), b = V(side * half, low, side * half), peak = V(0f, high, 0f);
                for (int row = 0; row < 4; row++)
                {
                    float from = row / 4f, to = (row + 1f) / 4f;
                    // Only the lower edge of a row is lifted, by 0.05 up and 0.03 out, so it lies
                    // over the row below like a shingle.
                    Vector3 lift = V(0f, 0.05f, side * 0.03f), color = Palette.Roof * 0.95f * shape.Dice.Vary(0.12f);
                    shape.Quad(Vector3.Lerp(a, peak, from) + lift, Vector3.Lerp(b, peak, from) + lift, Vector3.Lerp(b, peak, to),
                        Vector3.Lerp(a, peak, to), color);
                }

                // The corners in reverse order make the underside, which one sees from the
                // platform.
                shape.Triangle(b, a, peak, Palette.Timber);
            });
        }
    }
}
