using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Has another place while the player uses his fingers, since other things are moved to where it was.</summary>
public sealed class TouchPlace : Component
{
    [Authored] private Vector2 byFingers;

    private Vector2 byKeys;
    private bool isTouched;

    public bool IsTouched
    {
        get => isTouched;
        set
        {
            isTouched = value;
            ((RectTransform)Transform).AnchoredPosition = value ? byFingers : byKeys;
        }
    }

    protected override void OnCreated() => byKeys = ((RectTransform)Transform).AnchoredPosition;
}
