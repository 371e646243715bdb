/*
 * Builds one prop, a gun on a three-legged stand, as a chain of three parts: the stand holds the
 * head and the head holds the gun, so a turn of the head carries the gun along. MakeAll joins the
 * shapes that Stand, Head and Gun each draw about their own origin. Two shared heights make them
 * meet, and each shape takes its sky bake by itself, before the joining.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A gun that stands guard by itself: a stand, a head that turns on it, and the gun that nods in the head.</summary>
internal sealed class GuardGuns : PropFamily
{
    /// <summary>
    /// Used twice: the stand's top ring ends here and the head's origin sits here, so one change
    /// moves both and opens no gap.
    /// </summary>
    private const float HeadHeight = 0.98f;
    /// <summary>
    /// Measured from the head's origin, which puts the pivot 0.98 + 0.22 = 1.20 m above the ground.
    /// Head draws its pivot pins at the same height.
    /// </summary>
    private const float PivotHeight = 0.22f;

    private static readonly SkyRays s_light = new() { Count = 32, Reach = 1f, Ground = 0f, Least = 0.35f };

    private static Vector3 Paint => Tones.Hex(0x5F6650);

    protected override Part[] MakeAll()
    {
        var gun = new Part("Gun", Gun()) { Position = new Vector3(0f, PivotHeight, 0f), IsStatic = false };
        var head = new Part("Head", Head()) { Position = new Vector3(0f, HeadHeight, 0f), IsStatic = false };
        return [new Part("GuardGun", Stand()).SolidPillar(0.17f, 1.34f).With(head.With(gun))];
    }

    private static Shape Stand()
    {
        var shape = new Shape(210) { Variety = 0.05f, Material = "Metal" };
        shape.Tube(new(0f, 0.16f, 0f), new(0f, 0.93f, 0f), 0.07f, 0.06f, 8, Palette.Iron, true);
        shape.Tube(new(0f, 0.9f, 0f), new(0f, HeadHeight, 0f), 0.12f, 0.14f, 10, Palette.DarkIron, true, true);
        for (int i = 0; i < 3; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i * MathF.Tau / 3f) + 0.5f);
            Vector3 At(float away, float height) => new(cosine * away, height, sine * away);
            // Set anew on each pass, because the pass before ended on Cloth.
            shape.Material = "Metal";
            shape.Board(At(0.04f, 0.74f), At(0.6f, 0.05f), 0.05f, 0.035f, Palette.Rust);
            shape.Board(At(0.05f, 0.24f), At(0.36f, 0.34f), 0.03f, 0.025f, Palette.Iron);
            shape.Material = "Cloth";
            // This turn is in degrees, the leg's angle in radians: 0.5 rad is about 28.6°, so leg
            // 1 stands at 148.6° in both. Change one and the bags no longer lie square to their
            // legs.
            shape.Within(At(0.58f, 0f), -((i * 120f) + 28.6f), () =>
            {
                shape.Lump(new(0f, 0.07f, 0f), new(0.13f, 0.085f, 0.24f), 0.12f, Tones.Hex(0x7E7256), Tones.Hex(0xA3956F), 1);
                shape.Lump(new(0.03f, 0.19f, 0.02f), new(0.12f, 0.07f, 0.21f), 0.12f, Tones.Hex(0x857959), Tones.Hex(0xAC9E78), 1);
            });
        }

        shape.BakeSky(s_light);
        return shape;
    }

    /// <summary>A yoke behind two plates, between which the barrel looks out.</summary>
    private static Shape Head()
    {
        var shape = new Shape(211) { Variety = 0.04f, Material = "Metal" };
        shape.Tube(Vector3.Zero, new(0f, 0.05f, 0f), 0.17f, 0.16f, 10, Palette.Iron, true, true);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Block(new(side * 0.115f, 0.16f, 0f), new(0.03f, 0.24f, 0.13f), Palette.DarkIron, Sides.Bottom);
            shape.Tube(new(side * 0.1f, PivotHeight, 0f), new(side * 0.15f, PivotHeight, 0f), 0.045f, 0.04f, 8, Palette.Rust, true, true);
            shape.Board(new(side * 0.12f, 0.06f, 0.04f), new(side * 0.22f, 0.12f, 0.27f), 0.035f, 0.03f, Palette.Iron);
            // A plate 0.27 m wide, turned 24°, reaches about 0.123 m inward from 0.21, so the
            // inner edges stand near x = ±0.087 and leave the barrel a gap of some 0.17 m.
            shape.Within(new Vector3(side * 0.21f, 0.2f, 0.27f), side * 24f, () =>
            {
                shape.Block(Vector3.Zero, new(0.27f, 0.46f, 0.018f), Paint);
                shape.Block(new(0f, 0.17f, 0.01f), new(0.272f, 0.05f, 0.018f), Tones.Hex(0xC29A3E));
            });
        }

        shape.BakeSky(s_light);
        return shape;
    }

    /// <summary>About the pivot, its muzzle at 0.78 m.</summary>
    private static Shape Gun()
    {
        var shape = new Shape(212) { Variety = 0.04f, Material = "Metal" };
        shape.Block(new(0f, 0.01f, -0.06f), new(0.11f, 0.13f, 0.46f), Palette.DarkIron);
        shape.Block(new(0f, 0.085f, -0.04f), new(0.085f, 0.035f, 0.36f), Palette.Iron);
        shape.Tube(new(0f, 0.015f, 0.16f), new(0f, 0.015f, 0.5f), 0.04f, 0.036f, 8, Palette.Iron, false, true);
        // Open at both ends, since each is buried 0.02 m deep in the wider tube next to it.
        shape.Tube(new(0f, 0.015f, 0.48f), new(0f, 0.015f, 0.72f), 0.018f, 0.018f, 8, Palette.DarkIron);
        shape.Tube(new(0f, 0.015f, 0.7f), new(0f, 0.015f, 0.78f), 0.026f, 0.03f, 8, Palette.DarkIron, true, true);

        // Rounds, and the eye that looks over the plates.
        shape.Block(new(-0.17f, -0.03f, -0.08f), new(0.13f, 0.2f, 0.28f), Paint);
        shape.Board(new(-0.13f, 0.08f, -0.04f), new(-0.04f, 0.1f, -0.02f), 0.07f, 0.025f, Palette.Brass);
        shape.Block(new(0.02f, 0.14f, -0.02f), new(0.03f, 0.08f, 0.03f), Palette.Iron);
        shape.Tube(new(0.02f, 0.2f, -0.08f), new(0.02f, 0.2f, 0.09f), 0.048f, 0.055f, 8, Palette.DarkIron, true, true);
        // Baked before the glowing lens is added, so the lens takes no part in it.
        shape.BakeSky(s_light);
        shape.Material = "Glow";
        shape.Tube(new(0.02f, 0.2f, 0.088f), new(0.02f, 0.2f, 0.1f), 0.034f, 0.026f, 8, Palette.Ember, false, true);
        return shape;
    }
}
