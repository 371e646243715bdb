using Emberwold.Engine;

namespace Emberwold;

/// <summary>Shows on the card of an item what is fitted to it. A tap takes a piece off.</summary>
public sealed class AttachmentPanel : Component
{
    /// <summary>The tiles are copies of it.</summary>
    [Authored] private AttachmentItem item = null!;

    public Button? FirstButton => Entity.GetInChildren<AttachmentItem>()?.Entity.Get<Button>();

    public void Resetup(BaseItem shown)
    {
        Clear();
        if (shown.Attachments is not { devices.Count: > 0 } state)
        {
            return;
        }

        foreach (BaseItem attached in state.AttachedItems)
        {
            Entity tile = item.Entity.Copy(item.Entity.Parent);
            tile.SetActive(true);
            tile.Get<AttachmentItem>()!.Init(shown, attached);
        }
    }

    public void Clear()
    {
        foreach (AttachmentItem tile in Entity.GetAllInChildren<AttachmentItem>())
        {
            tile.Entity.SetActive(false);
            Objects.Destroy(tile.Entity);
        }
    }
}
