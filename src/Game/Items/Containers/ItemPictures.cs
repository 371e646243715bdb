using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What things of the catalogue look like on screens, by their pick-up paths.</summary>
public static class ItemPictures
{
    private static readonly Dictionary<string, Sprite> s_found = new();

    /// <summary>The first picture of the item's icon; none without a template or an icon.</summary>
    public static Sprite? Find(string pickUpPath)
    {
        if (s_found.TryGetValue(pickUpPath, out Sprite? known) && known != null)
        {
            return known;
        }

        Entity? icon = ObjectManager.Instance.GetTemplate(ItemCatalogue.FindTemplate(pickUpPath)?.IconPath);
        Sprite? picture = icon.IfExists()?.GetInChildren<Image>(includeInactive: true).IfExists()?.Sprite;
        if (picture != null)
        {
            s_found[pickUpPath] = picture;
        }

        return picture;
    }
}
