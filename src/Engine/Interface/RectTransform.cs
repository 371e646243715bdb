using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The transform of an interface element: a rectangle that hangs on anchors of its parent's rectangle.</summary>
public class RectTransform : Transform
{
    [Authored] private Vector2 _anchorMin = new(0.5f);
    [Authored] private Vector2 _anchorMax = new(0.5f);
    [Authored] private Vector2 _pivot = new(0.5f);
    [Authored] private Vector2 _anchoredPosition;
    [Authored] private Vector2 _sizeDelta = new(100f);

    internal override void CopyTo(Transform copy)
    {
        base.CopyTo(copy);
        var rectangle = (RectTransform)copy;
        rectangle._anchorMin = _anchorMin;
        rectangle._anchorMax = _anchorMax;
        rectangle._pivot = _pivot;
        rectangle._anchoredPosition = _anchoredPosition;
        rectangle._sizeDelta = _sizeDelta;
    }
}
