using Emberwold.Engine;

namespace Emberwold;

/// <summary>An image that others find by its name.</summary>
public sealed class SingleImage : Component
{
    [Authored] private string imageName = "";
    [Authored] private Image? back;

    public string ImageName => imageName;

    public Image? Back => back;
}
