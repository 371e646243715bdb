using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A sign of the HUD that others find by its name: a picture, and over it a part that takes a colour.</summary>
public sealed class StatusImage : Component
{
    [Authored] private string imageName = "";
    [Authored] private Image? back;
    [Authored] private Image? highlight;

    public string ImageName => imageName;

    public Image? Back => back;

    public Image? Highlight => highlight;

    public static StatusImage? Find(string name)
    {
        List<StatusImage> images = Objects.FindAll<StatusImage>(includeInactive: true);
        return images.Find(image => image.imageName == name);
    }
}
