/*
 * Describes a pistol for MagazinePistol: its shapes, the places of the hands, the poses, the
 * recoil and the marks. Describe is the one override, and it hands the drawing of the slide to
 * BuildSlide, which puts the barrel's end and the sights into the same part so that they move
 * together. Numbers in the two methods depend on each other: Sight must fit the sights drawn
 * there, and the marks must fit the muzzle and the port.
 */
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>A long flat slide on a broad frame of the colour of sand.</summary>
internal sealed class HeavyPistol : MagazinePistol
{
    protected override void Describe()
    {
        Build(s =>
        {
            s.Profile(0.0270f, 0.002f, Tan, new(-0.062f, 0.021f), new(0.118f, 0.021f), new(0.118f, 0.006f), new(0.052f, 0.002f),
                new(-0.010f, 0.002f), new(-0.056f, 0.004f));
            for (int i = 0; i < 3; i++)
            {
                // The blocks are 0.0005 wider than the frame, so 0.00025 stands out on both sides.
                // Flush faces would flicker.
                s.Block(new(0f, 0.0055f, 0.074f + (i * 0.013f)), new(0.0275f, 0.0030f, 0.0050f), Black);
            }

            s.Profile(0.0300f, 0.004f, Tan, new(-0.058f, 0.012f), new(-0.010f, 0.008f), new(-0.033f, -0.092f), new(-0.080f, -0.083f));
            for (int i = 0; i < 7; i++)
            {
                float y = -0.016f - (i * 0.0095f);
                // The ribs shift back by 0.24 for each unit down, to follow the lean of the grip:
                // the first lies at y -0.016, z -0.0498, the last at y -0.073, z -0.0635.
                s.Block(new(0f, y, -0.046f + (y * 0.24f)), new(0.0312f, 0.0036f, 0.0300f), Tan * 0.8f);
            }

            s.Profile(0.0210f, 0.003f, Tan, new(-0.056f, 0.021f), new(-0.078f, 0.015f), new(-0.072f, 0.006f), new(-0.056f, 0f));
            s.Band(0.0110f, 0.0038f, Worn(Tan), new(0.053f, 0.004f), new(0.053f, -0.017f), new(0.048f, -0.0275f), new(0.008f, -0.0285f),
                new(-0.012f, -0.019f));
            s.Block(new(-0.0140f, 0.0145f, 0.004f), new(0.0024f, 0.005f, 0.026f), Worn(Steel));
        });
        // The slide's point at y 0.035 matters to the reflex mark below, which is placed from it.
        AddPart("slide", new(0f, 0.035f, 0f), BuildSlide);
        AddPart("hammer", new(0f, 0.027f, -0.062f), p => p.Profile(0.0080f, 0.001f, Black, new(-0.064f, 0.023f), new(-0.062f, 0.036f),
            new(-0.070f, 0.045f), new(-0.077f, 0.042f), new(-0.070f, 0.031f), new(-0.070f, 0.023f)));
        AddPart("trigger", new(0f, 0.003f, 0.022f), p => p.Profile(0.0080f, 0.001f, Worn(Steel), new(0.016f, 0.005f), new(0.027f, 0.005f),
            new(0.0245f, -0.010f), new(0.0265f, -0.020f), new(0.0215f, -0.0205f), new(0.0175f, -0.009f)));
        AddPart("magazine", new(0f, -0.04f, -0.046f), p =>
        {
            p.Profile(0.0190f, 0.0015f, Steel, new(-0.049f, 0.003f), new(-0.018f, 0.001f), new(-0.0385f, -0.092f), new(-0.071f, -0.086f));
            p.Profile(0.0290f, 0.002f, Black, new(-0.0810f, -0.0840f), new(-0.0320f, -0.0935f), new(-0.0310f, -0.1000f),
                new(-0.0815f, -0.0920f));
        });
        AddPart("magazineRound", new(0f, -0.04f, -0.046f), p =>
            p.Within(Matrix4x4.CreateRotationX(0.10f) * Matrix4x4.CreateTranslation(0f, 0.0035f, -0.048f),
                () => p.Round(default, 0.0058f, 0.030f)), "magazine");

        // 13.6 degrees agrees with the slope of the ribs (its tangent is 0.242) and returns in the
        // solid of Carry. If the grip gets another lean, change them together. The with clause
        // replaces ThumbWay and keeps the rest of what Grip worked out.
        RightHold = Holds.Grip(
            new(0f, -0.040f, -0.045f), new(0.001f, -0.009f, 0.0310f), new(-0.0225f, 0.004f, -0.020f), 0.0155f, 13.6f)
            with { ThumbWay = new(-1f, 0.05f, 0.12f) };
        LeftHold = Holds.Second(new(-0.002f, -0.049f, -0.034f), new(-0.026f, -0.001f, 0.046f));
        Carry = new Hold
        {
            Side = -1f, Middle = new(0f, -0.087f, -0.053f), Fingers = new(0.62f, 0.55f, 0.45f), Palm = new(0.55f, 0.62f, -0.35f),
            Depth = 0.027f, Along = 0.084f, ThumbTip = new(-0.014f, -0.064f, -0.066f), ThumbPole = new(-1f, 0f, -0.4f),
            Solids = [new(new(0f, -0.072f, -0.052f), new(0.013f, 0.045f, 0.020f), 0.006f, 13.6f)],
        };
        Ready = Spot.Eye(0.094f, -0.118f, 0.42f, -1f, -3.5f, 2f);
        // The sights end at y 0.0550 + 0.0040 = 0.059, so the line of sight runs 0.0005 below
        // their tops, at the z of the rear pair.
        Sight = new(0f, 0.0585f, -0.050f);
        Relief = 0.36f;
        Travel = 0.040f;
        ReloadTime = 1.9f;
        AimedShare = 0.7f;
        Recoil = new Recoil { Back = 0.044f, Lift = 18f, Aside = 1.6f, Roll = 4.5f, Attack = 0.046f, Pivot = new(0.03f, -0.05f, -0.11f) };
        Mark("muzzle", new(0f, 0.0365f, 0.134f));
        Mark("port", new(0.015f, 0.046f, 0.022f));
        Mark("silencer", new(0f, 0.0365f, 0.134f), "weapon", "Weapons/Attachments/Silencer");
        // This height counts from the slide's point: 0.035 + 0.0155 = 0.0505, a hair below the
        // slide's top at 0.0510, so the sight has no gap under it. As a child of the slide it
        // moves with it.
        Mark("reflex", new(0f, 0.0155f, -0.024f), "slide", "Weapons/Attachments/ReflexSight");
    }

    private static void BuildSlide(Shape p)
    {
        p.Profile(0.0290f, 0.0030f, Black, new(-0.064f, 0.0215f), new(-0.066f, 0.0460f), new(-0.062f, 0.0510f), new(0.126f, 0.0510f),
            new(0.130f, 0.0470f), new(0.130f, 0.0215f));
        foreach (float z in new[] { -0.057f, 0.094f })
        {
            for (int i = 0; i < 5; i++)
            {
                // Grooves are made by adding ribs, not by cutting: five of 0.0024 at steps of
                // 0.0062 leave gaps of 0.0038. They stand 0.0004 out of both sides.
                p.Block(new(0f, 0.0350f, z + (i * 0.0062f)), new(0.0298f, 0.0200f, 0.0024f), Blued);
            }
        }

        // Set off to one side, so that it breaks through the slide's flank (0.01475 against
        // 0.0145) and top (0.0515 against 0.0510). The port mark lies at the same z.
        p.Block(new(0.0070f, 0.0482f, 0.022f), new(0.0155f, 0.0066f, 0.036f), Steel);
        // Reaches 0.0035 past the front of the slide at 0.130. The muzzle mark lies just beyond
        // its end.
        p.Pipe(0f, 0.0365f, 0.118f, 0.1335f, 0.0080f, Steel);
        foreach (float x in new[] { -0.0070f, 0.0070f })
        {
            // The inner edges lie at x = ±0.003, which leaves a notch of 0.006 for the front
            // sight, 0.004 wide.
            p.Block(new(x, 0.0550f, -0.050f), new(0.0080f, 0.0080f, 0.0095f), Blued);
            // The back of the block is at z -0.05475 and the dot reaches -0.0552, so it shows
            // towards the eye.
            p.Block(new(x, 0.0560f, -0.0549f), new(0.0026f, 0.0026f, 0.0006f), Orange);
        }

        p.Block(new(0f, 0.0550f, 0.116f), new(0.0040f, 0.0080f, 0.0090f), Blued);
        p.Block(new(0f, 0.0562f, 0.1113f), new(0.0028f, 0.0030f, 0.0006f), Orange);
    }
}
