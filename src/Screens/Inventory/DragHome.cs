using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Where something that is carried came from. Meanwhile it has a fixed size: one that fills its frame would fill the screen.
/// </summary>
public readonly record struct DragHome(
    Transform? Parent, int Place, Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Position, Vector2 Size, Quaternion Rotation)
{
    /// <summary>Takes something to the <see cref="DragCanvas"/>.</summary>
    public static DragHome Leave(RectTransform carried)
    {
        var home = new DragHome(carried.Parent, carried.SiblingIndex, carried.AnchorMin, carried.AnchorMax,
            carried.AnchoredPosition, carried.SizeDelta, carried.LocalRotation);
        Vector2 size = carried.Size;
        carried.SetParent(DragCanvas.Instance!.Transform);
        carried.AnchorMin = carried.AnchorMax = new Vector2(0.5f);
        carried.SizeDelta = size;
        return home;
    }

    public void Return(RectTransform carried)
    {
        carried.SetParent(Parent, keepWorldPose: false);
        carried.SiblingIndex = Place;
        carried.AnchorMin = AnchorMin;
        carried.AnchorMax = AnchorMax;
        carried.SizeDelta = Size;
        carried.AnchoredPosition = Position;
        carried.LocalRotation = Rotation;
    }
}
