/*
 * Writes a wide moor as nine sectors and one whole seen from afar, each with its terrain and a
 * template of parts. Make leads through it all: it reads the things, fills Land from the formulas
 * in MoorLand, writes sector after sector while collecting their plants, and ends with the whole,
 * which needs those of all sectors. Land must be there before anything grows, since MoorGrowth
 * reads heights and covers through this class. Template is shared: BeginSector and BeginWhole
 * replace it, and later steps add to it until it is written.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Land that is too wide to be there all at once. "Places/Moor" has what a level always holds: the land as it is seen from afar,
/// landmarks, water, and the places where people belong. "Places/Moor00" to "Moor22", by column and row, are the sectors that
/// come and go; columns run along z.
/// </summary>
internal sealed class Moor : Place
{
    /// <summary>In metres, of the cells in which walkers find their ways.</summary>
    private const string WayCell = "0.25";

    private const string LandmarkList = "MoorLandmarks";

    /// <summary>Seen from sectors away, so they belong to none.</summary>
    private Thing[] _landmarks = [];

    public override IEnumerable<string> Sources => [ThingList.GetFile(LandmarkList), ThingList.GetFile(Name)];

    public override Vector2 EdgeLow => new(-376f);

    /// <summary>
    /// 8 m inside the end of the land at 384. MoorGrowth sets its boulders on all four sides by
    /// this X alone, so both edges have to stay square and centred.
    /// </summary>
    public override Vector2 EdgeHigh => new(376f);

    /// <summary>Straw, peat, rock and the brown below the heather.</summary>
    public override Ground[] Grounds =>
    [
        new(0x56573D, 0x6F6247, 1f, Tips: 0xB08A56), new(0x43382D, 0x5C4B3A), new(0x6E6A62, 0x8C887C, Grit: 0.8f),
        new(0x62524A, 0x7D675F, 0.75f, Tips: 0xB98A7C),
    ];

    public override string OwnPlants => MoorGrowth.Plants;

    public override void Make(ContentOutput output)
    {
        // The same step as in LandWriter.WriteSector, so that each sector takes its heights
        // exactly at points of Land: 768 m make 384 cells here, 128 in a sector.
        const float Cell = 2f;
        _landmarks = MoorPlan.List.Read(output, LandmarkList);
        Thing[] others = MoorPlan.List.Read(output, Name);
        Things = [.. _landmarks, .. others];
        Land = new HeightGrid((int)(MoorLand.Half * 2f / Cell), Cell, GetHeight);
        var writer = new PropWriter(output);
        var land = new LandWriter(output, this);
        var growth = new MoorGrowth(this);
        var trees = new List<Growth>();
        for (int i = 0; i < MoorLand.Side * MoorLand.Side; i++)
        {
            (int column, int row) = (i % MoorLand.Side, i / MoorLand.Side);
            // Row counts along x and column along z: i = 1 is column 1, row 0, so "Moor10" has its
            // middle at (-256, 0).
            Vector2 middle = new Vector2(row - 1, column - 1) * MoorLand.Sector;
            // Both bounds are strict, so a thing exactly on a seam, such as x = 128, is in no
            // sector.
            bool IsHere(Thing thing) => Vector2.Abs(new Vector2(thing.X, thing.Z) - middle) is var away
                && away.X < MoorLand.Sector / 2f && away.Y < MoorLand.Sector / 2f;
            string name = $"{Name}{column}{row}";
            // Each sector has dice of its own, so a change to what grows in one leaves the others
            // as they were.
            List<Growth> plants = growth.Grow(middle, 700 + i);
            trees.AddRange(plants);
            // Taken from all things, as landmarks darken the ground of a sector too, though they
            // are built with the whole.
            IEnumerable<Vector3> shades = Things
                .Where(thing => thing.Shade > 0f && IsHere(thing)).Select(thing => new Vector3(thing.X, thing.Z, thing.Shade));
            land.WriteSector(name, middle, MoorLand.Sector, plants, shades);
            BeginSector(name, middle, i);
            AddThings(others.Where(IsHere));
            writer.Write("Places", Template);
        }

        land.WriteWhole(MoorLand.Far, growth.GrowFar(trees), MoorGrowth.PlantsFromAfar);
        BeginWhole();
        Build(output);
        AddEdge();
        writer.Write("Places", Template);
    }

    /// <summary>
    /// Mustn't read Land, which is filled by calling this, from several threads at once.
    /// </summary>
    public override float GetHeight(float x, float z) => MoorLand.GetHeight(x, z);

    /// <summary>
    /// Inside the sectors this needs Land, so it can't be called before Make has set it. From 384 m
    /// outwards the coarse far land serves.
    /// </summary>
    public override Vector3 GetCover(float x, float z) => MoorLand.GetCover(x, z,
        Vector2.Abs(new Vector2(x, z)) is { X: < MoorLand.Half, Y: < MoorLand.Half } ? Land : MoorLand.Far);

    protected override void Build(ContentOutput output)
    {
        Vector3 peat = new(0.75f, 0.62f, 0.5f);
        for (int i = 0; i < MoorLand.Pools.Length; i++)
        {
            MoorPool pool = MoorLand.Pools[i];
            // The last rings go beyond the radius because MoorLand lets the shore wobble, and the
            // hollow reaches past it in places. A radius of 10 gives water out to 13.5.
            float[] rings = [.. new[] { 0f, 0.45f, 0.7f, 0.85f, 1f, 1.15f, 1.35f }.Select(share => share * pool.Radius)];
            AddWater(output, $"PeatPool{i + 1}", pool.Middle, pool.Level, peat, rings);
        }

        AddThings(_landmarks);

        // For those who live here.
        Mark("Camp", MoorLand.Camp, 90f);
        Mark("Toll gate", MoorLand.TollGate, 161f);
        Mark("Foot of the mast", MoorLand.Mast + new Vector2(0f, -4f), 180f);
        Mark("Door of the coach", MoorLand.Camp + new Vector2(-5.4f, 2.4f), 110f);
        Mark("Ring of stones", MoorLand.Ring + new Vector2(1.8f, 2f), 200f);
        Mark("Pools", MoorLand.Pools[0].Middle + new Vector2(14f, 0f), 270f);
        // Relies on the deepest pool being the last. The spot is about 23.4 m from its middle,
        // just within the radius of 25, by the bell where the bank is steep.
        Mark("Deepest pool", MoorLand.Pools[^1].Middle + new Vector2(22f, 8f), 250f);
        Mark("Shepherd's hut", MoorLand.Shepherd + new Vector2(-5f, -5f), 220f);
        Arrive("From the road", "Road", MoorLand.Entry, 354f);
        Arrive("From the ladder in the north", "Ladder north", MoorLand.NorthShaft + new Vector2(-1.6f, -2.3f), 215f);
        Arrive("From the ladder in the south", "Ladder south", MoorLand.SouthShaft + new Vector2(-2.7f, 1f), 290f);
    }

    /// <summary>Its own place is the corner with the lowest x and z, as that of its land.</summary>
    private void BeginSector(string name, Vector2 middle, int index)
    {
        const float Half = MoorLand.Sector / 2f;
        string terrain = $"terrain: \"Terrain/{name}\"";
        // Heights are stored from Lowest upwards, so the part has to stand that deep: "Moor00" is
        // at (-384, -16, -384).
        Template = new Part(name) { Position = new Vector3(middle.X - Half, LandWriter.Lowest, middle.Y - Half) }
            .Has("TerrainControllerData", $"index: {index}")
            .Has("TerrainRenderer", $"{terrain}, partOf: \"Terrain/{Name}\"")
            .Has("TerrainMaterialSwitcher",
                "settings: [{ materialType: \"Plain\", useNormal: false }, { useNormal: false }, {}, {}]")
            .Has("NavigationSurface", $"cellSize: {WayCell}, pieceSize: [{MoorLand.Sector}, {MoorLand.Sector}], file: \"{name}\"")
            .With(new Part("Ground").Has("TerrainCollider", terrain).Has("SFXHitManager", "prefabs: [\"Effects/HitEarth\"]"),
                new Part("Trunks").Has("PlantCollider", terrain).SoundsLike(Footing.Wood),
                new Part("Stones").Has("PlantCollider", $"{terrain}, ofStones: true").SoundsLike(Footing.Stone),
                new Part("Unloading") { IsStatic = false }.Has("BoxCollider", "isTrigger: true").Has("DiagonalController", ""));
    }

    private void BeginWhole()
    {
        float half = MoorLand.Far.Half;
        Template = new Part(Name).With(new Part("Far land") { Position = new Vector3(-half, LandWriter.Lowest, -half) }
            .Has("TerrainRenderer", $"terrain: \"Terrain/{Name}\""));
    }

    private void Mark(string name, Vector2 place, float yaw) => Template.With(
        new Part(name) { Position = Stand(place.X, place.Y), Yaw = yaw, IsStatic = false });

    private void Arrive(string name, string tag, Vector2 place, float yaw) => Template.With(
        new Part(name) { Position = Stand(place.X, place.Y) + new Vector3(0f, 0.1f, 0f), Yaw = yaw, IsStatic = false }
            .Has("EntryPoint", $"tag: \"{tag}\""));
}
