using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Where messages stand: in the upper left, below the gauges of who plays by fingers, and on the world map in the lower right,
/// where they cover no way that one may want to go.
/// </summary>
public sealed class MessagePlace : GlobalMapDisabler
{
    [Authored] private Vector2 byKeys;
    [Authored] private Vector2 byFingers;
    [Authored] private Vector2 onMap;

    private bool isTouched;
    private bool isOnMap;

    public bool IsTouched
    {
        get => isTouched;
        set
        {
            isTouched = value;
            Apply();
        }
    }

    protected override void SetState(bool isOnMap)
    {
        this.isOnMap = isOnMap;
        Apply();
    }

    private void Apply()
    {
        RectTransform plate = (RectTransform)Transform;
        plate.HangOn(isOnMap ? Align.BottomRight : Align.TopLeft);
        plate.AnchoredPosition = isOnMap ? onMap : isTouched ? byFingers : byKeys;
    }
}
