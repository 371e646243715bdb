using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Something to be proud of: a fact that has come true, or a number that grows.</summary>
public sealed class AchivementData : DataAsset
{
    [Authored] private Sprite? icon;

    /// <summary>Whether it stays in the list when its quest is done.</summary>
    [Authored] private bool addForCompletedQuest;

    /// <summary>The colour of the bar, from the lowest to the highest value.</summary>
    [Authored] private ColorGradient colorOverValue = new((0f, new Color(1f, 0f, 0f)), (1f, new Color(0f, 1f, 0f)));

    /// <summary>While it is false, the player isn't shown the achievement.</summary>
    [Authored, Holds(typeof(BoolDatabaseVariable))] private DatabaseVaribleReference? isVisible;
    [Authored, Holds(typeof(IntegerDatabaseVariable))] private DatabaseVaribleReference? minValue;
    [Authored, Holds(typeof(IntegerDatabaseVariable))] private DatabaseVaribleReference? maxValue;
    [Authored] private int fallbackMin;
    [Authored] private int fallbackMax = 1;
    [Authored] private DatabaseVaribleReference? value;
    [Authored] private LocalizedStringBundle achivementName = new();
    [Authored] private LocalizedStringBundle achivementDescription = new();

    public AchivementData()
    {
    }

    /// <summary>One that a quest brings along.</summary>
    internal AchivementData(DatabaseVaribleReference value, LocalizedStringBundle name, LocalizedStringBundle description)
    {
        this.value = value;
        achivementName = name;
        achivementDescription = description;
        addForCompletedQuest = true;
    }

    public Sprite? Icon => icon;

    public bool AddForCompletedQuest => addForCompletedQuest;

    public ColorGradient ColorOverValue => colorOverValue;

    public DatabaseVaribleReference? IsVisible => isVisible;

    public int Min => minValue?.Variable is IntegerDatabaseVariable low ? low.value : fallbackMin;

    public int Max => maxValue?.Variable is IntegerDatabaseVariable high ? high.value : fallbackMax;

    public DatabaseVaribleReference? Value => value;

    public LocalizedStringBundle AchivementName => achivementName;

    public LocalizedStringBundle AchivementDescription => achivementDescription;
}
