/*
 * Gives MagazineGun the data of a small automatic gun, in one override without acts of its own.
 * Describe first draws the fixed body, then the ring of the rear sight, the bolt, the trigger and
 * the magazine as separate parts, and sets the holds, poses, timings and marks last. Those later
 * numbers repeat measures of the shapes above them, such as the centre of the ring in Sight, so a
 * change to a shape has to be carried down by hand.
 */
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>A pressed box with a stick of rounds before the trigger and a stock of wire.</summary>
internal sealed class MachinePistol : MagazineGun
{
    protected override void Describe()
    {
        Build(s =>
        {
            s.Profile(0.0340f, 0.004f, Blued, new(-0.100f, 0.062f), new(0.175f, 0.062f), new(0.180f, 0.052f), new(0.180f, 0.024f),
                new(0.105f, 0.016f), new(-0.100f, 0.018f));
            s.Profile(0.0300f, 0.003f, Black, new(-0.090f, 0.020f), new(0.112f, 0.020f), new(0.110f, -0.022f), new(0.062f, -0.022f),
                new(0.052f, 0.002f), new(-0.070f, 0.002f));
            s.Profile(0.0280f, 0.005f, Walnut, new(-0.060f, 0.004f), new(-0.018f, 0.001f), new(-0.042f, -0.088f), new(-0.083f, -0.080f));
            s.Band(0.0100f, 0.0034f, Worn(Blued), new(0.056f, -0.002f), new(0.052f, -0.024f), new(0.004f, -0.025f), new(-0.018f, -0.014f));

            // Ribs that stiffen the box, a lever with its red dot, and what closes the box behind.
            foreach (float y in new[] { 0.0300f, 0.0530f })
            {
                // 0.0356 wide against 0.0340 for the box, so the ribs stand 0.0008 out of both
                // sides.
                s.Block(new(0f, y, 0.005f), new(0.0356f, 0.0034f, 0.1700f), Worn(Blued));
            }

            s.Block(new(-0.0175f, 0.0410f, -0.030f), new(0.0030f, 0.0050f, 0.0200f), Worn(Steel));
            s.Block(new(-0.0172f, 0.0410f, -0.012f), new(0.0016f, 0.0050f, 0.0050f), Red);
            s.Block(new(0f, 0.0620f, 0.050f), new(0.0090f, 0.0014f, 0.1100f), Black * 0.7f);
            // Laid over the end of the box at z -0.100, from 0.002 inside it to 0.004 outside.
            s.Bar(0f, 0.0400f, -0.1040f, -0.0980f, 0.0120f, Steel, 12);

            // Two wires and a plate.
            foreach (float x in new[] { -0.0145f, 0.0145f })
            {
                s.Bar(x, 0.0500f, -0.290f, -0.095f, 0.0032f, Steel, 6);
                // Starts where the straight wire ends and bends down along the front of the plate.
                s.Tube(new(x, 0.0500f, -0.290f), new(x, -0.0250f, -0.305f), 0.0032f, 0.0032f, 6, Steel, closeFrom: true, closeTo: true);
            }

            s.Profile(0.0340f, 0.002f, Steel, new(-0.300f, 0.012f), new(-0.309f, 0.010f), new(-0.316f, -0.030f), new(-0.306f, -0.030f));
            // Begins 0.005 inside the box, and the collar after it covers the place where it comes
            // out.
            s.Pipe(0f, 0.0430f, 0.175f, 0.262f, 0.0088f, Steel);
            s.Bar(0f, 0.0430f, 0.178f, 0.196f, 0.0150f, Black);
            for (int i = 0; i < 4; i++)
            {
                // Dark blocks that stand 0.0005 out of the sides and read as slots, at z 0.118 to
                // 0.160.
                s.Block(new(0f, 0.0440f, 0.118f + (i * 0.014f)), new(0.0350f, 0.0130f, 0.0060f), Black);
            }

            // The foot of the rear sight. Its top at y 0.073 takes in the lowest part of the ring,
            // which reaches down to 0.0800 - 0.0085 = 0.0715.
            s.Profile(0.0150f, 0.002f, Black, new(-0.078f, 0.060f), new(-0.074f, 0.0730f), new(-0.058f, 0.0730f), new(-0.050f, 0.060f));
            s.Block(new(0f, 0.0730f, 0.160f), new(0.0030f, 0.0200f, 0.0050f), Black);
            // Spans y 0.0790 to 0.0820, so the line of sight at 0.0800 runs through the dot. It
            // lies against the back of the post, on the side of the eye.
            s.Block(new(0f, 0.0805f, 0.1572f), new(0.0028f, 0.0030f, 0.0006f), Orange);
            foreach (float x in new[] { -0.0085f, 0.0085f })
            {
                // The guards reach y 0.0855, higher than the post at 0.083, and stand on either
                // side of it.
                s.Block(new(x, 0.0730f, 0.160f), new(0.0022f, 0.0250f, 0.0100f), Black);
            }
        });
        // A part of its own, apart from the body. Its centre is the same point as Sight, and the
        // two must stay equal for the eye to look through the middle.
        AddPart("ring", new(0f, 0.0690f, -0.066f), p => p.Ring(new(0f, 0.0800f, -0.066f), 0.0085f, 0.0022f, Black));
        AddPart("slide", new(0f, 0.047f, 0.05f), p =>
        {
            // The outer face lies at x 0.018, 0.001 outside the box, so the bolt can be seen as it
            // moves. The port mark has the same z.
            p.Block(new(0.0165f, 0.0470f, 0.030f), new(0.0030f, 0.0150f, 0.044f), Steel);
            p.Tube(new(0.016f, 0.0520f, 0.058f), new(0.034f, 0.0520f, 0.058f), 0.0042f, 0.0042f, 8, Worn(Steel), closeTo: true);
        });
        AddPart("trigger", new(0f, 0.002f, 0.018f), p => p.Profile(0.0065f, 0.0008f, Steel, new(0.012f, 0.002f), new(0.021f, 0.002f),
            new(0.0180f, -0.008f), new(0.0220f, -0.018f), new(0.0172f, -0.0185f), new(0.0125f, -0.008f)));
        AddPart("magazine", new(0f, -0.02f, 0.087f), p =>
        {
            // The upper end is hidden in the housing, which is wider (0.030 against 0.020) and
            // reaches down to y -0.022. What shows below it is the rest, down to the foot.
            p.Profile(0.0200f, 0.0015f, Steel, new(0.070f, 0.014f), new(0.104f, 0.014f), new(0.106f, -0.168f), new(0.072f, -0.170f));
            p.Profile(0.0240f, 0.0015f, Black, new(0.068f, -0.164f), new(0.108f, -0.162f), new(0.108f, -0.173f), new(0.068f, -0.175f));
            for (int i = 0; i < 5; i++)
            {
                p.Block(new(0f, -0.050f - (i * 0.021f), 0.088f), new(0.0210f, 0.0030f, 0.0200f), Black);
            }

            // The round's underside is at 0.0170 - 0.0048 = 0.0122, below the magazine's top at
            // 0.014, so it sits in the mouth and doesn't float.
            p.Round(new(0f, 0.0170f, 0.0740f), 0.0048f, 0.028f);
        });

        RightHold = Holds.Grip(new(0f, -0.038f, -0.050f), new(0.009f, -0.010f, 0.0250f), new(0.0225f, 0.004f, -0.010f), 0.0140f);
        // Reaches from z 0.095 to 0.185, over the slots at the front of the box, and is a little
        // wider than the box itself.
        LeftHold = Holds.Below(new(0f, 0.040f, 0.140f), new(0.0185f, 0.0235f, 0.045f));
        // Takes the magazine by its lower part, y -0.055 to -0.175, which ends level with the
        // underside of the foot.
        Carry = Holds.Carry(new(0f, -0.115f, 0.088f), new(0.0110f, 0.060f, 0.0180f), 0f);
        Ready = Spot.Eye(0.104f, -0.140f, 0.37f, -1.5f, -4.5f, 3f);
        Running = Spot.Eye(0.125f, -0.232f, 0.38f, -12f, -40f, 20f);
        Lifted = Spot.Eye(0.080f, -0.060f, 0.330f, -14f, -26f, 22f);
        Well = -Vector3.UnitY;
        Sight = new(0f, 0.0800f, -0.066f);
        Relief = 0.20f;
        AimedShare = 0.6f;
        Pause = 0.075f;
        Travel = 0.040f;
        ReloadTime = 2.0f;
        SlideSound = "ChargeRifle";
        Times = (0.52f, 0.40f, 0.22f);
        Recoil = new Recoil { Back = 0.011f, Lift = 1.5f, Aside = 0.7f, Roll = 0.9f, Attack = 0.018f, Pivot = new(0.02f, -0.03f, -0.24f) };
        // 0.002 past the end of the barrel. The silencer mark repeats this point, so move both
        // together.
        Mark("muzzle", new(0f, 0.0430f, 0.264f));
        Mark("port", new(0.020f, 0.048f, 0.030f));
        Mark("silencer", new(0f, 0.0430f, 0.264f), "weapon", "Weapons/Attachments/Silencer");
        // Hung on the weapon, not on the slide, so it stays still while the bolt moves. y 0.0620
        // is the top of the box.
        Mark("reflex", new(0f, 0.0620f, 0.030f), "weapon", "Weapons/Attachments/ReflexSight");
    }
}
