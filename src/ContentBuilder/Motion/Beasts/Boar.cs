/*
 * Describes a boar as numbers in a plan and adds by hand what rings of the body cannot give, such
 * as ears, tusks and tufts. BeastRig turns the plan's joints into bones, and AddDetails ties
 * shapes to some of them by name. Plan points are (z, y), while details are (x, y, z), both in
 * metres on the body at rest. A head joint or ring that is moved therefore needs its details moved
 * by hand as well.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A wedge on thin legs: all weight in front, a comb of bristles, tusks.</summary>
internal sealed class Boar : Beast
{
    /// <summary>
    /// The chest must stay ahead of the hips in z, because BeastStance divides by that distance,
    /// here 0.56 m, to find the pitch of the trunk. The height of the first hind joint, 0.58 m, is
    /// the leg length that scales strides: a walking one takes 0.95 * sqrt(0.58 / 0.63), about 0.91
    /// s.
    /// </summary>
    protected override BeastPlan Plan { get; } = new()
    {
        Fur = Tones.Hex(0x57473A), Dark = Tones.Hex(0x2C2523), Light = Tones.Hex(0x6E5A46), Teeth = Tones.Hex(0xEFE3C4),
        Hooves = Tones.Hex(0x1C1817),
        Hips = new(-0.44f, 0.64f), Spine = new(-0.14f, 0.69f), Chest = new(0.12f, 0.69f), Neck = new(0.38f, 0.68f),
        Head = new(0.58f, 0.64f),
        Jaw = new(0.62f, 0.55f),
        Tail = [new(-0.62f, 0.70f), new(-0.68f, 0.60f), new(-0.69f, 0.48f), new(-0.70f, 0.38f)],
        TailRadii = [0.02f, 0.014f, 0.012f, 0.03f],
        Front = [new(0.22f, 0.84f), new(0.38f, 0.54f), new(0.25f, 0.415f), new(0.28f, 0.17f), new(0.295f, 0.05f)],
        Hind = [new(-0.44f, 0.58f), new(-0.33f, 0.39f), new(-0.52f, 0.23f), new(-0.47f, 0.05f)],
        FrontTrack = 0.125f, HindTrack = 0.115f, Paw = new(0.036f, 0.055f, 0.075f),
        Speeds = [1f, 2.6f, 6f], Mass = 110f, HeadDamage = 1.4f, Cycles = [0.95f, 0.48f, 0.40f], Suppleness = 6f, Bounce = 0.9f, Carriage = 4f,
        FrontRadii =
        [
            new(0.07f, 0.15f), new(0.085f, 0.14f), new(0.07f, 0.10f), new(0.048f, 0.06f), new(0.036f, 0.042f),
            new(0.03f, 0.032f), new(0.028f, 0.03f),
        ],
        HindRadii = [new(0.075f, 0.16f), new(0.08f, 0.13f), new(0.05f, 0.07f), new(0.035f, 0.045f), new(0.027f, 0.034f),
        new(0.026f, 0.028f)],
        Trunk =
        [
            new(-0.66f, 0.60f, 0.07f, 0.09f), new(-0.57f, 0.60f, 0.165f, 0.175f), new(-0.40f, 0.60f, 0.195f, 0.21f),
            new(-0.18f, 0.60f, 0.205f, 0.235f),
            new(0.04f, 0.615f, 0.225f, 0.28f), new(0.22f, 0.65f, 0.235f, 0.325f), new(0.36f, 0.67f, 0.215f, 0.305f),
            new(0.48f, 0.665f, 0.18f, 0.245f),
            new(0.60f, 0.645f, 0.13f, 0.165f),
        ],
        Skull =
        [
            new(0.52f, 0.645f, 0.14f, 0.17f), new(0.64f, 0.635f, 0.135f, 0.145f), new(0.74f, 0.60f, 0.108f, 0.115f),
            new(0.84f, 0.56f, 0.078f, 0.083f),
            new(0.925f, 0.53f, 0.066f, 0.068f), new(0.94f, 0.525f, 0.074f, 0.074f, Tones.Hex(0x9A6E5C)),
            new(0.958f, 0.52f, 0.068f, 0.068f, Tones.Hex(0x9A6E5C)),
        ],
        Chin =
        [
            new(0.58f, 0.53f, 0.09f, 0.06f, Tones.Hex(0x57473A)), new(0.73f, 0.49f, 0.068f, 0.042f, Tones.Hex(0x57473A)),
            new(0.88f, 0.462f, 0.038f, 0.022f, Tones.Hex(0x57473A)),
        ],
    };

    protected override void AddDetails(BeastBody body)
    {
        SkinWeight head = SkinWeight.Of(body.Rig["head"]), jaw = SkinWeight.Of(body.Rig["jaw"]);
        foreach (float x in new[] { -1f, 1f })
        {
            // The root lies almost on the ear bone, which the second skull ring puts at x 0.0945
            // and y 0.756.
            body.Ear(x, new Vector3(x * 0.095f, 0.765f, 0.58f), new Vector3(x * 0.17f, 0.90f, 0.55f), 0.062f, Plan.Dark,
                Plan.Light);
            body.Eye(x, new Vector3(x * 0.10f, 0.655f, 0.735f), 0.022f, 30f);
            // Tied to the head, so it keeps its place when the mouth opens, while the tusks go
            // along with the jaw.
            body.Spike(new Vector3(x * 0.10f, 0.56f, 0.62f), new Vector3(x * 0.15f, 0.47f, 0.54f), 0.06f, head, Plan.Light);

            // The tusk bends outwards and up.
            body.Shape.Limb(
                Plan.Teeth, 4, Vector3.UnitZ, (new Vector3(x * 0.048f, 0.475f, 0.84f), 0.021f, 0.021f, jaw),
                (new Vector3(x * 0.108f, 0.515f, 0.875f), 0.018f, 0.018f, jaw),
                (new Vector3(x * 0.118f, 0.635f, 0.85f), 0.002f, 0.002f, jaw));
        }

        body.Crest(-0.32f, 0.56f, 10, 0.075f, 0.11f);
        // The tail ends at y 0.38; this tuft starts 4 cm above that and hangs 8 cm below. It needs
        // tail3, the last bone that four tail points give.
        body.Spike(new Vector3(0f, 0.42f, -0.70f), new Vector3(0f, 0.30f, -0.71f), 0.03f, SkinWeight.Of(body.Rig["tail3"]),
            Plan.Dark);
    }

    /// <summary>
    /// Both names get the same move and the same numbers, so a low and a high strike look alike.
    /// </summary>
    protected override void AddStrikes(Action<string, float, Func<float, BeastStance>, float> add)
    {
        add("strike-low", 0.9f, BeastMoves.Toss, 0.4f);
        add("strike-high", 0.9f, BeastMoves.Toss, 0.4f);
    }
}
