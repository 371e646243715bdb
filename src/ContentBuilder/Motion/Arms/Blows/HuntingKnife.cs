/*
 * Describes a hunting knife to its base classes: Describe builds handle, guard and blade, then
 * sets the hold, the poses and the two attacks that StrikingWeapon animates. First sweeps from
 * right to left, while Other drives the point forward.
 */
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>A broad blade in a handle of walnut. It cuts across or thrusts.</summary>
internal sealed class HuntingKnife : StrikingWeapon
{
    private static readonly Vector3 s_blade = Tones.Hex(0x87929A);

    protected override void Describe()
    {
        Build(s =>
        {
            s.Profile(0.0215f, 0.005f, Walnut, new(-0.014f, -0.060f), new(0.013f, -0.066f), new(0.016f, -0.052f), new(0.011f, -0.030f),
                new(0.015f, 0f), new(0.012f, 0.046f), new(-0.013f, 0.046f), new(-0.015f, 0f), new(-0.012f, -0.040f));
            s.Profile(0.0225f, 0.003f, Brass, new(-0.016f, -0.058f), new(0.015f, -0.064f), new(0.014f, -0.072f), new(-0.014f, -0.067f));
            foreach (float y in new[] { -0.034f, 0.026f })
            {
                // Runs to 0.0112 on both sides, just past the handle's half width of 0.01075, so
                // the rivet ends show.
                s.Tube(new(-0.0112f, y, -0.001f), new(0.0112f, y, -0.001f), 0.0032f, 0.0032f, 8, Worn(Brass), closeFrom: true, closeTo: true);
            }

            s.Profile(0.0200f, 0.0025f, Brass, new(-0.020f, 0.046f), new(0.025f, 0.043f), new(0.025f, 0.051f), new(-0.020f, 0.054f));
            s.Profile(0.0046f, 0.0008f, s_blade, new(-0.013f, 0.053f), new(0.009f, 0.052f), new(0.010f, 0.150f), new(-0.002f, 0.184f),
                new(-0.010f, 0.160f), new(-0.014f, 0.146f));
            // The cutting edge is its own thinner, brighter strip, 0.0024 against 0.0046,
            // overlapping the blade's front and forming the point at 0.205.
            s.Profile(0.0024f, 0.0010f, Worn(s_blade), new(0.008f, 0.058f), new(0.0175f, 0.062f), new(0.0195f, 0.146f), new(0.012f, 0.178f),
                new(-0.004f, 0.205f), new(-0.004f, 0.180f), new(0.009f, 0.148f));
        });
        RightHold = Holds.Handle(new(0f, -0.014f, 0f), new(0.0110f, 0.062f, 0.0150f));
        Ready = Hand(new(0.155f, -0.140f, 0.40f), new(-0.22f, 0.68f, 0.70f), new(-0.30f, -0.70f, 0.62f));
        Running = Hand(new(0.190f, -0.170f, 0.38f), new(-0.30f, 0.90f, 0.30f), new(-0.30f, -0.35f, 0.90f));
        Times = (0.38f, 0.30f, 0.2f);
        // Shorter than the 0.72 of StrikingWeapon, whose steps are shares of it: raised at 0.157
        // s, the blow lands at 0.258 s, and the way back starts at 0.347 s.
        Duration = 0.56f;
        Whistle = "Knife";
        First = (
            Hand(new(0.270f, -0.020f, 0.34f), new(0.45f, 0.85f, 0.10f), new(-0.20f, 0.05f, 0.98f)),
            Hand(new(0.010f, -0.070f, 0.52f), new(-0.25f, 0.40f, 0.88f), new(-0.85f, -0.50f, 0.10f)),
            Hand(new(-0.110f, -0.150f, 0.42f), new(-0.85f, 0.10f, 0.50f), new(-0.45f, -0.55f, -0.70f)));
        // The hand goes from z 0.24 to 0.74 with the head pointing mostly forward. Past is only
        // 0.02 further, so the thrust seems to stick before the hand returns.
        Other = (
            Hand(new(0.200f, -0.150f, 0.24f), new(-0.20f, 0.25f, 0.95f), new(-0.35f, -0.90f, 0.20f)),
            Hand(new(0.105f, -0.135f, 0.74f), new(-0.27f, 0.36f, 0.89f), new(-0.60f, -0.78f, 0.15f)),
            Hand(new(0.100f, -0.130f, 0.76f), new(-0.27f, 0.38f, 0.88f), new(-0.60f, -0.78f, 0.15f)));
    }
}
