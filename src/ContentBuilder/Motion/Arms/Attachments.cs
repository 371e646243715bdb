/*
 * Models a reflex sight, a scope, a silencer and a foregrip and writes them as four named nodes of
 * one file. Make passes each build method to its local Add, which builds the shape enlarged, bakes
 * its shading, shrinks it again and adds it to the shared ModelWriter. The file is written after
 * the last Add, so a new attachment must be added before that.
 */
using System;
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What can be fitted to weapons in hand. Sights stand on 0, silencers begin there, and grips hang from it. Templates in
/// "Weapons/Attachments" give them their item and what they do.
/// </summary>
internal sealed class Attachments : IContentMaker
{
    public void Make(ContentOutput output)
    {
        var file = new ModelWriter();
        Add("ReflexSight", ReflexSight);
        Add("Scope", Scope);
        Add("Silencer", Silencer);
        Add("Foregrip", Foregrip);
        output.Write("Models/Held/Attachments.glb", file.ToBytes());

        void Add(string name, Action<Shape> build)
        {
            var large = new Shape(name.Length) { Variety = 0.03f };
            large.Within(Matrix4x4.CreateScale(HeldWeapon.Size), () => build(large));
            // Baked while still enlarged, so Reach counts in enlarged units; the node then gets
            // the shape at 1 / HeldWeapon.Size, back at the measures written below.
            large.BakeSky(new SkyRays { Reach = 1f, Count = 32, Least = 0.35f });
            file.Add(new ModelNode(name, new Shape().Add(large, Matrix4x4.CreateScale(1f / HeldWeapon.Size))));
        }
    }

    /// <summary>One looks through an open frame, whose middle is 0.019 above the foot.</summary>
    private static void ReflexSight(Shape s)
    {
        s.Block(new(0f, 0.003f, -0.004f), new(0.022f, 0.006f, 0.044f), Black);
        s.Block(new(0f, 0.0075f, -0.018f), new(0.016f, 0.004f, 0.012f), Worn(Black));
        foreach (float x in new[] { -0.0125f, 0.0125f })
        {
            s.Block(new(x, 0.018f, 0.013f), new(0.0028f, 0.026f, 0.010f), Black);
        }

        // The bar's lower side is at 0.0309 and the strip below ends at 0.0074, which puts the
        // middle of the opening at 0.019. Moving either shifts the line of sight.
        s.Block(new(0f, 0.0322f, 0.013f), new(0.0278f, 0.0026f, 0.012f), Worn(Black));
        s.Block(new(0f, 0.0064f, 0.013f), new(0.0240f, 0.0020f, 0.010f), Black);
    }

    private static void Scope(Shape s)
    {
        const float Axis = 0.034f;
        s.Pipe(0f, Axis, -0.105f, -0.050f, 0.0185f, Black, 14);
        s.Bar(0f, Axis, -0.050f, 0.062f, 0.0135f, Black, 14);
        s.Pipe(0f, Axis, 0.062f, 0.125f, 0.0215f, Black, 14);
        s.Block(new(0f, Axis + 0.018f, 0f), new(0.014f, 0.012f, 0.016f), Worn(Black));
        s.Block(new(0.018f, Axis, 0f), new(0.012f, 0.014f, 0.016f), Worn(Black));
        foreach (float z in new[] { -0.034f, 0.038f })
        {
            // Reaches up to 0.024, past the tube's underside at 0.0205, so no gap shows between
            // mount and tube.
            s.Block(new(0f, 0.012f, z), new(0.014f, 0.024f, 0.014f), Steel);
            s.Block(new(0f, 0.0035f, z), new(0.024f, 0.007f, 0.018f), Steel);
        }
    }

    private static void Silencer(Shape s)
    {
        // Starts 0.012 behind the origin, so the collar wraps the end of the barrel.
        s.Bar(0f, 0f, -0.012f, 0.004f, 0.0125f, Steel, 12);
        s.Pipe(0f, 0f, 0.004f, 0.135f, 0.0158f, Black, 12);
        for (int i = 0; i < 3; i++)
        {
            s.Bar(0f, 0f, 0.020f + (i * 0.012f), 0.025f + (i * 0.012f), 0.0166f, Worn(Black), 12);
        }
    }

    private static void Foregrip(Shape s)
    {
        s.Block(new(0f, -0.004f, 0f), new(0.022f, 0.008f, 0.046f), Steel);
        // Begins 0.002 inside the plate above, which ends at -0.008, so the two join without a
        // gap.
        s.Profile(0.026f, 0.004f, Black, new(-0.014f, -0.006f), new(0.016f, -0.006f), new(0.010f, -0.082f), new(-0.018f, -0.082f));
    }
}
