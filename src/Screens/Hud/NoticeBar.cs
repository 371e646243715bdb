using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Where notices stand: above the quick slots, or below a window, whose last lines they would cover otherwise.</summary>
public sealed class NoticeBar : Component
{
    [Authored] private float height = 84f;
    [Authored] private float heightBelowWindows = -2f;

    public bool IsBelowWindow
    {
        set => ((RectTransform)Transform).AnchoredPosition = new Vector2(0f, value ? heightBelowWindows : height);
    }

    protected override void OnEnabled() => EventManager.Instance.OnOpenOptionsMenu += MakeWay;

    protected override void OnDisabled() => EventManager.Instance.OnOpenOptionsMenu -= MakeWay;

    private void MakeWay(bool areOptionsOpen) => IsBelowWindow = areOptionsOpen;
}
