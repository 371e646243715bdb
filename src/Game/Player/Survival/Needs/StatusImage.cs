using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// An icon that tells of a need or a wound, which whoever keeps count of that finds by its name: the plate is shown or hidden
/// as a whole, and the colour of the highlight tells how serious it is.
/// </summary>
public sealed class StatusImage : Component
{
    [Authored, GivesName("icon of a need")] private string imageName = "";
    [Authored] private Image? back;
    [Authored] private Image? highlight;

    public Image? Back => back;

    public Image? Highlight => highlight;

    public static StatusImage? Find(string name)
    {
        List<StatusImage> images = Objects.FindAll<StatusImage>(includeInactive: true);
        return images.Find(image => image.imageName == name);
    }
}
