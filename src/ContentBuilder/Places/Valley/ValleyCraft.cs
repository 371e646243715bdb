/*
 * Builds the valley's small pieces out of simple solids and notes what others need to know about
 * them. Tree, House, Fire and Flag add to the shared shapes, and On sets each place on the land's
 * height. House also records its ground plan, from which Valley closes the walker's ways, and lit
 * houses and fires leave an entry in Lights. The material of Things is shared state: whoever
 * changes it sets it back to "Solid", as the next piece relies on that.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What the model's maker has at hand: little houses, trees, fires and flags. All that shines goes into a shape of its own.</summary>
internal sealed class ValleyCraft
{
    /// <summary>
    /// One row of dice serves all trees, so a tree added or left out changes the colours of those
    /// after it.
    /// </summary>
    private readonly Dice _dice = new(71);

    public Shape Things { get; } = new(601) { Variety = 0.06f };

    public Shape Glow { get; } = new(602) { Variety = 0f, Material = "Glow" };

    /// <summary>What burns below the valley, as long as it does.</summary>
    public Shape Burning { get; } = new(603) { Variety = 0f, Material = "Glow" };

    /// <summary>What breaks out of the ground if the fire below isn't put out.</summary>
    public Shape Wildfire { get; } = new(604) { Variety = 0.04f, Material = "Glow" };

    /// <summary>What is lit at night, with the radius of its glow.</summary>
    public List<(Vector3 Place, float Radius, int Color)> Lights { get; } = new();

    /// <summary>
    /// Goes with Burning, as WildfireLights goes with Wildfire: Valley hangs each list on the part
    /// with that shape.
    /// </summary>
    public List<(Vector3 Place, float Radius, int Color)> BurningLights { get; } = new();

    public List<(Vector3 Place, float Radius, int Color)> WildfireLights { get; } = new();

    /// <summary>
    /// Ground plans in the land's own coordinates, with the width along the ridge first and then
    /// the depth.
    /// </summary>
    public List<(Vector2 Place, float Yaw, Vector2 Size)> Houses { get; } = new();

    /// <summary>
    /// The second number of a flat place is z; the land supplies y.
    /// </summary>
    public static Vector3 On(Vector2 place, float up = 0f) => new(place.X, ValleyLand.GetHeight(place.X, place.Y) + up, place.Y);

    /// <summary>A face that looks away from a point, whatever the order of its corners.</summary>
    public static void Face(Shape shape, Vector3 inside, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 color)
    {
        // The cross product gives the face's normal. If it points towards the inside, swapping b
        // and d turns both triangles round. Corners have to follow one another round the face, and
        // a, b and c mustn't lie in one line. If c and d are the same, one triangle collapses and
        // the other is the whole face.
        bool looksIn = Vector3.Dot(Vector3.Cross(b - a, c - a), a - inside) < 0f;
        (b, d) = looksIn ? (d, b) : (b, d);
        shape.Triangle(a, b, c, color);
        shape.Triangle(a, c, d, color);
    }

    /// <summary>Turned from wood and painted: cones, or balls on pegs.</summary>
    public void Tree(Vector3 foot, float size, bool isFir)
    {
        if (isFir)
        {
            Vector3 green = Vector3.Lerp(Tones.Hex(0x35543F), Tones.Hex(0x5E7C4E), _dice.Next());
            // Two cones that overlap between 0.55 and 0.78 of the size, so no gap shows between
            // the tiers.
            Things.Tube(foot + Up(0.1f), foot + Up(0.78f * size), 0.33f * size, 0.1f * size, 6, green * 0.85f, colorTo: green);
            Things.Tube(foot + Up(0.55f * size), foot + Up(1.2f * size), 0.24f * size, 0f, 6, green, colorTo: green * 1.15f);
            return;
        }

        Vector3 leaf = Tones.Hex(_dice.Pick(0xC98A34, 0xB86A2C, 0xD3A548, 0x8E9448, 0xA9502C));
        // The peg is 0.4 high at any size, while the ball on it rises and grows with the size.
        Things.Tube(foot, foot + Up(0.4f), 0.05f, 0.05f, 3, Palette.Timber);
        Things.Lump(foot + Up(0.62f * size), new Vector3(0.34f, 0.38f, 0.34f) * size, 0.1f, leaf * 0.8f, leaf * 1.1f);
    }

    public void House(Vector2 place, float yaw, Vector3 size, int wall, int roof, bool isLit = true)
    {
        Vector3 foot = On(place), half = size / 2f;
        Houses.Add((place, yaw, new Vector2(size.X, size.Z)));
        // Inside, coordinates are the house's own, with the ridge along x. The entries in Houses
        // and Lights are made outside, as they need the land's.
        Things.Within(foot, yaw, () =>
        {
            // Walls begin 0.2 below the foot, since the land may fall away from the middle of the
            // house.
            Things.Box(new Vector3(-half.X, -0.2f, -half.Z), new Vector3(half.X, size.Y, half.Z), Tones.Hex(wall), Sides.Bottom | Sides.Top);
            // For a house 1.2 high and 1.4 deep the ridge lies at 1.2 + 0.7 * 0.95 = 1.865.
            float ridge = size.Y + (half.Z * 0.95f);
            var inside = new Vector3(0f, size.Y * 0.5f, 0f);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                var eave = new Vector3(half.X + 0.1f, size.Y - 0.1f, side * (half.Z + 0.12f));
                var top = new Vector3(half.X + 0.1f, ridge, 0f);
                Face(Things, inside, eave, eave with { X = -eave.X }, top with { X = -top.X }, top, Tones.Hex(roof));
                var corner = new Vector3(side * half.X, size.Y, half.Z);
                // Stays 0.05 below the ridge, so that the wall's tip doesn't come through the
                // roof.
                var gable = new Vector3(side * half.X, ridge - 0.05f, 0f);
                // The gable is a triangle, so its tip is passed twice.
                Face(Things, inside, corner, corner with { Z = -half.Z }, gable, gable, Tones.Hex(wall));
                AddWindows(half, size.Y, side, isLit);
            }

            Things.Block(new Vector3(half.X * 0.5f, ridge, 0.12f), new Vector3(0.16f, 0.5f, 0.16f), Tones.Hex(0x8A7A6C));
        });
        if (isLit)
        {
            Lights.Add((foot + Up(0.5f), 1.5f, 0xFFB45A));
        }
    }

    public void Fire(Vector2 place, float size = 1f)
    {
        Vector3 foot = On(place);
        Glow.Tube(foot, foot + Up(0.45f * size), 0.12f * size, 0f, 5, Tones.Hex(0xFFB545), colorTo: Tones.Hex(0xFF5316));
        // Five stones in a ring, 72 degrees apart. They belong to Things, as only the flame glows.
        for (int i = 0; i < 5; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.Tau / 5f);
            Things.Block(foot + (new Vector3(cosine, 0.15f, sine) * 0.22f * size), new Vector3(0.11f, 0.1f, 0.11f) * size, Tones.Hex(0x8A857A));
        }

        Lights.Add((foot + Up(0.3f), 1.4f * size, 0xFF9A44));
    }

    /// <summary>A brass pin with a paper flag marks each place.</summary>
    public void Flag(Vector2 place, int paper, float high = 3f)
    {
        Vector3 foot = On(place), color = Tones.Hex(paper);
        Things.Material = "Metal";
        Things.Tube(foot, foot + Up(high), 0.045f, 0.045f, 5, Tones.Hex(0xC7A45A));
        Things.Lump(foot + Up(high), new Vector3(0.12f), 0f, Tones.Hex(0xC7A45A), Tones.Hex(0xE8CC84));
        Things.Material = "Cloth";
        Vector3 top = foot + new Vector3(0.04f, high - 0.15f, 0f), low = top - Up(0.72f);
        Vector3 middle = top + new Vector3(0.65f, -0.08f, -0.07f), middleLow = top + new Vector3(0.65f, -0.64f, -0.07f);
        Vector3 tip = top + new Vector3(1.25f, -0.36f, 0.12f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The cloth has no thickness, so each face is made twice. A point on one side of it
            // and then on the other makes Face turn them opposite ways, and the side towards -z
            // gets the darker tone.
            Vector3 behind = middle + new Vector3(0f, 0f, side), tone = color * (side < 0 ? 1f : 0.85f);
            Face(Things, behind, low, middleLow, middle, top, tone);
            Face(Things, behind, middleLow, tip, middle, middle, tone);
        }

        Things.Material = "Solid";
    }

    private static Vector3 Up(float way) => new(0f, way, 0f);

    private void AddWindows(Vector3 half, float high, int side, bool isLit)
    {
        Things.Material = isLit ? "Pane" : "Solid";
        // A house 2 wide gets windows at -0.7, -0.28, 0.14 and 0.56 on each long side; the next,
        // at 0.98, would be too near the corner. Up to a width of 0.45 there are none.
        for (float x = -half.X + 0.3f; x < half.X - 0.15f; x += 0.42f)
        {
            Things.Block(new Vector3(x, high * 0.55f, side * half.Z), new Vector3(0.2f, 0.24f, 0.04f), Tones.Hex(isLit ? 0xFFC070 : 0x3A3A38));
        }

        // The chimney and the other gable come after this and mustn't be made of panes.
        Things.Material = "Solid";
    }
}
