/*
 * Gives MagazineGun the model, holds, poses and timings of a gun that fires a stream instead of
 * single shots. Describe draws the fixed body through BuildBody and the exchangeable bottle
 * through BuildBottle, then sets the fields and marks. AddActs builds the fire act from Pause and
 * Ready, so Describe must have set them by then, and takes the shaking from Tremble. Shapes are
 * drawn in the gun's own coordinates, with z towards the muzzle and y up.
 */
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>A lance with a pilot flame at its end, and below it a bottle of fuel that is changed like a magazine.</summary>
internal sealed class FlameThrower : MagazineGun
{
    /// <summary>
    /// Height of the lance's axis, shared by the bars, the left hand and the marks. The fuel and
    /// pilot tubes have heights of their own and must be moved by hand if this changes.
    /// </summary>
    private const float Lance = 0.034f;

    protected override void Describe()
    {
        Build(BuildBody);
        AddPart("slide", new(0.020f, 0.030f, 0.070f), p =>
        {
            // The body is 0.038 wide, so its side lies at x = 0.019. The tube starts at 0.018,
            // just inside, and leaves no gap.
            p.Tube(new(0.018f, 0.030f, 0.070f), new(0.034f, 0.030f, 0.070f), 0.0060f, 0.0060f, 8, Worn(Brass), closeTo: true);
            p.Block(new(0.0340f, 0.030f, 0.084f), new(0.0060f, 0.0100f, 0.0420f), Red);
        });
        AddPart("trigger", new(0f, 0.002f, 0.018f), p => p.Profile(0.0070f, 0.0008f, Steel, new(0.012f, 0.002f), new(0.021f, 0.002f),
            new(0.0180f, -0.008f), new(0.0220f, -0.018f), new(0.0172f, -0.0185f), new(0.0125f, -0.008f)));
        AddPart("magazine", new(0f, -0.010f, 0.150f), BuildBottle);

        RightHold = Holds.Grip(new(0f, -0.040f, -0.052f), new(0.001f, -0.010f, 0.0250f), new(-0.0200f, 0.006f, -0.004f));
        // The sleeve runs from z 0.270 to 0.460, and its middle is (0.270 + 0.460) / 2 = 0.365.
        LeftHold = Holds.Below(new(0f, Lance, 0.365f), new(0.0220f, 0.0220f, 0.080f));
        // 0.0440 repeats Radius, which is local to BuildBottle: a thicker bottle needs a change
        // here too.
        Carry = Holds.Carry(new(0f, -0.070f, 0.160f), new(0.0440f, 0.0440f, 0.060f), 0f);
        // In line with this, no Sight, Relief or AimedShare is set.
        IsZoomable = false;
        Ready = Spot.Eye(0.135f, -0.190f, 0.350f, -2f, -3f, 4f);
        Running = Spot.Eye(0.130f, -0.235f, 0.370f, -14f, -38f, 18f);
        Lifted = Spot.Eye(0.110f, -0.100f, 0.350f, -12f, -24f, 22f);
        // A direction of about length 1 (0.30² + 0.95² = 0.99): down and a little to one side.
        Well = new(-0.30f, -0.95f, 0f);
        Pause = 0.5f;
        Travel = 0f;
        ReloadTime = 3.4f;
        SlideSound = "ChargeRifle";
        Times = (0.85f, 0.62f, 0.30f);
        Mark("breech", new(0f, Lance, 0f));
        Mark("muzzle", new(0f, Lance, 0.712f));
    }

    protected override void AddActs()
    {
        base.AddActs();
        // The act is as long as Pause, so a new Pause also changes how many waves of Tremble fit
        // into it.
        Add("fire", new Act(this, Pause, Ready.Moved(0f, 0.003f, -0.008f), true) { Drift = Tremble }.Put("trigger", At("trigger", pitch: 14f)));
    }

    /// <summary>The stream pushes and shakes. Whole waves, so that it repeats without a jerk.</summary>
    private static (Vector3 At, Vector3 Turned) Tremble(float time)
    {
        // With one wave for each unit given to Sine, the factors make 4, 14 and 10 waves over a
        // span of 1, and 2, 7 and 5 over a span of 0.5. The added 0.3 and 0.6 only shift the
        // start, so that the three don't pass zero together.
        float slow = Turn.Sine(time * 4f), fast = Turn.Sine((time * 14f) + 0.3f), aside = Turn.Sine((time * 10f) + 0.6f);
        return (new Vector3(0.0006f * aside, 0.0008f * fast, -0.0016f * slow), new Vector3(0.20f * fast, 0.16f * aside, 0.3f * slow));
    }

    private static void BuildBody(Shape s)
    {
        // The points of a profile are pairs of z and y, and the first number is its width across
        // x.
        s.Profile(0.0380f, 0.006f, Blued, new(-0.110f, 0.050f), new(0.130f, 0.054f), new(0.150f, 0.044f), new(0.150f, 0.014f),
            new(-0.110f, 0.008f));
        s.Profile(0.0280f, 0.005f, Black, new(-0.058f, 0.010f), new(-0.016f, 0.006f), new(-0.044f, -0.092f), new(-0.086f, -0.084f));
        s.Band(0.0110f, 0.0036f, Worn(Blued), new(0.048f, 0.006f), new(0.046f, -0.022f), new(0.004f, -0.025f), new(-0.018f, -0.014f));

        // A stock of bent pipe.
        foreach (float y in new[] { 0.042f, 0.016f })
        {
            // Both pipes end at z -0.300, which is about 0.004 inside the plate drawn next.
            s.Tube(new(0f, y, -0.105f), new(0f, y - 0.024f, -0.300f), 0.0070f, 0.0070f, 8, Steel);
        }

        s.Profile(0.0360f, 0.005f, Black, new(-0.296f, 0.032f), new(-0.310f, 0.032f), new(-0.312f, -0.050f), new(-0.298f, -0.050f));

        // The lance, its sleeve, and the mouth with scorched edges.
        s.Bar(0f, Lance, 0.140f, 0.640f, 0.0112f, Steel, 12);
        s.Bar(0f, Lance, 0.270f, 0.460f, 0.0215f, Walnut, 12);
        foreach (float z in new[] { 0.264f, 0.456f })
        {
            // The rings are 0.002 thicker than the sleeve and lie over its ends at 0.270 and
            // 0.460, which hides the edges.
            s.Bar(0f, Lance, z, z + 0.010f, 0.0235f, Worn(Blued), 12);
        }

        s.Tube(new(0f, Lance, 0.610f), new(0f, Lance, 0.640f), 0.0120f, 0.0230f, 12, Black);
        // Starts 0.002 before the cone ends, so that no slit shows. Its far end, 0.712, is also
        // the z of the muzzle mark.
        s.Pipe(0f, Lance, 0.638f, 0.712f, 0.0232f, Black, 12, 0.22f);
        for (int i = 0; i < 3; i++)
        {
            s.Bar(0f, Lance, 0.650f + (i * 0.018f), 0.656f + (i * 0.018f), 0.0246f, Copper * 0.7f, 12);
        }

        // Fuel and pilot gas.
        s.Tube(new(0f, 0.010f, 0.145f), new(0f, 0.008f, 0.600f), 0.0042f, 0.0042f, 7, Copper);
        // Starts where the tube before it ends, and rises into the cone of the mouth.
        s.Tube(new(0f, 0.008f, 0.600f), new(0f, 0.022f, 0.632f), 0.0042f, 0.0042f, 7, Copper);
        s.Tube(new(0f, 0.062f, 0.440f), new(0f, 0.064f, 0.700f), 0.0034f, 0.0034f, 7, Brass, closeTo: true);
        s.Block(new(0f, 0.056f, 0.455f), new(0.010f, 0.020f, 0.014f), Blued);

        // What is left in the bottle is read from behind.
        s.Tube(new(0f, 0.054f, 0.096f), new(0f, 0.068f, 0.096f), 0.0050f, 0.0050f, 8, Brass);
        s.Tube(new(0f, 0.082f, 0.106f), new(0f, 0.082f, 0.088f), 0.0190f, 0.0190f, 14, Worn(Brass), closeFrom: true);
        // The face reaches z 0.0875, past the end of the case at 0.088, and the needle lies at
        // 0.0868. Nearer to the shooter means a smaller z, so this order keeps the face and needle
        // in sight.
        s.Tube(new(0f, 0.082f, 0.0885f), new(0f, 0.082f, 0.0875f), 0.0165f, 0.0165f, 14, Paint, closeTo: true);
        s.Board(new(0f, 0.079f, 0.0868f), new(0.009f, 0.091f, 0.0868f), 0.0022f, 0.0012f, Red);
    }

    private static void BuildBottle(Shape p)
    {
        const float Y = -0.064f, Radius = 0.0440f;
        p.Bar(0f, Y, 0.074f, 0.250f, Radius, Red, 16);
        p.Tube(new(0f, Y, 0.250f), new(0f, Y, 0.276f), Radius, 0.0180f, 16, Red, closeTo: true);
        p.Tube(new(0f, Y, 0.074f), new(0f, Y, 0.056f), Radius, 0.0220f, 16, Red, closeTo: true);
        p.Bar(0f, Y, 0.196f, 0.212f, Radius + 0.0008f, Tones.Hex(0xC29A3E), 16);
        // The neck starts 0.008 below the top of the bottle (-0.064 + 0.044 = -0.020) and ends at
        // the height of the fuel tube, which begins beside it at z 0.145.
        p.Tube(new(0f, Y + 0.036f, 0.150f), new(0f, 0.008f, 0.150f), 0.0130f, 0.0110f, 10, Worn(Brass), closeTo: true);
    }
}
