/*
 * Builds all the woodwork, rails, lanterns and coal of the mine in the constructor, after which
 * Shape, Fittings, Daylight and Lamps hold the result. The Add methods share these and return
 * nothing. AddLog and AddSet write only to Shape and so may run inside Shape.Within; AddLantern
 * also writes to Fittings and Lamps and needs world positions. Material and Variety stay set on
 * Shape until changed, so a step sets the material it needs before drawing.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What miners have put into the rock. Its light is baked with that of the rock.</summary>
internal sealed partial class AditWorks
{
    /// <summary>The gangway's boards, and the platform at the gate.</summary>
    public const float Deck = 0.2f;

    /// <summary>
    /// The z at which the rails stop and the gangway's planks begin.
    /// </summary>
    public const float DeckFrom = 4f;

    /// <summary>
    /// The front face of the gate's masonry. Platform, wheels and plate are placed against it.
    /// </summary>
    public const float GateZ = 28.6f;

    private static readonly Vector3 s_timber = Tones.Hex(0x86684C);

    public AditWorks()
    {
        // The steps draw from Shape.Dice, so a new or moved step can change the look of those
        // after it.
        AddTimber(AditRock.Gallery, 1.55f, 2.75f, 2.3f);
        AddTimber(AditRock.East, 1.3f, 2.4f, 2.5f);
        AddTimber(AditRock.West, 1.25f, 2.35f, 2.6f);
        AddRails();
        AddGangway();
        AddMasonry();
        AddDoorWall();
        AddLampRoom();
        AddLandings();
        AddLooseCoal();
    }

    public Shape Shape { get; } = new(501) { Variety = 0.08f };

    /// <summary>The lanterns themselves, which throw no shadows.</summary>
    public Shape Fittings { get; } = new(503) { Variety = 0.05f };

    /// <summary>Behind the gaps of both hatches.</summary>
    public Shape Daylight { get; } = new() { Material = "Glow" };

    /// <summary>
    /// One entry for each lantern, and two for the lamp room. A flame drawn by AddFlame alone adds
    /// none.
    /// </summary>
    public List<Lamp> Lamps { get; } = new();

    private static Vector3 V(float x, float y, float z) => new(x, y, z);

    /// <summary>A trunk with pale cut ends.</summary>
    private void AddLog(Vector3 from, Vector3 to, float radius, bool isCut = false)
    {
        // The trunk tapers to between 84 and 96 percent. Both pieces use the mean radius where
        // they meet, so no ledge shows: 0.13 to 0.117 meets at 0.1235.
        float thin = radius * Shape.Dice.Range(0.84f, 0.96f);
        Vector3 color = s_timber * Shape.Dice.Vary(0.12f), half = (from + to) / 2f;

        // In two pieces, or one dark end would blacken all of it.
        Shape.Tube(from, half, radius, (radius + thin) / 2f, 6, color);
        Shape.Tube(half, to, (radius + thin) / 2f, thin, 6, color);
        if (isCut)
        {
            // The caps are cones only 6 mm high, which look flat. A cut log needs two different
            // ends, as a length of zero can't be normalized.
            Vector3 along = Vector3.Normalize(to - from) * 0.006f;
            Shape.Tube(from, from - along, radius, 0f, 6, Tones.Hex(0xC59F6E));
            Shape.Tube(to, to + along, thin, 0f, 6, Tones.Hex(0xC59F6E));
        }
    }

    private void AddLantern(Vector3 at, float size = 0.12f, float strength = 1.15f)
    {
        // The hook ends size * 1.6 + 0.35 above the lantern, 0.54 at the usual size. Callers hang
        // it so that this reaches into a cap or an arm.
        Fittings.Board(at + V(0f, size * 1.6f, 0f), at + V(0f, (size * 1.6f) + 0.35f, 0f), 0.02f, 0.02f, Palette.DarkIron);
        AddStandingLantern(at, size, strength);
    }

    private void AddStandingLantern(Vector3 at, float size, float strength = 1.15f)
    {
        // Body, flame and lamp are added together, so a lantern that is seen also gives light. The
        // lamp comes last in Lamps, which the gate relies on.
        Lanterns.Add(Fittings, at, size);
        AddFlame(at, size * 0.42f, size * 0.9f);
        Lamps.Add(new Lamp(at, strength));
    }

    private void AddFlame(Vector3 at, float radius, float high) => Pieces.Glow(Fittings, () =>
    {
        // Widens from half the radius to the full one, a tenth of the height above the middle; the
        // second tube then closes to a point.
        Fittings.Tube(at - V(0f, high * 0.9f, 0f), at + V(0f, high * 0.1f, 0f), radius * 0.5f, radius, 6, Tones.Hex(0xFFC080), true,
            colorTo: Tones.Hex(0xFFD8A0));
        Fittings.Tube(at + V(0f, high * 0.1f, 0f), at + V(0f, high, 0f), radius, 0f, 6, Tones.Hex(0xFFD8A0),
            colorTo: Tones.Hex(0xFFA860));
    });

    /// <summary>Posts and caps along a gallery, and boards behind some of them that keep loose rock back.</summary>
    private void AddTimber(Trail trail, float half, float high, float step)
    {
        bool isGallery = trail == AditRock.Gallery;
        List<Vector2> places = trail.Walk(step);
        // Starts at 1, because the direction is taken from the place before.
        for (int i = 1; i < places.Count; i++)
        {
            Vector2 at = places[i];
            // In the gallery, sets keep clear of the door's wall and stay between the mouth and z
            // = 2. Elsewhere they stay out while the main gallery is within 2.4, or posts would
            // stand in its way.
            if (isGallery ? at.Y is > 2f or < AditRock.Mouth || MathF.Abs(at.Y - AditRock.DoorZ) < 0.9f
                : AditRock.Gallery.DistanceTo(at) < 2.4f)
            {
                continue;
            }

            Vector2 way = Vector2.Normalize(at - places[i - 1]);
            bool hasSideways = isGallery && IsNearSideway(at.Y);
            // Turns local z along the way: (0, 1) gives 0 degrees and (1, 0) gives 90. Near a side
            // opening the set stands without boards, which would close it.
            Shape.Within(V(at.X, 0f, at.Y), MathF.Atan2(way.X, way.Y) * 180f / MathF.PI, () =>
                AddSet(half, high, step, !hasSideways && Shape.Dice.Next() < 0.5f));
            // Places 2, 8, 14 and so on. Skipped places count as well, so a lantern due at one of
            // them is left out, not moved on.
            if (i % 6 == 2)
            {
                Vector2 side = new Vector2(way.Y, -way.X) * (half - 0.5f);
                AddLantern(V(at.X - side.X, high - 0.5f, at.Y - side.Y));
            }
        }
    }

    private static bool IsNearSideway(float z)
    {
        // Openings along the gallery by z, to be kept in step with the rock. Boards run 2.2 on
        // from their set, so the 3.4 kept free leaves at least 1.2 to an opening's middle.
        foreach (float opening in (ReadOnlySpan<float>)[-32f, -26f, -12f, -1f])
        {
            if (MathF.Abs(z - opening) < 3.4f)
            {
                return true;
            }
        }

        return false;
    }

    private void AddSet(float half, float high, float step, bool hasBoards)
    {
        Shape.Material = "Wood";
        float lean = Shape.Dice.Range(-0.06f, 0.06f);
        AddLog(V(-half - 0.25f, high + 0.1f, lean), V(half + 0.25f, high + 0.1f, -lean), 0.15f, isCut: true);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The foot stands wider than the top, and the top follows the skewed cap: its left end
            // is at lean, its right end at -lean.
            AddLog(V(side * (half + 0.05f), -0.2f, 0f), V(side * (half - 0.16f), high, lean * -side), 0.13f);
            Shape.Board(V(side * (half - 0.1f), high - 0.55f, 0f), V(side * (half - 0.62f), high, 0f), 0.09f, 0.09f, s_timber * 0.9f);
            for (int board = 0; hasBoards && board < 3; board++)
            {
                float y = 0.5f + (board * 0.75f) + Shape.Dice.Range(-0.1f, 0.1f);
                // Runs behind the posts, from just before this set to 0.1 short of the next.
                Shape.Board(V(side * (half + 0.12f), y, -0.2f),
                    V(side * (half + 0.12f), y + Shape.Dice.Range(-0.12f, 0.12f), step - 0.1f), 0.05f, 0.24f,
                    s_timber * Shape.Dice.Range(0.7f, 1f));
            }
        }
    }

    private void AddRails()
    {
        List<Vector2> places = AditRock.Gallery.Walk(0.75f);
        // Each pass lays one sleeper and the rails leading to it from the last place. Passing over
        // a place therefore leaves out both, as at the door.
        for (int i = 1; i < places.Count && places[i].Y < DeckFrom; i++)
        {
            if (places[i].Y < AditRock.Mouth || MathF.Abs(places[i].Y - AditRock.DoorZ) < 1.1f)
            {
                continue;
            }

            Vector2 way = Vector2.Normalize(places[i] - places[i - 1]), side = new(way.Y, -way.X);
            // Height is taken from the floor at each end, so the rails follow its slope.
            Vector3 At(Vector2 place, float beside, float y) =>
                V(place.X + (side.X * beside), AditRock.GetFloor(place) + y, place.Y + (side.Y * beside));
            Shape.Material = "Wood";
            Shape.Board(At(places[i], -0.62f, 0.05f), At(places[i], 0.62f, 0.05f), 0.18f, 0.1f, s_timber * 0.75f);
            Shape.Material = "Metal";
            foreach (float rail in (ReadOnlySpan<float>)[-0.36f, 0.36f])
            {
                Shape.Board(At(places[i - 1], rail, 0.14f), At(places[i], rail, 0.14f), 0.055f, 0.09f, Tones.Hex(0x9A7A62),
                    without: Sides.Front | Sides.Back);
            }
        }
    }

    /// <summary>From the gallery's end over the water to the gate.</summary>
    private void AddGangway()
    {
        const float To = 27.4f, Half = 1.15f, Span = 2.9f;
        Dice dice = Shape.Dice;
        Shape.Material = "Wood";
        for (float z = DeckFrom; z < To; z += 0.36f)
        {
            // Planks only ever sink, by up to 3 cm, so none stands above Deck.
            float shift = dice.Range(-0.07f, 0.07f), sink = dice.Range(0f, 0.03f);
            Shape.Box(V(-Half + shift, Deck - 0.07f - sink, z), V(Half + shift, Deck - sink, z + 0.32f),
                Tones.Hex(0x8F7152) * dice.Vary(0.12f), Sides.Bottom);
        }

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            float x = side * (Half + 0.05f);
            Shape.Box(V((side * 0.8f) - 0.1f, -0.04f, DeckFrom), V((side * 0.8f) + 0.1f, Deck - 0.07f, To), s_timber * 0.85f, grid: 0.8f);
            for (float z = DeckFrom + 1.5f; z < To - 0.5f; z += Span)
            {
                AddLog(V(x, -1.6f, z), V(x, 1.2f, z), 0.1f, isCut: true);
                // Posts stand every 2.9 from 5.5 to 25.8. The last one gets no handrail, since
                // there is no further post to carry its end.
                if (z + Span < To - 0.5f)
                {
                    Shape.Board(V(x, 1.05f, z), V(x, 1.05f + dice.Range(-0.05f, 0.05f), z + Span), 0.06f, 0.09f, s_timber * 1.05f);
                    Shape.Board(V(x, 0.6f, z), V(x, 0.6f, z + Span), 0.05f, 0.05f, s_timber * 0.9f);
                }
            }
        }

        // These are the places of the second and fifth railing posts, 5.5 + 2.9 and 5.5 + 4 * 2.9.
        // Change Span or the first post and these must follow.
        foreach ((float x, float z) in (ReadOnlySpan<(float, float)>)[(-1.2f, 8.4f), (1.2f, 17.1f)])
        {
            float inward = -MathF.Sign(x);
            AddLog(V(x, 0f, z), V(x, 3f, z), 0.07f, isCut: true);
            Shape.Board(V(x, 2.9f, z), V(x + (inward * 0.5f), 2.9f, z), 0.05f, 0.05f, s_timber);
            AddLantern(V(x + (inward * 0.42f), 2.4f, z), 0.14f);
        }
    }

    /// <summary>What has fallen from the carts, some of it alive.</summary>
    private void AddLooseCoal()
    {
        Dice dice = Shape.Dice;
        // Must leave at least one place, or picking from it below fails.
        List<Vector2> way = AditRock.Gallery.Walk(0.6f).FindAll(place => place.Y is > AditRock.Mouth + 2f and < 2f);
        for (int i = 0; i < 150; i++)
        {
            // The first 90 lumps lie along the gallery, the last 60 in a square of 12 by 12 around
            // (24, -18), where far more of them glow.
            bool isInChamber = i >= 90;
            Vector2 place = isInChamber ? new Vector2(24f + dice.Range(-6f, 6f), -18f + dice.Range(-6f, 6f))
                : way[dice.Below(way.Count)] + new Vector2(dice.Range(-1.5f, 1.5f), 0f);
            bool isAlive = dice.Next() < (isInChamber ? 0.4f : 0.06f);
            float size = dice.Range(0.06f, 0.2f);
            // The material decides more than the look: BakedLight.AddGlow gathers Embers as
            // sources of light, and Bake leaves them unshaded, while "Stone" is lit like the rock.
            Shape.Material = isAlive ? BakedLight.Embers : "Stone";
            Shape.Lump(V(place.X, AditRock.GetFloor(place) + (size * 0.4f), place.Y), V(size, size * 0.75f, size), 0.2f,
                Tones.Hex(isAlive ? 0x9A2A10 : 0x2A2524), Tones.Hex(isAlive ? 0xFF8A30 : 0x46403C));
        }
    }

    /// <summary>A strength of 1 lights a gallery for some 8 m.</summary>
    public readonly record struct Lamp(Vector3 Place, float Strength, float Range = 8.5f, bool HasHalo = true);
}
