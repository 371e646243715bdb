/*
 * Turns a variable into text by its kind when the state is entered, and writes that to the log as
 * information.
 */
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>For whoever writes a machine and wants to know how far it comes.</summary>
[Phrase("log {valueToPrint}")]
public sealed class LogAction : Action, IOnEnterHandler
{
    [Authored] private Variable? valueToPrint;

    public void OnEnter(Transition? transition)
    {
        // A variable that is missing gives an empty line rather than an error. Numbers ignore the
        // player's language, so one and a half is 1.5 everywhere.
        string text = valueToPrint.IfExists() switch
        {
            null => "",
            StringVariable said => said.Value,
            BoolVariable flag => flag.BoolValue ? "yes" : "no",
            IntegerVariable whole => whole.IntegerValue.ToString(CultureInfo.InvariantCulture),
            FloatVariable number => number.FloatValue.ToString(CultureInfo.InvariantCulture),
            ObjectVariable thing => thing.Object.IfExists()?.Name ?? "",
            var other => other.ToString(),
        };
        Log.Info(text, this);
    }
}
