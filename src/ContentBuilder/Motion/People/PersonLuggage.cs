/*
 * Builds what a person carries on the back as parts of figure.Shape. Add reads the flags of the
 * look and starts each load at a point that GetBack finds on the skin behind the trunk. From there
 * the other methods work with offsets in metres, where +X is the person's right and −Z points away
 * from the back. Nothing is returned: colours come from the look or from PersonTones, and the skin
 * weights bind each part to the trunk bones.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What people carry on their backs.</summary>
internal sealed class PersonLuggage(Figure figure)
{
    /// <summary>
    /// For stiff things that must not bend: rifle, quiver and a blanket without a pack follow the
    /// chest alone.
    /// </summary>
    private readonly SkinWeight _chest = SkinWeight.Of(figure.Chest);
    /// <summary>
    /// The pack and what is tied to it share their weight between chest and spine, so that they
    /// give a little when the trunk bends.
    /// </summary>
    private readonly SkinWeight _back = SkinWeight.Of(figure.Chest, 0.85f, figure.Spine);

    private PersonLook Look => figure.Look;

    public void Add()
    {
        // Has is true if any one of the bits is set, so either pack will do. A pack brings its own
        // rolled blanket, which is why Wear.Blanket counts only without one.
        if (Look.Has(Wear.Pack | Wear.BigPack))
        {
            AddPack(Look.Has(Wear.BigPack) ? 1.3f : 1f);
        }
        else if (Look.Has(Wear.Blanket))
        {
            AddRoll(GetBack(1.30f, 0.075f), 0.22f, 0.07f, Look.Blanket, _chest);
        }

        if (Look.Has(Wear.Rifle))
        {
            // The sack's middle lies 0.11 m out and its widest ring reaches 0.21 * 0.6 * 1.02 =
            // 0.13 m further, to about 0.24 m. At 0.30 m the rifle therefore hangs behind it.
            AddRifle(GetBack(1.25f, Look.Has(Wear.Pack) ? 0.30f : 0.05f), Turn.Z(24f));
        }

        if (Look.Has(Wear.Quiver))
        {
            AddQuiver(GetBack(1.20f, 0.05f), Turn.Z(-30f));
        }
    }

    /// <summary>
    /// Distances count from the outside of the clothes, as figure.Thickness is added to them; 180
    /// degrees is straight behind.
    /// </summary>
    private Vector3 GetBack(float y, float outwards) => figure.GetSkin(y, 180f, figure.Thickness + outwards);

    private void AddPack(float size)
    {
        Vector3 at = GetBack(1.24f, 0.11f * size);
        AddSack(at, new Vector3(0.36f, 0.46f, 0.21f) * size);
        figure.Shape.Block(
            at + new Vector3(0f, 0.18f * size, -0.012f), new Vector3(0.375f, 0.12f, 0.235f) * size, _back, Look.Leather, 0.86f,
            null, 0.96f);
        figure.Shape.Block(at + new Vector3(0f, -0.1f, -0.125f) * size, new Vector3(0.23f, 0.17f, 0.07f) * size, _back,
            Look.Pack, 0.9f, null, 0.9f);
        foreach (float x in new[] { -1f, 1f })
        {
            // The straps follow the body and so are not scaled by size. Each pair is a height and
            // an angle, mirrored by x: from the flank at 100 degrees up the front at 36, over the
            // shoulder and down to 160 behind.
            figure.Strap(
                Look.Leather, 0.042f, figure.Thickness + 0.008f, (1.05f, x * 100f), (1.12f, x * 62f), (1.26f, x * 36f),
                (1.37f, x * 36f),
                (1.435f, x * 62f), (1.42f, x * 130f), (1.38f, x * 160f));
            figure.Shape.Block(at + new Vector3(x * 0.2f, -0.06f, 0f) * size, new Vector3(0.06f, 0.2f, 0.14f) * size, _back,
                Look.Pack, 0.85f, null, 0.88f);
        }

        AddRoll(at + new Vector3(0f, 0.29f * size, 0f), 0.27f * size, 0.075f * size, Look.Blanket, _back);
        if (Look.Has(Wear.Pans))
        {
            // These offsets are fixed. On a pack of size 1.3 the first roll is centred at 0.377 m
            // with its top at 0.4745 m, so this one, which begins at 0.385 m, sinks slightly into
            // it.
            AddRoll(at + new Vector3(0.02f, 0.47f, 0.01f), 0.24f, 0.085f, Look.Scarf, _back);
            AddPans(at + new Vector3(0.29f, -0.02f, -0.03f), at + new Vector3(-0.30f, -0.07f, 0f));
        }
    }

    private void AddSack(Vector3 at, Vector3 size)
    {
        SkinPoint[]? former = null;
        // Heights and widths as shares of the size, from the bottom up. The order matters, as each
        // ring is joined to the one before; for a height of 0.46 m they lie at −0.23, −0.175,
        // 0.046 and 0.212 m.
        foreach ((float up, float width) in new[] { (-0.5f, 0.78f), (-0.38f, 1f), (0.1f, 1.02f), (0.46f, 0.86f) })
        {
            SkinPoint[] ring = SkinPoint.Ring(
                at + new Vector3(0f, up * size.Y, 0f), new Vector3(size.X * 0.56f * width, 0f, 0f),
                new Vector3(0f, 0f, size.Z * 0.6f * width), 8, _ => _back);
            if (former is null)
            {
                // Only the lowest ring has none before it, so it is closed with a point slightly
                // below itself, at −0.52 against −0.5 of the height.
                figure.Shape.Close(ring, at - new Vector3(0f, size.Y * 0.52f, 0f), _back, Look.Pack, 0.8f);
            }
            else
            {
                figure.Shape.Bridge(former, ring, Look.Pack);
            }

            former = ring;
        }

        figure.Shape.Close(former!, at + new Vector3(0f, size.Y * 0.5f, 0f), _back, Look.Pack);
    }

    /// <summary>A rolled blanket with two straps round it.</summary>
    private void AddRoll(Vector3 at, float half, float radius, Vector3 color, SkinWeight weight)
    {
        var along = new Vector3(half, 0f, 0f);
        figure.Shape.Limb(color, 7, Vector3.UnitY, (at - along, radius, radius, weight),
            (at + along, radius * 0.97f, radius * 0.97f, weight));
        foreach (float x in new[] { -0.55f, 0.55f })
        {
            // The strap is 7% wider than the roll, so that it lies on top of the cloth and not in
            // the same surface.
            SkinPoint[] Ring(float beside) => SkinPoint.Ring(
                at + (along * x) + new Vector3(beside, 0f, 0f), new Vector3(0f, radius * 1.07f, 0f),
                new Vector3(0f, 0f, radius * 1.07f), 7, _ => weight);
            figure.Shape.Bridge(Ring(-0.014f), Ring(0.014f), Look.Leather);
        }
    }

    private void AddPans(Vector3 pan, Vector3 pot)
    {
        figure.Shape.Limb(PersonTones.Sole, 8, Vector3.UnitY, (pan, 0.10f, 0.10f, _back),
            (pan + new Vector3(0.025f, 0f, 0f), 0.115f, 0.115f, _back));
        figure.Shape.Block(pan + new Vector3(0.01f, 0.18f, 0f), new Vector3(0.014f, 0.17f, 0.026f), _back, PersonTones.Wood);
        figure.Shape.Limb(
            PersonTones.Metal, 7, Vector3.UnitX, (pot - new Vector3(0f, 0.07f, 0f), 0.055f, 0.055f, _back),
            (pot + new Vector3(0f, 0.05f, 0f), 0.07f, 0.07f, _back));
        figure.Shape.Block(pot + new Vector3(0f, 0.075f, 0f), new Vector3(0.11f, 0.05f, 0.01f), _back, PersonTones.Brass, 0.5f);
    }

    private void AddRifle(Vector3 at, Quaternion slung)
    {
        Piece(new(0f, -0.33f, 0f), new(0.045f, 0.3f, 0.12f), PersonTones.Wood, 0.6f);
        Piece(new(0f, -0.05f, 0f), new(0.042f, 0.34f, 0.055f), PersonTones.Wood);
        Piece(new(0f, 0.32f, 0.012f), new(0.026f, 0.62f, 0.026f), PersonTones.Sole, 0.8f);
        Piece(new(0f, -0.05f, 0.045f), new(0.03f, 0.22f, 0.03f), PersonTones.Metal);

        void Piece(Vector3 place, Vector3 size, Vector3 color, float taper = 1f)
        {
            // The same turn moves the piece's place and tilts the piece itself; with only one of
            // them the rifle would fall apart. Along Y the pieces overlap: the stock ends at −0.18
            // and the next begins at −0.22.
            figure.Shape.Block(at + Vector3.Transform(place, slung), size, _chest, color, taper, slung);
        }
    }

    private void AddQuiver(Vector3 at, Quaternion slung)
    {
        figure.Shape.Block(at, new Vector3(0.10f, 0.5f, 0.09f), _chest, Look.Leather, 1.15f, slung);
        for (int i = 0; i < 3; i++)
        {
            // Gives places of −0.026, 0 and 0.026 m across and 0.28, 0.295 and 0.31 m up. The
            // quiver ends at 0.25 m, so the feathers, 0.07 m long, just dip into it.
            Vector3 feather = at + Vector3.Transform(new Vector3((i - 1) * 0.026f, 0.28f + (0.015f * i), 0f), slung);
            figure.Shape.Block(feather, new Vector3(0.014f, 0.07f, 0.026f), _chest, i == 1 ? Look.Scarf : Look.Blanket, 1f,
                slung);
        }
    }
}
