/*
 * Models a carbine with fixed open sights, and fills in the figures for holding, aiming, reloading
 * and kicking that its base class takes. Describe splits the model in two: BuildBody draws what
 * stays still, sights included, while slide, trigger and magazine become parts with names and
 * origins of their own. All shapes are drawn in weapon coordinates, z towards the muzzle, and the
 * holds, the sight and the marks repeat numbers from them, so they must be changed together.
 */
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>Wood, steel and a long bent magazine.</summary>
internal sealed class Carbine : MagazineGun
{
    protected override void Describe()
    {
        Build(BuildBody);
        AddPart("slide", new(0f, 0.045f, 0.02f), p =>
        {
            p.Block(new(0.0145f, 0.0400f, 0.030f), new(0.0034f, 0.0120f, 0.060f), Worn(Steel));
            // The handle begins at x = 0.014, inside the plate that spans 0.0128 to 0.0162, so
            // only its outer end needs closing.
            p.Tube(new(0.014f, 0.0400f, 0.056f), new(0.036f, 0.0410f, 0.052f), 0.0048f, 0.0040f, 8, Worn(Steel), closeTo: true);
        });
        AddPart("trigger", new(0f, 0.002f, 0.018f), p => p.Profile(0.0065f, 0.0008f, Steel, new(0.012f, 0.002f), new(0.021f, 0.002f),
            new(0.0180f, -0.008f), new(0.0220f, -0.018f), new(0.0172f, -0.0185f), new(0.0125f, -0.008f)));
        AddPart("magazine", new(0f, -0.01f, 0.080f), p =>
        {
            // The outline goes once around: along the top, down the front edge in three bends and
            // back up the rear edge. A bend added to one edge needs its partner on the other, or
            // the magazine changes its thickness there.
            p.Profile(0.0220f, 0.002f, Red * 0.75f, new(0.050f, 0.012f), new(0.102f, 0.012f), new(0.110f, -0.050f), new(0.132f, -0.108f),
                new(0.166f, -0.156f), new(0.118f, -0.176f), new(0.084f, -0.126f), new(0.060f, -0.058f));
            p.Profile(0.0250f, 0.002f, Black, new(0.114f, -0.172f), new(0.169f, -0.150f), new(0.174f, -0.158f), new(0.118f, -0.182f));
            p.Round(new(0f, 0.0150f, 0.0550f), 0.0052f, 0.042f);
        });

        RightHold = Holds.Grip(new(0f, -0.040f, -0.052f), new(0.009f, -0.010f, 0.0250f), new(0.0225f, 0.004f, -0.010f));
        // Middle and half sizes of the lower wooden guard: 0.042 wide and from 0.118 to 0.304
        // deep, so about 0.021 across and 0.093 along.
        LeftHold = Holds.Below(new(0f, 0.032f, 0.215f), new(0.0215f, 0.0215f, 0.090f));
        Carry = Holds.Carry(new(0f, -0.090f, 0.106f), new(0.0120f, 0.070f, 0.026f), -20f);
        Ready = Spot.Eye(0.110f, -0.140f, 0.39f, -1.5f, -4.5f, 4f);
        Running = Spot.Eye(0.125f, -0.232f, 0.40f, -12f, -44f, 22f);
        Lifted = Spot.Eye(0.085f, -0.060f, 0.330f, -14f, -26f, 24f);
        // A direction of nearly length one. It leans forward by about a third of its drop, since
        // the magazine's foot lies far in front of its mouth.
        Well = new(0f, -0.95f, 0.31f);
        // The depth of the notch and a height just under its upper edge: the cheeks end at 0.0715
        // + 0.0066 / 2 = 0.0748.
        Sight = new(0f, 0.0745f, 0.082f);
        Relief = 0.34f;
        AimedShare = 0.65f;
        Pause = 0.1f;
        Travel = 0.050f;
        ReloadTime = 2.35f;
        SlideSound = "ChargeRifle";
        Times = (0.60f, 0.45f, 0.25f);
        Recoil = new Recoil { Back = 0.020f, Lift = 2.3f, Aside = 0.9f, Roll = 1.2f, Attack = 0.024f, Pivot = new(0.02f, -0.03f, -0.27f) };
        // In line with the barrel's axis at 0.0410 and 0.002 in front of its end at 0.474.
        Mark("muzzle", new(0f, 0.0410f, 0.476f));
        Mark("port", new(0.018f, 0.044f, 0.030f));
        Mark("silencer", new(0f, 0.0410f, 0.476f), "weapon", "Weapons/Attachments/Silencer");
        Mark("reflex", new(0f, 0.0620f, 0.020f), "weapon", "Weapons/Attachments/ReflexSight");
        Mark("scope", new(0f, 0.0620f, -0.005f), "weapon", "Weapons/Attachments/Scope");
    }

    private static void BuildBody(Shape s)
    {
        s.Profile(0.0300f, 0.006f, Blued, new(-0.100f, 0.058f), new(-0.092f, 0.064f), new(0.070f, 0.062f), new(0.084f, 0.050f),
            new(0.084f, 0.020f), new(-0.100f, 0.020f));
        s.Profile(0.0280f, 0.002f, Steel, new(-0.104f, 0.030f), new(0.118f, 0.030f), new(0.116f, 0f), new(0.046f, 0f), new(-0.080f, 0f),
            new(-0.104f, 0.010f));
        for (int i = 0; i < 4; i++)
        {
            s.Block(new(0f, 0.0600f, -0.070f + (i * 0.030f)), new(0.0240f, 0.0065f, 0.0050f), Worn(Blued));
        }

        s.Profile(0.0270f, 0.005f, Walnut, new(-0.058f, 0.004f), new(-0.016f, 0.001f), new(-0.044f, -0.092f), new(-0.086f, -0.084f));
        s.Band(0.0100f, 0.0034f, Worn(Blued), new(0.048f, -0.002f), new(0.046f, -0.024f), new(0.004f, -0.025f), new(-0.018f, -0.014f));
        // Starts at -0.098, in front of the steel's rear end at -0.104, so that no gap shows
        // between them.
        s.Profile(0.0360f, 0.008f, Walnut, new(-0.098f, 0.048f), new(-0.098f, 0.004f), new(-0.180f, -0.022f), new(-0.300f, -0.066f),
            new(-0.310f, 0.044f), new(-0.180f, 0.046f));
        s.Profile(0.0380f, 0.003f, Steel, new(-0.300f, -0.068f), new(-0.310f, 0.046f), new(-0.318f, 0.045f), new(-0.309f, -0.069f));
        s.Profile(0.0420f, 0.009f, Walnut, new(0.118f, 0.050f), new(0.300f, 0.046f), new(0.304f, 0.030f), new(0.290f, 0.014f),
            new(0.118f, 0.010f));
        s.Profile(0.0300f, 0.007f, Walnut, new(0.124f, 0.072f), new(0.280f, 0.070f), new(0.286f, 0.052f), new(0.124f, 0.052f));
        s.Pipe(0f, 0.0410f, 0.296f, 0.452f, 0.0080f, Blued);
        s.Bar(0f, 0.0610f, 0.280f, 0.346f, 0.0062f, Blued, 8);
        s.Pipe(0f, 0.0410f, 0.440f, 0.474f, 0.0118f, Steel, 8, 0.4f);

        // An open notch before the cover, a post that stands far in front.
        s.Profile(0.0200f, 0.002f, Black, new(0.076f, 0.056f), new(0.080f, 0.0690f), new(0.096f, 0.0690f), new(0.118f, 0.060f));
        foreach (float x in new[] { -0.0058f, 0.0058f })
        {
            // The inner faces stand at 0.0058 - 0.0036 = 0.0022 from the middle. That leaves a gap
            // of 0.0044, in which the post, 0.0026 wide, shows with light on both sides.
            s.Block(new(x, 0.0715f, 0.082f), new(0.0072f, 0.0066f, 0.0050f), Black);
        }

        s.Profile(0.0120f, 0.002f, Blued, new(0.404f, 0.042f), new(0.414f, 0.0640f), new(0.428f, 0.0640f), new(0.434f, 0.042f));
        // Ends at 0.0695 + 0.0055 = 0.0750, within a millimetre of the notch's height, which keeps
        // the aimed weapon level.
        s.Block(new(0f, 0.0695f, 0.421f), new(0.0026f, 0.0110f, 0.0026f), Black);
        // Sits just behind the post's rear face at 0.4197, on the side towards the eye.
        s.Block(new(0f, 0.0732f, 0.4193f), new(0.0026f, 0.0024f, 0.0006f), Orange);
        foreach (float x in new[] { -0.0085f, 0.0085f })
        {
            s.Block(new(x, 0.0700f, 0.421f), new(0.0022f, 0.0160f, 0.0100f), Blued);
        }
    }
}
