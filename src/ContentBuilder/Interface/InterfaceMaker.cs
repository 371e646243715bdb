using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Draws what the interface is made of: plates with a cut corner, knobs, scrims, hills and icons. All are white, to be tinted
/// where they are shown, and have 4 pixels for each layout unit.
/// </summary>
public sealed class InterfaceMaker : IContentMaker
{
    private const int PixelsPerUnit = 4;
    private const string Icons = "Content/Sources/Interface/Icons.txt";

    /// <summary>
    /// The hills in the window heads: x of the peak, height, half width, lean of the ridge, brightness left and right.
    /// </summary>
    private static readonly float[][] s_hills =
    [
        [226f, 40f, 74f, 0.25f, 0.42f, 0.24f],
        [118f, 22f, 62f, 0.2f, 0.4f, 0.22f],
        [286f, 33f, 60f, -0.1f, 0.55f, 0.3f],
        [172f, 28f, 54f, 0.3f, 0.55f, 0.3f],
        [64f, 11f, 48f, 0.1f, 0.5f, 0.28f],
        [242f, 17f, 44f, 0.2f, 0.75f, 0.42f],
    ];

    /// <summary>Icons that also come as a status: smaller, over a line, so that one colour tints both.</summary>
    private static readonly string[] s_states = ["Food", "Drop", "Radiation", "Toxin", "Bleeding", "Sleep"];

    public IEnumerable<string> Sources => [Icons, "Directory.Packages.props"];

    public void Make(ContentOutput output)
    {
        WriteSliced(output, "Cut6", Plate(32f, 32f, 6f), "[2, 6, 6, 2]");
        WriteSliced(output, "Cut8", Plate(32f, 32f, 8f), "[2, 8, 8, 2]");
        WriteSliced(output, "Cut18", Plate(32f, 32f, 18f), "[2, 18, 18, 2]");
        WriteSliced(output, "Ring", Ring(32f, 10f, 2f), "[3, 11, 11, 3]");
        WriteSliced(output, "Frame", Ring(16f, 0f, 1f), "[2, 2, 2, 2]");
        WriteSliced(output, "Gauge", Draw(16f, 8f, (1f, [new(0f, 0f), new(16f, 0f), new(8f, 8f), new(0f, 8f)])), "[0, 0, 8, 0]");
        output.WritePicture("SliderKnob", Draw(14f, 18f, (1f, [new(0f, 0f), new(14f, 0f), new(14f, 13f), new(9f, 18f), new(0f, 18f)])));
        output.WritePicture("ToggleKnob", Plate(16f, 16f, 5f));
        output.WritePicture("Crosshair", Crosshair());
        output.WritePicture("Marker", Draw(
            12f,
            24f,
            (1f, [new(0f, 0f), new(12f, 12f), new(0f, 12f)]),
            (0.58f, [new(0f, 12f), new(12f, 12f), new(0f, 24f)])));
        output.WritePicture("Octagon", Draw(96f, 96f, (1f, Octagon(48f, 48f))));
        output.WritePicture("OctagonRing", Draw(96f, 96f, (1f, [.. Closed(Octagon(48f, 48f)), .. Closed(Octagon(48f, 46f))])));
        output.WritePicture("JoystickRing", Draw(170f, 170f, (1f, [.. Closed(Octagon(85f, 85f)), .. Closed(Octagon(85f, 83.4f))])));
        output.WritePicture("Hills", Hills());
        output.WritePicture("ScrimLeft", Scrim((x, _) => 1f - x));
        output.WritePicture("ScrimTop", Scrim((_, y) => 1f - y));
        output.WritePicture("ScrimCorner", Scrim((x, y) => 1f - Tones.Smooth(0f, 1f, new Vector2(x, 1f - y).Length())));
        output.WritePicture("ScrimLine", Scrim((x, y) => Tones.Smooth(0f, 0.4f, MathF.Min(x, 1f - x)) * Tones.Smooth(0f, 0.45f, MathF.Min(y, 1f - y))));
        output.WritePicture("Cell", Cell());
        output.WritePicture("Hurt", Hurt(), 2);
        output.WritePicture("Title", Title());
        foreach ((string name, List<(float Opacity, Vector2[] Outline)> shapes) in IconSheet.Read(output.GetSource(Icons)))
        {
            (float, Vector2[])[] scaled = shapes.Select(shape => (shape.Opacity, shape.Outline.Select(point => point * 24f).ToArray())).ToArray();
            output.WritePicture("Icons/" + name, Draw(24f, 24f, scaled));
            if (Array.IndexOf(s_states, name) >= 0)
            {
                output.WritePicture("Status/" + name, Status(shapes));
            }
        }
    }

    private static Vector4 White(float alpha) => new(1f, 1f, 1f, alpha);

    /// <summary>Writes a picture whose edges keep their size: the left, lower, right and upper one.</summary>
    private static void WriteSliced(ContentOutput output, string name, Picture picture, string border)
    {
        output.WritePicture(name, picture);
        output.Write($"Interface/{name}.sprite", $"{{ border: {border} }}\n");
    }

    /// <summary>Draws white shapes given in layout units.</summary>
    private static Picture Draw(float width, float height, params (float Opacity, Vector2[] Outline)[] shapes)
    {
        var picture = new Picture((int)(width * PixelsPerUnit), (int)(height * PixelsPerUnit));
        foreach ((float opacity, Vector2[] outline) in shapes)
        {
            picture.Fill(outline.Select(point => point * PixelsPerUnit).ToArray(), White(opacity));
        }

        return picture;
    }

    private static Picture Status(List<(float Opacity, Vector2[] Outline)> icon)
    {
        (float, Vector2[])[] shapes = icon
            .Select(shape => (shape.Opacity, shape.Outline.Select(point => new Vector2(8f, 7f) + (point * 20f)).ToArray()))
            .Append((1f, [new(0f, 33f), new(28f, 33f), new(28f, 36f), new(0f, 36f)]))
            .ToArray();
        return Draw(36f, 36f, shapes);
    }

    private static Vector2[] Outline(float left, float top, float right, float bottom, float cut)
    {
        return [new(left, top), new(right, top), new(right, bottom - cut), new(right - cut, bottom), new(left, bottom)];
    }

    /// <summary>An outline with its first corner again at the end, so that another one can follow as a hole.</summary>
    private static Vector2[] Closed(Vector2[] outline) => [.. outline, outline[0]];

    private static Vector2[] Box(float left, float top, float right, float bottom)
    {
        return [new(left, top), new(right, top), new(right, bottom), new(left, bottom)];
    }

    /// <summary>A dark edge keeps it visible on sunlit walls.</summary>
    private static Picture Crosshair()
    {
        var picture = new Picture((int)(30f * PixelsPerUnit), (int)(30f * PixelsPerUnit));
        foreach (float edge in (ReadOnlySpan<float>)[1f, 0f])
        {
            Vector4 color = edge > 0f ? new Vector4(0f, 0f, 0f, 0.45f) : White(1f);
            Fill(14f, 1f, 16f, 10f);
            Fill(14f, 20f, 16f, 29f);
            Fill(1f, 14f, 10f, 16f);
            Fill(20f, 14f, 29f, 16f);

            void Fill(float left, float top, float right, float bottom)
            {
                Vector2[] arm = Box(left - edge, top - edge, right + edge, bottom + edge);
                picture.Fill(arm.Select(point => point * PixelsPerUnit).ToArray(), color);
            }
        }

        return picture;
    }

    private static Picture Plate(float width, float height, float cut) => Draw(width, height, (1f, Outline(0f, 0f, width, height, cut)));

    private static Picture Ring(float size, float cut, float thickness)
    {
        // The cut edge is as thick as the others when its corners move in by this much less.
        float inner = MathF.Max(0f, cut - (thickness * (2f - MathF.Sqrt(2f))));
        Vector2[] outside = Outline(0f, 0f, size, size, cut);
        Vector2[] inside = Outline(thickness, thickness, size - thickness, size - thickness, inner);
        return Draw(size, size, (1f, [.. Closed(outside), .. Closed(inside), outside[0]]));
    }

    private static Vector2[] Octagon(float center, float radius)
    {
        // Flat sides lie at the top and at the sides, as far out as the radius.
        float half = radius * MathF.Tan(MathF.PI / 8f);
        Vector2[] corners =
        [
            new(-half, -radius), new(half, -radius), new(radius, -half), new(radius, half),
            new(half, radius), new(-half, radius), new(-radius, half), new(-radius, -half),
        ];
        return corners.Select(corner => corner + new Vector2(center)).ToArray();
    }

    private static Picture Hills()
    {
        const float Width = 300f;
        const float Height = 44f;
        var slopes = new List<(float, Vector2[])>();
        foreach (float[] hill in s_hills)
        {
            var peak = new Vector2(hill[0], Height - hill[1]);
            var foot = new Vector2(hill[0] + (hill[2] * hill[3]), Height);
            slopes.Add((hill[4], [new(hill[0] - hill[2], Height), peak, foot]));
            slopes.Add((hill[5], [peak, new(hill[0] + hill[2], Height), foot]));
        }

        return Draw(Width, Height, slopes.ToArray());
    }

    /// <summary>A soft darkness. Fine noise hides the steps that its few shades would show on a large screen.</summary>
    private static Picture Scrim(Func<float, float, float> opacity)
    {
        const int Size = 256;
        var dice = new Dice(3);
        return new Picture(Size, Size).Paint((x, y) =>
            White(opacity((x + 0.5f) / Size, (y + 0.5f) / Size) + (dice.Range(-0.5f, 0.5f) / 255f)));
    }

    /// <summary>One cell of an item grid, in its own colours, to be repeated.</summary>
    private static Picture Cell()
    {
        const int Size = 44 * PixelsPerUnit;
        Vector4 line = new(0x18 / 255f, 0x20 / 255f, 0x23 / 255f, 1f);
        Vector4 ground = new(0x0F / 255f, 0x15 / 255f, 0x17 / 255f, 1f);
        return new Picture(Size, Size).Paint((x, y) => x < PixelsPerUnit || y < PixelsPerUnit ? line : ground);
    }

    /// <summary>The red over the whole screen when the player is hurt: facets that grow denser towards the edges.</summary>
    private static Picture Hurt()
    {
        var picture = new Picture(2560, 1440);
        var dice = new Dice(21);
        Facets.Paint(picture, 160f, dice, place =>
        {
            float distance = ((place * 2f) - Vector2.One).Length();
            float density = MathF.Max(0f, (distance - 0.82f) / 0.55f);
            return White(MathF.Min(0.95f, density * density * 1.25f * dice.Range(0.6f, 1.4f)));
        });
        return picture;
    }

    /// <summary>The game's name, bone above and embers below, in its own colours.</summary>
    private static Picture Title()
    {
        Vector3 bone = Tones.Hex(0xEDE6D6);
        Vector3 glow = Tones.Hex(0xF7B877);
        Vector3 ember = Tones.Hex(0xF0863E);
        Vector3 dark = Tones.Hex(0xC9572A);
        Picture letters = Lettering.Write("EMBERWOLD", "Roboto-Black", 77f * PixelsPerUnit, spacing: 0.025f);
        var facets = new Picture(letters.Width, letters.Height);
        var dice = new Dice(8);
        Facets.Paint(facets, 19f * PixelsPerUnit, dice, place =>
        {
            float depth = place.Y + dice.Range(-0.13f, 0.13f);
            Vector3 color = depth < 0.5f ? Tones.Mix(bone, glow, dice.Range(0f, 0.12f))
                : depth < 0.66f ? Tones.Mix(bone, glow, dice.Range(0.4f, 1f))
                : depth < 0.88f ? Tones.Mix(glow, ember, dice.Range(0.25f, 1f))
                : Tones.Mix(ember, dark, dice.Range(0.3f, 1f));
            return new Vector4(color * dice.Range(0.96f, 1.02f), 1f);
        });
        return letters.Paint((x, y) => facets[x, y] with { W = letters[x, y].W });
    }
}
