using System.Collections.Generic;

namespace Emberwold;

/// <summary>A window that takes items out of their holder while it shows them: the holder's own list lacks them then.</summary>
public interface IItemWindow
{
    /// <summary>What the holder would hold if the window closed now; none when the window has nothing of it.</summary>
    List<BaseItem>? GetItemsOf(ItemHolder holder);
}
