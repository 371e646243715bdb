/*
 * Dresses the trunk by wrapping bands of cloth around the figure, each band given by heights and
 * distances from the skin. Add is the way in: it covers the neck, then picks the layers by
 * Look.Coat. Coats worn open or partly covering get a shirt and trousers beneath them, and short
 * closed ones get a seat between the legs. Angles are in degrees around the body, with 0 in front.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What covers the trunk of a person.</summary>
internal sealed class PersonClothes(Figure figure)
{
    /// <summary>
    /// These five levels are shared by several closed coats, so changing one alters them together.
    /// Out is the distance from the skin.
    /// </summary>
    private static readonly (float Y, float Out) s_neck = (1.472f, 0.018f);
    private static readonly (float Y, float Out) s_shoulders = (1.41f, 0.018f);
    private static readonly (float Y, float Out) s_breast = (1.30f, 0.016f);
    private static readonly (float Y, float Out) s_ribs = (1.17f, 0.014f);
    private static readonly (float Y, float Out) s_waist = (1.0f, 0.012f);

    private PersonLook Look => figure.Look;

    public void Add()
    {
        // Comes before the choice, so a coat without a case of its own still leaves a neck.
        AddNeck();
        switch (Look.Coat)
        {
            case Coat.Jacket:
                // Wrap returns its rings in the order given, so with the lowest level first,
                // jacket[0] is the hem that AddSeat closes.
                SkinPoint[][] jacket = figure.Wrap(
                    Look.Cloth, 12, 0.007f, (0.80f, 0.03f), (0.88f, 0.02f), s_waist, s_ribs, s_breast, s_shoulders, s_neck);
                AddSeat(jacket[0], 0.83f);
                AddButtons(0.86f, 1.36f, 4);
                break;
            case Coat.Pullover:
                SkinPoint[][] pullover = figure.Wrap(
                    Look.Cloth, 12, 0.009f, (0.83f, 0.012f), (0.875f, 0.022f), (0.99f, 0.02f), s_ribs, s_breast, s_shoulders,
                    s_neck);
                // The band lies 0.004 further out than the pullover's hem, or the two surfaces
                // would fight.
                figure.Wrap(Look.Trim, 12, 0f, (0.82f, 0.016f), (0.868f, 0.026f));
                AddSeat(pullover[0], 0.82f);
                break;
            case Coat.Waistcoat:
                AddShirt();
                // From 15° to 345° leaves a gap of 30° in front through which the shirt shows. Its
                // distances must stay above the shirt's, 0.026 against 0.008 at height 1.17.
                figure.Wrap(
                    Look.Cloth, 11, 0.004f, 15f, 345f, (0.89f, 0.03f), (0.99f, 0.026f), (1.17f, 0.026f), (1.30f, 0.026f),
                    (1.385f, 0.022f));
                break;
            case Coat.Apron:
                AddShirt();
                AddApron();
                break;
            case Coat.Long:
                // Reaches down to 0.54, over the thighs, and gets no seat, as the dress below
                // does.
                figure.Wrap(
                    Look.Cloth, 12, 0.012f, (0.54f, 0.085f), (0.70f, 0.06f), (0.86f, 0.028f), s_waist, s_ribs, s_breast,
                    s_shoulders, s_neck);
                figure.Strap(Look.Trim, 0.035f, 0.019f, (1.43f, 0f), (1.2f, 0f), (1f, 0f), (0.86f, 0f));
                AddButtons(1.06f, 1.36f, 3);
                break;
            case Coat.Open:
                AddShirt();
                // The gap in front is 62° wide here, from 329° round to 31°.
                figure.Wrap(
                    Look.Cloth, 12, 0.013f, 31f, 329f, (0.54f, 0.095f), (0.70f, 0.07f), (0.86f, 0.044f), (1f, 0.03f),
                    (1.17f, 0.028f),
                    (1.30f, 0.026f), (1.41f, 0.024f), (1.472f, 0.024f));
                break;
            case Coat.Dress:
                figure.Wrap(
                    Look.Cloth, 12, 0.017f, (0.34f, 0.125f), (0.58f, 0.09f), (0.80f, 0.045f), (0.90f, 0.022f), s_waist, s_ribs,
                    s_breast,
                    s_shoulders, s_neck);
                figure.Strap(Look.Trim, 0.04f, 0.018f, (1.43f, 0f), (1.3f, 0f), (1.17f, 0f), (1.02f, 0f));
                AddButtons(1.07f, 1.38f, 4);
                break;
        }
    }

    private void AddNeck()
    {
        // Each end shares its weight between two bones, so the neck bends with chest and head
        // without a break.
        SkinPoint[] low = SkinPoint.Ring(1.42f, 0.066f, 0.07f, -0.008f, 8, _ => SkinWeight.Of(figure.Chest, 0.5f, figure.Neck));
        SkinPoint[] high = SkinPoint.Ring(1.53f, 0.058f, 0.062f, -0.004f, 8, _ => SkinWeight.Of(figure.Neck, 0.5f, figure.Head));
        figure.Shape.Bridge(low, high, Look.Skin, 0.95f);
    }

    private void AddShirt()
    {
        figure.Wrap(
            Look.Shirt, 10, 0.005f, (0.86f, 0.006f), (0.99f, 0.008f), (1.17f, 0.008f), (1.31f, 0.01f), (1.40f, 0.014f),
            (1.47f, 0.014f));
        // The trousers reach up to 0.94 under the shirt, whose hem is at 0.86, so no gap opens at
        // the waist.
        SkinPoint[][] trousers = figure.Wrap(Look.Trousers, 10, 0f, (0.80f, -0.006f), (0.94f, 0.004f));
        AddSeat(trousers[0], 0.80f);
    }

    /// <summary>Closes the trunk between the legs.</summary>
    private void AddSeat(SkinPoint[] hem, float y)
    {
        // The hem is drawn to one point on the body's axis and hangs on the hips alone, so the
        // legs don't pull at it.
        figure.Shape.Close(hem, new Vector3(0f, y, 0f), SkinWeight.Of(figure.Hips), Look.Trousers, 0.75f);
    }

    private void AddApron()
    {
        // Covers only the front, 58° to either side, and keeps outside the shirt at each height.
        figure.Wrap(Look.Trim, 4, 0.008f, -58f, 58f, (0.52f, 0.05f), (0.74f, 0.036f), (0.92f, 0.03f), (1.02f, 0.026f),
            (1.28f, 0.026f));
        foreach (float x in new[] { -1f, 1f })
        {
            // Each strap climbs from the bib over the shoulder and down the back, from 42° to
            // 175°, close to the middle of the back. The sign of x mirrors it.
            figure.Strap(Look.Trim, 0.03f, 0.022f, (1.27f, x * 42f), (1.37f, x * 34f), (1.43f, x * 50f), (1.40f, x * 150f),
                (1.2f, x * 175f));
        }
    }

    /// <summary>
    /// Count must be at least 2, because the spacing divides by count − 1. Three buttons from 1.06
    /// to 1.36 sit at 1.06, 1.21 and 1.36.
    /// </summary>
    private void AddButtons(float from, float to, int count)
    {
        for (int i = 0; i < count; i++)
        {
            // The buttons sit 6° off the middle, on the point that GetSkin gives, and are weighted
            // there so that they move with the cloth.
            Vector3 at = figure.GetSkin(float.Lerp(from, to, i / (count - 1f)), 6f, 0.017f);
            figure.Stud(at, 0.013f, 0.013f, figure.Weigh(at, 0f));
        }
    }
}
