/*
 * Describes a hatchet to its base classes: Describe builds the model and sets the hold, the
 * resting poses and the two attacks. StrikingWeapon turns First and Other into acts by moving
 * through their raised, blow and past poses. Duration is left at 0.72 s, so a blow lands at about
 * 0.33 s.
 */
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>Short, with its end dipped in red paint.</summary>
internal sealed class Hatchet : StrikingWeapon
{
    /// <summary>The colour of the head, whose shaded side is seen most of the time.</summary>
    private static readonly Vector3 s_head = Tones.Hex(0x737D84);

    protected override void Describe()
    {
        Build(s =>
        {
            s.Profile(0.0210f, 0.005f, Oak, new(-0.020f, -0.078f), new(0.012f, -0.086f), new(0.014f, -0.040f), new(0.010f, 0.060f),
                new(0.016f, 0.270f), new(-0.010f, 0.270f), new(-0.016f, 0.060f), new(-0.012f, -0.040f));
            // Wider than the oak by 0.0015 and drawn 0.0005 outside its outline, so that the paint
            // covers the wood instead of sharing its faces.
            s.Profile(0.0225f, 0.005f, Red, new(-0.0205f, -0.079f), new(0.0125f, -0.087f), new(0.0145f, -0.060f), new(-0.0160f, -0.054f));
            s.Profile(0.0250f, 0.004f, s_head, new(-0.034f, 0.206f), new(-0.034f, 0.252f), new(0.030f, 0.256f), new(0.030f, 0.200f));
            // The head thins in three steps towards the edge along z: 0.0250, 0.0150, then 0.0060.
            s.Profile(0.0150f, 0.003f, s_head, new(0.022f, 0.254f), new(0.022f, 0.202f), new(0.062f, 0.182f), new(0.072f, 0.180f),
                new(0.076f, 0.262f), new(0.060f, 0.260f));
            s.Profile(0.0060f, 0.0026f, Worn(s_head), new(0.070f, 0.181f), new(0.092f, 0.166f), new(0.100f, 0.216f), new(0.096f, 0.274f),
                new(0.074f, 0.261f));
        });
        RightHold = Holds.Handle(new(0f, -0.018f, 0f), new(0.0110f, 0.080f, 0.0145f));
        Ready = Spot.Eye(0.185f, -0.150f, 0.42f, 14f, -24f, 10f);
        Running = Spot.Eye(0.20f, -0.165f, 0.40f, -14f, -18f, 4f);
        Times = (0.45f, 0.36f, 0.2f);
        // StrikingWeapon adds the attack's number, giving "Blades/Hatchet1" and "Blades/Hatchet2".
        Whistle = "Hatchet";
        First = (
            Spot.Eye(0.26f, 0.030f, 0.33f, -46f, 8f, -30f), Spot.Eye(-0.03f, -0.085f, 0.50f, 74f, -34f, 34f),
            Spot.Eye(-0.11f, -0.200f, 0.43f, 100f, -42f, 44f));

        // Backhand, out of the left corner.
        Other = (
            Hand(new(-0.110f, -0.120f, 0.40f), new(-0.80f, 0.55f, -0.10f), new(-0.10f, 0.10f, 1f)),
            Hand(new(0.100f, -0.060f, 0.52f), new(-0.20f, 0.42f, 0.90f), new(0.85f, -0.30f, 0.40f)),
            Hand(new(0.270f, -0.130f, 0.42f), new(0.55f, 0.30f, 0.75f), new(0.75f, -0.45f, -0.30f)));
    }
}
