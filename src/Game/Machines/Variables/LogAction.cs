using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>For whoever writes a machine and wants to know how far it comes.</summary>
[Phrase("log {valueToPrint}")]
public sealed class LogAction : Action, IOnEnterHandler
{
    [Authored] private Variable? valueToPrint;

    public void OnEnter(Transition? transition)
    {
        Log.Debug(valueToPrint == null ? "" : valueToPrint.ToString(), this);
    }
}
