/*
 * Shows one skill and spends points on its next level. Show stores the skill and the caller's
 * callback, and Refresh writes the name and button texts from the current level and points. Learn
 * checks CanLearn, pays, raises the level and refreshes, then invokes the callback so that the
 * caller can redraw itself.
 */
using System;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>One skill: what it is good for, and the button that learns its next level.</summary>
public sealed class StatDescriptionPanel : Component
{
    [Authored] private AudioSource? source;
    [Authored] private AudioClip? succesClip;
    [Authored] private AudioClip? failedClip;
    [Authored] private AudioClip? cancelClip;

    /// <summary>{0} is the price in points.</summary>
    [Authored] private LocalizedStringBundle learnText = new();
    [Authored] private LocalizedStringBundle notEnoughText = new();
    [Authored] private LocalizedStringBundle maxedOutText = new();
    [Authored] private Text nameText = null!;
    [Authored] private Text description = null!;
    [Authored] private Image image = null!;
    [Authored] private Text applyButtonText = null!;
    [Authored] private Button learnButton = null!;
    [Authored] private Button closeButton = null!;

    private CanvasGroup group = null!;
    private Action? onClickLearn;
    private Stat? currentStat;

    /// <summary>Where keys and gamepad go on afterwards.</summary>
    private Control? opener;

    public void Show(Stat stat, Action onClickLearn)
    {
        currentStat = stat;
        this.onClickLearn = onClickLearn;
        // Close gives the focus back to this control, so it is noted before the panel is shown.
        opener = Entity.World.GetSystem<InterfaceSystem>().Focus.Current;
        image.Sprite = stat.Image;
        description.Content = stat.Description;
        group.Show(true);
        Refresh();
    }

    protected override void OnCreated()
    {
        group = Entity.Get<CanvasGroup>()!;
        learnButton.onClick.Add(Learn);
        closeButton.onClick.Add(Close);
        group.Show(false);
    }

    private static bool CanLearn(Stat stat)
    {
        // The price is looked up by the current level, not the next. The level is compared first,
        // so no price is asked for at the top level.
        return stat.Level < stat.MaxLevel && StatStateHolder.Instance!.StatsPoints >= stat.GetPointsRequiredForLevel(stat.Level);
    }

    private void Learn()
    {
        if (currentStat == null)
        {
            return;
        }

        // Kept in a variable because paying and levelling change the answer before the sound is
        // chosen.
        bool canLearn = CanLearn(currentStat);
        if (canLearn)
        {
            // Paying must come before the level rises: afterwards the same lookup would give the
            // price of the following level.
            StatStateHolder.Instance!.ComsumePoints(currentStat.GetPointsRequiredForLevel(currentStat.Level));
            currentStat.IncreaseLevel();
            Transform.Root.Entity.GetInChildren<FreeSkillPointsText>()?.Refresh();
            Refresh();
        }

        source.IfExists()?.PlayOnce(canLearn ? succesClip : failedClip);
        // Runs after a refused attempt as well, not only when a level was learned.
        onClickLearn?.Invoke();
    }

    private void Close()
    {
        group.Show(false);
        source.IfExists()?.PlayOnce(cancelClip);
        // Focus that has already moved elsewhere is left where it is.
        if (closeButton.IsFocused)
        {
            opener.IfExists()?.InheritFocus();
        }
    }

    private void Refresh()
    {
        if (currentStat == null)
        {
            return;
        }

        Stat stat = currentStat;
        bool isMastered = stat.Level >= stat.MaxLevel;
        int price = isMastered ? 0 : stat.GetPointsRequiredForLevel(stat.Level);
        // The skill's text takes the level as {0} and the price as {1}: at level 2 of 5 with a
        // price of 3, they are "2/5" and 3.
        nameText.Content = isMastered
            ? stat.MasterText
            : string.Format(CultureInfo.InvariantCulture, stat.Text, $"{stat.Level}/{stat.MaxLevel}", price);
        applyButtonText.Content = isMastered ? maxedOutText
            : string.Format(CultureInfo.InvariantCulture, CanLearn(stat) ? learnText : notEnoughText, price);
    }
}
