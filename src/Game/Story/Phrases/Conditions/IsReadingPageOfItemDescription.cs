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
        get
        {
            ItemInspector? inspector = ItemInspector.Instance;
            return inspector != null && item.Template is { } read && inspector.IsReading(read, page);
        }
    }
}
