using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// Something that the player can learn. The asset's name is the key under which others ask for it; the player learns on copies
/// of his own.
/// </summary>
public sealed class Stat : DataAsset
{
    [Authored] private Sprite? image;
    [Authored] private LocalizedStringBundle titleText = new();

    /// <summary>{0} is the level and the highest one, {1} the points for the next.</summary>
    [Authored] private LocalizedStringBundle text = new();
    [Authored] private LocalizedStringBundle description = new();

    /// <summary>In the place of <see cref="Text"/> at the highest level.</summary>
    [Authored] private LocalizedStringBundle masterText = new();

    /// <summary>Points for each level.</summary>
    [Authored] private List<int> pointsRequired = [1];

    /// <summary>With the new level.</summary>
    public event Action<int>? OnLevelChanged;

    public int Level { get; private set; }

    public int MaxLevel => pointsRequired.Count;

    public Sprite? Image => image;

    public LocalizedStringBundle TitleText => titleText;

    public LocalizedStringBundle Text => text;

    public LocalizedStringBundle Description => description;

    public LocalizedStringBundle MasterText => masterText;

    public string Serialized => RecordJson.Write(new StateState { savedLevel = Level });

    public void Deserialize(string json) => Level = Math.Clamp(RecordJson.Read<StateState>(json)?.savedLevel ?? 0, 0, MaxLevel);

    public void IncreaseLevel()
    {
        if (Level < MaxLevel)
        {
            Level++;
            OnLevelChanged?.Invoke(Level);
        }
    }

    /// <summary>For the way from this level to the next; below <see cref="MaxLevel"/> only.</summary>
    public int GetPointsRequiredForLevel(int level) => pointsRequired[level];

    public sealed class StateState
    {
        public int savedLevel;
    }
}
