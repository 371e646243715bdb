/*
 * Builds the whole mine as a single tree of parts and writes it once at the end of Make. Rock and
 * works are made first, Shine gathers blockers and lights in _light, and the shapes are baked
 * before copies of them are cut into chunks, mirrored or hung up. The other methods then add their
 * share to the same part: shelters measured from that light, openings, water with its mirror
 * picture, gate, solids and things. Shapes with baked light are raised by Below and their parts
 * lowered by as much, so they still appear in place.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The burning mine, as one template that a level takes in: "Places/Adit".</summary>
internal sealed class Adit : IContentMaker
{
    /// <summary>
    /// What knows its light hangs on entities below the mine, where no shelter is that would darken it once more.
    /// </summary>
    private const float Below = 60f;

    private const float HallFrom = 2.5f;

    private static readonly Vector3 s_low = new(-22f, -2.4f, AditRock.Mouth);
    private static readonly Vector3 s_high = new(35f, 13f, 34f);

    /// <summary>
    /// Filled by Shine; Make bakes from it and AddShelters measures it, so both must come later.
    /// </summary>
    private readonly BakedLight _light = new();

    public IEnumerable<string> Sources => [ThingList.GetFile(nameof(Adit))];

    public void Make(ContentOutput output)
    {
        Shape rock = MakeRock();
        var works = new AditWorks();

        // Its light is that of half-way up, as it is seen at either end.
        Matrix4x4 halfUp = Matrix4x4.CreateTranslation(0f, AditWorks.GateLift / 2f, 0f);
        Shape plate = new Shape().Add(AditWorks.MakePlate(), halfUp);
        // Comes before the fittings are merged into the works, so they receive light but are no
        // blockers.
        Shine(rock, works);
        foreach (Shape shape in (Shape[])[rock, works.Shape, works.Fittings, plate])
        {
            _light.Bake(shape);
        }

        // The second half of the lift brings the plate to its full height with the light it got
        // half-way.
        plate = new Shape().Add(plate, halfUp);
        works.Shape.Add(works.Fittings);
        var place = new Part("Adit");
        AddShelters(place);
        place.With(
            MakeChunks("Rock", rock, facet => !IsBasin(facet)).Has("Underground", "isFurniture: false"),
            MakeChunks("Works", works.Shape, _ => true).Has("Underground", "isFurniture: true"),
            MakeOpenings(works.Daylight));
        AddWater(place, rock, works.Shape);
        AddGate(place, plate);
        AddSolids(output, place, rock);
        AddThings(output, place);
        foreach (AditWorks.Lamp lamp in works.Lamps.Where(lamp => lamp.HasHalo))
        {
            // The lamp's light is already baked, so the range is 0 and the halo is what this adds.
            // The growing count keeps the names apart.
            place.With(new Part($"Halo{place.Parts.Count}") { Position = lamp.Place, IsStatic = false }.Has(
                "Light", "color: \"#FFB050\", intensity: 0.5, range: 0, halo: 0.95"));
        }

        new PropWriter(output).Write("Places", place);
    }

    /// <summary>
    /// What burns is divided finely, so that its heat can change from crack to crack. Where it is out, light falls on it again.
    /// </summary>
    private static Shape MakeRock()
    {
        // A normal with y above 0.72 leans less than about 44 degrees from upright, which counts
        // as ground.
        const float Floor = 0.72f;
        var whole = new Shape(500) { Variety = 0.09f };
        new Hollow(s_low, s_high, 0.8f, AditRock.GetDistance).AddTo(whole, AditRock.GetLook);
        // No variety of its own: walls and ground take over the shade that the first shape gave
        // them.
        var rock = new Shape(500) { Variety = 0f };
        foreach (Facet facet in whole.Facets)
        {
            (Vector3 a, Vector3 b, Vector3 c) = (facet.A.Position, facet.B.Position, facet.C.Position);
            // Set anew for each facet, since AddCoal may have left the embers' material behind.
            rock.Material = "Stone";
            if (facet.Material == BakedLight.Embers)
            {
                // Three triangles at the corners and one in the middle, all wound like the first.
                // Burning neighbours work out the same midpoint on a shared edge, so no cracks
                // open between them.
                Vector3 ab = (a + b) / 2f, bc = (b + c) / 2f, ca = (c + a) / 2f;
                AddCoal(rock, a, ab, ca);
                AddCoal(rock, ab, b, bc);
                AddCoal(rock, ca, bc, c);
                AddCoal(rock, ab, bc, ca);
            }
            else if (facet.A.Normal.Y > Floor)
            {
                rock.AddFacet(facet.A, facet.B, facet.C);
            }
            else
            {
                // Each shade is that of the facet, which began as white.
                rock.Triangle(a, b, c, AditRock.GetWall(a) * facet.A.Color, AditRock.GetWall(b) * facet.A.Color, AditRock.GetWall(c) * facet.A.Color);
            }
        }

        return rock;
    }

    private static void AddCoal(Shape rock, Vector3 a, Vector3 b, Vector3 c)
    {
        const float Least = 0.18f;
        // The hottest corner decides: heats of 0.1, 0.15 and 0.2 still burn, but with 0.17 as the
        // highest the piece is stone.
        bool isOut = MathF.Max(AditRock.GetHeat(a), MathF.Max(AditRock.GetHeat(b), AditRock.GetHeat(c))) < Least;
        rock.Material = isOut ? "Stone" : BakedLight.Embers;
        Func<Vector3, Vector3> getColor = isOut ? AditRock.GetWall : AditRock.GetEmber;
        rock.Triangle(a, b, c, getColor(a), getColor(b), getColor(c));
    }

    /// <summary>Whether the water hides this part of the rock. The mirror picture hangs there instead.</summary>
    private static bool IsBasin(Facet facet)
    {
        Vector3 middle = GetMiddle(facet);
        // A facet goes by its middle, and the strip of 0.05 just below the surface is kept, so
        // that rock still reaches under the water's edge.
        return middle.Z > HallFrom && middle.Y < AditRock.WaterLevel - 0.05f;
    }

    private static Vector3 GetMiddle(Facet facet) => (facet.A.Position + facet.B.Position + facet.C.Position) / 3f;

    /// <summary>A copy that hangs on an entity far below, perhaps as the water shows it.</summary>
    private static Shape Move(Shape shape, bool isMirrored)
    {
        if (!isMirrored)
        {
            // A point at height 1 is kept at 61, and the part at -60 brings it back to 1.
            return new Shape().Add(shape, Matrix4x4.CreateTranslation(0f, Below, 0f));
        }

        // Height y becomes twice the water level minus y, plus Below, so a point 1 above the water
        // comes out 1 under it once the part is lowered.
        Shape mirrored = new Shape().Add(
            shape, Matrix4x4.CreateScale(1f, -1f, 1f) * Matrix4x4.CreateTranslation(0f, (2f * AditRock.WaterLevel) + Below, 0f));
        foreach (ref Facet facet in mirrored.Facets)
        {
            (facet.A.Color, facet.B.Color, facet.C.Color) = (facet.A.Color * 0.8f, facet.B.Color * 0.8f, facet.C.Color * 0.8f);
        }

        return mirrored;
    }

    /// <summary>Pieces of which the view takes those that it sees.</summary>
    private static Part MakeChunks(string name, Shape shape, Func<Facet, bool> isWanted, bool isMirrored = false)
    {
        const float Size = 12f;
        // A mirrored part isn't static because it has to move with the water.
        var all = new Part(name) { IsStatic = !isMirrored };
        // Squares of 12 by 12 seen from above. Floor rounds down on both sides of zero: -1 falls
        // in square -1 and 1 in square 0, where a cast alone would put both in 0 and make it twice
        // as wide.
        foreach (IGrouping<(int, int), Facet> group in shape.Facets.ToArray().Where(isWanted).GroupBy(facet =>
            ((int)MathF.Floor(GetMiddle(facet).X / Size), (int)MathF.Floor(GetMiddle(facet).Z / Size))))
        {
            var chunk = new Shape();
            foreach (Facet facet in group)
            {
                // One piece can mix materials, so this is set before each facet is added.
                chunk.Material = facet.Material;
                chunk.AddFacet(facet.A, facet.B, facet.C);
            }

            all.With(new Part($"{name}{all.Parts.Count + 1}", Move(chunk, isMirrored))
            {
                Position = new Vector3(0f, -Below, 0f), IsStatic = !isMirrored,
            });
        }

        return all;
    }

    /// <summary>The view of the valley, and the day that comes in. That changes, so it isn't kept in corners.</summary>
    private static Part MakeOpenings(Shape gaps)
    {
        // The invariant culture keeps the decimal point; a decimal comma would run into the commas
        // between the values.
        Part Shine(string name, Vector3 place, int color, float intensity, float range) =>
            new Part(name) { Position = place, IsStatic = false }.Has("Light", string.Create(
                CultureInfo.InvariantCulture, $"color: \"#{color:X6}\", intensity: {intensity:0.##}, range: {range:0.##}"));
        Shape view = AditView.Make(), snow = AditView.MakeSnow();
        Part Show(string name, Shape picture) => new Part(name, Move(picture, isMirrored: false))
        {
            Position = new Vector3(0f, -Below, 0f), FarShape = Move(AditView.GetSeenFromWithin(picture), isMirrored: false), FarFrom = 50f,
        }.Has("IgnoreOnUndergroundRendering", "");
        Part openings = new Part("Openings").Has("DaylightOpening", """
            colorOverTime: { colors: [{ time: 3.2, color: "#263450" }, { time: 4.6, color: "#7C6F7E" }, { time: 5.6, color: "#F0CDB0" },
              { time: 7.5, color: "#FFFFFF" }, { time: 17, color: "#FFFFFF" }, { time: 18.8, color: "#F2C6A0" }, { time: 19.8, color: "#75606F" },
              { time: 21, color: "#263450" }] }
            """).Has("BuiltUpArea", "center: [1, 2, -44], size: [8, 8, 16]").With(
            Show("Valley", view),
            Show("ValleysSnow", snow),
            Shine("Day", new Vector3(1.5f, 2.2f, AditRock.Mouth - 1.2f), 0xE4F0FF, 7.5f, 17f),
            Shine("Day from the ground", new Vector3(1.4f, 1.3f, AditRock.Mouth + 4f), 0xC4DCFF, 1.4f, 12f));
        openings.With(new Part("Gaps", Move(gaps, isMirrored: false)) { Position = new Vector3(0f, -Below, 0f) }
            .Has("IgnoreOnUndergroundRendering", ""));
        foreach ((Vector3 foot, float yaw) in AditRock.Ladders)
        {
            // Five parts come before the first ladder's light, so the count minus 4 starts at 1;
            // another part added above would shift the numbers.
            openings.With(Shine($"Day above ladder {openings.Parts.Count - 4}", AditWorks.GetDaylight(foot, yaw), 0xC6EAFF, 3f, 7f));
        }

        return openings;
    }

    /// <summary>Places everything that gives light.</summary>
    private void Shine(Shape rock, AditWorks works)
    {
        var blockers = new Shape();
        _light.SetBlockers(blockers.Add(rock).Add(works.Shape));
        _light.AddGlow(rock, 0.85f);
        foreach (AditWorks.Lamp lamp in works.Lamps)
        {
            _light.AddLamp(lamp.Place, new Vector3(2f, 1.3f, 0.66f) * lamp.Strength, lamp.Range);
        }

        (float x, float z) = (AditRock.AirShaft.X, AditRock.AirShaft.Y);
        // AirShaft is a place on the ground plan, so its Y is z here. The beam is set near the
        // top, and two weaker lamps light the shaft's foot and head.
        _light.AddBeam(new Vector3(x, 12.5f, z), 1.7f, new Vector3(1.1f, 1.6f, 1.9f));
        _light.AddLamp(new Vector3(x + 0.4f, 1.5f, z), new Vector3(0.3f, 0.48f, 0.6f), 9f);
        _light.AddLamp(new Vector3(x, 12.2f, z), new Vector3(0.4f, 0.65f, 0.8f), 9f);
    }

    /// <summary>
    /// What moves can't keep light in its corners: a box for every few metres tells it how bright it is there, and in which
    /// colour. The boxes overlap, or people would flare up at each border.
    /// </summary>
    private void AddShelters(Part place)
    {
        // Boxes 3.6 wide stand 3 apart, so neighbours share a strip of 0.6.
        const float Step = 3f, Over = 0.6f;
        var shelters = new Part("Shelters");
        for (float z = s_low.Z + (Step / 2f); z < s_high.Z; z += Step)
        {
            for (float x = s_low.X + (Step / 2f); x < s_high.X; x += Step)
            {
                Vector3 most = default;
                // Twenty-five points in five rows, from 1.7 before the middle to 1.7 past it,
                // which is just inside the box's half width of 1.8.
                for (int i = 0; i < 25; i++)
                {
                    // Things may stand close to the wall, at the edge of a box.
                    var at = new Vector3(x + (((i % 5) - 2) * 0.85f), 1.2f, z + (((i / 5) - 2) * 0.85f));
                    if (AditRock.GetDistance(at) < -0.1f)
                    {
                        // The maximum is taken for each channel by itself, so one lit point is
                        // enough to give the box its light.
                        most = Vector3.Max(most, _light.Measure(at));
                    }
                }

                float strength = MathF.Max(most.X, MathF.Max(most.Y, most.Z));
                if (strength <= 0f)
                {
                    continue;
                }

                // The brightest channel becomes 1 and the root lifts the others: (2, 1, 0.5) has
                // strength 2 and gives the tint (1, 0.71, 0.5).
                Vector3 tint = Vector3.SquareRoot(most / strength);
                shelters.With(new Part($"Shelter{shelters.Parts.Count + 1}") { Position = new Vector3(x, 4f, z) }.Has("Shelter", string.Create(
                    CultureInfo.InvariantCulture, $"size: [{Step + Over}, 18, {Step + Over}], "
                    + $"sky: {Math.Clamp(strength / BakedLight.Full, 0.02f, 1f):0.###}, color: [{tint.X:0.##}, {tint.Y:0.##}, {tint.Z:0.##}]")));
            }
        }

        place.With(shelters);
    }

    /// <summary>
    /// The black water is a mirror: below it hangs the hall once more, upside down. It can rise with its picture.
    /// </summary>
    private void AddWater(Part place, Shape rock, Shape works)
    {
        // Level is counted in the raised space of the water's shape; its part at -60 brings the
        // surface to WaterLevel.
        const float Level = AditRock.WaterLevel + Below, Rise = 0.42f;
        bool IsMirrored(Facet facet) => GetMiddle(facet) is { Z: > HallFrom, Y: > AditRock.WaterLevel + 0.02f } middle
            && MathF.Abs(middle.X) < 17f;
        // The lowest corner decides, so a facet that the risen water would touch anywhere goes to
        // the shore, which is a part of its own and can be handled apart from the rest.
        bool IsShore(Facet facet) =>
            MathF.Min(facet.A.Position.Y, MathF.Min(facet.B.Position.Y, facet.C.Position.Y)) < AditRock.WaterLevel + Rise;
        Shape hall = new Shape().Add(rock).Add(works);

        // The picture of what the water floods stays below, or it would come out of that.
        place.With(
            MakeChunks("Mirror", hall, facet => IsMirrored(facet) && !IsShore(facet), isMirrored: true),
            MakeChunks("MirroredShore", hall, facet => IsMirrored(facet) && IsShore(facet), isMirrored: true));
        var water = new Shape { Variety = 0f, Material = "BlackWater" };
        water.Quad(new Vector3(-15f, Level, 5f), new Vector3(-15f, Level, 30f), new Vector3(15f, Level, 30f), new Vector3(15f, Level, 5f),
            Vector3.One, 6, 6);
        // The water is not among the baked shapes, so its Sky is set here, and very low.
        foreach (ref Facet facet in water.Facets)
        {
            (facet.A.Sky, facet.B.Sky, facet.C.Sky) = (0.02f, 0.02f, 0.02f);
            facet.A.Position = HoldInBasin(facet.A.Position);
            facet.B.Position = HoldInBasin(facet.B.Position);
            facet.C.Position = HoldInBasin(facet.C.Position);
        }

        var haze = new Shape { Variety = 0f, Material = "Haze" };

        // What still runs off the plate falls behind the platform's edge.
        foreach ((float x, float half, float far) in (ReadOnlySpan<(float, float, float)>)
            [(-1.9f, 0.08f, 0.5f), (0.5f, 0.06f, 0.3f), (1.2f, 0.06f, 0.4f), (2.7f, 0.1f, 0.6f)])
        {
            // Height falls with t squared while z moves evenly, which makes an arc: half-way
            // along, only a quarter of the drop is done. The strip widens from 0.4 to 1.4 times
            // the given half.
            AddRibbon(haze, t => new Vector3(x, float.Lerp(1.5f, AditRock.WaterLevel, t * t), AditWorks.GateZ + 0.2f + (far * t)),
                t => half * (0.4f + t), new Vector3(0.8f, 0.92f, 1f), 0.35f);
        }

        (float shaftX, float shaftZ) = (AditRock.AirShaft.X, AditRock.AirShaft.Y);
        AddRibbon(haze, t => new Vector3(shaftX, float.Lerp(11f, 0.1f, t), shaftZ), t => 0.9f + (0.55f * t), new Vector3(0.72f, 0.9f, 1f), 0.16f);
        place.With(
            new Part("Water", water) { Position = new Vector3(0f, -Below, 0f), IsStatic = false }.Has("ShaderSwitcher", "")
                .With(Water.Splashes(new Part("Surface") { Position = new Vector3(0f, Level, 17.5f), IsStatic = false }, 20f)),
            new Part("Haze", Move(haze, isMirrored: false)) { Position = new Vector3(0f, -Below, 0f) });
    }

    /// <summary>Draws the water's corners in to just behind the shore: the map would show them outside the rock.</summary>
    private static Vector3 HoldInBasin(Vector3 place)
    {
        const float Risen = -0.1f, Behind = 0.6f;
        // This is the middle of the quad in AddWater; the two must change together.
        var middle = new Vector2(0f, 17.5f);
        Vector2 way = new Vector2(place.X, place.Z) - middle;
        float away = way.Length(), shore = away;
        way = away > 0f ? way / away : way;
        // Walks inwards from the corner until the floor is low enough. If a corner 20 away meets
        // it at 14, it is held at 14.6; one already over the basin keeps its place.
        while (shore > 0f && AditRock.GetFloor(middle + (way * shore)) > Risen)
        {
            shore -= 0.1f;
        }

        Vector2 held = middle + (way * MathF.Min(away, shore + Behind));
        return new Vector3(held.X, place.Y, held.Y);
    }

    /// <summary>Falling water, or light in dust: a soft strip across x, seen from both sides.</summary>
    private static void AddRibbon(Shape shape, Func<float, Vector3> getMiddle, Func<float, float> getHalf, Vector3 color, float sky)
    {
        const int Steps = 6;
        Corner At(int step, int side)
        {
            float share = step / (float)Steps;
            return new Corner
            {
                Position = getMiddle(share) + new Vector3(side * getHalf(share), 0f, 0f), Normal = Vector3.UnitY, Color = color, Sky = sky,
                Uv = new Vector2(0.5f + (side * 0.5f), share),
            };
        }

        for (int i = 0; i < Steps; i++)
        {
            Corner a = At(i, -1), b = At(i, 1), c = At(i + 1, 1), d = At(i + 1, -1);
            // Two triangles for the front and the same two wound the other way for the back.
            shape.AddFacet(a, b, c);
            shape.AddFacet(a, c, d);
            shape.AddFacet(b, a, c);
            shape.AddFacet(c, a, d);
        }
    }

    /// <summary>The plate hangs open; the level lets it down. Both wheels turn.</summary>
    private static void AddGate(Part place, Shape plate)
    {
        var below = new Vector3(0f, -Below, 0f);
        // The picture is mirrored at full lift, so it must rise by as much as the plate is let
        // down.
        place.With(
            new Part("GatePlate", Move(plate, isMirrored: false)) { Position = below, IsStatic = false },
            new Part("MirroredGatePlate", Move(plate, isMirrored: true)) { Position = below, IsStatic = false });
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The wheels carry no baked light, so they hang at their real place, among the
            // shelters.
            Shape wheel = AditWorks.MakeWheel();
            place.With(new Part(side < 0 ? "LeftWheel" : "RightWheel", wheel) { Position = AditWorks.Wheel with { X = side * AditWorks.Wheel.X }, IsStatic = false }
                .Solid(new Vector3(-0.95f, -0.95f, -0.1f), new Vector3(0.95f, 0.95f, 0.1f)));
        }
    }

    /// <summary>
    /// Bodies meet the full rock with its basin, unlike the drawn chunks, which leave that out.
    /// </summary>
    private static void AddSolids(ContentOutput output, Part place, Shape rock)
    {
        // Coal that burns was divided for its light only, but to bodies it makes no difference.
        output.Write("Models/AditSolid.glb", ModelWriter.Write("AditSolid", new Shape().Add(rock)));
        place.With(new Part("Solid").Has("MeshCollider", "mesh: \"Models/AditSolid\", isGround: true").SoundsLike(Footing.Gravel));
        // The first two boxes are the deck and the platform; the other six are rails up to 1.2.
        // The platform's near rail stops at 1.15 either way, where the deck comes in.
        Part ways = new Part("Ways").SoundsLike(Footing.Wood)
            .Solid(new Vector3(-1.15f, -0.1f, AditWorks.DeckFrom), new Vector3(1.15f, AditWorks.Deck, 27.4f))
            .Solid(new Vector3(-5.6f, -0.2f, 26.4f), new Vector3(5.6f, AditWorks.Deck, AditWorks.GateZ))
            .Solid(new Vector3(-1.25f, AditWorks.Deck, 5.5f), new Vector3(-1.15f, 1.2f, 26f))
            .Solid(new Vector3(1.15f, AditWorks.Deck, 5.5f), new Vector3(1.25f, 1.2f, 26f))
            .Solid(new Vector3(-5.5f, AditWorks.Deck, 26.45f), new Vector3(-1.15f, 1.2f, 26.6f))
            .Solid(new Vector3(1.15f, AditWorks.Deck, 26.45f), new Vector3(5.5f, 1.2f, 26.6f))
            .Solid(new Vector3(-5.5f, AditWorks.Deck, 26.6f), new Vector3(-5.4f, 1.2f, AditWorks.GateZ))
            .Solid(new Vector3(5.4f, AditWorks.Deck, 26.6f), new Vector3(5.5f, 1.2f, AditWorks.GateZ));
        Part stone = new Part("Masonry").SoundsLike(Footing.Stone)
            .Solid(new Vector3(-12f, -2f, AditWorks.GateZ), new Vector3(12f, 10f, AditWorks.GateZ + 1f));
        AditWorks.DoorWall.AddSolids(stone, AditWorks.DoorWall.Area);
        foreach ((Vector3 foot, float yaw) in AditRock.Ladders)
        {
            // The box is given in the ladder's own space, so foot and yaw carry it along; its top
            // is at Landing and it is 0.26 thick.
            ways.With(new Part($"Landing{ways.Parts.Count + 1}") { Position = foot, Yaw = yaw }.SoundsLike(Footing.Wood)
                .Solid(new Vector3(-1.5f, AditWorks.Landing - 0.26f, -3f), new Vector3(1.5f, AditWorks.Landing, -0.08f)));
        }

        // Walls that nobody sees, so that nobody walks into the picture of the valley.
        var edge = new Part("Edge");
        // The navigation area covers x from -15 to 15 and z from 4.5 to 28.5, about where the
        // water lies.
        edge.Has("SFXHitManager", "prefabs: []").Solid(new Vector3(-6f, -2f, AditRock.Mouth - 0.6f), new Vector3(9f, 6f, AditRock.Mouth + 0.2f))
            .Has("NavigationBounds", string.Create(
                CultureInfo.InvariantCulture, $"low: [{s_low.X}, {s_low.Z}], high: [{s_high.X}, {s_high.Z}]"))
            .Has("NavigationArea", "area: 0, cost: 0, center: [0, -1.2, 16.5], size: [30, 1.9, 24]");
        place.With(ways, stone, edge);
    }

    private static void AddThings(ContentOutput output, Part place)
    {
        void Add(string template, Vector3 at, float yaw, string name = "")
        {
            place.With(new Part(name) { Template = template, Position = at, Yaw = yaw });
        }

        Add("Props/MetalDoor", new Vector3(AditRock.DoorX, 0.02f, AditRock.DoorZ), 180f, "MetalDoor");
        // Daylight, landings and ladders go through this same list, so a change there moves the
        // three together.
        foreach ((Vector3 foot, float yaw) in AditRock.Ladders)
        {
            Add("Props/Ladder", foot, yaw);
        }

        // The height is taken from the floor at x and z, so things follow when the ground changes.
        foreach (Thing thing in new ThingList().Read(output, nameof(Adit)))
        {
            Add(thing.Template, new Vector3(thing.X, AditRock.GetFloor(new Vector2(thing.X, thing.Z)), thing.Z), thing.Yaw,
                thing.Name);
        }
    }
}
