/*
 * Generates the triangles of a test level: wavy ground, flattened round each house, with houses
 * and rocks on it. The constructor first places all houses, then adds ground, houses and rocks,
 * because the ground's height depends on where the houses stand. Everything solid is made by
 * AddBox, and all triangles pass through AddTriangle, which turns their front outwards. InHouse
 * and GetGround let callers name places without knowing the random layout.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Tests;

/// <summary>
/// Triangles of a hilly level with two-floor houses at any angle, rocks and fences: what a navigation mesh has to cope with.
/// The same numbers give the same village.
/// </summary>
public sealed class Village
{
    private readonly List<(Vector3 Place, float Yaw)> _houses = new();
    /// <summary>
    /// One fixed seed feeds all draws, so adding, removing or reordering a call to Between changes
    /// everything drawn after it.
    /// </summary>
    private readonly Random _random = new(7);

    public Village(int size, int housesInRow)
    {
        float spacing = (float)size / housesInRow;
        for (int i = 0; i < housesInRow * housesInRow; i++)
        {
            float x = (spacing * ((i % housesInRow) + 0.5f)) + Between(-3f, 3f);
            float z = (spacing * ((i / housesInRow) + 0.5f)) + Between(-3f, 3f);
            // Every third house, beginning with the first, stands square to the axes and draws no
            // angle. In a village of four these are houses 0 and 3.
            _houses.Add((new Vector3(x, Hills(x, z), z), i % 3 == 0 ? 0f : Between(0f, 360f)));
        }

        AddGround(size);
        foreach ((Vector3 place, float yaw) in _houses)
        {
            AddHouse(place, Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw * MathF.PI / 180f));
        }

        // The number of attempts, not of rocks: a size of 60 gives 14, and those too near a house
        // are dropped after their numbers have been drawn.
        for (int i = 0; i < size * size / 250; i++)
        {
            float x = Between(0f, size), z = Between(0f, size), half = Between(0.3f, 1.6f);
            if (IsFree(x, z, half + 1f))
            {
                Quaternion turned = Quaternion.CreateFromYawPitchRoll(i, i * 0.7f, i * 1.3f);
                // The centre is raised by less than a half extent, so the rock is partly sunk in
                // the ground.
                AddBox(new Vector3(x, GetGround(x, z) + (half * 0.3f), z), new Vector3(half, half, half * 0.7f), turned);
            }
        }
    }

    /// <summary>Three corners each; the front is (B−A)×(C−A).</summary>
    public List<Vector3> Triangles { get; } = new();

    public IReadOnlyList<(Vector3 Place, float Yaw)> Houses => _houses;

    /// <summary>A point given in a house's own frame.</summary>
    public Vector3 InHouse(int house, float x, float y, float z)
    {
        (Vector3 place, float yaw) = _houses[house];
        // Height 0 is the levelled ground under the house; its lower floor is at 0.15 and its
        // upper one at 3.15.
        return place + Vector3.Transform(new Vector3(x, y, z), Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw * MathF.PI / 180f));
    }

    public float GetGround(float x, float z)
    {
        float height = Hills(x, z);
        foreach ((Vector3 place, _) in _houses)
        {
            float distance = Vector2.Distance(new Vector2(x, z), new Vector2(place.X, place.Z));
            // The ground is level up to 8 m from a house, which holds its farthest roof corner at
            // 6.8 m, and blends into the hills until 13 m. At 10.5 m the share is 0.5, and the
            // smooth curve gives 0.5 × 0.5 × 2 = 0.5, half of each height.
            float share = Math.Clamp((distance - 8f) / 5f, 0f, 1f);
            height = float.Lerp(place.Y, height, share * share * (3f - (2f * share)));
        }

        return height;
    }

    public void AddBox(Vector3 center, Vector3 half, Quaternion rotation)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        for (int i = 0; i < 8; i++)
        {
            // The three low bits of i choose the sides along x, y and z. Corner 5, binary 101, is
            // at +x, −y, +z.
            var corner = new Vector3((i & 1) == 0 ? -half.X : half.X, (i & 2) == 0 ? -half.Y : half.Y, (i & 4) == 0 ? -half.Z : half.Z);
            corners[i] = center + Vector3.Transform(corner, rotation);
        }

        // Four corners for each of the six sides, listed in order round the rim so that each side
        // splits into two triangles. Their winding is mixed; AddTriangle sets it right.
        ReadOnlySpan<int> faces = [0, 1, 3, 2, 4, 5, 7, 6, 0, 1, 5, 4, 2, 3, 7, 6, 0, 2, 6, 4, 1, 3, 7, 5];
        for (int i = 0; i < faces.Length; i += 4)
        {
            AddTriangle(corners[faces[i]], corners[faces[i + 1]], corners[faces[i + 2]], center);
            AddTriangle(corners[faces[i]], corners[faces[i + 2]], corners[faces[i + 3]], center);
        }
    }

    private static float Hills(float x, float z)
    {
        return (3f * MathF.Sin(x / 23f) * MathF.Cos(z / 31f)) + (1.2f * MathF.Sin((z / 9f) + (x / 17f)));
    }

    private float Between(float low, float high) => low + ((high - low) * _random.NextSingle());

    private bool IsFree(float x, float z, float reach)
    {
        // Adds the 8 m of level ground round a house to the reach asked for, so nothing is put
        // against its walls.
        return _houses.TrueForAll(house => Vector2.Distance(new Vector2(x, z), new Vector2(house.Place.X, house.Place.Z)) > reach + 8f);
    }

    private void AddTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 inside)
    {
        // The normal is compared with the direction from the inner point to the triangle. If it
        // points inwards, two corners are swapped, so callers need no winding but must give a
        // point behind the surface.
        bool looksIn = Vector3.Dot(Vector3.Cross(b - a, c - a), a - inside) < 0f;
        Triangles.AddRange(looksIn ? [a, c, b] : [a, b, c]);
    }

    private void AddGround(int size)
    {
        for (int z = 0; z < size; z++)
        {
            for (int x = 0; x < size; x++)
            {
                Vector3 a = At(x, z), b = At(x + 1, z), c = At(x + 1, z + 1), d = At(x, z + 1);
                // A point far below serves as the inside, which makes all ground face upwards even
                // on slopes.
                Vector3 below = a - new Vector3(0f, 1000f, 0f);
                AddTriangle(a, b, c, below);
                AddTriangle(a, c, d, below);
            }
        }

        Vector3 At(int x, int z) => new(x, GetGround(x, z), z);
    }

    /// <summary>10 × 8 m, a door in the front, stairs 1.1 m wide at the back, an inner wall with a doorway on each floor.</summary>
    private void AddHouse(Vector3 place, Quaternion rotation)
    {
        // The slab reaches 0.3 below the ground and 0.15 above it, a low step at the front door.
        Box(-5f, -0.3f, -4f, 5f, 0.15f, 4f);
        foreach (float floor in new[] { 0.15f, 3.15f })
        {
            bool isGround = floor < 1f;
            // A gap is given as from, to, sill and top. A sill of 0 makes a doorway, as on the
            // ground floor here; the upper floor gets a window that begins 1 m up.
            WallAlongX(-4f, floor, isGround ? (-0.5f, 0.5f, 0f, 2.1f) : (-1f, 1f, 1f, 2f));
            WallAlongX(3.8f, floor, (2f, 3f, 1f, 2f));
            WallAlongZ(-5f, floor, (-1f, 1f, 1f, 2f));
            WallAlongZ(4.8f, floor, (0f, 1f, 1f, 2f));
            WallAlongZ(0.9f, floor, (-2.5f, -1.5f, 0f, 2.1f));
        }

        for (int i = 0; i < 16; i++)
        {
            // Sixteen solid steps, each 0.26 deep and 0.1875 high, climb towards −x. Together they
            // rise 16 × 0.1875 = 3 m, from the floor at 0.15 to the one at 3.15.
            Box(0.3f - ((i + 1) * 0.26f), 0.15f, 2.7f, 0.3f - (i * 0.26f), 0.15f + ((i + 1) * 0.1875f), 3.8f);
        }

        // Three slabs form the upper floor and leave a hole over the stairs, x from −3.86 to 0.9.
        // The second begins where the last step ends, so one steps off onto it.
        Box(-5f, 2.95f, -4f, 5f, 3.15f, 2.7f);
        Box(-5f, 2.95f, 2.7f, -3.86f, 3.15f, 4f);
        Box(0.9f, 2.95f, 2.7f, 5f, 3.15f, 4f);
        // The roof at 6.1 can't be reached by any stairs, which makes it a goal for incomplete
        // paths.
        Box(-5.3f, 5.95f, -4.3f, 5.3f, 6.1f, 4.3f);

        void Box(float x0, float y0, float z0, float x1, float y1, float z1)
        {
            var center = new Vector3(x0 + x1, y0 + y1, z0 + z1) / 2f;
            AddBox(place + Vector3.Transform(center, rotation), new Vector3(x1 - x0, y1 - y0, z1 - z0) / 2f, rotation);
        }

        void WallAlongX(float z, float y, (float From, float To, float Sill, float Top) gap)
        {
            // Two full pieces beside the gap and a lintel above it. The height of 2.8 ends just
            // under the next slab: 0.15 + 2.8 = 2.95.
            Box(-5f, y, z, gap.From, y + 2.8f, z + 0.2f);
            Box(gap.To, y, z, 5f, y + 2.8f, z + 0.2f);
            Box(gap.From, y + gap.Top, z, gap.To, y + 2.8f, z + 0.2f);
            if (gap.Sill > 0f)
            {
                Box(gap.From, y, z, gap.To, y + gap.Sill, z + 0.2f);
            }
        }

        void WallAlongZ(float x, float y, (float From, float To, float Sill, float Top) gap)
        {
            // The inner wall stops at z = 2.6, before the stairs begin at 2.7, so that their foot
            // stays open; the outer ones run on to the back wall. It is recognized by its exact x,
            // so this number must match the one in the call above.
            float end = x is 0.9f ? 2.6f : 3.8f;
            Box(x, y, -3.8f, x + 0.2f, y + 2.8f, gap.From);
            Box(x, y, gap.To, x + 0.2f, y + 2.8f, end);
            Box(x, y + gap.Top, gap.From, x + 0.2f, y + 2.8f, gap.To);
            if (gap.Sill > 0f)
            {
                Box(x, y, gap.From, x + 0.2f, y + gap.Sill, gap.To);
            }
        }
    }
}
