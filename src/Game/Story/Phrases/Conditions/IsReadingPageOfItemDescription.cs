/*
 * Passes the item's template and page to the ItemContext.IsReading delegate; without a template or
 * a delegate the condition doesn't hold.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[Phrase("reading {item}")]
[Phrase("reading page {page} of {item}")]
public sealed class IsReadingPageOfItemDescription : Condition
{
    [Authored] private ItemReference item = new();

    /// <summary>From 0 on; any, if below.</summary>
    [Authored] private int page = -1;

    public override bool IsSatisfied
    {
        get => item.Template is { } read && ItemContext.IsReading?.Invoke(read, page) == true;
    }
}
