/*
 * Makes a fixed list of square pictures of 128 by 128 pixels whose colour channels hold data for
 * later lighting, not colours to be seen as they are. Most methods add triangles to a
 * FacetPicture, in coordinates from -1 to 1 with y going up, and let Draw turn them into pixels;
 * Ball, Streak and Mist work out pixels through Picture.Paint instead. Each corner or pixel gets
 * its value from Looks, which stores a direction, or from Hot, which stores heat in the blue
 * channel. Seeds are constants, and the order of draws from the dice is part of the shape.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What flies through the air, in the order of the engine's ParticleLook. Red, green and blue say which way a facet looks, so
/// that light can fall on it; alpha is how much there is. What shines is hottest where it looks towards the eye.
/// </summary>
internal static class ParticlePictures
{
    private const int Size = 128;

    /// <summary>
    /// A picture is known by its place in this list alone, so an entry put in or moved shifts those
    /// behind it. Ball serves twice: as a narrow hot glow and, at the end, as a wide dull one.
    /// </summary>
    public static Picture[] MakeAll() =>
    [
        Puff(1, 0.28f), Puff(2, 0.34f), Puff(3, 0.28f), Puff(4, 0.36f),
        Ball(2.2f, 1f), Flash(), Flame(), Streak(),
        Ring(), Bubble(), Shard(), Leaf(),
        Drops(), Mote(), Mist(), Ball(1.3f, 0.35f),
    ];

    /// <summary>
    /// Maps each part of the direction from -1..1 to 0..1, so that straight at the eye, (0, 0, 1),
    /// becomes (0.5, 0.5, 1). The direction need not have length 1 but must not be zero, which has
    /// no direction to normalize.
    /// </summary>
    private static Vector4 Looks(Vector3 way, float alpha = 1f) => new((Vector3.Normalize(way) * 0.5f) + new Vector3(0.5f), alpha);

    /// <summary>From 0, a dull glow, to 1.</summary>
    private static Vector4 Hot(float heat, float alpha = 1f) => new(0.5f, 0.5f, heat, alpha);

    /// <summary>A rough ball of facets that thin out towards its rim.</summary>
    private static Picture Puff(int seed, float roughness)
    {
        var picture = new FacetPicture();
        // Each seed turns the same ball differently, so that the puffs don't show the same facets.
        var turn = Matrix4x4.CreateFromYawPitchRoll(seed * 1.3f, seed * 0.7f, seed * 2.1f);
        // The namespace is needed here, as plain Ball would mean this class's own method.
        foreach ((Vector3 a, Vector3 b, Vector3 c) in ContentBuilder.Ball.Make(1))
        {
            Vector3 atA = Roughen(a), atB = Roughen(b), atC = Roughen(c);
            Vector3 normal = Vector3.Normalize(Vector3.Cross(atB - atA, atC - atA));
            // A normal against its corner points into the ball, so it is flipped outwards; the
            // order of corners in the ball's triangles therefore doesn't matter.
            normal = Vector3.Dot(normal, atA) < 0f ? -normal : normal;
            // Drops the far half of the ball and the facets seen nearly edge-on.
            if (normal.Z <= 0.02f)
            {
                continue;
            }

            // Mostly by corner, so that it has no hard rim, but a little by facet.
            float thickA = Thickness(atA), thickB = Thickness(atB), thickC = Thickness(atC), mean = (thickA + thickB + thickC) / 3f;
            // Facets that face the eye keep their full thickness; those near the rim lose up to a
            // quarter.
            float share = 0.75f + (0.25f * normal.Z);
            Vector4 Tone(float thickness) => Looks(normal, float.Lerp(mean, thickness, 0.75f) * share);
            picture.Add(new(atA.X, atA.Y), new(atB.X, atB.Y), new(atC.X, atC.Y), Tone(thickA), Tone(thickB), Tone(thickC),
                atA.Z + atB.Z + atC.Z);
        }

        return picture.Draw(Size);

        static float Thickness(Vector3 at) => Tones.Smooth(0.96f, 0.4f, new Vector2(at.X, at.Y).Length());

        Vector3 Roughen(Vector3 way)
        {
            // The same for all facets that share the corner.
            Vector3 key = way * 50f;
            // Rounding to steps of 0.02 gives a shared corner one number even if its floats differ
            // slightly between facets. The corner (0, 1, 0) becomes 50 * 131 = 6550. Without this,
            // neighbours would be pushed in by different amounts and gaps would open.
            int number = ((int)MathF.Round(key.X) * 7) + ((int)MathF.Round(key.Y) * 131) + ((int)MathF.Round(key.Z) * 1031);
            return Vector3.Transform(way, turn) * (0.97f - (Pattern.Hash(number, seed) * roughness));
        }
    }

    /// <summary>Soft light, the more narrow the higher its power.</summary>
    private static Picture Ball(float power, float heat) => new Picture(Size, Size).Paint((x, y) =>
    {
        float near = Nearness(x, y);
        // Heat is level once nearness passes about 0.71, while alpha keeps rising to the middle.
        // Halfway to the rim, a power of 2.2 leaves an alpha of about 0.22 and a power of 1.3
        // about 0.41.
        return Hot(0.5f + (0.5f * heat * MathF.Min(near * 1.4f, 1f)), MathF.Pow(near, power));
    });

    /// <summary>1 in the middle, 0 from the rim on.</summary>
    private static float Nearness(int x, int y)
    {
        // Measures from the pixel's centre. The square's corners lie further out than 1 and would
        // turn negative without the clamp.
        return Math.Clamp(1f - (new Vector2(x + 0.5f, y + 0.5f) * 2f / Size - Vector2.One).Length(), 0f, 1f);
    }

    /// <summary>
    /// A star of uneven spikes, each made of two facets that meet along the line from the middle to
    /// the tip.
    /// </summary>
    private static Picture Flash()
    {
        const int Points = 9;
        var picture = new FacetPicture();
        var dice = new Dice(5);
        for (int i = 0; i < Points; i++)
        {
            float angle = i * MathF.Tau / Points, half = MathF.PI / Points;
            float reach = (i % 2 == 0 ? 0.95f : 0.62f) * dice.Vary(0.06f);
            // The shift of 0.1 radians is well below the half width of a spike, about 0.35, so a
            // tip stays between its two feet.
            Vector2 tip = FacetPicture.Way(angle + dice.Range(-0.1f, 0.1f)) * reach;
            // The left foot of one spike is the right foot of the next, which closes the star
            // round its middle.
            Vector2 right = FacetPicture.Way(angle - half) * 0.3f, left = FacetPicture.Way(angle + half) * 0.3f;
            picture.Add(Vector2.Zero, right, tip, Hot(1f), Hot(0.8f), Hot(0.25f, 0.75f));
            picture.Add(Vector2.Zero, tip, left, Hot(1f), Hot(0.1f, 0.7f), Hot(0.55f));
        }

        return picture.Draw(Size);
    }

    /// <summary>A tongue of fire with its foot below.</summary>
    private static Picture Flame()
    {
        (float Y, float Left, float Middle, float Right, float Heat)[] rows =
        [
            (-0.95f, 0f, 0f, 0f, 0.95f), (-0.62f, -0.46f, 0.02f, 0.42f, 1f), (-0.2f, -0.52f, -0.05f, 0.5f, 0.9f),
            (0.25f, -0.34f, 0.04f, 0.3f, 0.6f), (0.62f, -0.12f, 0.06f, 0.2f, 0.35f), (0.96f, 0.1f, 0.1f, 0.1f, 0.1f),
        ];
        var picture = new FacetPicture();
        // Each step joins two rows with four triangles. The lowest and highest rows have no width,
        // so two of the four have no area there and the flame ends in points.
        for (int i = 1; i < rows.Length; i++)
        {
            (float y, float left, float middle, float right, float heat) = rows[i - 1];
            (float yTo, float leftTo, float middleTo, float rightTo, float heatTo) = rows[i];
            Vector2 a = new(left, y), b = new(middle, y), c = new(right, y);
            Vector2 d = new(leftTo, yTo), e = new(middleTo, yTo), f = new(rightTo, yTo);
            float alpha = i > 3 ? 0.85f : 1f;
            // The same corner gets a different heat in each triangle, which keeps the folds
            // visible: the middle of the second row has 1 here but 0.9 and 0.85 in the two on the
            // right.
            picture.Add(a, b, e, Hot(heat * 0.55f, alpha), Hot(heat, alpha), Hot(heatTo, alpha));
            picture.Add(a, e, d, Hot(heat * 0.45f, alpha), Hot(heatTo * 0.8f, alpha), Hot(heatTo * 0.45f, alpha));
            picture.Add(b, c, f, Hot(heat * 0.9f, alpha), Hot(heat * 0.35f, alpha), Hot(heatTo * 0.3f, alpha));
            picture.Add(b, f, e, Hot(heat * 0.85f, alpha), Hot(heatTo * 0.35f, alpha), Hot(heatTo * 0.85f, alpha));
        }

        return picture.Draw(Size);
    }

    /// <summary>Bright at its head, which is above, and thin at its tail.</summary>
    private static Picture Streak() => new Picture(Size, Size).Paint((x, y) =>
    {
        float along = 1f - ((y + 0.5f) / Size), across = MathF.Abs(((x + 0.5f) * 2f / Size) - 1f);
        // The half width grows from 0.12 at the tail to 1 at the head, and so never divides by
        // zero.
        float near = Math.Clamp(1f - (across / (0.12f + (0.88f * MathF.Pow(along, 0.7f)))), 0f, 1f);
        return Hot(near * along, MathF.Min(near * 2.2f, 1f) * Tones.Smooth(0f, 0.3f, along) * Tones.Smooth(1f, 0.95f, along));
    });

    private static Picture Ring()
    {
        // An even number, so that bright and dull sides still alternate where the ring closes.
        const int Sides = 18;
        (float Radius, float Alpha)[] bands = [(0.55f, 0f), (0.84f, 0.55f), (0.93f, 1f), (0.98f, 0f)];
        var picture = new FacetPicture();
        for (int i = 0; i < Sides; i++)
        {
            float heat = i % 2 == 0 ? 0.9f : 0.6f;
            for (int k = 1; k < bands.Length; k++)
            {
                AddBand(picture, i, Sides, bands[k - 1].Radius, bands[k].Radius, Hot(heat, bands[k - 1].Alpha),
                    Hot(heat, bands[k].Alpha));
            }
        }

        return picture.Draw(Size);
    }

    /// <summary>One side of a ring between two radii.</summary>
    private static void AddBand(FacetPicture picture, int side, int sides, float inner, float outer, Vector4 colorInner,
        Vector4 colorOuter)
    {
        // With an inner radius of 0, as in the middle of the bubble, the first triangle has no
        // area and the second fills the whole wedge.
        Vector2 from = FacetPicture.Way(side * MathF.Tau / sides), to = FacetPicture.Way((side + 1) * MathF.Tau / sides);
        picture.Add(from * inner, to * inner, to * outer, colorInner, colorInner, colorOuter);
        picture.Add(from * inner, to * outer, from * outer, colorInner, colorOuter, colorOuter);
    }

    /// <summary>Clear but for its rim and a gleam.</summary>
    private static Picture Bubble()
    {
        const int Sides = 10;
        (float Radius, float Alpha, float Bend)[] bands =
            [(0f, 0.1f, 0f), (0.6f, 0.2f, 0.4f), (0.88f, 0.75f, 0.85f), (0.96f, 0.95f, 1f)];
        var picture = new FacetPicture();
        for (int i = 0; i < Sides; i++)
        {
            Vector2 middle = FacetPicture.Way((i + 0.5f) * MathF.Tau / Sides);
            for (int k = 1; k < bands.Length; k++)
            {
                // The pattern "2 or 3" belongs to i alone, so k == 2 holds for both sides. The
                // gleam lifts the inner alpha of that band from 0.2 to 0.75, which its outer edge
                // has already.
                float least = k == 2 && i is 2 or 3 ? 0.75f : 0f;
                // The more a band bends, the more it looks outwards: the outermost has only 0.02
                // left towards the eye.
                var way = new Vector3(middle * bands[k].Bend, 1.02f - bands[k].Bend);
                AddBand(picture, i, Sides, bands[k - 1].Radius, bands[k].Radius, Looks(way, MathF.Max(bands[k - 1].Alpha, least)),
                    Looks(way, MathF.Max(bands[k].Alpha, least)));
            }
        }

        return picture.Draw(Size);
    }

    private static Picture Shard()
    {
        Vector2[] rim = [new(-0.5f, -0.8f), new(0.35f, -0.55f), new(0.6f, 0.5f), new(-0.1f, 0.9f), new(-0.7f, 0.1f)];
        var picture = new FacetPicture();
        for (int i = 0; i < rim.Length; i++)
        {
            // The sum of two corners points to the middle of their edge, so each facet leans out
            // over its own edge.
            Vector2 next = rim[(i + 1) % rim.Length], way = Vector2.Normalize(rim[i] + next);
            picture.Add(rim[i], next, new Vector2(0f, 0.1f), Looks(new Vector3(way, 0.9f)));
        }

        return picture.Draw(Size);
    }

    /// <summary>Folded along its middle; a flake of ash as well.</summary>
    private static Picture Leaf()
    {
        Vector2 foot = new(0f, -0.95f), tip = new(0f, 0.95f);
        Vector4 light = Looks(new(0.5f, 0.4f, 0.75f)), dark = Looks(new(-0.6f, -0.3f, 0.7f));
        var picture = new FacetPicture();
        picture.Add(foot, new(0.45f, -0.2f), new(0.3f, 0.5f), light);
        picture.Add(foot, new(0.3f, 0.5f), tip, light);
        picture.Add(foot, tip, new(-0.42f, 0.35f), dark);
        picture.Add(foot, new(-0.42f, 0.35f), new(-0.36f, -0.4f), dark);
        return picture.Draw(Size);
    }

    /// <summary>A splash: drops that fly up from one point.</summary>
    private static Picture Drops()
    {
        var picture = new FacetPicture();
        var dice = new Dice(8);
        for (int i = 0; i < 9; i++)
        {
            // Nine directions fan out evenly, up to 0.96 radians to either side of straight up.
            Vector2 way = FacetPicture.Way((MathF.PI / 2f) + ((i - 4) * 0.24f)), from = new(0f, -0.95f);
            float reach = dice.Range(0.7f, 1.5f);
            Vector2 foot = from + (way * 0.1f), tip = from + (way * reach), belly = Vector2.Lerp(foot, tip, 0.82f);
            Vector2 side = new Vector2(-way.Y, way.X) * dice.Range(0.05f, 0.1f);
            // The two belly corners look to opposite sides, which makes a flat drop seem round.
            picture.Add(foot, belly - side, belly + side, Looks(Vector3.UnitZ, 0.3f), Looks(new(0.6f, 0.3f, 0.7f), 0.9f),
                Looks(new(-0.6f, 0.3f, 0.7f), 0.9f));
            picture.Add(belly + side, belly - side, tip, Looks(new(0f, 0.8f, 0.6f), 0.95f));
        }

        return picture.Draw(Size);
    }

    private static Picture Mote()
    {
        // Corners run from the top by way of the right; heats[i] belongs to the facet between
        // corner i and the next.
        Vector2[] corners = [new(0f, 0.95f), new(0.8f, 0f), new(0f, -0.95f), new(-0.8f, 0f)];
        float[] heats = [1f, 0.6f, 0.35f, 0.8f];
        var picture = new FacetPicture();
        for (int i = 0; i < corners.Length; i++)
        {
            picture.Add(Vector2.Zero, corners[i], corners[(i + 1) % corners.Length], Hot(heats[i]));
        }

        return picture.Draw(Size);
    }

    /// <summary>A puff with hardly any edge.</summary>
    private static Picture Mist()
    {
        Picture puff = Puff(9, 0.17f);
        // Each pixel reads only itself before it is replaced, so painting over the source works.
        // Alpha is kept up to a third of the way out; at 0.8 it is down to 0.3 of what it was.
        return puff.Paint((x, y) => puff[x, y] with { W = puff[x, y].W * MathF.Min(Nearness(x, y) * 1.5f, 1f) });
    }
}
