/*
 * Gives MagazineGun the data of a heavy gun with a belt: Describe draws the parts, sets holds,
 * poses, timings and recoil, and places the marks. BuildBody draws what stays fixed, while the box
 * with its visible belt is the magazine part and so leaves the gun as one piece. No acts are
 * changed here, so firing and reloading follow the base class, led by these numbers.
 */
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>A long barrel in a jacket with holes, and a box of a hundred rounds below. It is fired from the hip.</summary>
internal sealed class MachineGun : MagazineGun
{
    protected override void Describe()
    {
        Build(BuildBody);
        AddPart("slide", new(0f, 0.040f, 0.02f), p =>
            p.Tube(new(0.020f, 0.0400f, 0.050f), new(0.044f, 0.0380f, 0.046f), 0.0056f, 0.0048f, 8, Worn(Steel), closeTo: true));
        AddPart("trigger", new(0f, 0.002f, 0.018f), p => p.Profile(0.0070f, 0.0008f, Steel, new(0.012f, 0.002f), new(0.021f, 0.002f),
            new(0.0180f, -0.008f), new(0.0220f, -0.018f), new(0.0172f, -0.0185f), new(0.0125f, -0.008f)));
        AddPart("magazine", new(0f, -0.01f, 0.095f), p =>
        {
            p.Profile(0.0900f, 0.005f, Olive, new(0.045f, -0.012f), new(0.165f, -0.012f), new(0.165f, -0.120f), new(0.045f, -0.120f));
            p.Profile(0.0930f, 0.003f, Olive * 0.85f, new(0.042f, -0.020f), new(0.168f, -0.020f), new(0.168f, -0.034f), new(0.042f, -0.034f));
            // Joins the box to the gun: it spans y -0.015 to 0.015, from below the box's top at
            // -0.012 to above the underside of the body.
            p.Block(new(0f, 0.000f, 0.100f), new(0.030f, 0.030f, 0.060f), Black);
            for (int i = 0; i < 4; i++)
            {
                // The first four rounds hang straight down beside the body, at y 0.054 to 0.027.
                // At x -0.0275 with a radius of 0.0052 they clear its side by 0.0013.
                p.Round(new(-0.0275f, 0.054f - (i * 0.009f), 0.066f), 0.0052f, 0.052f);
                // Goes on with the same step of 0.009, from y 0.018 to -0.009, and drifts outwards
                // from x -0.020 to -0.032. The last round dips below the box's top, so the belt
                // seems to come out of it.
                p.Round(new(-0.020f - (i * 0.004f), 0.018f - (i * 0.009f), 0.066f), 0.0052f, 0.052f);
            }
        });

        RightHold = Holds.Grip(new(0f, -0.040f, -0.052f), new(0.009f, -0.010f, 0.0250f), new(0.0225f, 0.004f, -0.010f));
        // Middle of the wooden fore-end, which runs from z 0.172 to 0.366.
        LeftHold = Holds.Below(new(0f, 0.030f, 0.270f), new(0.0255f, 0.0250f, 0.080f));
        Carry = Holds.Carry(new(-0.030f, -0.080f, 0.100f), new(0.0200f, 0.045f, 0.050f), 0f);
        // No line of sight goes with this gun, so Sight, Relief and AimedShare are left unset.
        IsZoomable = false;
        Ready = Spot.Eye(0.130f, -0.200f, 0.36f, -3f, -5f, 5f);
        Running = Spot.Eye(0.130f, -0.235f, 0.38f, -16f, -40f, 20f);
        Lifted = Spot.Eye(0.110f, -0.110f, 0.360f, -10f, -22f, 20f);
        // Close to length 1, and tilted to the side on which the belt hangs.
        Well = new(-0.25f, -0.97f, 0f);
        Pause = 0.092f;
        Travel = 0.050f;
        ReloadTime = 3.9f;
        SlideSound = "ChargeRifle";
        Times = (0.95f, 0.70f, 0.30f);
        Recoil = new Recoil { Back = 0.022f, Lift = 1.5f, Aside = 0.9f, Roll = 1.3f, Attack = 0.024f, Pivot = new(0.02f, -0.03f, -0.30f) };
        // Just past the end of the flared muzzle at z 0.662, and on the axis of the barrel, which
        // lies 0.002 below that of the jacket.
        Mark("muzzle", new(0f, 0.0400f, 0.664f));
        Mark("port", new(0.022f, 0.030f, 0.060f));
    }

    private static void BuildBody(Shape s)
    {
        s.Profile(0.0420f, 0.005f, Blued, new(-0.120f, 0.062f), new(0.160f, 0.066f), new(0.170f, 0.054f), new(0.170f, 0.010f),
            new(-0.120f, 0.008f));
        s.Profile(0.0460f, 0.004f, Olive, new(0.020f, 0.072f), new(0.150f, 0.074f), new(0.156f, 0.060f), new(0.016f, 0.058f));
        for (int i = 0; i < 4; i++)
        {
            // The ribs lie across the cover, whose top rises from y 0.072 to 0.074. Their tops at
            // 0.075 stay above it along the whole row.
            s.Block(new(0f, 0.0730f, 0.044f + (i * 0.024f)), new(0.0340f, 0.0040f, 0.0060f), Worn(Olive));
        }

        s.Block(new(0f, 0.0660f, 0.012f), new(0.0180f, 0.0110f, 0.0100f), Worn(Steel));
        s.Profile(0.0280f, 0.005f, Black, new(-0.058f, 0.010f), new(-0.016f, 0.006f), new(-0.044f, -0.092f), new(-0.086f, -0.084f));
        s.Band(0.0110f, 0.0036f, Worn(Blued), new(0.048f, 0.006f), new(0.046f, -0.022f), new(0.004f, -0.025f), new(-0.018f, -0.014f));
        s.Profile(0.0380f, 0.007f, Walnut, new(-0.116f, 0.056f), new(-0.116f, 0.014f), new(-0.200f, 0.004f), new(-0.320f, -0.060f),
            new(-0.330f, 0.054f));
        s.Profile(0.0400f, 0.003f, Black, new(-0.320f, -0.062f), new(-0.330f, 0.056f), new(-0.342f, 0.055f), new(-0.333f, -0.064f));
        s.Profile(0.0480f, 0.009f, Walnut, new(0.172f, 0.038f), new(0.360f, 0.036f), new(0.366f, 0.020f), new(0.350f, 0.006f),
            new(0.172f, 0.006f));

        // The jacket, its holes, and the barrel that comes out of it.
        s.Bar(0f, 0.0420f, 0.170f, 0.520f, 0.0195f, Blued, 10);
        for (int i = 0; i < 9; i++)
        {
            float z = 0.200f + (i * 0.034f);
            // The holes are dark blocks pushed through the jacket, not openings. They are 0.0396
            // across and the jacket 0.0390, so 0.0003 shows on either side. A thicker jacket would
            // swallow them.
            s.Block(new(0f, 0.0420f, z), new(0.0396f, 0.0090f, 0.0170f), Black * 0.7f);
            // The upright pair sits half a step (0.017) further on, so side and top holes
            // alternate. The last ends at z 0.4965, before the jacket does at 0.520.
            s.Block(new(0f, 0.0420f, z + 0.017f), new(0.0090f, 0.0396f, 0.0150f), Black * 0.7f);
        }

        s.Pipe(0f, 0.0400f, 0.520f, 0.660f, 0.0105f, Steel);
        s.Tube(new(0f, 0.0400f, 0.612f), new(0f, 0.0400f, 0.662f), 0.0110f, 0.0190f, 10, Black);

        // Two legs, folded back.
        foreach (float x in new[] { -0.016f, 0.016f })
        {
            // The factor 1.2 spreads the legs from x ±0.016 to ±0.0192 towards their feet. These
            // end at z 0.375, short of the fore-end at 0.366.
            s.Tube(new(x, 0.0180f, 0.540f), new(x * 1.2f, 0.0140f, 0.375f), 0.0050f, 0.0045f, 6, Steel, closeFrom: true, closeTo: true);
        }
    }
}
