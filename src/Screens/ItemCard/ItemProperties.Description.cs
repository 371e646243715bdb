using System;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <content>How each property is called and pictured.</content>
public sealed partial class ItemProperties
{
    public class LineDescription
    {
        public LocalizedStringBundle text = new();

        /// <summary>May be missing.</summary>
        public Sprite? sprite;
    }

    /// <summary>For a property that isn't among <see cref="FeatureNames.All"/>.</summary>
    public sealed class CustomLineDescription : LineDescription
    {
        public string typeName = "";
    }

    /// <summary>One entry for each of <see cref="FeatureNames.All"/>, in their order.</summary>
    public sealed class Description
    {
        public LineDescription[] description = [];

        public LineDescription Get(int index) => description[index];

        /// <summary>None for a name that isn't in the table.</summary>
        public LineDescription? GetByName(string name)
        {
            int id = Id.GetByID(name, onlyVisible: false);
            return id < 0 ? null : description[id];
        }

        public static class Id
        {
            public const int antiradin = 0;
            public const int energy = 1;
            public const int battery = 2;
            public const int heal = 3;
            public const int weight = 4;
            public const int armor = 5;
            public const int protectionChemical = 6;
            public const int protectionHeat = 7;
            public const int protectionPsycho = 8;
            public const int protectionRadiation = 9;
            public const int accuracy = 10;
            public const int comfort = 11;
            public const int damage = 12;
            public const int fireRate = 13;
            public const int ammoCapacity = 14;
            public const int caliber = 15;
            public const int food = 16;
            public const int water = 17;
            public const int slowdown = 18;
            public const int time = 19;
            public const int bleeding = 20;
            public const int fireRange = 21;

            /// <summary>They say how an item is handled, which nobody has to read.</summary>
            public static readonly string[] hiddenProperties = ["stackable", "attachment slot"];

            /// <summary>The place of a name in the table; −1 for others, and on request for hidden ones.</summary>
            public static int GetByID(string name, bool onlyVisible)
            {
                return onlyVisible && Array.IndexOf(hiddenProperties, name) >= 0 ? -1 : Array.IndexOf(FeatureNames.All, name);
            }
        }
    }
}
