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

    /// <summary>From the upper edge of the screen.</summary>
    [Authored] private float onPalmtopsRim = 22f;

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
        Vector2 aboveWindows = new(0f, Palmtop.IsOpen ? -onPalmtopsRim : -3f);
        row.AnchoredPosition = isCovered ? aboveWindows : isTouched ? byFingers : byKeys;
        bool isDead = Player.Instance.IfExists()?.FPPlayer.Dead.Active == true;
        row.LocalScale = new Vector3(!isCovered ? 1f : isDead ? 0f : SmallScale);
    }
}
