using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The button beside it leads back to the first page, and from there out of the <see cref="Palmtop"/>.</summary>
public sealed class PalmtopCloseButton : Component
{
    private List<PalmtopPage> pages = new();

    public void GoBack()
    {
        // It lies on a page of its own.
        if (Transform.Root.Entity.GetInChildren<QuestDescriptionPanel>(includeInactive: true) is { IsVisible: true } description)
        {
            description.Hide();
            return;
        }

        PalmtopPage? open = pages.FindLast(static page => page.IsVisible && !page.IsDefault);
        if (open == null)
        {
            Entity.GetInParents<Palmtop>()!.Close();
            return;
        }

        open.Hide(immediately: false);
        if (pages.Find(static page => page.IsDefault).IfExists() is { } home)
        {
            open.MarkWay(home);
            home.Show();
        }
    }

    protected override void OnCreated()
    {
        pages = Transform.Root.Entity.GetAllInChildren<PalmtopPage>(includeInactive: true);
        Entity.Get<Button>()!.onClick.Add(GoBack);
    }
}
