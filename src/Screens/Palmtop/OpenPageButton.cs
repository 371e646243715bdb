using Emberwold.Engine;

namespace Emberwold;

/// <summary>The button beside it shows the page of this name, and hides the others.</summary>
public sealed class OpenPageButton : Component
{
    [Authored, UsesName("page")] private string pageName = "";

    public string PageName => pageName;
}
