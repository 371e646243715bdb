/*
 * Builds the self-lit meshes of the valley before the mine's mouth, with light and haze already
 * worked into the corners' colours. Make lays ground and sky into one Shape, turns each corner's
 * wanted screen colour into a glow through Shine and Paint, then sorts the facets by distance.
 * MakeSnow builds the same ground again and keeps a whitened copy of what faces up enough.
 * GetSeenFromWithin takes a finished view and picks facets from it without changing their colours.
 * Places are reckoned from s_mouth, with -z leading outward, and GetHeight alone decides how high
 * the land is.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What one sees of the valley from the mine's mouth. The mine's own light knows no day, so all of it shines by itself, in the
/// colours that it is to have on the screen at noon; the hour tints them.
/// </summary>
internal static class AditView
{
    /// <summary>Half of what is seen round the mouth, in radians.</summary>
    private const float Wide = 1.75f;

    /// <summary>
    /// The sky's radius, and the limit for land cells. Trees reach 61 m at most, so they stay in
    /// front of the sky.
    /// </summary>
    private const float SkyAway = 68f;
    /// <summary>
    /// The land is never lower than this, so the river is simply where GetHeight meets its limit.
    /// GetGround and AddTrees know water by this height.
    /// </summary>
    private const float RiverLevel = -5.6f;
    /// <summary>
    /// Only a mark to tell sky from ground while Make runs; Make replaces it with "Glow".
    /// </summary>
    private const string Sky = "Sky";

    private static readonly Vector3 s_mouth = new(1.5f, 0f, AditRock.Mouth);
    /// <summary>
    /// Its z points back into the hill, so the sun stands behind whoever looks out, and sides
    /// turned towards the mouth are lit.
    /// </summary>
    private static readonly Vector3 s_toSun = Vector3.Normalize(new Vector3(-0.66f, 0.5f, 0.4f));

    public static Shape Make()
    {
        Shape shape = MakeGround();
        shape.Variety = 0f;
        // Set after the ground is made and before the sky, so that only the sky's facets carry the
        // mark.
        shape.Material = Sky;
        AddSky(shape);
        foreach (ref Facet facet in shape.Facets)
        {
            // Must be read before the material is overwritten. The sky's colours are final and
            // need only Paint; the ground still lacks sun and haze, which Shine adds before it
            // calls Paint.
            bool isSky = facet.Material == Sky;
            facet.Material = "Glow";
            facet.A.Color = isSky ? Paint(facet.A.Color, SkyAway) : Shine(facet.A);
            facet.B.Color = isSky ? Paint(facet.B.Color, SkyAway) : Shine(facet.B);
            facet.C.Color = isSky ? Paint(facet.C.Color, SkyAway) : Shine(facet.C);
        }

        // What is near is painted first, and saves painting what it hides.
        shape.Facets.Sort(static (one, other) => GetDistance(one).CompareTo(GetDistance(other)));
        return shape;
    }

    /// <summary>
    /// What snow would lie on, once more and white. It hangs a little nearer to whoever looks out than what it hides.
    /// </summary>
    public static Shape MakeSnow()
    {
        // Snow begins where a facet's normal has Y above 0.45 and covers fully from 0.73; between
        // them the ground's colour shows through.
        const float Hold = 0.45f, Nearer = 0.996f;
        // A point 4 m inside the mouth at eye height. Corners move 0.4 % of the way towards it, 20
        // cm at 50 m, so from here the snow covers its ground exactly but lies in front.
        Vector3 eyes = s_mouth + new Vector3(0f, 1.7f, 4f);
        var snow = new Shape { Material = "Glow" };
        foreach (Facet facet in MakeGround().Facets)
        {
            float share = Tones.Smooth(Hold, Hold + 0.28f, facet.A.Normal.Y);
            Corner Cover(Corner corner)
            {
                corner.Color = Vector3.Lerp(corner.Color, Tones.Hex(0xD8D8D6), share);
                // Shine gets the corner before it is moved, so light and haze match those of the
                // ground beneath.
                return corner with { Color = Shine(corner), Position = Vector3.Lerp(eyes, corner.Position, Nearer) };
            }

            if (share > 0f)
            {
                snow.AddFacet(Cover(facet.A), Cover(facet.B), Cover(facet.C));
            }
        }

        return snow;
    }

    /// <summary>What one sees of it through the numbered door, and from all places behind that.</summary>
    public static Shape GetSeenFromWithin(Shape view)
    {
        // The visible space widens outward, where away.Z is negative: 20 m out it reaches 2.5 +
        // 6.4 = 8.9 m to either side and 3.5 + 5.4 = 8.9 m up. Nothing limits it downward.
        const float Aside = 0.32f, Up = 0.27f;
        static bool IsSeen(Vector3 place)
        {
            Vector3 away = place - s_mouth;
            return MathF.Abs(away.X) < 2.5f - (Aside * away.Z) && away.Y < 3.5f - (Up * away.Z);
        }

        var seen = new Shape();
        foreach (Facet facet in view.Facets)
        {
            // One corner inside is enough. Facets are taken in the view's order, so its sorting
            // from near to far is kept.
            if (IsSeen(facet.A.Position) || IsSeen(facet.B.Position) || IsSeen(facet.C.Position))
            {
                seen.Material = facet.Material;
                seen.AddFacet(facet.A, facet.B, facet.C);
            }
        }

        return seen;
    }

    /// <summary>
    /// The colour that a glowing corner needs to look like this on the screen at noon: back through the film, through the mine's
    /// murky air, and through what glowing materials do to colours.
    /// </summary>
    public static Vector3 Paint(Vector3 seen, float away)
    {
        // Find undoes these in turn: the film curve, the murk over the distance, exposure and
        // strength, and a fourth power. If the mine's rendering changes, they have to follow, or
        // the valley's colours shift.
        const float Exposure = 1.8f, Strength = 4f, Murk = 0.0155f;
        float air = MathF.Exp(Murk * (away + 3f));
        float Find(float value)
        {
            // Squaring turns the screen value into light. The curve (2.51x² + 0.03x) / (2.43x² +
            // 0.59x + 0.14) = film then becomes ax² + bx + c = 0. The limit of 0.96 keeps a above
            // 0 and the light at about 3.3 or less.
            float film = MathF.Min(value * value, 0.96f), a = 2.51f - (2.43f * film), b = 0.03f - (0.59f * film), c = -0.14f * film;
            // As c is never above 0, the root is real and this solution is not negative. Seen 0.5
            // gives film 0.25 and light 0.17; the result is about 0.40 at 0 m and 0.52 at 68 m,
            // where more murk must be outshone.
            float light = (-b + MathF.Sqrt((b * b) - (4f * a * c))) / (2f * a);
            return MathF.Min(MathF.Pow(light * air / Exposure / Strength, 0.25f), 1f);
        }

        return new Vector3(Find(seen.X), Find(seen.Y), Find(seen.Z));
    }

    /// <summary>
    /// Make and MakeSnow both call this, and the snow fits only if both get the same ground. Hence
    /// the fixed number and the fixed order: tracks, trees and tufts draw on the same Dice, so a
    /// draw added to one changes those after it.
    /// </summary>
    private static Shape MakeGround()
    {
        var shape = new Shape(506) { Variety = 0.04f, TextureSize = 1f };
        AddLand(shape);
        AddTracks(shape);
        AddTrees(shape);
        AddTufts(shape);
        return shape;
    }

    private static float GetDistance(Facet facet) => Vector3.Distance((facet.A.Position + facet.B.Position + facet.C.Position) / 3f, s_mouth);

    /// <summary>The angle is 0 straight ahead.</summary>
    private static Vector3 On(float angle, float away)
    {
        (float sine, float cosine) = MathF.SinCos(angle);
        // Y stays at the mouth's height; callers set it through Stand or by themselves.
        return s_mouth + new Vector3(sine * away, 0f, -cosine * away);
    }

    /// <summary>A yard before the mouth, a slope down to the river, and hills behind it.</summary>
    private static float GetHeight(Vector3 place)
    {
        Vector3 from = place - s_mouth;
        float away = MathF.Sqrt((from.X * from.X) + (from.Z * from.Z)), angle = MathF.Abs(MathF.Atan2(from.X, -from.Z));
        float rough = Pattern.Fractal((place.X * 0.09f) + 40f, (place.Z * 0.09f) + 90f, 3) - 0.5f;
        // Close to the mouth slope and roughness are both 0, which leaves the yard at -0.12, just
        // below the gallery's floor. By 34 m the slope alone is at -7.4, under RiverLevel, and the
        // hills rise only from 37 m on.
        float slope = (-7.4f * Tones.Smooth(6f, 34f, away)) + (rough * 3.4f * Tones.Smooth(5f, 16f, away));
        float hills = (15f + (rough * 22f)) * Tones.Smooth(37f, 62f, away);
        // Raises the land by up to 7 m at the sides, from about 54° off straight ahead, so that
        // the mouth lies in a hillside.
        float bank = 7f * Tones.Smooth(0.95f, 1.5f, angle) * Tones.Smooth(2.4f, 9f, away);
        return MathF.Max(slope + hills + bank - 0.12f, RiverLevel);
    }

    private static Vector3 Stand(Vector3 place) => place with { Y = GetHeight(place) };

    private static float GetWayDistance(Vector3 place)
    {
        // The path swings wider the farther it goes: 12 m out its middle lies about 1.7 m aside.
        // The distance is measured along x only, not square to the path.
        float ahead = s_mouth.Z - place.Z;
        return MathF.Abs(place.X - s_mouth.X - (MathF.Sin(ahead * 0.13f) * ahead * 0.14f));
    }

    /// <summary>Uneven squares; the first ones begin below the gallery's floor.</summary>
    private static void AddLand(Shape shape)
    {
        const int Half = 31;
        const float Cell = 2f;
        static Vector3 At(int column, int row)
        {
            // The shift depends only on column and row, so neighbouring cells get identical
            // corners and no gaps open. It is at most 0.3 of a cell.
            float aside = (column + ((Pattern.Hash(column, row + 90) - 0.5f) * 0.6f)) * Cell;
            float ahead = row == 0 ? -0.8f : (row + ((Pattern.Hash(column + 90, row) - 0.5f) * 0.6f)) * Cell;
            return Stand(s_mouth + new Vector3(aside, 0f, -ahead));
        }

        for (int row = 0; row < Half; row++)
        {
            for (int column = -Half; column < Half; column++)
            {
                Vector3 a = At(column, row), b = At(column, row + 1), c = At(column + 1, row + 1), d = At(column + 1, row);
                if (Vector3.Distance(c, s_mouth) < SkyAway)
                {
                    // Both triangles share the edge from a to c and run the same way round, so
                    // they face the same side.
                    shape.Triangle(a, c, b, GetGround((a + b + c) / 3f));
                    shape.Triangle(a, d, c, GetGround((a + c + d) / 3f));
                }
            }
        }
    }

    private static Vector3 GetGround(Vector3 place)
    {
        // The middle of a facet is this low only if its corners are all at or very near the
        // river's limit.
        if (place.Y < RiverLevel + 0.03f)
        {
            return Tones.Hex(0xDCE9EA);
        }

        float patch = Pattern.Fractal((place.X * 0.16f) + 7f, (place.Z * 0.16f) + 3f, 3);
        Vector3 grass = Vector3.Lerp(Tones.Hex(0x8C9A54), Tones.Hex(0xCDB572), Tones.Smooth(0.36f, 0.62f, patch));
        // The larger of path and yard wins. The patch noise moves their edges, so the grass does
        // not end in a clean line.
        float trodden = MathF.Max(Tones.Smooth(1.9f, 0.9f, GetWayDistance(place) + ((patch - 0.5f) * 1.6f)),
            Tones.Smooth(7.5f, 4f, Vector3.Distance(place, s_mouth) + ((patch - 0.5f) * 5f)));
        return Vector3.Lerp(grass, Tones.Hex(0xC4AA84), trodden);
    }

    /// <summary>They end where the carts were tipped.</summary>
    private static void AddTracks(Shape shape)
    {
        const float Length = 7f;
        for (float away = 0.4f; away < Length; away += 0.75f)
        {
            Vector3 middle = Stand(s_mouth - new Vector3(0f, 0f, away));
            // Subtracting -0.05 raises this end as much as the other, so the sleeper lies level.
            shape.Board(middle - new Vector3(0.62f, -0.05f, 0f), middle + new Vector3(0.62f, 0.05f, 0f), 0.18f, 0.1f, Tones.Hex(0x8A7257));
            foreach (float rail in (ReadOnlySpan<float>)[-0.36f, 0.36f])
            {
                // Each piece of rail ends at the height of the next sleeper's place, so the rails
                // follow the ground.
                shape.Board(middle + new Vector3(rail, 0.14f, 0f), Stand(middle - new Vector3(0f, 0f, 0.75f)) + new Vector3(rail, 0.14f, 0f),
                    0.055f, 0.09f, Tones.Hex(0xA08068));
            }
        }

        for (int i = 0; i < 22; i++)
        {
            Vector3 heap = Stand(s_mouth + new Vector3(shape.Dice.Range(-2.4f, 2.4f), 0f, -Length - shape.Dice.Range(0f, 2.6f)));
            float size = shape.Dice.Range(0.14f, 0.5f);
            shape.Lump(heap, new Vector3(size, size * 0.8f, size), 0.2f, Tones.Hex(0x5A544E), Tones.Hex(0x8D857A));
        }
    }

    private static void AddTrees(Shape shape)
    {
        Dice dice = shape.Dice;
        for (int i = 0; i < 900; i++)
        {
            // The square root moves trees outward, since there is more ground to fill there;
            // evenly drawn distances would crowd them near the mouth.
            float away = 10f + (51f * MathF.Sqrt(dice.Next()));
            Vector3 foot = Stand(On(dice.Range(-Wide, Wide), away));
            float wood = Pattern.Fractal((foot.X * 0.07f) + 3f, (foot.Z * 0.07f) + 61f, 2) + (0.2f * Tones.Smooth(30f, 55f, away));
            if (foot.Y < RiverLevel + 0.3f || GetWayDistance(foot) < 2.6f || wood < 0.52f)
            {
                continue;
            }

            // What stands behind the river is meant to be farther away than it is.
            float height = dice.Range(4f, 7.5f) * float.Lerp(1f, 0.32f, Tones.Smooth(24f, 52f, away));
            if (dice.Next() < 0.3f)
            {
                AddBirch(shape, foot, height * 0.75f);
            }
            else
            {
                // Far pines get two cones instead of five, which saves facets where they are
                // small.
                AddPine(shape, foot, height, away < 30f ? 5 : 2);
            }
        }
    }

    private static void AddTufts(Shape shape)
    {
        Dice dice = shape.Dice;
        for (int i = 0; i < 420; i++)
        {
            Vector3 foot = Stand(On(dice.Range(-Wide, Wide), dice.Range(2.2f, 17f)));
            if (GetWayDistance(foot) < 1.2f + dice.Next())
            {
                continue;
            }

            Vector3 color = Vector3.Lerp(Tones.Hex(0xA8A05C), Tones.Hex(0xE0C886), dice.Next());
            for (int blade = 0; blade < 4; blade++)
            {
                float high = dice.Range(0.16f, 0.42f);
                Vector3 low = foot + new Vector3(dice.Range(-0.16f, 0.16f), -0.05f, dice.Range(-0.1f, 0.1f));
                // The blades stand upright and face the mouth. Their normals have no Y, so
                // MakeSnow leaves them bare.
                shape.Triangle(low + new Vector3(0.035f, 0f, 0f), low + new Vector3(dice.Range(-0.12f, 0.12f), high, 0f),
                    low - new Vector3(0.035f, 0f, 0f), color * 0.75f, color * 1.1f, color * 0.75f);
            }
        }
    }

    private static void AddPine(Shape shape, Vector3 foot, float height, int floors)
    {
        Vector3 color = shape.Dice.Pick(Tones.Hex(0x5D7D5A), Tones.Hex(0x68875A), Tones.Hex(0x51725A)) * shape.Dice.Vary(0.08f);
        float wide = height * 0.25f;
        shape.Tube(foot - new Vector3(0f, 0.3f, 0f), foot + new Vector3(0f, height * 0.3f, 0f), 0.025f * height, 0.02f * height, 4, Tones.Hex(0x77604C));
        for (int i = 0; i < floors; i++)
        {
            float share = i / (float)floors;
            Vector3 low = foot + new Vector3(0f, height * (0.14f + (share * 0.78f)), 0f);
            // A cone reaches 1.1 floors up while the next starts 0.78 floors up, so they overlap.
            // With two floors the last would end at 1.08 of the height, hence the limit.
            float top = MathF.Min(height * (0.14f + (share * 0.78f) + (1.1f / floors)), height);
            shape.Tube(low, foot + new Vector3(0f, top, 0f), wide * (1f - (share * 0.8f)), 0f, floors > 2 ? 8 : 5, color * (0.86f + (0.1f * share)),
                colorTo: color * 1.1f);
        }
    }

    private static void AddBirch(Shape shape, Vector3 foot, float height)
    {
        Vector3 crown = foot + new Vector3(0f, height * 0.68f, 0f), light = shape.Dice.Pick(Tones.Hex(0xE3B04E), Tones.Hex(0xD99A44), Tones.Hex(0xC9B45C));
        shape.Tube(foot - new Vector3(0f, 0.3f, 0f), crown, 0.022f * height, 0.015f * height, 4, Tones.Hex(0xDDD4C4));
        for (int i = 0; i < 4; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * 2.4f);
            // Turning by 2.4 radians, about 137°, while rising keeps the four lumps from sitting
            // above one another.
            Vector3 part = crown + (new Vector3(cosine * 0.13f, (i * 0.11f) - 0.14f, sine * 0.13f) * height);
            shape.Lump(part, new Vector3(0.17f, 0.15f, 0.17f) * height, 0.3f, light * 0.7f, light * shape.Dice.Vary(0.08f));
        }
    }

    /// <summary>Pale over the hills, blue above, with clouds that the sun shines on.</summary>
    private static void AddSky(Shape shape)
    {
        const int Steps = 72, Rows = 22;
        (Vector3 Place, Vector3 Color) At(int step, int row)
        {
            // The sky starts 0.1 radians below the horizon, so no gap shows behind the land, and
            // ends at 1.15.
            float angle = float.Lerp(-Wide, Wide, step / (float)Steps), rise = row / (float)Rows, up = -0.1f + (1.25f * rise);
            Vector3 place = On(angle, SkyAway * MathF.Cos(up)) with { Y = SkyAway * MathF.Sin(up) };
            Vector3 clear = Vector3.Lerp(Tones.Hex(0xE9EAD6), Tones.Hex(0x86B4CC), Tones.Smooth(0.05f, 0.6f, rise));
            // Grows from 0.86 at the top to 6.25 at the bottom, which squeezes the clouds together
            // towards the horizon like a level layer seen from below.
            float flat = 1f / (0.16f + rise), cloud = Pattern.Fractal((angle * 1.6f * flat) + 20f, (flat * 2.1f) + 5f, 4);
            return (place, Vector3.Lerp(clear, Tones.Hex(0xFAF2E2), 0.85f * Tones.Smooth(0.5f, 0.66f, cloud) * Tones.Smooth(0.08f, 0.2f, rise)));
        }

        for (int row = 0; row < Rows; row++)
        {
            for (int i = 0; i < Steps; i++)
            {
                (Vector3 a, Vector3 colorA) = At(i, row);
                (Vector3 b, Vector3 colorB) = At(i + 1, row);
                (Vector3 c, Vector3 colorC) = At(i + 1, row + 1);
                (Vector3 d, Vector3 colorD) = At(i, row + 1);
                shape.Triangle(a, b, c, colorA, colorB, colorC);
                shape.Triangle(a, c, d, colorA, colorC, colorD);
            }
        }
    }

    /// <summary>The afternoon's sun on a facet, and the air before it.</summary>
    private static Vector3 Shine(Corner corner)
    {
        float away = Vector3.Distance(corner.Position, s_mouth);
        // Sunlight falls off with the angle and is 0 on sides turned away. The sky's light is full
        // on what faces up and 0.3 of that on what faces down.
        Vector3 light = (new Vector3(1.12f, 0.98f, 0.76f) * MathF.Max(Vector3.Dot(corner.Normal, s_toSun), 0f))
            + (new Vector3(0.3f, 0.37f, 0.44f) * (0.65f + (0.35f * corner.Normal.Y)));
        Vector3 air = Tones.Hex(0xD5DCD0);
        // Colours are squared to mix as light and rooted again, as Paint expects screen values.
        // Haze takes about 47 % at 60 m.
        return Paint(Vector3.SquareRoot(Vector3.Lerp(corner.Color * corner.Color * light, air * air, 1f - MathF.Exp(-away / 95f))), away);
    }
}
