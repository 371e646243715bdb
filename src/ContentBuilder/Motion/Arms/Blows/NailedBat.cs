/*
 * Describes a nailed bat to its base classes: Describe turns the wood and tape on a lathe, spreads
 * nails over the thick end, and sets holds, poses and the two attacks for StrikingWeapon to
 * animate. Unlike a weapon for one hand, it sets a left hold as well and asks for both hands.
 */
using System;
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>For both hands. The tape round its handle is the only thing about it that was done with care.</summary>
internal sealed class NailedBat : StrikingWeapon
{
    private static readonly Vector3 s_wood = Tones.Hex(0x6C5643);

    protected override void Describe()
    {
        Build(s =>
        {
            // Lathe points are radius and height above the given place, so each section must start
            // where the last one ended or slightly inside it.
            s.Lathe(new(0f, -0.150f, 0f), [new(0f, 0f), new(0.022f, 0.002f), new(0.023f, 0.012f), new(0.0150f, 0.022f)], 12, s_wood);
            s.Lathe(new(0f, -0.128f, 0f), [new(0.0158f, 0f), new(0.0162f, 0.120f), new(0.0172f, 0.190f), new(0.0150f, 0.192f)], 12, Paint * 0.72f);
            s.Lathe(new(0f, 0.060f, 0f), [new(0.0150f, 0f), new(0.0215f, 0.160f), new(0.0300f, 0.300f), new(0.0325f, 0.430f)], 12, s_wood);
            s.Lathe(new(0f, 0.490f, 0f), [new(0.0325f, 0f), new(0.0310f, 0.030f), new(0.0220f, 0.044f), new(0f, 0.048f)], 12, Worn(s_wood));
            for (int i = 0; i < 3; i++)
            {
                // Three ridges at y -0.095, -0.043 and 0.009; their middle radius of 0.0172 lifts
                // them just clear of the tape.
                s.Lathe(new(0f, -0.095f + (i * 0.052f), 0f), [new(0.0160f, 0f), new(0.0172f, 0.002f), new(0.0160f, 0.004f)], 12, Paint * 0.5f);
            }

            for (int i = 0; i < 11; i++)
            {
                (float sine, float cosine) = MathF.SinCos(i * 2.4f);
                // Steps of 2.4 radians, about the golden angle, keep the nails from lining up in
                // rows while they climb from y 0.300 to 0.480.
                Vector3 outward = new(cosine, 0.12f, sine), root = new(0f, 0.300f + (i * 0.018f), 0f);
                // Starts at about 0.024 from the axis, inside the wood, and ends in the nail's
                // head, so both open ends stay hidden.
                s.Tube(root + (outward * 0.024f), root + (outward * 0.064f), 0.0022f, 0.0016f, 6, i % 3 == 0 ? Copper * 0.7f : Worn(Steel));
                s.Tube(root + (outward * 0.064f), root + (outward * 0.066f), 0.0052f, 0.0048f, 7, Worn(Steel), closeFrom: true, closeTo: true);
            }
        });
        // Makes Left use the hold of HeldWeapon; without it StrikingWeapon would leave the left
        // hand at its resting spot.
        IsForBothHands = true;
        RightHold = Holds.Handle(Vector3.Zero, new(0.0165f, 0.090f, 0.0165f));
        LeftHold = Holds.Handle(new(0f, -0.090f, 0f), new(0.0165f, 0.090f, 0.0165f), -1f);

        // So far forward that its nails are seen.
        Ready = Hand(new(0.140f, -0.195f, 0.43f), new(0.16f, 0.58f, 0.80f), new(-0.45f, -0.53f, 0.71f));
        Running = Hand(new(0.130f, -0.230f, 0.40f), new(0.55f, 0.80f, -0.10f), new(-0.30f, 0.20f, 0.90f));
        Times = (0.55f, 0.42f, 0.2f);
        Duration = 0.84f;
        Whistle = "Bat";
        First = (
            Hand(new(0.230f, -0.090f, 0.38f), new(0.42f, 0.88f, -0.20f), new(0.10f, 0.25f, 0.96f)),
            Hand(new(0.050f, -0.085f, 0.52f), new(-0.12f, 0.20f, 0.97f), new(-0.95f, -0.25f, 0f)),
            Hand(new(-0.100f, -0.150f, 0.46f), new(-0.72f, 0.30f, 0.62f), new(-0.60f, -0.30f, -0.74f)));

        // Down from above, as one splits wood.
        Other = (
            Hand(new(0.100f, 0.000f, 0.38f), new(0.14f, 0.90f, -0.42f), new(0f, 0.42f, 0.90f)),
            Hand(new(0.030f, -0.090f, 0.52f), new(-0.04f, 0.19f, 0.98f), new(-0.10f, -0.97f, 0.22f)),
            Hand(new(0.020f, -0.150f, 0.50f), new(-0.05f, 0.04f, 0.99f), new(-0.05f, -0.99f, 0.04f)));
    }
}
