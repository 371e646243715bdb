using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>A row of the <see cref="FastLocationButtonsPanel"/>, with the picture that also stands over the way there.</summary>
public sealed class FastLocationButton : Component
{
    [Authored] private RawImage? image;

    public void Init(GlobalMapEntryPoint entry)
    {
        if (Entity.GetInChildren<TextLocalizator>() is not { } text)
        {
            return;
        }

        text.LocalizedString = entry.PointName;
        if (image != null)
        {
            image.Texture = entry.Image;
        }
    }
}
