/*
 * Describes a burnt hound as a plan, adds its teeth, ribs, ear stumps and crest by hand, and says
 * how hot each place of its body is. The plan carries GetHeat as a function; that it is set at all
 * also makes BeastRig add the spark bones. Charring reads such heat to decide which faces crack
 * and how brightly they glow. Details stand at fixed places on the body at rest, so they must
 * follow by hand when joints or rings move.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What the fire left of a great dog: charcoal plates, embers between them, the back a row of burnt shards.</summary>
internal sealed class CinderHound : Beast
{
    /// <summary>
    /// Carriage lowers the neck by 10 degrees and turns the head by half as much, and Gape adds 13
    /// degrees to each pose of the jaw. Legs of 0.80 m slow the default walking stride from 1 s to
    /// about 1.13 s.
    /// </summary>
    protected override BeastPlan Plan { get; } = new()
    {
        Fur = Tones.Hex(0x2A2422), Dark = Tones.Hex(0x171415), Light = Tones.Hex(0x3C2E29), Eyes = Tones.Hex(0xFFC860),
        EyeGlow = 1f, Mouth = Tones.Hex(0x9A4A20), Teeth = Tones.Hex(0x1A1514),
        Hips = new(-0.46f, 0.86f), Spine = new(-0.14f, 0.88f), Chest = new(0.18f, 0.90f), Neck = new(0.44f, 0.95f),
        Head = new(0.76f, 1.04f),
        Jaw = new(0.79f, 0.985f),
        Tail = [new(-0.60f, 0.86f), new(-0.78f, 0.74f), new(-0.94f, 0.66f), new(-1.12f, 0.66f)],
        TailRadii = [0.035f, 0.024f, 0.018f, 0.006f],
        Front = [new(0.24f, 1.0f), new(0.42f, 0.76f), new(0.26f, 0.57f), new(0.30f, 0.22f), new(0.34f, 0.045f)],
        Hind = [new(-0.46f, 0.80f), new(-0.30f, 0.52f), new(-0.60f, 0.30f), new(-0.51f, 0.045f)],
        FrontTrack = 0.125f, HindTrack = 0.115f, Paw = new(0.056f, 0.055f, 0.155f),
        Speeds = [1.4f, 3.4f, 8.5f], Mass = 70f, Suppleness = 18f, Bounce = 0.8f, TailLift = 0.55f, Carriage = 10f, Gape = 13f,
        Heat = GetHeat,
        FrontRadii =
        [
            new(0.05f, 0.10f), new(0.07f, 0.115f), new(0.055f, 0.075f), new(0.044f, 0.055f), new(0.034f, 0.04f),
            new(0.032f, 0.035f), new(0.03f, 0.034f),
        ],
        HindRadii = [new(0.055f, 0.125f), new(0.06f, 0.105f), new(0.042f, 0.06f), new(0.03f, 0.04f), new(0.026f, 0.036f),
        new(0.028f, 0.03f)],
        Trunk =
        [
            new(-0.66f, 0.83f, 0.05f, 0.06f), new(-0.58f, 0.835f, 0.105f, 0.115f), new(-0.42f, 0.85f, 0.115f, 0.125f),
            new(-0.22f, 0.88f, 0.085f, 0.092f),
            new(-0.02f, 0.85f, 0.125f, 0.155f), new(0.16f, 0.82f, 0.165f, 0.215f), new(0.34f, 0.84f, 0.16f, 0.215f),
            new(0.48f, 0.92f, 0.115f, 0.155f),
            new(0.62f, 0.985f, 0.092f, 0.115f), new(0.74f, 1.03f, 0.085f, 0.092f),
        ],
        Skull =
        [
            new(0.68f, 1.03f, 0.085f, 0.085f), new(0.79f, 1.05f, 0.112f, 0.095f), new(0.88f, 1.03f, 0.094f, 0.072f),
            new(0.95f, 1.015f, 0.064f, 0.05f),
            new(1.10f, 1.0f, 0.052f, 0.038f), new(1.12f, 0.995f, 0.036f, 0.026f),
        ],
        Chin =
        [
            new(0.77f, 0.975f, 0.07f, 0.034f, Tones.Hex(0x9A4A20)), new(0.92f, 0.955f, 0.055f, 0.026f, Tones.Hex(0x171415)),
            new(1.08f, 0.945f, 0.038f, 0.018f, Tones.Hex(0x171415)),
        ],
    };

    protected override void AddDetails(BeastBody body)
    {
        Rig rig = body.Rig;
        SkinWeight head = SkinWeight.Of(rig["head"]), jaw = SkinWeight.Of(rig["jaw"]);
        // The side's letter is needed beside its sign because the ear bones are looked up by name.
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            // Burnt stumps of ears, bent back like horns.
            body.Spike(new Vector3(x * 0.07f, 1.11f, 0.76f), new Vector3(x * 0.12f, 1.24f, 0.60f), 0.035f,
                SkinWeight.Of(rig["ear" + side]), Plan.Dark);
            body.Eye(x, new Vector3(x * 0.08f, 1.052f, 0.90f), 0.034f, 24f);
            for (int tooth = 0; tooth < 4; tooth++)
            {
                // Teeth go backwards from the snout, at z 1.09, 1.045, 1.0 and 0.955.
                float z = 1.09f - (tooth * 0.045f);
                // The tips rise by 1 cm a tooth while the roots stay level, so the fangs shrink
                // from 5.2 cm in front to 2.2 cm behind.
                body.Spike(new Vector3(x * 0.042f, 0.982f, z), new Vector3(x * 0.04f, 0.93f + (tooth * 0.01f), z), 0.011f, head,
                    Plan.Teeth);
                // Lower teeth stand 2 cm further back to fit between the upper ones, and follow
                // the jaw so that the rows part when it opens.
                body.Spike(new Vector3(x * 0.034f, 0.955f, z - 0.02f), new Vector3(x * 0.034f, 0.995f, z - 0.02f), 0.01f, jaw,
                    Plan.Teeth);
            }

            // Ribs stand out of the burnt flank.
            for (int rib = 0; rib < 4; rib++)
            {
                float z = 0.04f + (rib * 0.085f);
                // Weighed once, at a (z, y) point of the flank, so both ends of a rib move
                // together.
                SkinWeight weight = body.Weigh(new Vector2(z, 0.8f));
                body.Spike(new Vector3(x * 0.145f, 0.88f, z), new Vector3(x * 0.15f, 0.63f + (rib * 0.01f), z - 0.07f), 0.024f,
                    weight, Plan.Dark);
            }
        }

        body.Crest(-0.52f, 0.66f, 9, 0.05f, 0.15f);
    }

    /// <summary>Hottest in the chest, along the flanks and at the paws.</summary>
    private static float GetHeat(Vector3 at)
    {
        // Halving x in the centre makes sideways distance count half, so the heat reaches the skin
        // of the chest. It is 1.1 in the middle and gone after about 0.58 m.
        float chest = 1.1f - (Vector3.Distance(at, new Vector3(at.X * 0.5f, 0.78f, 0.26f)) * 1.9f);
        // A band around y 0.95 that fades within 0.21 m up or down, and also ahead of z 0.9 to
        // spare the snout: at y 1.0 and z 1.10 only 0.05 is left.
        float flank = 0.85f - (MathF.Abs(at.Y - 0.95f) * 4f) - (MathF.Max(0f, at.Z - 0.9f) * 3f);
        // The floor of 0.04 lies under Charring's coldest 0.08, so faces there stay whole; paws
        // get at least 0.4. Values above 1 are clamped there after the dice.
        return MathF.Max(MathF.Max(chest, flank), at.Y < 0.1f ? 0.4f : 0.04f);
    }
}
