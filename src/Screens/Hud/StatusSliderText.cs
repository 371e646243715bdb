using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The display of a gauge, which the HUD finds by its name: a bar and a number.</summary>
public sealed class StatusSliderText : Component
{
    [Authored] private string imageName = "";
    [Authored] private Image? back;
    [Authored] private Text? text;

    public Image? Back => back;

    public Text? Text => text;

    public static StatusSliderText? Find(string name)
    {
        List<StatusSliderText> displays = Objects.FindAll<StatusSliderText>(includeInactive: true);
        return displays.Find(display => display.imageName == name);
    }
}
