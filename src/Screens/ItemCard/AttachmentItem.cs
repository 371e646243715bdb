using Emberwold.Engine;

namespace Emberwold;

/// <summary>One piece that is fitted to the item on the card. What is the player's own comes off with a tap.</summary>
public sealed class AttachmentItem : Component
{
    [Authored] private Image image = null!;
    [Authored] private Button button = null!;

    public void Init(BaseItem owner, BaseItem item)
    {
        image.Sprite = ObjectManager.Instance.GetTemplate(item.IconPath).IfExists()?.GetInChildren<Image>(true)?.Sprite;
        button.onClick.Add(() => Detach(owner, item));
    }

    private void Detach(BaseItem owner, BaseItem item)
    {
        bool hadFocus = button.IsFocused;
        if (ItemActions.Detach(owner, item))
        {
            ItemProperties card = Entity.GetInParents<ItemProperties>()!;
            card.Refresh();
            if (hadFocus)
            {
                card.GoOnFromPiece();
            }
        }
    }
}
