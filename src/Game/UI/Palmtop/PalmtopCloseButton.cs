using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The button beside it leads back to the first page, and from there out of the <see cref="Palmtop"/>.</summary>
public sealed class PalmtopCloseButton : Component
{
    private List<PalmtopPage> pages = new();

    public void GoBack()
    {
        PalmtopPage? open = pages.FindLast(static page => page.IsVisible && !page.IsDefault);
        if (open == null)
        {
            Entity.GetInParents<Palmtop>()!.Close();
            return;
        }

        open.Hide(immediately: false);
        pages.Find(static page => page.IsDefault).IfExists()?.Show();
    }

    protected override void OnCreated()
    {
        pages = Transform.Root.Entity.GetAllInChildren<PalmtopPage>(includeInactive: true);
        Entity.Get<Button>()!.onClick.Add(GoBack);
    }
}
