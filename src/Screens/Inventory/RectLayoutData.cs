using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A place and size that several parts of the interface take in turn. The values describe the same thing in several ways, and
/// the later ones win: they have to agree.
/// </summary>
public sealed class RectLayoutData : DataAsset
{
    public Vector2 AnchoredPosition;
    public Vector3 AnchoredPosition3D;
    public Vector2 AnchorMax;
    public Vector2 AnchorMin;
    public Vector2 OffsetMax;
    public Vector2 OffsetMin;
    public Vector2 Pivot;
    public Vector2 SizeDelta;

    public void SetupRect(RectTransform rectangle)
    {
        rectangle.AnchoredPosition = AnchoredPosition;
        rectangle.AnchoredPosition3D = AnchoredPosition3D;
        rectangle.AnchorMax = AnchorMax;
        rectangle.AnchorMin = AnchorMin;
        rectangle.OffsetMax = OffsetMax;
        rectangle.OffsetMin = OffsetMin;
        rectangle.Pivot = Pivot;
        rectangle.SizeDelta = SizeDelta;
    }

    /// <summary>Takes the values of a rectangle that lies as it should.</summary>
    public void Setup(RectTransform rectangle)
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
}
