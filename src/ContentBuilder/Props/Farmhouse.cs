using System.Collections.Generic;
using System.Globalization;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A farmhouse of 10 × 8 m with a porch towards z, two floors and a cellar. It must stand on land whose height changes every
/// 2 m, with its middle on a point of that grid: the land is lowered below the cellar, and the slope down to it has to lie
/// within the foundation.
/// </summary>
internal sealed partial class Farmhouse : PropFamily
{
    private const float Long = 5f;
    private const float Wide = 4f;
    private const float Thick = 0.25f;
    private const float InnerLong = Long - Thick;
    private const float InnerWide = Wide - Thick;

    // Floors and ceilings from below: cellar, ground floor, upper floor, roof.
    private const float CellarFloor = -2.05f;
    private const float CellarCeiling = 0.2f;
    private const float Ground = 0.45f;
    private const float GroundCeiling = 3.05f;
    private const float Upper = 3.3f;
    private const float UpperCeiling = 5.85f;
    private const float Eaves = 5.1f;
    private const float RoofFoot = Wide + 0.1f;
    private const float RoofSlope = 0.78f;
    private const float Ridge = Eaves + (RoofFoot * RoofSlope);

    /// <summary>Both stairs lie one over the other, against the middle of the house, and go up towards −x.</summary>
    private const float StairsLow = -2f;
    private const float StairsHigh = -0.9f;
    private const float CellarStairsTop = -1.84f;
    private const float CellarStairsFoot = 0.4f;

    /// <summary>The walls beside the stairs begin here, so that there is floor below the cellar's door.</summary>
    private const float StairsWallEnd = CellarStairsTop - 0.31f;
    private const float StairsTop = -1.38f;
    private const float StairsFoot = 1.05f;
    private const float CellarHalf = 2f;

    private static readonly Vector3 s_darkPane = Tones.Hex(0x1C2634);
    private static readonly Patch s_deskWindow = SmallWindow(-2.9f);

    private static readonly Patch s_frontDoor = new(-0.55f, 0.55f, Ground, Ground + Doors.OpeningHeight);
    private static readonly Patch s_cellarHole = new(CellarStairsTop, StairsFoot - 0.02f, StairsLow, StairsHigh);

    /// <summary>Long enough for a head to pass below its edge while the feet are on the third step.</summary>
    private static readonly Patch s_upperHole = new(StairsTop, 1.45f, StairsLow, StairsHigh);

    private static readonly SkyRays s_inRooms = new() { Count = 96, Reach = 9f, Least = 0.46f, Bounce = 0.8f, Curve = 0.8f,
        Inwards = 0.06f };

    private readonly Wall _front = new(new Vector3(0f, 0f, Wide), 0f, new Patch(-Long, Long, Ground, Eaves), Thick,
        s_frontDoor, Window(-2.9f), Window(2.9f), SmallWindow(-2.9f), SmallWindow(0f), SmallWindow(2.9f));

    private readonly Wall _back = new(new Vector3(0f, 0f, -Wide), 180f, new Patch(-Long, Long, Ground, Eaves), Thick,
        Window(-3f), Window(3f), SmallWindow(-3f), SmallWindow(3f));

    private readonly Wall _right = new(new Vector3(Long, 0f, 0f), 90f, new Patch(-Wide, Wide, Ground, Eaves), Thick,
        Window(-1.7f), Window(1.9f), GableWindow());

    private readonly Wall _left = new(new Vector3(-Long, 0f, 0f), -90f, new Patch(-Wide, Wide, Ground, Eaves), Thick,
        Window(1.8f), GableWindow());

    private bool _isFar;

    private IEnumerable<Wall> Walls => [_front, _back, _right, _left];

    protected override Part[] MakeAll() => [Make()];

    private static Patch Window(float middle) => new(middle - 0.46f, middle + 0.46f, Ground + 0.95f, Ground + 2.1f);

    private static Patch SmallWindow(float middle) => new(middle - 0.38f, middle + 0.38f, Upper + 0.6f, Upper + 1.5f);

    private static Patch GableWindow() => new(-0.45f, 0.45f, Upper + 0.65f, Upper + 1.75f);

    /// <summary>The house's own parts stand at the height of 0.1, where no room may be.</summary>
    private static void AddShelter(Part house, float low, float high, float halfLong, float halfWide, float sky, float eyeGain)
    {
        Vector3 middle = V(0f, (low + high) / 2f, 0f), size = V(halfLong * 2f, high - low, halfWide * 2f);
        house.Has("Shelter", string.Create(
            CultureInfo.InvariantCulture,
            $"center: {Part.Write(middle)}, size: {Part.Write(size)}, sky: {sky}, eyeGain: {eyeGain}, hiddenFrom: 24"));
    }

    private static Vector3 V(float x, float y, float z) => new(x, y, z);

    private Part Make()
    {
        Shape outside = MakeOutside(isFar: false), farOutside = MakeOutside(isFar: true), cellar = MakeCellar(0.5f),
            inside = MakeInside(0.5f, cellar), plainInside = MakeInside(100f, cellar);
        cellar.BakeSky(s_inRooms with { Least = 0.4f }, inside);

        var house = new Part("Farmhouse", outside) { FarShape = farOutside, FarFrom = 45f };
        var solids = new Part("Walls").SoundsLike(Footing.Stone);
        var wood = new Part("WoodenFloors").SoundsLike(Footing.Wood);
        foreach (Wall wall in Walls)
        {
            wall.AddSolids(solids, wall.Area, hasGlass: true);
        }

        AddShelter(house, CellarFloor - 0.05f, 0.08f, CellarHalf, CellarHalf, 0.5f, 1.9f);
        AddShelter(house, 0.12f, Upper - 0.05f, Long, Wide, 0.65f, 1.6f);
        AddShelter(house, Upper - 0.05f, UpperCeiling, Long, Wide, 0.65f, 1.6f);
        AddOutsideSolids(solids, wood);
        AddInsideSolids(solids, wood);
        house.With(
            solids,
            wood,
            new Part("Rooms", inside) { FarShape = plainInside, FarFrom = 14f },
            new Part("FrontDoor") { Template = "Props/Door", Position = V(0f, Ground, Wide - (Thick / 2f)) },
            new Part("BedroomDoor") { Template = "Props/Door", Position = V(PartitionX, Upper, PartitionDoor), Yaw = 90f },
            new Part("CellarDoor") { Template = "Props/Door", Position = V(StairsWallEnd + 0.16f, Ground, (StairsLow + StairsHigh) / 2f),
                Yaw = 90f },
            new Part("PorchLamp") { Template = "Props/WallLamp", Position = V(0.95f, Ground + 1.75f, Wide + 0.03f) },
            MakeLitWindows(),
            new Part("WindowBars", _bars) { CastsShadow = false },
            MakeCellarPart(cellar),
            new Part("Smoke") { Position = V(ChimneyLow + 0.42f, 9.3f, ChimneyBack + 0.42f) }
                .Has("Particles", "effect: \"Effects/ChimneySmoke\", warmUp: 12, farthest: 220"));
        return house;
    }
}
