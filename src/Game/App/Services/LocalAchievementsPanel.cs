/*
 * Fills a text once at start, one line per unlocked achievement, and removes its whole entity when
 * the button is clicked.
 */
using System.Linq;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Shows what was ever unlocked on this computer, in whichever game.</summary>
public sealed class LocalAchievementsPanel : Component
{
    [Authored] private Text list = null!;
    [Authored] private Button close = null!;
    [Authored] private LocalizedStringBundle nothing = new();

    protected override void OnStarted()
    {
        close.onClick.Add(() => Objects.Destroy(Entity));
        // Under any other service the array stays empty, so the fallback text appears.
        string[] names = GameServices.Current is LocalServices services ? [.. services.Achievements.Select(Describe)] : [];
        list.Content = names.Length > 0 ? string.Join('\n', names) : nothing;
    }

    private static string Describe(string name)
    {
        // A name without an asset is listed as it is, not dropped.
        AchivementData? known = Assets.Load<AchivementData>("Achievements/" + name);
        return known == null ? name : known.AchivementName;
    }
}
