using Emberwold.Engine;

namespace Emberwold;

/// <summary>A thing that may be made, or was.</summary>
public sealed class CraftItemIcon : Component
{
    [Authored] private Image icon = null!;
    [Authored] private Text countText = null!;
    [Authored] private Text? probabilityText;

    public Image Icon => icon;

    public Text CountText => countText;

    public Text? ProbabilityText => probabilityText;
}
