/*
 * Describes a rat as a plan and adds only ears and eyes by hand. The plan is in true size, so
 * lengths are a few centimetres, and BeastStance scales its movements by the short leg of 0.125 m.
 * The same stances thus serve this body and far larger ones. Ears and eyes are placed on the body
 * at rest and must be moved along with the skull.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>As long as a forearm, hunched, with a naked tail that lies on the ground.</summary>
internal sealed class Rat : Beast
{
    /// <summary>
    /// Hips and chest are level at 0.135 with the spine above them at 0.16, which makes the hunch.
    /// Five tail points give four bones, the later ones barely above the ground; TailLift keeps
    /// them low, as a lift of 30 degrees becomes 6. The short leg quickens a walking stride from
    /// 0.85 to about 0.38 s.
    /// </summary>
    protected override BeastPlan Plan { get; } = new()
    {
        Fur = Tones.Hex(0x6B5A4C), Dark = Tones.Hex(0x453A34), Light = Tones.Hex(0x9C8974), Mouth = Tones.Hex(0xA86A62),
        Hooves = Tones.Hex(0xB8807A),
        Hips = new(-0.13f, 0.135f), Spine = new(-0.05f, 0.16f), Chest = new(0.05f, 0.135f), Neck = new(0.12f, 0.125f),
        Head = new(0.17f, 0.135f),
        Jaw = new(0.185f, 0.115f),
        Tail = [new(-0.215f, 0.095f), new(-0.32f, 0.035f), new(-0.44f, 0.014f), new(-0.56f, 0.012f), new(-0.68f, 0.012f)],
        TailRadii = [0.022f, 0.015f, 0.012f, 0.009f, 0.003f],
        Front = [new(0.075f, 0.15f), new(0.115f, 0.10f), new(0.075f, 0.075f), new(0.10f, 0.032f), new(0.115f, 0.01f)],
        Hind = [new(-0.125f, 0.125f), new(-0.06f, 0.09f), new(-0.155f, 0.045f), new(-0.10f, 0.01f)],
        FrontTrack = 0.036f, HindTrack = 0.046f, Paw = new(0.013f, 0.012f, 0.04f),
        Speeds = [0.35f, 0.9f, 2.1f], Cycles = [0.85f, 0.48f, 0.42f], Suppleness = 24f, Bounce = 0.5f, TailLift = 0.2f,
        FrontRadii =
        [
            new(0.016f, 0.03f), new(0.02f, 0.028f), new(0.018f, 0.02f), new(0.012f, 0.014f), new(0.009f, 0.01f),
            new(0.008f, 0.008f), new(0.007f, 0.007f),
        ],
        HindRadii = [new(0.028f, 0.05f), new(0.03f, 0.045f), new(0.018f, 0.024f), new(0.011f, 0.013f), new(0.009f, 0.01f),
        new(0.008f, 0.008f)],
        Trunk =
        [
            new(-0.225f, 0.095f, 0.022f, 0.025f), new(-0.19f, 0.10f, 0.052f, 0.058f), new(-0.12f, 0.112f, 0.068f, 0.076f),
            new(-0.04f, 0.118f, 0.066f, 0.076f), new(0.04f, 0.112f, 0.055f, 0.064f), new(0.10f, 0.112f, 0.046f, 0.052f),
            new(0.15f, 0.125f, 0.04f, 0.042f),
        ],
        Skull =
        [
            new(0.135f, 0.13f, 0.036f, 0.036f), new(0.175f, 0.135f, 0.037f, 0.035f), new(0.215f, 0.128f, 0.026f, 0.026f),
            new(0.265f, 0.115f, 0.012f, 0.013f), new(0.278f, 0.113f, 0.008f, 0.008f, Tones.Hex(0xB8807A)),
        ],
        Chin = [new(0.175f, 0.11f, 0.018f, 0.010f), new(0.215f, 0.105f, 0.013f, 0.007f), new(0.25f, 0.103f, 0.006f, 0.004f)],
    };

    protected override void AddDetails(BeastBody body)
    {
        foreach (float x in new[] { -1f, 1f })
        {
            // Starts within 5 mm of the ear bone, which the second skull ring puts at x 0.026, y
            // 0.163 and z 0.17.
            body.Ear(x, new Vector3(x * 0.026f, 0.162f, 0.165f), new Vector3(x * 0.052f, 0.208f, 0.15f), 0.034f, Plan.Light,
                Plan.Mouth);
            // Between the second and third rings the skull is about 0.027 wide to each side here,
            // so the eye sits at its surface.
            body.Eye(x, new Vector3(x * 0.027f, 0.142f, 0.21f), 0.01f, 30f);
        }
    }
}
