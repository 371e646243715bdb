/*
 * Builds the hat a person's look asks for, with a feather and goggles if worn, as geometry added
 * to the figure. Add picks a recipe by Look.Hat: hoods and headscarves take their shell from
 * PersonHair, while the other hats stack rings through AddRings or AddCrown and fit brims, visors
 * and plates to them. Heights of rings and plates count from Band. Nearly all of it carries the
 * weight in _head, so it moves stiffly with the head. Ring tints and brim heights draw from
 * figure.Dice in the order of the calls.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Hats are rings round a band above the brows; hoods and scarves are shells like hair.</summary>
internal sealed class PersonHats(Figure figure, PersonHead head, PersonHair hair)
{
    /// <summary>
    /// Shared by bands and rims, because AddBrim bridges the two point by point.
    /// </summary>
    private const int Sides = 10;

    /// <summary>The height of the band.</summary>
    private const float Band = PersonHead.EyeLine + 0.05f;

    /// <summary>Hats are written for a smaller head.</summary>
    private const float Size = 1.075f;

    /// <summary>
    /// Read from figure.Head once, on construction, so the figure must have its head by then. Look
    /// is read afresh at each use.
    /// </summary>
    private readonly SkinWeight _head = SkinWeight.Of(figure.Head);

    private PersonLook Look => figure.Look;

    /// <summary>
    /// Hat.None has no case and so adds no hat, but the feather and goggles after the switch don't
    /// depend on one.
    /// </summary>
    public void Add()
    {
        switch (Look.Hat)
        {
            case Hat.Brim:
                // The brim grows from row 0 of the leather band, so the rings must be listed from
                // the bottom up.
                AddBrim(AddRings(Look.Leather, (0f, 0.121f, 0.134f), (0.026f, 0.119f, 0.132f))[0], 0.235f, 0.035f, 0.018f);
                // The cloth starts at 0.026, where the leather ends, and is 0.002 narrower, as if
                // tucked in. AddCrown isn't used because it would raise the top: the last ring
                // lies 0.135 * 1.075 = 0.145 over the band, the closing point only 0.105, so the
                // middle sinks by 0.04.
                SkinPoint[][] crown = AddRings(Look.HatCloth, (0.026f, 0.117f, 0.13f), (0.092f, 0.104f, 0.118f),
                    (0.135f, 0.07f, 0.10f));

                // Dented on top.
                figure.Shape.Close(crown[^1], new Vector3(0f, Band + 0.105f, -0.005f), _head, Look.HatCloth, 0.85f);
                break;
            case Hat.Ranger:
                AddBrim(AddRings(Look.Leather, (0f, 0.121f, 0.134f), (0.022f, 0.119f, 0.132f))[0], 0.235f, 0.01f, 0.014f);
                AddCrown(Look.HatCloth, (0.022f, 0.117f, 0.13f), (0.085f, 0.106f, 0.118f), (0.128f, 0.066f, 0.076f),
                    (0.146f, 0.026f, 0.03f));
                AddPlate(new Vector3(0f, 0.045f, 0.118f), new Vector3(0.036f, 0.036f, 0.012f), PersonTones.Brass, 0.6f);
                break;
            case Hat.Knitted:
                // The turned-up edge bulges to 0.132 and comes back to 0.119 at height 0.046. The
                // crown starts slightly lower, at 0.044 and with the same width, so no gap opens
                // between them.
                AddRings(Look.Trim, (-0.012f, 0.117f, 0.13f), (0.002f, 0.132f, 0.146f), (0.034f, 0.131f, 0.145f),
                    (0.046f, 0.119f, 0.132f));
                AddCrown(Look.HatCloth, (0.044f, 0.119f, 0.132f), (0.095f, 0.104f, 0.116f), (0.135f, 0.058f, 0.066f));
                if (Look.Has(Wear.Bobble))
                {
                    // The crown's tip is at 0.135 * 1.075 + 0.006 = 0.151 over the band; the
                    // bobble's middle is just above it and has to move with it.
                    figure.Lump(new Vector3(0f, Band + 0.165f, -0.026f), new Vector3(0.042f, 0.04f, 0.042f), Look.Scarf, _head);
                }

                break;
            case Hat.FlatCap:
                AddCrown(Look.HatCloth, (-0.004f, 0.119f, 0.132f), (0.04f, 0.136f, 0.156f), (0.078f, 0.105f, 0.13f));
                AddVisor(0.062f, 0.075f);
                break;
            case Hat.Peaked:
                AddRings(Look.Trim, (0f, 0.12f, 0.133f), (0.03f, 0.12f, 0.133f));
                AddCrown(Look.HatCloth, (0.03f, 0.12f, 0.133f), (0.075f, 0.142f, 0.158f), (0.094f, 0.10f, 0.115f));
                AddVisor(0.06f, 0.08f);
                AddPlate(new Vector3(0f, 0.035f, 0.128f), new Vector3(0.034f, 0.034f, 0.012f), PersonTones.Brass, 0.6f);
                break;
            case Hat.EarFlaps:
                AddCrown(Look.HatCloth, (0.05f, 0.125f, 0.138f), (0.11f, 0.112f, 0.122f), (0.142f, 0.06f, 0.068f));
                // The fur reaches from under the band to 0.074 and is wider than the crown, so it
                // covers the crown's open lower edge at 0.05.
                AddRings(Look.Fur, (-0.004f, 0.12f, 0.134f), (0.004f, 0.142f, 0.156f), (0.056f, 0.145f, 0.158f),
                    (0.074f, 0.118f, 0.13f));
                foreach (float x in new[] { -1f, 1f })
                {
                    figure.Shape.Block(
                        new Vector3(x * 0.126f, Band - 0.062f, -0.022f), new Vector3(0.034f, 0.145f, 0.105f), _head, Look.Fur,
                        1.25f, Turn.Z(x * 5f));
                }

                break;
            case Hat.Miner:
                // There is no separate band here: the brim grows from the crown's own lowest ring.
                AddBrim(
                    AddCrown(Look.HatCloth, (0.004f, 0.127f, 0.14f), (0.055f, 0.122f, 0.135f), (0.105f, 0.09f, 0.10f),
                    (0.13f, 0.04f, 0.05f))[0],
                    0.165f, 0.002f, 0.006f);
                AddPlate(new Vector3(0f, 0.052f, 0.135f), new Vector3(0.054f, 0.05f, 0.04f), PersonTones.Metal);
                AddPlate(new Vector3(0f, 0.052f, 0.158f), new Vector3(0.038f, 0.036f, 0.008f), PersonTones.White);
                break;
            case Hat.Bandana:
                AddRings(Look.Scarf, (0.004f, 0.121f, 0.134f), (0.024f, 0.127f, 0.14f), (0.046f, 0.119f, 0.132f));
                break;
            case Hat.Headscarf:
                hair.AddShell(new float[7], [1.45f, 1.65f, 2.6f, 5.3f, 7f, 9f, 9.4f], 1.3f, 0.16f, 3, Look.HatCloth, true);
                figure.Lump(new Vector3(0f, PersonHead.EyeLine - 0.075f, -0.115f), new Vector3(0.034f, 0.03f, 0.03f),
                    Look.HatCloth, _head, 5);
                // The hanging end shares its weight between head and neck, so it follows a turn of
                // the head only in part.
                figure.Shape.Block(
                    new Vector3(0.02f, PersonHead.EyeLine - 0.14f, -0.12f), new Vector3(0.05f, 0.12f, 0.014f),
                    SkinWeight.Of(figure.Head, 0.5f, figure.Neck), Look.HatCloth, 0.5f, Turn.Z(12f));
                break;
            case Hat.Hood:
                hair.AddShell(new float[7], [1.3f, 1.55f, 2.5f, 6.2f, 9f, 10f, 10f], 2.3f, 0.12f, 4, Look.Cloth, true, 0f, 0.02f);
                break;
        }

        if (Look.Has(Wear.Feather))
        {
            figure.Shape.Block(
                new Vector3(0.125f, Band + 0.085f, -0.05f), new Vector3(0.01f, 0.19f, 0.05f), _head, Look.Scarf, 0.35f,
                Turn.Y(-40f) * Turn.X(-28f) * Turn.Z(-10f));
        }

        if (Look.Has(Wear.Goggles))
        {
            AddGoggles();
        }
    }

    /// <summary>Rings by their height over the band, half width and half depth.</summary>
    private SkinPoint[][] AddRings(Vector3 color, params ReadOnlySpan<(float Up, float X, float Z)> rings)
    {
        var rows = new SkinPoint[rings.Length][];
        for (int i = 0; i < rings.Length; i++)
        {
            (float up, float x, float z) = rings[i];
            // Height and radii are scaled by Size, the -0.012 is not. A ring written at 0.135 ends
            // up at 1.682 + 0.145 = 1.827.
            SkinPoint[] ring = SkinPoint.Ring(Band + (up * Size), x * Size, z * Size, -0.012f, Sides, _ => _head);
            // One draw for each point gives a grey factor that makes the cloth uneven. Another
            // ring therefore uses up more draws.
            rows[i] = Array.ConvertAll(ring, point => point with { Tint = new Vector3(figure.Dice.Range(0.92f, 1.05f)) });
        }

        figure.Join(rows, color, isClosed: true);
        return rows;
    }

    /// <summary>
    /// Needs at least one ring, as the last one is capped. The tip lies 0.006 over that ring,
    /// unscaled, and at the same -0.012 the rings use.
    /// </summary>
    private SkinPoint[][] AddCrown(Vector3 color, params ReadOnlySpan<(float Up, float X, float Z)> rings)
    {
        SkinPoint[][] rows = AddRings(color, rings);
        figure.Shape.Close(rows[^1], new Vector3(0f, Band + (rings[^1].Up * Size) + 0.006f, -0.012f), _head, color);
        return rows;
    }

    /// <summary>Its rim rises at the sides and falls in front and behind.</summary>
    private void AddBrim(SkinPoint[] band, float width, float curl, float droop)
    {
        // Made with the same count and offset as the band, so that equal indices face each other
        // in Bridge.
        SkinPoint[] rim = SkinPoint.Ring(Band, width * 0.93f, width, -0.012f, Sides, _ => _head);
        for (int i = 0; i < rim.Length; i++)
        {
            // Runs from 0 in the middle of front and back to at most 0.93 at the sides, as the
            // half width is width * 0.93.
            float side = MathF.Abs(rim[i].At.X) / width;
            // With Hat.Brim's curl of 0.035 and droop of 0.018, side 0 gives -0.018 and side 0.93
            // gives 0.028 - 0.002 = 0.026. The cube keeps the rise close to the sides; the dice
            // only roughen the edge.
            float up = (curl * side * side * side) - (droop * (1f - (side * side))) + (0.008f * (figure.Dice.Next() - 0.5f));
            rim[i] = rim[i] with { At = rim[i].At + new Vector3(0f, up, 0f) };
        }

        figure.Shape.Bridge(band, rim, Look.HatCloth);
    }

    private void AddVisor(float ahead, float half)
    {
        // Metres become the head's units here, as Pin expects. For 0.062 and 0.075, z is 11 + 5.4
        // = 16.4 and x is 6.6 * 0.7 = 4.6.
        float z = 11f + (ahead / PersonHead.Unit), x = half / PersonHead.Unit * 0.7f;
        // Both rows run from negative to positive x, with four points each. The outer one lies 0.6
        // to 1.1 units lower, which slopes the visor down.
        figure.Shape.Strip(
            [head.Pin(-9.4f, 3.9f, 7f, _head), head.Pin(-4.5f, 4.5f, 11f, _head), head.Pin(4.5f, 4.5f, 11f, _head),
            head.Pin(9.4f, 3.9f, 7f, _head)],
            [head.Pin(-9f, 3.3f, 9f, _head), head.Pin(-x, 3.4f, z, _head), head.Pin(x, 3.4f, z, _head),
            head.Pin(9f, 3.3f, 9f, _head)],
            Look.Trim, 0.85f);
    }

    /// <summary>
    /// The offset is in plain metres and isn't multiplied by Size, unlike the rings, so a plate
    /// must be shifted separately when the rings under it change.
    /// </summary>
    private void AddPlate(Vector3 fromBand, Vector3 size, Vector3 color, float taper = 1f)
    {
        figure.Shape.Block(fromBand + new Vector3(0f, Band, 0f), size, _head, color, taper);
    }

    private void AddGoggles()
    {
        AddRings(Look.Leather, (0.006f, 0.124f, 0.137f), (0.03f, 0.124f, 0.137f));
        foreach (float x in new[] { -1f, 1f })
        {
            // The tube ends at front and the brass plate sits on that same point, so moving front
            // keeps them together.
            Vector3 at = new(x * 0.04f, Band + 0.02f, 0.125f), front = at + new Vector3(x * 0.004f, 0.004f, 0.026f);
            figure.Shape.Limb(PersonTones.Metal, 6, Vector3.UnitX, (at, 0.036f, 0.03f, _head), (front, 0.03f, 0.026f, _head));
            figure.Shape.Block(front, new Vector3(0.036f, 0.03f, 0.006f), _head, PersonTones.Brass);
        }
    }
}
