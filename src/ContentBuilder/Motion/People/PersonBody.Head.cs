/*
 * Builds the head, beard and headgear of a person from rings of points, joined by strips and
 * closed at the ends, with small blocks for the features. All of it goes into the shared _shape,
 * in colours from _look and weighted mainly to the head bone. AddHead brings the beard with it,
 * while AddHeadgear is a call of its own. EnlargeHead scales what already hangs on the head, so it
 * belongs after both.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <remarks>
/// Of the head's eight sides, 0 to 2 look forward and 4 to 6 back: hair and beard are mostly a matter of colour. Eyes and
/// brows stay within the front side, or they stick out in profile.
/// </remarks>
internal sealed partial class PersonBody
{
    /// <summary>
    /// Depth at which the features sit, along z. It has to agree with the rings in AddHead, or eyes
    /// and mouth sink into the face or float before it.
    /// </summary>
    private const float Face = 0.1215f;

    /// <summary>
    /// Height comes first, then the half widths in x and z, then a shift along z. The eight sides
    /// are fixed because the colour choices below go by side number.
    /// </summary>
    private SkinPoint[] HeadRing(float y, float x, float z, float offset) => SkinPoint.Ring(y, x, z, offset, 8, _ => Of(_head));

    private void AddHead()
    {
        // The upper end is weighted half to the neck and half to the head, so it bends with both.
        // It reaches 1.53, above the chin ring at 1.485, which hides the join inside the head.
        _shape.Limb(
            _look.Skin, 8, Vector3.UnitX,
            (new Vector3(0f, 1.42f, 0f), 0.065f, 0.065f, Of(_neck)),
            (new Vector3(0f, 1.53f, 0.005f), 0.062f, 0.065f, SkinWeight.Of(_neck, 0.5f, _head)));

        // From here to top the rings go upwards, and each Bridge joins two neighbours; a new ring
        // has to be bridged on both sides.
        SkinPoint[] chin = HeadRing(1.485f, 0.075f, 0.075f, 0.035f);
        SkinPoint[] jaw = HeadRing(1.545f, 0.112f, 0.118f, 0.012f);
        SkinPoint[] temples = HeadRing(1.68f, 0.122f, 0.134f, 0f);
        SkinPoint[] brow = HeadRing(1.722f, 0.1165f, 0.129f, -0.002f);
        SkinPoint[] crown = HeadRing(1.765f, 0.105f, 0.118f, -0.005f);
        SkinPoint[] top = HeadRing(1.805f, 0.055f, 0.065f, -0.01f);
        _shape.Close(chin, new Vector3(0f, 1.48f, 0.03f), Of(_head), _look.Skin);
        _shape.Bridge(chin, jaw, _look.Skin);
        // Hair runs down the back here, except under a hood, which covers that part. Sides 3 and 7
        // stay skin for the ears.
        _shape.Bridge(jaw, temples, side => side is 4 or 5 or 6 && _look.Headgear != Headgear.Hood ? _look.Hair : _look.Skin);
        // Only the three front sides remain skin, which sets the hairline at the brow ring, 1.722.
        _shape.Bridge(temples, brow, side => side is 0 or 1 or 2 ? _look.Skin : _look.Hair);
        _shape.Bridge(brow, crown, _look.Hair);
        _shape.Bridge(crown, top, _look.Hair);
        _shape.Close(top, new Vector3(0f, 1.812f, -0.01f), Of(_head), _look.Hair);

        AddToHead(0f, 1.625f, Face + 0.006f, new Vector3(0.032f, 0.062f, 0.042f), _look.Skin, 0.6f, null, 0.93f);
        // The sign mirrors each feature, and the brows' tilt with it: −6° on one side, 6° on the
        // other.
        foreach (float x in new[] { -1f, 1f })
        {
            AddToHead(x * 0.036f, 1.657f, Face, new Vector3(0.024f, 0.017f, 0.008f), _look.Eyes);
            AddToHead(x * 0.037f, 1.682f, Face + 0.002f, new Vector3(0.038f, 0.012f, 0.016f), _look.Hair, 1f, Turn.Z(-x * 6f));
            AddToHead(x * 0.121f, 1.64f, -0.008f, new Vector3(0.016f, 0.052f, 0.034f), _look.Skin);
        }

        AddBeard();
    }

    /// <summary>
    /// The whole weight lies on the head bone, so a block moves rigidly with it. Places are in the
    /// body's rest position.
    /// </summary>
    private void AddToHead(float x, float y, float z, Vector3 size, Vector3 color, float taper = 1f, Quaternion? turned = null,
        float shade = 1f)
    {
        _shape.Block(new Vector3(x, y, z), size, Of(_head), color, taper, turned, shade);
    }

    /// <summary>
    /// Each path adds one mouth: the full beard brings its own and returns, and the others reach
    /// the last call. Without a beard the mouth is all that is added.
    /// </summary>
    private void AddBeard()
    {
        if (_look.Beard == Beard.Full)
        {
            // These rings are a little wider than chin and jaw, for instance 0.114 by 0.124
            // against 0.112 by 0.118, so that the beard covers the skin.
            SkinPoint[] low = HeadRing(1.468f, 0.072f, 0.078f, 0.046f);
            SkinPoint[] middle = HeadRing(1.535f, 0.114f, 0.124f, 0.014f);
            SkinPoint[] high = HeadRing(1.592f, 0.119f, 0.1325f, 0.008f);
            // Null leaves a side out, here the back of the head. The strip above also omits side
            // 1, in the middle of the face, which leaves room for the mouth under the moustache.
            _shape.Bridge(low, middle, side => side is 7 or 0 or 1 or 2 or 3 ? _look.Hair : null);
            _shape.Bridge(middle, high, side => side is 7 or 0 or 2 or 3 ? _look.Hair : null);
            _shape.Close(low, new Vector3(0f, 1.463f, 0.045f), Of(_head), _look.Hair);
            AddToHead(0f, 1.588f, Face + 0.004f, new Vector3(0.088f, 0.02f, 0.02f), _look.Hair);
            AddToHead(0f, 1.56f, Face, new Vector3(0.045f, 0.008f, 0.008f), _look.Skin, 1f, null, 0.5f);
            return;
        }

        if (_look.Beard == Beard.Moustache)
        {
            AddToHead(0f, 1.587f, Face + 0.003f, new Vector3(0.075f, 0.018f, 0.018f), _look.Hair);
        }

        AddToHead(0f, 1.562f, Face - 0.002f, new Vector3(0.046f, 0.008f, 0.008f), _look.Skin, 1f, null, 0.45f);
    }

    private void AddHeadgear()
    {
        switch (_look.Headgear)
        {
            case Headgear.Hat:
                // The rings follow the surface and not the height: out beneath the brim to 0.215,
                // up its edge by 0.007, back in to 0.132 and then up the crown.
                AddRound(_look.Hat, (0.12f, 1.715f), (0.215f, 1.705f), (0.215f, 1.712f), (0.132f, 1.735f), (0.125f, 1.82f),
                    (0.075f, 1.875f));
                break;
            case Headgear.Cap:
                AddRound(_look.Hat, (0.131f, 1.715f), (0.134f, 1.775f), (0.105f, 1.84f), (0.05f, 1.862f));
                AddToHead(0f, 1.728f, 0.155f, new Vector3(0.17f, 0.016f, 0.11f), _look.Hat, 1f, Turn.X(12f));
                break;
            case Headgear.KnittedCap:
                AddRound(_look.Hat, (0.138f, 1.70f), (0.142f, 1.725f), (0.128f, 1.74f), (0.12f, 1.80f), (0.06f, 1.86f));
                break;
            case Headgear.Helmet:
                AddRound(_look.Metal, (0.155f, 1.675f), (0.15f, 1.76f), (0.115f, 1.85f), (0.05f, 1.885f));
                break;
            case Headgear.Hood:
                AddHood();
                break;
        }
    }

    /// <summary>
    /// Needs at least one ring, since the last one is closed at its own height. The lower end stays
    /// open around the head. Nine sides are fine here because these rings are joined only to each
    /// other.
    /// </summary>
    private void AddRound(Vector3 color, params ReadOnlySpan<(float Radius, float Y)> rings)
    {
        SkinPoint[]? former = null;
        foreach ((float radius, float y) in rings)
        {
            SkinPoint[] ring = SkinPoint.Ring(y, radius, radius * 1.1f, -0.005f, 9, _ => Of(_head));
            if (former is not null)
            {
                _shape.Bridge(former, ring, color);
            }

            former = ring;
        }

        _shape.Close(former!, new Vector3(0f, rings[^1].Y, -0.005f), Of(_head), color);
    }

    private void AddHood()
    {
        // Half the weight is on the chest, so the hood's lower edge stretches between shoulders
        // and head when the head turns.
        SkinPoint[] collar = SkinPoint.Ring(1.46f, 0.15f, 0.13f, -0.03f, 8, _ => SkinWeight.Of(_chest, 0.5f, _head));
        SkinPoint[] middle = HeadRing(1.62f, 0.152f, 0.14f, -0.035f);
        SkinPoint[] high = HeadRing(1.76f, 0.14f, 0.135f, -0.025f);
        SkinPoint[] top = HeadRing(1.845f, 0.06f, 0.07f, -0.02f);
        // Leaves the face free in the two lower strips; the top strip has a plain colour and goes
        // all round.
        Func<int, Vector3?> open = side => side is 0 or 1 or 2 ? null : _look.Coat;
        _shape.Bridge(collar, middle, open, 0.92f);
        _shape.Bridge(middle, high, open, 0.92f);
        _shape.Bridge(high, top, _look.Coat, 0.92f);
        _shape.Close(top, new Vector3(0f, 1.855f, -0.02f), Of(_head), _look.Coat, 0.92f);
    }

    /// <summary>A head of natural size looks small on a body in thick clothes.</summary>
    private void EnlargeHead()
    {
        // The fixed point of the scaling lies at the neck, so the head grows away from it and
        // stays attached. The crown at 1.812 moves to 1.47 + 0.342 * 1.14, about 1.86.
        var neck = new Vector3(0f, 1.47f, 0f);
        _shape.MoveAllOn(_head, at => neck + ((at - neck) * 1.14f));
    }
}
