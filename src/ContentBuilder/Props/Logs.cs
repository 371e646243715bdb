using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Trunks as they come out of the wood: bark round them, pale where they were cut.</summary>
internal static class Logs
{
    public static Vector3 Bark => Tones.Hex(0x6A5240);

    public static Vector3 Cut => Tones.Hex(0xC59F6E);

    /// <summary>Boards that came from the saw this year.</summary>
    public static Vector3 Sawn => Tones.Hex(0xC29A66);

    /// <summary>Ends that stand in the ground or below a roof need no face.</summary>
    public static void Add(
        Shape shape, Vector3 from, Vector3 to, float radius, Vector3 bark, int sides = 7, bool showsFrom = true, bool showsTo = true)
    {
        float shade = shape.Dice.Vary(0.12f), thin = radius * shape.Dice.Range(0.84f, 0.96f);
        AddRound(shape, from, to, radius, thin, sides, bark * shade, bark * shade);
        if (showsFrom)
        {
            AddFace(shape, from, from - to, radius, sides, shade);
        }

        if (showsTo)
        {
            AddFace(shape, to, to - from, thin, sides, shade);
        }
    }

    /// <summary>The same from afar, where one sees no rings.</summary>
    public static void AddFar(Shape shape, Vector3 from, Vector3 to, float radius, Vector3 bark, int sides)
    {
        float shade = shape.Dice.Vary(0.12f), thin = radius * 0.9f;
        Vector3 step = Vector3.Normalize(to - from) * 0.004f;
        AddRound(shape, from, to, radius, thin, sides, bark * shade, bark * shade);
        shape.Tube(from, from - step, radius, 0f, sides, Cut * shade);
        shape.Tube(to, to + step, thin, 0f, sides, Cut * shade);
    }

    /// <summary>A post of a wall, pointed with the axe.</summary>
    public static void AddPale(Shape shape, Vector3 foot, float radius, float height, Vector3 bark)
    {
        const int Sides = 5;
        const float Point = 0.42f;
        float shade = shape.Dice.Vary(0.14f);
        Vector3 neck = foot + new Vector3(shape.Dice.Range(-0.03f, 0.03f), height - Point, shape.Dice.Range(-0.03f, 0.03f));
        AddRound(shape, foot - new Vector3(0f, 0.8f, 0f), neck, radius, radius * 0.95f, Sides, bark * shade * 0.8f, bark * shade);
        shape.Tube(neck, neck + new Vector3(0f, Point, 0f), radius * 0.95f, 0f, Sides, Cut * shade * 0.8f, colorTo: Cut * shade);
    }

    /// <summary>Few sides, on which light falls as on something round.</summary>
    private static void AddRound(
        Shape shape, Vector3 from, Vector3 to, float radiusFrom, float radiusTo, int sides, Vector3 color, Vector3 colorTo)
    {
        int first = shape.Facets.Length;
        shape.Tube(from, to, radiusFrom, radiusTo, sides, color, colorTo: colorTo);
        shape.LightAsRound(first, from, to, 0.6f);
    }

    /// <summary>Two rings of years, the inner one lighter.</summary>
    private static void AddFace(Shape shape, Vector3 at, Vector3 outward, float radius, int sides, float shade)
    {
        Vector3 step = Vector3.Normalize(outward) * 0.004f;
        shape.Tube(at, at + step, radius, radius * 0.55f, sides, Cut * shade * 0.9f);
        shape.Tube(at + step, at + (step * 2f), radius * 0.55f, 0f, sides, Cut * shade * 1.1f);
    }
}
