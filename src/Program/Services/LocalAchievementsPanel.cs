/*
 * Builds its list once, at the start, from the achievements that the local services hold. It sits
 * on the window stack while enabled, and closes on going back, on its button or when the player
 * dies.
 */
using System.Linq;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Shows what was ever unlocked on this computer, in whichever game.</summary>
public sealed class LocalAchievementsPanel : Component, ITopWindow
{
    [Authored] private Text list = null!;
    [Authored] private Button close = null!;
    [Authored] private LocalizedStringBundle nothing = new();

    public void GoBack() => Objects.Destroy(Entity);

    protected override void OnEnabled()
    {
        WindowStack.Add(this);
        EventManager.Instance.OnPlayerDie += HideFromDead;
    }

    protected override void OnStarted()
    {
        close.onClick.Add(GoBack);
        // Services of another kind give an empty list, which shows the "nothing" text.
        string[] names = GameServices.Current is LocalServices services ? [.. services.Achievements.Select(Describe)] : [];
        list.Content = names.Length > 0 ? string.Join('\n', names) : nothing;
    }

    protected override void OnDisabled()
    {
        WindowStack.Remove(this);
        // Undoes the subscription made on enabling, so the event doesn't keep calling a closed
        // panel.
        EventManager.Instance.OnPlayerDie -= HideFromDead;
    }

    private static string Describe(string name)
    {
        AchivementData? known = Assets.Load<AchivementData>("Achievements/" + name);
        // A name without a matching asset is shown as it is stored.
        return known == null ? name : known.AchivementName;
    }

    private void HideFromDead(Player player) => GoBack();
}
