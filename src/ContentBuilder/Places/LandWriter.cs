using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Writes the land of a place as terrains: heights, what covers them, and their plants. One is walked on; the hills round it
/// are only seen.
/// </summary>
internal sealed class LandWriter(ContentOutput output, Place place)
{
    /// <summary>The height of a terrain's zero, below the deepest place.</summary>
    public const float Lowest = -16f;

    /// <summary>
    /// Metres between the lowest and the highest possible height. Each can hold all values of the second exactly.
    /// </summary>
    public const float InnerRange = 64f;
    public const float OuterRange = 256f;

    /// <summary>Where woods are seen from afar, the ground below them is dark.</summary>
    private static readonly Ground s_farWood = new(0x4A4A30, 0x565136);

    private static readonly string[] s_textures = ["Grass", "Earth", "Rock", "ForestFloor"];

    public void Write(HeightGrid near, List<Growth> growth, IEnumerable<Vector3> thingShades)
    {
        var far = new HeightGrid(160, 8f, place.GetHeight);
        bool IsNear(Growth one) => MathF.Abs(one.Place.X) < near.Half && MathF.Abs(one.Place.Y) < near.Half;
        Vector3[] shades = growth.Where(one => IsNear(one) && one.Shadow > 0f)
            .Select(one => new Vector3(one.Place, one.Shadow * one.Size)).Concat(thingShades).ToArray();

        string hills = place.Name + "Hills";
        Write(place.Name, near, InnerRange, growth.Where(IsNear), Paint(near, place.GetCover, 1024, shades), $$"""
            {{DescribeNear()}}
              surroundings: "Terrain/{{hills}}",
            """);
        Write(hills, far, OuterRange, growth.Where(one => !IsNear(one)), Paint(far, place.GetCover, 256, []), $$"""
              layers: [{{string.Concat(place.Grounds[..3].Append(s_farWood).Select(ground => Describe(ground, null)))}}
              ],
            """);
    }

    /// <summary>
    /// One of the squares into which a wide land is cut, by its middle. What grows on it and what shades it is given by its place
    /// on the whole land.
    /// </summary>
    public void WriteSector(string name, Vector2 middle, float width, List<Growth> growth, IEnumerable<Vector3> thingShades)
    {
        const float Cell = 2f;
        const int PaintSide = 512;
        var land = new HeightGrid((int)(width / Cell), Cell, (x, z) => place.Land.GetHeight(x + middle.X, z + middle.Y));
        IEnumerable<Vector3> shades = growth.Where(one => one.Shadow > 0f)
            .Select(one => new Vector3(one.Place, one.Shadow * one.Size)).Concat(thingShades)
            .Select(shade => shade - new Vector3(middle, 0f));
        byte[] paint = Paint(land, (x, z) => place.GetCover(x + middle.X, z + middle.Y), PaintSide, shades.ToArray());
        Write(name, land, InnerRange, growth.Select(one => one with { Place = one.Place - middle }), paint, DescribeNear());
    }

    /// <summary>All of a wide land as it is seen from afar. The plants stand at the heights of its sectors.</summary>
    public void WriteWhole(HeightGrid far, IEnumerable<Growth> growth, string plants)
    {
        const int PaintSide = 448;
        Write(place.Name, far, OuterRange, growth, Paint(far, place.GetCover, PaintSide, []), $$"""
              layers: [{{string.Concat(place.Grounds.Zip(s_textures, Describe))}}
              ],
              plants: [{{plants}}],
            """);
    }

    private string DescribeNear() => $$"""
          layers: [{{string.Concat(place.Grounds.Zip(s_textures, Describe))}}
          ],
          grass: "Materials/Blades",
          grassLayer: 16, // Decoration
          plants: [{{place.OwnPlants}}],
        """;

    private static string Describe(Ground ground, string? texture)
    {
        string colors = $"color: \"#{ground.Color:X6}\", otherColor: \"#{ground.OtherColor:X6}\""
            + (ground.Grit > 0f ? string.Create(CultureInfo.InvariantCulture, $", grit: {ground.Grit:0.##}") : "");
        if (texture is null)
        {
            return $"\n    {{ {colors} }},";
        }

        string tips = ground.Tips > 0 ? $", grassTips: \"#{ground.Tips:X6}\"" : "";
        return string.Create(CultureInfo.InvariantCulture,
            $"\n    {{ texture: \"Textures/{texture}\", {colors}, grass: {ground.Grass:0.##}{tips} }},");
    }

    private void Write(string name, HeightGrid land, float range, IEnumerable<Growth> growth, byte[] paint, string fields)
    {
        output.Write($"Terrain/{name}.r16", land.ToBytes(Lowest, range));
        output.Write($"Terrain/{name}Plants.csv", string.Concat(growth.Select(one => one.ToLine(land.Half))));
        output.Write($"Terrain/{name}.png", paint);
        float side = land.Half * 2f;
        output.Write($"Terrain/{name}.asset", $$"""
            {
              $type: "Terrain",
              heights: "Terrain/{{name}}",
              size: [{{side}}, {{range}}, {{side}}],
              paint: "Terrain/{{name}}",
              plantTable: "Terrain/Plants",
              plantPlaces: "Terrain/{{name}}Plants",
            {{fields}}
            }

            """);
    }

    private static byte[] Paint(HeightGrid land, Func<float, float, Vector3> getCover, int side, Vector3[] shades)
    {
        const float Square = 8f;
        int squares = (int)(land.Half * 2f / Square);
        ILookup<(int, int), Vector3> near = shades.SelectMany(shade => FindSquares(shade, Square, land.Half, squares),
            (shade, square) => (shade, square))
            .ToLookup(pair => pair.square, pair => pair.shade);
        var picture = new Picture(side, side);
        Parallel.For(0, side, row =>
        {
            for (int column = 0; column < side; column++)
            {
                float x = ((column + 0.5f) / side * land.Half * 2f) - land.Half,
                    z = land.Half - ((row + 0.5f) / side * land.Half * 2f);
                Vector3 cover = getCover(x, z);
                float sky = (1f - (0.3f * cover.Z)) * GetSky(land, x, z);
                foreach (Vector3 shade in near[((int)((x + land.Half) / Square), (int)((z + land.Half) / Square))])
                {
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
                rise = MathF.Max(rise, ((land.GetHeight(x + (cosine * reach), z + (sine * reach)) - height) / reach) - Gentle);
            }

            hidden += rise / MathF.Sqrt(1f + (rise * rise)) / 8f;
        }

        return 1f - (0.9f * hidden);
    }

    private static IEnumerable<(int, int)> FindSquares(Vector3 shade, float square, float half, int squares)
    {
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
