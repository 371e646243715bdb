namespace Emberwold;

/// <summary>One thing that is attached to an item.</summary>
[SavedAs("AttachmentState")]
public sealed class AttachmentState
{
    public ItemReference attachedItem = new();

    public AttachmentState()
    {
    }

    public AttachmentState(BaseItem item)
    {
        attachedItem.Item = item;
    }

    /// <summary>A new copy of the attached item, or none when the catalogue no longer has it.</summary>
    public BaseItem? AttachedItem => attachedItem.Item;

    /// <summary>The catalogue's own record, for looking only.</summary>
    internal BaseItem? Template => attachedItem.Template;
}
