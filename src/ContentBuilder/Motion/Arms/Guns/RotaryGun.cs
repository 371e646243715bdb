/*
 * Models a six-barrelled gun in code and gives MagazineGun the figures for holding, showing and
 * reloading it. Describe builds the still body through BuildBody, then adds barrels, slide,
 * trigger and magazine as parts with a point of their own, and last sets holds, spots, times and
 * marks. Body and parts are laid out in one space with z along the barrels, so a size changed in
 * one must still fit the others.
 */
using System;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Six barrels round an axle, a motor, and a sleeve behind which the other hand is safe from them: it was made to hang in a door.
/// The game turns the barrels.
/// </summary>
internal sealed class RotaryGun : MagazineGun
{
    /// <summary>
    /// Height of the line the barrels turn about. Collars, housing, sleeve, left hold and muzzle
    /// mark are reckoned from it, but the slide, top handle and magazine have heights of their own
    /// and do not follow.
    /// </summary>
    private const float Axle = 0.010f;

    protected override void Describe()
    {
        Build(BuildBody);
        AddPart("barrels", new(0f, Axle, 0.200f), p =>
        {
            // The barrels stand 60 degrees apart: i = 0 lies at x 0.0270 level with the axle, i =
            // 1 at x 0.0135 and 0.0234 above it. Six is even, so the two colours still alternate
            // where the ring closes.
            for (int i = 0; i < 6; i++)
            {
                (float sine, float cosine) = MathF.SinCos(i * MathF.Tau / 6f);
                p.Pipe(cosine * 0.0270f, Axle + (sine * 0.0270f), 0.180f, 0.620f, 0.0088f, i % 2 == 0 ? Steel : Blued, 8);
            }

            // The collars reach 0.0390, past the barrels' outer edge at 0.0270 + 0.0088 = 0.0358
            // but short of the sleeve's 0.0440, so the first can turn inside the sleeve.
            foreach (float z in new[] { 0.250f, 0.400f, 0.575f })
            {
                p.Bar(0f, Axle, z, z + 0.018f, 0.0390f, Black, 12);
            }

            p.Bar(0f, Axle, 0.180f, 0.600f, 0.0120f, Black, 8);
        });
        AddPart("slide", new(0f, 0.070f, 0.03f), p =>
        {
            p.Block(new(0f, 0.0660f, 0.030f), new(0.050f, 0.008f, 0.090f), Blued);
            for (int i = 0; i < 4; i++)
            {
                p.Block(new(0f, 0.0702f, i * 0.020f), new(0.0400f, 0.0026f, 0.0070f), Worn(Blued));
            }
        });
        AddPart("trigger", new(0f, 0.002f, 0.018f), p => p.Profile(0.0090f, 0.001f, Red, new(0.010f, 0.002f), new(0.022f, 0.002f),
            new(0.0190f, -0.016f), new(0.0130f, -0.016f)));
        AddPart("magazine", new(-0.070f, -0.02f, 0.080f), p =>
        {
            p.ProfileAt(-0.082f, 0.0800f, 0.005f, Olive, new(0.020f, -0.005f), new(0.170f, -0.005f), new(0.170f, -0.155f), new(0.020f, -0.155f));
            p.ProfileAt(-0.082f, 0.0830f, 0.003f, Olive * 0.85f, new(0.017f, -0.011f), new(0.173f, -0.011f), new(0.173f, -0.025f), new(0.017f, -0.025f));
            for (int i = 0; i < 4; i++)
            {
                p.Round(new(-0.050f + (i * 0.012f), 0.002f + (i * 0.003f), 0.070f), 0.0052f, 0.046f);
            }
        });

        RightHold = Holds.Grip(new(0f, -0.058f, -0.052f), new(0.001f, -0.012f, 0.0250f), new(0.0235f, -0.012f, -0.010f));
        // This follows the sleeve in BuildBody: 0.285 is about the middle of its 0.222 to 0.350,
        // and 0.0440 is its radius.
        LeftHold = Holds.Below(new(0f, Axle, 0.285f), new(0.0440f, 0.0440f, 0.060f));
        Carry = Holds.Carry(new(-0.095f, -0.110f, 0.095f), new(0.0250f, 0.050f, 0.060f), 0f);
        IsZoomable = false;
        Ready = Spot.Eye(0.135f, -0.190f, 0.36f, -2f, -5f, 3f);
        Running = Spot.Eye(0.140f, -0.240f, 0.38f, -12f, -30f, 14f);
        Lifted = Spot.Eye(0.130f, -0.100f, 0.400f, -8f, -20f, 16f);
        Well = new(-0.75f, -0.66f, 0f);
        Pause = 0.05f;
        Travel = 0f;
        ReloadTime = 4.6f;
        SlideSound = "ChargeRifle";
        Times = (1.15f, 0.85f, 0.30f);
        Recoil = new Recoil { Back = 0.010f, Lift = 0.5f, Aside = 0.5f, Roll = 0.6f, Attack = 0.014f, Pivot = new(0.02f, -0.03f, -0.20f) };
        Mark("muzzle", new(0f, Axle + 0.027f, 0.626f));
        Mark("port", new(0.044f, 0.000f, 0.110f));
    }

    private static void BuildBody(Shape s)
    {
        s.Bar(0f, Axle, 0.020f, 0.185f, 0.0480f, Blued, 12);
        s.Bar(0f, Axle, 0.168f, 0.190f, 0.0515f, Steel, 12);
        s.Bar(0f, Axle, 0.006f, 0.030f, 0.0515f, Steel, 12);
        s.Bar(0.040f, -0.012f, -0.075f, 0.060f, 0.0220f, Black, 10);
        s.Profile(0.0520f, 0.006f, Blued, new(-0.120f, 0.046f), new(0.020f, 0.050f), new(0.020f, -0.026f), new(-0.120f, -0.022f));
        s.Profile(0.0280f, 0.005f, Black, new(-0.062f, -0.016f), new(-0.018f, -0.020f), new(-0.044f, -0.112f), new(-0.086f, -0.104f));
        s.Band(0.0110f, 0.0036f, Worn(Blued), new(0.050f, -0.030f), new(0.046f, -0.046f), new(0.004f, -0.048f), new(-0.018f, -0.040f));
        s.Profile(0.0400f, 0.005f, Black, new(-0.118f, 0.040f), new(-0.118f, -0.016f), new(-0.150f, -0.030f), new(-0.160f, 0.050f));

        s.Bar(0f, 0.0860f, 0.050f, 0.150f, 0.0080f, Black, 8);
        foreach (float z in new[] { 0.054f, 0.144f })
        {
            s.Block(new(0f, 0.0700f, z), new(0.010f, 0.036f, 0.010f), Steel);
        }

        // The sleeve belongs to the body, not to the barrels, so it stays still under the left
        // hand while they turn.
        s.Bar(0f, Axle, 0.222f, 0.350f, 0.0440f, Olive, 12);
        foreach (float z in new[] { 0.218f, 0.346f })
        {
            s.Bar(0f, Axle, z, z + 0.008f, 0.0470f, Worn(Olive), 12);
        }
    }
}
