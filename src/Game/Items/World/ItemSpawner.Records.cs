using System.Collections.Generic;

namespace Emberwold;

public sealed partial class ItemSpawner
{
    /// <summary>What is found by whoever meets the requirement.</summary>
    public sealed class SpawnGroup
    {
        public ItemRequirement Requirement = new();
        public List<ItemSpawnInfo> SpawnInfo = new();
    }

    /// <summary>A thing that has to be carried and worn, if any, and the hours of the day.</summary>
    public sealed class ItemRequirement
    {
        public ItemReference? Item;
        public float PossibleStartTime;
        public float PossibleEndTime = 24f;
    }

    public sealed class ItemSpawnInfo
    {
        public ItemReference? Reference;
        public float Probability;

        /// <summary>How often there must have been something before.</summary>
        public int MinEntersCount;
        public float PossibleStartTime;
        public float PossibleEndTime = 24f;
    }

    /// <summary>What a save keeps of it.</summary>
    public struct SaveInfo
    {
        /// <summary>In hours of the game's clock since the game began.</summary>
        public double NextCreationTime;

        /// <summary>How often it has given something.</summary>
        public int EnterCount;
    }
}
