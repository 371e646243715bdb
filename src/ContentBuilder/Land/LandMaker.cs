/*
 * Builds the farm and the quarry one after the other. Each is sampled into a near HeightGrid, its
 * plan sets things on those heights and is written as a template, and Write then puts out heights,
 * plant lists and painted cover for the near land and for the coarser hills round it. Both grids
 * sample the same height function, so they follow the same ground. Paint joins the cover with a
 * light value, lowered by the land's slopes through GetSky and by the shades of plants and things.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Makes the lands of the levels: heights, what covers them, their plants, and what people have put there. How the kinds of
/// ground and plants look is written by hand in Terrain/Farm.asset, Terrain/Hills.asset and their like.
/// </summary>
public sealed class LandMaker : IContentMaker
{
    /// <summary>The height of a terrain's zero, below the deepest place.</summary>
    public const float Lowest = -16f;

    private const float InnerRange = 64f;
    private const float OuterRange = 256f;

    public string Name => "Land";

    public IEnumerable<string> Sources => ["src/ContentBuilder/Shapes", "src/ContentBuilder/Props", "src/ContentBuilder/Land"];

    public void Make(ContentOutput output)
    {
        MakeFarm(output);
        MakeQuarry(output);
    }

    private static void MakeFarm(ContentOutput output)
    {
        HeightGrid near = MakeNear(FarmLand.GetHeight);
        new PropWriter(output).Write("Places", new FarmPlan(near).Place);
        // Has to come after the plan, which was given the undug grid: dug earlier, whatever takes
        // its height from the ground by the house would sink too.
        DigCellar(near);
        Write(output, "Farm", "Hill", near, FarmLand.GetHeight, FarmLand.GetCover, new FarmGrowth().All, FarmPlan.Shades);
    }

    private static void MakeQuarry(ContentOutput output)
    {
        HeightGrid near = MakeNear(QuarryLand.GetHeight);
        new PropWriter(output).Write("Places", new QuarryPlan(near).Place);
        // The name has to be the one QuarryPlan hands to its base, whose terrain components ask
        // for "Terrain/Quarry".
        Write(output, "Quarry", "QuarryHill", near, QuarryLand.GetHeight, QuarryLand.GetCover, new QuarryGrowth().All,
            QuarryPlan.Shades);
    }

    private static HeightGrid MakeNear(Func<float, float, float> height) => new(128, 2f, height);

    /// <summary>The land on which one walks, and the hills round it, which are only seen.</summary>
    private static void Write(ContentOutput output, string name, string hill, HeightGrid near, Func<float, float, float> height,
        Func<float, float, Vector3> cover, List<Growth> growth, IEnumerable<Vector3> thingShades)
    {
        // Sampled afresh from the function, not from the near grid, so a dug cellar does not show
        // in it.
        var far = new HeightGrid(160, 8f, height);
        output.Write($"Terrain/{name}.r16", near.ToBytes(Lowest, InnerRange));
        output.Write($"Terrain/{hill}s.r16", far.ToBytes(Lowest, OuterRange));

        // Splits the plants without gap or double: one exactly on the border counts as far.
        bool IsNear(Growth one) => MathF.Abs(one.Place.X) < near.Half && MathF.Abs(one.Place.Y) < near.Half;
        output.Write($"Terrain/{name}Plants.csv", List(growth.Where(IsNear), near.Half));
        output.Write($"Terrain/{hill}Plants.csv", List(growth.Where(one => !IsNear(one)), far.Half));

        // Shades of radius 0 must not get through, as Paint divides by the square of the radius.
        Vector3[] shades = growth.Where(IsNear).Select(GetShade).Where(shade => shade.Z > 0f).Concat(thingShades).ToArray();
        output.Write($"Terrain/{name}.png", Paint(near, cover, 1024, shades));
        output.Write($"Terrain/{hill}s.png", Paint(far, cover, 256, []));
    }

    /// <summary>
    /// Puts nothing between the entries, so any line break has to come from ToLine.
    /// </summary>
    private static string List(IEnumerable<Growth> growth, float half)
    {
        var text = new StringBuilder();
        foreach (Growth one in growth)
        {
            text.Append(one.ToLine(half));
        }

        return text.ToString();
    }

    /// <summary>The land lies below the house's cellar; the slope up from there is hidden by its foundation.</summary>
    private static void DigCellar(HeightGrid land)
    {
        // The grid point nearest the house. Its neighbours are written too, without a range check,
        // so the house must stand at least one point inside the border.
        int column = (int)MathF.Round((FarmLand.House.X + land.Half) / land.Cell),
            row = (int)MathF.Round((FarmLand.House.Y + land.Half) / land.Cell);
        float depth = land[column, row] - 2.7f;
        // Levels three by three points to one depth, read from the middle before it is changed: i
        // = 5 gives column + 1 and the same row.
        for (int i = 0; i < 9; i++)
        {
            land[column - 1 + (i % 3), row - 1 + (i / 3)] = depth;
        }
    }

    /// <summary>
    /// Place in X and Y, radius in Z. Names are matched by their beginning or as a whole, and an
    /// unknown kind gets the widest radius: a "Bush" of size 2 darkens 0.9 * 2 = 1.8 around it.
    /// </summary>
    private static Vector3 GetShade(Growth one)
    {
        float radius = one.Kind.StartsWith("Bush", StringComparison.Ordinal)
            || one.Kind.StartsWith("Thicket", StringComparison.Ordinal) ? 0.9f
            : one.Kind.StartsWith("Rock", StringComparison.Ordinal) || one.Kind == "Boulder" ? 0.8f
            : one.Kind is "Fern" or "Reeds" or "Log" or "Wheat" ? 0f : 1.7f;
        return new Vector3(one.Place, radius * one.Size);
    }

    private static byte[] Paint(HeightGrid land, Func<float, float, Vector3> getCover, int side, Vector3[] shades)
    {
        const float Square = 8f;
        int squares = (int)(land.Half * 2f / Square);
        // Sorts the shades into squares, so that a pixel tests only those that can reach it; a
        // square without shades gives an empty sequence.
        ILookup<(int, int), Vector3> near = shades.SelectMany(shade => FindSquares(shade, Square, land.Half, squares),
            (shade, square) => (shade, square))
            .ToLookup(pair => pair.square, pair => pair.shade);
        var picture = new Picture(side, side);
        // Rows run at the same time: each writes only its own pixels, and getCover must bear being
        // called from several threads.
        Parallel.For(0, side, row =>
        {
            for (int column = 0; column < side; column++)
            {
                // The middle of the pixel; the first row lies at the highest z.
                float x = ((column + 0.5f) / side * land.Half * 2f) - land.Half,
                    z = land.Half - ((row + 0.5f) / side * land.Half * 2f);
                Vector3 cover = getCover(x, z);
                float sky = (1f - (0.3f * cover.Z)) * GetSky(land, x, z);
                foreach (Vector3 shade in near[((int)((x + land.Half) / Square), (int)((z + land.Half) / Square))])
                {
                    // Squared distance in radii: the light is multiplied by 0.45 in the middle of
                    // a shade, by about 0.91 at one radius and by almost 1 at two. Shades that
                    // overlap multiply.
                    float square = Vector2.DistanceSquared(new Vector2(x, z),
                        new Vector2(shade.X, shade.Y)) / (shade.Z * shade.Z);
                    sky *= 1f - (0.55f * MathF.Exp(square * -1.8f));
                }

                picture[column, row] = new Vector4(cover, Math.Clamp(sky, 0.2f, 1f));
            }
        });
        return picture.ToPng();
    }

    /// <summary>Below steep slopes it is darker: how much of the sky the land itself leaves free.</summary>
    private static float GetSky(HeightGrid land, float x, float z)
    {
        const float Gentle = 0.5f;
        float height = land.GetHeight(x, z), hidden = 0f;
        for (int i = 0; i < 8; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.PI / 4f);
            float rise = 0f;
            foreach (float reach in (ReadOnlySpan<float>)[2f, 5f])
            {
                // The steeper of two looks in this direction counts, and only what exceeds the
                // gentle slope. At the border this asks for heights up to 5 outside the land.
                rise = MathF.Max(rise, ((land.GetHeight(x + (cosine * reach), z + (sine * reach)) - height) / reach) - Gentle);
            }

            // Turns the slope into the sine of its angle: a rise of 0.75 gives 0.6, so such slopes
            // on all eight sides leave 1 - 0.9 * 0.6 = 0.46 of the sky.
            hidden += rise / MathF.Sqrt(1f + (rise * rise)) / 8f;
        }

        return 1f - (0.9f * hidden);
    }

    /// <summary>
    /// Squares are counted from the land's low corner, just as Paint looks them up. With a half of
    /// 128, a radius of 1.7 at X = 7 covers columns 16 and 17; what falls outside the land is
    /// dropped.
    /// </summary>
    private static IEnumerable<(int, int)> FindSquares(Vector3 shade, float square, float half, int squares)
    {
        // Two radii are enough, since beyond them a shade takes less than a thousandth of the
        // light.
        float reach = shade.Z * 2f;
        for (int row = (int)((shade.Y - reach + half) / square); row <= (int)((shade.Y + reach + half) / square); row++)
        {
            for (int column = (int)((shade.X - reach + half) / square); column <= (int)((shade.X + reach
                + half) / square); column++)
            {
                if (column >= 0 && row >= 0 && column < squares && row < squares)
                {
                    yield return (column, row);
                }
            }
        }
    }
}
