using Emberwold.Engine;

namespace Emberwold;

/// <content>What goes into a recipe, and what comes out.</content>
public sealed partial class Recipe
{
    public class CraftItemInfo
    {
        /// <summary>The item's pick-up path.</summary>
        [Authored, UsesName("item")] private string prefabName = "";
        [Authored] private int count = 1;

        public string PrefabName
        {
            get => prefabName;
            set => prefabName = value;
        }

        public int Count
        {
            get => count;
            set => count = value;
        }

        /// <summary>The catalogue's own record, for looking only; none for what it doesn't have.</summary>
        public BaseItem? Item => Inventory.FindTemplate(prefabName);

        public Sprite? Image => ItemPictures.Find(prefabName);
    }

    public sealed class ResutingCraftInfo : CraftItemInfo
    {
        /// <summary>Those of all results together should be 1.</summary>
        [Authored] private float probability = 0.5f;

        public float Probability
        {
            get => probability;
            set => probability = value;
        }

        /// <summary>What comes of doing it several times.</summary>
        internal ResutingCraftInfo Times(int times) =>
            new() { PrefabName = PrefabName, Count = Count * times, Probability = probability };
    }
}
