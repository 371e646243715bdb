using Emberwold.Engine;

namespace Emberwold.QualityManagment;

/// <summary>
/// Has the button beside it choose a graphics or quality level, and shows by its text whether that is the present one.
/// </summary>
public sealed class GraphicsSwitcher : Component
{
    /// <summary>The level that it chooses.</summary>
    [Authored] private int variant;

    /// <summary>The quality level, or else the graphics level.</summary>
    [Authored] private bool isQuality;
    [Authored] private Color normalColor = Color.White;
    [Authored] private Color selectedColor = new(1f, 0f, 0f);

    private Text? text;

    public int Variant => variant;

    public void SwitchGraphicsLevel() => QualityManager.GraphicsLevel = variant;

    public void SwitchQuality() => QualityManager.GraphicsQuality = variant;

    public void UpdateHandler()
    {
        if (text != null)
        {
            int level = isQuality ? QualityManager.GraphicsQuality : QualityManager.GraphicsLevel;
            text.Color = level == variant ? selectedColor : normalColor;
        }
    }

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);

    protected override void OnStarted()
    {
        text = Entity.GetInChildren<Text>(includeInactive: true);
        Entity.Get<Button>()?.onClick.Add(isQuality ? SwitchQuality : SwitchGraphicsLevel);
    }
}
