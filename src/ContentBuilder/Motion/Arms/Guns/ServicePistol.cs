/*
 * Models a pistol in code and gives MagazinePistol the figures for holding, aiming and reloading
 * it. Describe builds the still frame, then adds the slide (shaped by BuildSlide), hammer,
 * trigger, magazine and its top round as parts with a point of their own, and last sets the three
 * holds, the aim and the marks. Holds, sight and marks repeat measures of the shapes as plain
 * numbers, so a changed shape needs its matching numbers changed too.
 */
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>Small, plain and blued, with walnut on its grip.</summary>
internal sealed class ServicePistol : MagazinePistol
{
    protected override void Describe()
    {
        Build(s =>
        {
            s.Profile(0.0225f, 0.0015f, Blued, new(-0.056f, 0.019f), new(0.092f, 0.019f), new(0.090f, 0.006f), new(0.046f, 0.003f),
                new(-0.010f, 0.003f), new(-0.052f, 0.004f));
            s.Profile(0.0215f, 0.003f, Blued, new(-0.054f, 0.012f), new(-0.011f, 0.010f), new(-0.032f, -0.084f), new(-0.074f, -0.076f));
            // The walnut is wider than the metal behind it, 0.0290 against 0.0215, but has a
            // smaller outline. It stands out 0.00375 on either side and leaves the metal showing
            // in front and behind.
            s.Profile(0.0290f, 0.004f, Walnut, new(-0.050f, 0f), new(-0.017f, -0.001f), new(-0.035f, -0.077f), new(-0.068f, -0.070f));
            s.Profile(0.0180f, 0.003f, Blued, new(-0.050f, 0.019f), new(-0.070f, 0.013f), new(-0.066f, 0.007f), new(-0.052f, 0f));
            s.Band(0.0095f, 0.0034f, Worn(Blued), new(0.046f, 0.004f), new(0.045f, -0.016f), new(0.037f, -0.0255f),
                new(0.008f, -0.0265f), new(-0.012f, -0.018f));
            s.Block(new(-0.0118f, 0.012f, 0.006f), new(0.0020f, 0.004f, 0.022f), Worn(Steel));
            s.Block(new(-0.0118f, 0.010f, -0.036f), new(0.0026f, 0.005f, 0.010f), Worn(Steel));
        });
        AddPart("slide", new(0f, 0.033f, 0f), BuildSlide);
        AddPart("hammer", new(0f, 0.026f, -0.058f), p => p.Profile(0.0070f, 0.001f, Blued, new(-0.060f, 0.022f), new(-0.058f, 0.034f),
            new(-0.066f, 0.042f), new(-0.072f, 0.040f), new(-0.066f, 0.030f), new(-0.066f, 0.022f)));
        AddPart("trigger", new(0f, 0.003f, 0.022f), p => p.Profile(0.0066f, 0.001f, Steel, new(0.016f, 0.005f), new(0.026f, 0.005f),
            new(0.0225f, -0.009f), new(0.0265f, -0.019f), new(0.0215f, -0.0195f), new(0.0165f, -0.008f)));
        AddPart("magazine", new(0f, -0.04f, -0.043f), p =>
        {
            p.Profile(0.0165f, 0.0015f, Steel, new(-0.046f, 0.003f), new(-0.018f, 0.001f), new(-0.0375f, -0.086f), new(-0.066f, -0.080f));
            p.Profile(0.0235f, 0.0015f, Black, new(-0.0755f, -0.0775f), new(-0.0315f, -0.0865f), new(-0.0300f, -0.0915f),
                new(-0.0755f, -0.0840f));
        });
        // The round is made at the origin, tilted by 0.10 radians, which lowers its front, and
        // only then moved to the magazine's mouth. With the two matrices swapped the shift would
        // be turned as well, and its height would become about 0.0080 instead of 0.0035.
        AddPart("magazineRound", new(0f, -0.04f, -0.043f), p =>
            p.Within(Matrix4x4.CreateRotationX(0.10f) * Matrix4x4.CreateTranslation(0f, 0.0035f, -0.0455f),
                () => p.Round(default, 0.0048f, 0.026f)), "magazine");

        // The first solid stands for the grip: 0.0145 is half the walnut's 0.0290, and 13.6 is
        // close to its rake, 0.018 back over 0.076 down. The second covers the slide's length,
        // 0.02 ± 0.085.
        RightHold = new Hold
        {
            Middle = new(0f, -0.037f, -0.043f), Fingers = new(-0.22f, -0.23f, 0.95f), Palm = new(-0.95f, 0f, -0.20f),
            Depth = 0.0315f, Along = 0.066f, ThumbTip = new(-0.0205f, 0.004f, -0.020f), ThumbPole = new(-0.5f, 1f, -0.1f),
            ThumbWay = new(-1f, 0.05f, 0.12f), IndexTip = new(0.001f, -0.008f, 0.0300f), Fan = 0.5f,
            Solids =
            [
                new(new(0f, -0.034f, -0.043f), new(0.0145f, 0.055f, 0.0215f), 0.008f, 13.6f),
                new(new(0f, 0.020f, 0.02f), new(0.0125f, 0.018f, 0.085f), 0.003f),
            ],
        };
        // This solid is 0.027 to a side where the grip is 0.0145, because the left hand closes
        // over the right one's fingers and not over the walnut.
        LeftHold = new Hold
        {
            Side = -1f, Middle = new(-0.002f, -0.046f, -0.032f), Fingers = new(0.45f, -0.14f, 0.88f), Palm = new(0.90f, 0f, -0.42f),
            Depth = 0.041f, Along = 0.060f, ThumbTip = new(-0.024f, -0.002f, 0.044f), ThumbPole = new(-0.7f, 1f, 0f), Fan = 1f,
            Solids = [new(new(0f, -0.042f, -0.031f), new(0.027f, 0.048f, 0.036f), 0.016f, 10f)],
        };

        // The left hand holds the magazine by its foot: fingers in front, thumb behind, the palm below.
        Carry = new Hold
        {
            Side = -1f, Middle = new(0f, -0.080f, -0.050f), Fingers = new(0.62f, 0.55f, 0.45f), Palm = new(0.55f, 0.62f, -0.35f),
            Depth = 0.026f, Along = 0.084f, ThumbTip = new(-0.012f, -0.058f, -0.062f), ThumbPole = new(-1f, 0f, -0.4f),
            Solids = [new(new(0f, -0.066f, -0.049f), new(0.011f, 0.045f, 0.018f), 0.006f, 13.6f)],
        };
        Ready = Spot.Eye(0.092f, -0.112f, 0.43f, -1f, -3.5f, 2f);
        // Front blade and rear posts both end at 0.0529, and the eye looks 0.0003 above them.
        // Raise one sight alone and the line of aim tilts.
        Sight = new(0f, 0.0532f, -0.047f);
        Relief = 0.36f;
        Recoil = new Recoil { Back = 0.030f, Lift = 9f, Aside = 0.8f, Roll = 2.2f, Attack = 0.034f, Pivot = new(0.03f, -0.05f, -0.11f) };
        Mark("muzzle", new(0f, 0.0335f, 0.108f));
        Mark("port", new(0.014f, 0.042f, 0.020f));
        Mark("silencer", new(0f, 0.0335f, 0.108f), "weapon", "Weapons/Attachments/Silencer");
        // The height fits a place measured from the slide's own point: 0.033 + 0.0125 = 0.0455,
        // just under the slide's top at 0.0458.
        Mark("reflex", new(0f, 0.0125f, -0.022f), "slide", "Weapons/Attachments/ReflexSight");
    }

    private static void BuildSlide(Shape p)
    {
        p.Profile(0.0255f, 0.0036f, Blued, new(-0.060f, 0.0195f), new(-0.061f, 0.041f), new(-0.057f, 0.0458f), new(0.099f, 0.0458f),
            new(0.104f, 0.041f), new(0.104f, 0.0195f));
        // Each rib goes right through the slide and stands out 0.00035 on both sides, so one block
        // marks left and right. A step of 0.0048 leaves 0.0030 between ribs.
        for (int i = 0; i < 7; i++)
        {
            p.Block(new(0f, 0.0315f, -0.053f + (i * 0.0048f)), new(0.0262f, 0.0165f, 0.0018f), Black);
        }

        p.Block(new(0.0065f, 0.0430f, 0.020f), new(0.0130f, 0.0066f, 0.032f), Steel);
        p.Block(new(0.0065f, 0.0432f, 0.0035f), new(0.0134f, 0.0068f, 0.0018f), Black);
        p.Pipe(0f, 0.0335f, 0.095f, 0.1075f, 0.0068f, Steel);
        p.Block(new(0f, 0.0468f, -0.047f), new(0.0205f, 0.0030f, 0.011f), Black);
        foreach (float x in new[] { -0.0065f, 0.0065f })
        {
            p.Block(new(x, 0.0505f, -0.047f), new(0.0070f, 0.0048f, 0.0085f), Black);
            p.Block(new(x, 0.0508f, -0.0514f), new(0.0024f, 0.0024f, 0.0006f), Paint);
        }

        p.Block(new(0f, 0.0492f, 0.092f), new(0.0036f, 0.0074f, 0.0080f), Black);
        p.Block(new(0f, 0.0508f, 0.0877f), new(0.0026f, 0.0028f, 0.0006f), Orange);
    }
}
