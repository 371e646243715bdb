using Emberwold.Engine;

namespace Emberwold;

/// <content>What goes into a recipe, and what comes out.</content>
public sealed partial class Recipe
{
    public class CraftItemInfo
    {
        [Authored] private ItemReference item = new();

        /// <summary>The item's pick-up path.</summary>
        public string PrefabName
        {
            get => item.prefabName;
            set => item.prefabName = value;
        }

        public int Count
        {
            get => item.count;
            set => item.count = value;
        }

        /// <summary>The catalogue's own record, for looking only; none for what it doesn't have.</summary>
        public BaseItem? Item => item.Template;

        public Sprite? Image => ItemPictures.Find(PrefabName);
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
