using Emberwold.Engine;

namespace Emberwold;

/// <summary>An item that lies in the level. One that nobody has given an item removes itself.</summary>
public partial class PickUpItem : Component
{
    public BaseItem? Item { get; private set; }

    /// <summary>The stored row, or −1.</summary>
    [RunTimeOnly] public int Id = -1;

    public void Initialize(BaseItem item) => Initialize(-1, item);

    public void Initialize(int id, BaseItem item)
    {
        Id = id;
        Item = item;
    }

    protected override void OnStarted()
    {
        if (Item is null)
        {
            Objects.Destroy(Entity);
        }
    }
}
