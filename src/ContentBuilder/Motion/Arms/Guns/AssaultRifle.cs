/*
 * Models a rifle as a fixed body with named parts set on it, and fills in the figures for holding,
 * aiming, reloading and kicking that its base class takes. Describe does it in one pass, giving
 * BuildBody and BuildPost along as builders. Shapes, holds, sight and marks share one frame, with
 * x across, y up and z towards the muzzle, so many figures repeat a height or depth of a shape.
 * Nothing links them but the numbers: whoever moves a shape has to move what leans on it.
 */
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>Stock and hand guard in faded green, a ring behind and a post between two ears in front.</summary>
internal sealed class AssaultRifle : MagazineGun
{
    protected override void Describe()
    {
        Build(BuildBody);
        // The first vector is the part's own origin; the shape is still drawn in weapon
        // coordinates.
        AddPart("ring", new(0f, 0.0750f, -0.055f), p => p.Ring(new(0f, 0.0880f, -0.055f), 0.0120f, 0.0026f, Black));
        AddPart("post", new(0f, 0.0780f, 0.359f), BuildPost);
        AddPart("slide", new(0f, 0.045f, 0.02f), p =>
        {
            p.Block(new(0.0140f, 0.0440f, 0.040f), new(0.0034f, 0.0130f, 0.046f), Steel);
            p.Block(new(0.0200f, 0.0440f, 0.060f), new(0.0140f, 0.0070f, 0.0080f), Worn(Steel));
        });
        AddPart("trigger", new(0f, 0.002f, 0.018f), p => p.Profile(0.0065f, 0.0008f, Steel, new(0.012f, 0.002f), new(0.021f, 0.002f),
            new(0.0180f, -0.008f), new(0.0220f, -0.018f), new(0.0172f, -0.0185f), new(0.0125f, -0.008f)));
        AddPart("magazine", new(0f, -0.01f, 0.078f), p =>
        {
            p.Profile(0.0215f, 0.002f, Steel, new(0.052f, 0.012f), new(0.104f, 0.012f), new(0.108f, -0.060f), new(0.122f, -0.126f),
                new(0.070f, -0.138f), new(0.056f, -0.070f));
            p.Profile(0.0250f, 0.002f, Black, new(0.067f, -0.134f), new(0.124f, -0.121f), new(0.125f, -0.130f), new(0.066f, -0.144f));
            // Lies at 0.015, just over the magazine's upper edge at 0.012. Being drawn into this
            // part, it goes wherever the magazine goes.
            p.Round(new(0f, 0.0150f, 0.0560f), 0.0052f, 0.044f);
        });

        RightHold = Holds.Grip(new(0f, -0.040f, -0.052f), new(0.009f, -0.010f, 0.0250f), new(0.0225f, 0.004f, -0.010f));
        // Middle and half sizes of the hand guard in BuildBody: that is 0.044 wide and runs from
        // 0.122 to 0.336, so half is 0.022 across and 0.107 along, about a middle of 0.229.
        LeftHold = Holds.Below(new(0f, 0.041f, 0.230f), new(0.0225f, 0.0225f, 0.11f));
        Carry = Holds.Carry(new(0f, -0.095f, 0.090f), new(0.0120f, 0.070f, 0.026f), -10f);
        Ready = Spot.Eye(0.108f, -0.146f, 0.39f, -1.5f, -4.5f, 3f);
        Running = Spot.Eye(0.125f, -0.232f, 0.40f, -12f, -44f, 22f);
        Lifted = Spot.Eye(0.085f, -0.070f, 0.320f, -14f, -26f, 22f);
        // A direction, not a place: down and a little forward, much as the magazine's front edge
        // runs, 0.018 forward over 0.138 down.
        Well = new(0f, -0.98f, 0.12f);
        // The centre of the ring. The top of the front post has the same height, so the line of
        // sight runs level.
        Sight = new(0f, 0.0880f, -0.055f);
        Relief = 0.215f;
        AimedShare = 0.6f;
        Pause = 0.1f;
        Travel = 0.045f;
        ReloadTime = 2.2f;
        SlideSound = "ChargeRifle";
        Times = (0.60f, 0.45f, 0.24f);
        Recoil = new Recoil { Back = 0.017f, Lift = 1.7f, Aside = 0.5f, Roll = 0.8f, Attack = 0.022f, Pivot = new(0.02f, -0.03f, -0.27f) };
        // The barrel ends at 0.486, so this lies 0.002 in front of it.
        Mark("muzzle", new(0f, 0.0440f, 0.488f));
        Mark("port", new(0.018f, 0.046f, 0.040f));
        Mark("silencer", new(0f, 0.0440f, 0.488f), "weapon", "Weapons/Attachments/Silencer");
        Mark("reflex", new(0f, 0.0600f, 0.040f), "weapon", "Weapons/Attachments/ReflexSight");
        Mark("scope", new(0f, 0.0600f, 0.062f), "weapon", "Weapons/Attachments/Scope");
        Mark("grip", new(0f, 0.0220f, 0.312f), "weapon", "Weapons/Attachments/Foregrip");
    }

    private static void BuildBody(Shape s)
    {
        s.Profile(0.0300f, 0.003f, Blued, new(-0.085f, 0.060f), new(0.125f, 0.060f), new(0.125f, 0.030f), new(0.118f, 0.018f),
            new(-0.085f, 0.022f));
        s.Profile(0.0270f, 0.003f, Blued, new(-0.080f, 0.026f), new(0.112f, 0.026f), new(0.108f, -0.018f), new(0.048f, -0.014f),
            new(0.040f, 0f), new(-0.030f, 0f), new(-0.074f, 0.010f));
        s.Profile(0.0270f, 0.005f, Black, new(-0.058f, 0.006f), new(-0.016f, 0.002f), new(-0.044f, -0.092f), new(-0.086f, -0.084f));
        s.Band(0.0100f, 0.0034f, Worn(Blued), new(0.046f, -0.004f), new(0.044f, -0.024f), new(0.004f, -0.025f), new(-0.018f, -0.014f));
        s.Bar(0f, 0.0450f, -0.150f, -0.080f, 0.0130f, Blued);
        s.Profile(0.0340f, 0.006f, Olive, new(-0.130f, 0.060f), new(-0.128f, 0.024f), new(-0.190f, 0.010f), new(-0.290f, -0.058f),
            new(-0.298f, 0.058f));
        s.Profile(0.0360f, 0.003f, Black, new(-0.290f, -0.060f), new(-0.298f, 0.060f), new(-0.310f, 0.059f), new(-0.302f, -0.062f));
        s.Profile(0.0440f, 0.009f, Olive, new(0.122f, 0.064f), new(0.330f, 0.060f), new(0.336f, 0.030f), new(0.330f, 0.022f),
            new(0.122f, 0.018f));
        for (int i = 0; i < 6; i++)
        {
            // Half a millimetre wider than the guard on either side, or the dark bars would vanish
            // inside it.
            s.Block(new(0f, 0.0415f, 0.150f + (i * 0.028f)), new(0.0450f, 0.0100f, 0.0120f), Black);
        }

        s.Pipe(0f, 0.0440f, 0.330f, 0.470f, 0.0080f, Blued);
        s.Pipe(0f, 0.0440f, 0.440f, 0.486f, 0.0112f, Black, 8, 0.4f);
        s.Profile(0.0160f, 0.002f, Blued, new(-0.070f, 0.058f), new(-0.064f, 0.0745f), new(-0.044f, 0.0745f), new(-0.030f, 0.058f));
    }

    /// <summary>The front sight on its foot, between its ears.</summary>
    private static void BuildPost(Shape s)
    {
        s.Profile(0.0130f, 0.002f, Blued, new(0.340f, 0.050f), new(0.352f, 0.0780f), new(0.366f, 0.0780f), new(0.372f, 0.050f));
        // Its top is 0.0825 + 0.0110 / 2 = 0.0880, the height of Sight. Change one and the other
        // must follow.
        s.Block(new(0f, 0.0825f, 0.359f), new(0.0026f, 0.0110f, 0.0026f), Black);
        // Reaches the same top, and lies just behind the post's rear face at 0.3577, so that it
        // shows to the eye.
        s.Block(new(0f, 0.0868f, 0.3573f), new(0.0026f, 0.0024f, 0.0006f), Orange);
        foreach (float x in new[] { -1f, 1f })
        {
            s.Board(new(x * 0.0060f, 0.0760f, 0.359f), new(x * 0.0105f, 0.0930f, 0.359f), 0.0024f, 0.0090f, Black, 90f);
        }
    }
}
