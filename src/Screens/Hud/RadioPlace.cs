using Emberwold.Engine;

namespace Emberwold;

/// <summary>Where radio messages stand: at the right edge, or beside the displays of worn devices there.</summary>
public sealed class RadioPlace : Component
{
    [Authored] private float atEdge;
    [Authored] private float besideDisplays;

    protected override void OnLate()
    {
        var plate = (RectTransform)Transform;
        plate.AnchoredPosition = plate.AnchoredPosition with { X = SpecialItemCanvas.IsAnyShown ? besideDisplays : atEdge };
    }
}
