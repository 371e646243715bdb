using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>How many points are left to learn with. Written anew each time the page is shown.</summary>
public sealed class FreeSkillPointsText : Component
{
    /// <summary>{0} is the number.</summary>
    [Authored] private LocalizedStringBundle filler = new();

    public void Refresh()
    {
        Entity.Get<Text>()!.Content = string.Format(CultureInfo.InvariantCulture, filler, StatStateHolder.Instance!.StatsPoints);
    }

    protected override void OnCreated()
    {
        if (Entity.GetInParents<PalmtopPage>(includeInactive: true).IfExists() is { } page)
        {
            page.onStateChanged += RefreshWithPage;
        }

        Refresh();
    }

    private void RefreshWithPage(bool isShown)
    {
        if (isShown)
        {
            Refresh();
        }
    }
}
