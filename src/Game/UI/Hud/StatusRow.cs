using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Keeps the icons of needs and wounds in sight: beside the gauges, which fingers have at the top, and small at the upper edge
/// while windows cover these. The dead need nothing any more.
/// </summary>
public sealed class StatusRow : Component
{
    private const float SmallScale = 0.72f;

    [Authored] private Vector2 byKeys = new(32f, 106f);
    [Authored] private Vector2 byFingers = new(306f, -32f);

    private bool isTouched;
    private bool isCovered;

    public bool IsTouched
    {
        get => isTouched;
        set
        {
            isTouched = value;
            Place();
        }
    }

    public bool IsCovered
    {
        get => isCovered;
        set
        {
            isCovered = value;
            Place();
        }
    }

    private void Place()
    {
        var row = (RectTransform)Transform;
        row.HangOn(isCovered ? Align.Top : isTouched ? Align.TopLeft : Align.BottomLeft);
        row.AnchoredPosition = isCovered ? new Vector2(0f, -3f) : isTouched ? byFingers : byKeys;
        bool isDead = Player.Instance.IfExists()?.FPPlayer.Dead.Active == true;
        row.LocalScale = new Vector3(!isCovered ? 1f : isDead ? 0f : SmallScale);
    }
}
