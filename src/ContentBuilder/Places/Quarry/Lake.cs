using System;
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

    public Lake()
        : base([.. AllThings.Where(thing => !thing.Template.StartsWith("Fields/", StringComparison.Ordinal)
            && thing.Template is not ("Props/Campfire" or "Props/FuelCanister"))])
    {
    }

    public override float GetHeight(float x, float z)
    {
        float away = Vector2.Distance(new Vector2(x, z), QuarryLand.Middle);
        float ground = base.GetHeight(x, z);
        if (z > -10f || away < 30f)
        {
            return away < 30f ? MathF.Max(ground, -0.1f) : ground;
        }

        float rough = 0.5f * (Pattern.Fractal(x * 0.18f, z * 0.18f, 2) - 0.5f);
        float bank = (Crest + rough) * Tones.Smooth(47.6f, Reach + 1f, away) * Tones.Smooth(34f, Reach - 1f, away);
        return MathF.Max(ground, bank - 0.3f);
    }

    protected override void Build(ContentOutput output)
    {
        AddWater(output, "LakeWater", QuarryLand.Middle, Level, new Vector3(0.72f, 0.86f, 0.9f),
            [0f, 8f, 14f, 19f, 23f, 26f, 28f, 30f, 32f, 34f, 36f, 38f, 40f, Reach]);
        AddWorks();
    }
}
