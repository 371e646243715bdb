using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>On somebody without a health, whom the story needs: nothing harms him, but he says what he thinks of it.</summary>
public sealed class Unharmed : Component
{
    private const double Patience = 4.0;

    [Authored] private LocalizedStringBundle protest = new();

    private double silentUntil;

    /// <summary>Each limb that is hit calls it.</summary>
    public void Protest()
    {
        if (Time.Now >= silentUntil)
        {
            silentUntil = Time.Now + Patience;
            UIManager.Instance.IfExists()?.ShowText(protest);
        }
    }
}
