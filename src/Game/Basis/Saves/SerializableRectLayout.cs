/*
 * Copies eight layout values out of a RectTransform into a record that can be saved, and writes
 * them back later. The constructor that takes a rectangle captures them and SetupRect puts them
 * back. After the parameterless constructor all eight are zero, and SetupRect then leaves the
 * rectangle as it is.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Where a player has put a button of the HUD.</summary>
[SavedAs("SerializableRectLayout")]
public sealed class SerializableRectLayout
{
    public Vector2 AnchoredPosition;
    public Vector3 AnchoredPosition3D;
    public Vector2 AnchorMax;
    public Vector2 AnchorMin;
    public Vector2 OffsetMax;
    public Vector2 OffsetMin;
    public Vector2 Pivot;
    public Vector2 SizeDelta;

    public SerializableRectLayout()
    {
    }

    public SerializableRectLayout(RectTransform rectangle)
    {
        AnchoredPosition = rectangle.AnchoredPosition;
        AnchoredPosition3D = rectangle.AnchoredPosition3D;
        AnchorMax = rectangle.AnchorMax;
        AnchorMin = rectangle.AnchorMin;
        OffsetMax = rectangle.OffsetMax;
        OffsetMin = rectangle.OffsetMin;
        Pivot = rectangle.Pivot;
        SizeDelta = rectangle.SizeDelta;
    }

    /// <summary>A record without any place leaves its button alone.</summary>
    private bool IsNotSetup => IsZero(AnchoredPosition) && IsZero(AnchorMax) && IsZero(AnchorMin) && IsZero(OffsetMax)
        && IsZero(OffsetMin) && IsZero(Pivot) && IsZero(SizeDelta) && AnchoredPosition3D.LengthSquared() < 1e-10f;

    public void SetupRect(RectTransform rectangle)
    {
        // One value away from zero is enough for all eight to be written, zeros included: a Pivot
        // of (0.5, 0.5) alone has a squared length of 0.5.
        if (IsNotSetup)
        {
            return;
        }

        rectangle.AnchoredPosition = AnchoredPosition;
        rectangle.AnchoredPosition3D = AnchoredPosition3D;
        rectangle.AnchorMax = AnchorMax;
        rectangle.AnchorMin = AnchorMin;
        rectangle.OffsetMax = OffsetMax;
        rectangle.OffsetMin = OffsetMin;
        rectangle.Pivot = Pivot;
        rectangle.SizeDelta = SizeDelta;
    }

    /// <summary>
    /// The limit applies to the squared length, so it means a length below 0.00001: (0.001, 0)
    /// gives 1e-6 and counts as set.
    /// </summary>
    private static bool IsZero(Vector2 vector) => vector.LengthSquared() < 1e-10f;
}
