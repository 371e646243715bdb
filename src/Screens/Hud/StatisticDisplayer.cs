using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// Shows a number that the story counts, as it is when the text comes to life. For makers of levels: see PartsYard.
/// </summary>
public sealed class StatisticDisplayer : Component
{
    [Authored] private Text text = null!;

    /// <summary>"{0}" stands for the number.</summary>
    [Authored] private LocalizedStringBundle textTemplate = new();
    [Authored, Holds(typeof(IntegerDatabaseVariable))] private DatabaseVaribleReference? reference;

    protected override void OnStarted()
    {
        if (reference is not { IsSet: true })
        {
            text.Content = "Variable isn't set";
        }
        else if (reference.Find<IntegerDatabaseVariable>(this) is { } number)
        {
            text.Content = string.Format(CultureInfo.InvariantCulture, textTemplate, number.value);
        }
    }
}
