using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What becomes of the quarry when the river comes home: the pit is full behind a bank of what the water has brought, and one
/// may wade in it up to the neck. Nothing burns there any more.
/// </summary>
internal sealed class Lake : Quarry
{
    private const float Level = 1.45f;
    private const float Crest = 2.5f;

    /// <summary>From the pit's middle to the top of the bank.</summary>
    private const float Reach = 42f;

    public override IEnumerable<string> Sources => [ThingList.GetFile(nameof(Quarry)), ThingList.GetFile(Name)];

    public override float GetHeight(float x, float z)
    {
        float away = Vector2.Distance(new Vector2(x, z), QuarryLand.Middle);
        float ground = base.GetHeight(x, z);
        if (away < Reach)
        {
            // Deeper, and the eyes of who wades would be under water.
            ground = MathF.Max(ground, -0.1f);
        }

        if (z > -10f || away < 30f)
        {
            return ground;
        }

        float rough = 0.5f * (Pattern.Fractal(x * 0.18f, z * 0.18f, 2) - 0.5f);
        float bank = (Crest + rough) * Tones.Smooth(47.6f, Reach + 1f, away) * Tones.Smooth(34f, Reach - 1f, away);
        return MathF.Max(ground, bank - 0.3f);
    }

    /// <summary>What the quarry has, but for all that burns, and what the water has brought.</summary>
    protected override Thing[] ListThings(ContentOutput output)
    {
        var list = new ThingList { Spots = Spots };
        return
        [
            .. list.Read(output, nameof(Quarry)).Where(thing => !thing.Template.StartsWith("Fields/", StringComparison.Ordinal)
                && thing.Template is not ("Props/Campfire" or "Props/FuelCanister")),
            .. list.Read(output, Name),
        ];
    }

    protected override void Build(ContentOutput output)
    {
        AddWater(output, "LakeWater", QuarryLand.Middle, Level, new Vector3(0.72f, 0.86f, 0.9f),
            [0f, 8f, 14f, 19f, 23f, 26f, 28f, 30f, 32f, 34f, 36f, 38f, 40f, Reach]);
        new PropWriter(output).Write("Props", MakeIce());
        Add("Props/LakeIce", new Vector3(QuarryLand.Middle.X, Level, QuarryLand.Middle.Y));
        AddWorks();
    }

    /// <summary>The first ice along the shore, broken on the side of the water.</summary>
    private Part MakeIce()
    {
        const int Steps = 220;
        var shape = new Shape(161) { Variety = 0.05f, Material = "Stone" };
        Vector3 ice = Tones.Hex(0xC9D6DC);
        Vector3 At(int step, bool isShore)
        {
            float angle = step % Steps * MathF.Tau / Steps, shore = FindShore(angle);
            float away = isShore ? shore + 1f : shore - 0.35f - (0.9f * Pattern.Hash(step % Steps, 5));
            return new Vector3(MathF.Cos(angle) * away, 0.04f, MathF.Sin(angle) * away);
        }

        for (int i = 0; i < Steps; i++)
        {
            shape.Quad(At(i, false), At(i + 1, false), At(i + 1, true), At(i, true), ice);
        }

        return new Part("LakeIce", shape);
    }

    /// <summary>How far from the pit's middle the water ends. Where the pit has a wall, that stands before the land.</summary>
    private float FindShore(float angle)
    {
        const float Wall = 2.6f;
        (float sine, float cosine) = MathF.SinCos(angle);
        float GetGround(float away) => Stand(QuarryLand.Middle.X + (cosine * away), QuarryLand.Middle.Y + (sine * away)).Y;
        float shore = Reach;
        while (shore > 10f && GetGround(shore) > Level)
        {
            shore -= 0.2f;
        }

        return GetGround(shore + 2f) > Level + 1.6f ? shore - Wall : shore;
    }
}
