/*
 * Writes the statement's localized text below the picture when the node is entered.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold;

/// <summary>Writes below the picture.</summary>
[Phrase("caption : {statement}")]
public sealed class SetText : Action, IOnEnterHandler
{
    [Authored] private DialogueTextStatement? statement;

    public void OnEnter(Transition? transition)
    {
        // A missing statement still reaches the displayer, as an empty caption.
        ImagesDisplayer.Displayer.IfExists()?.SetText(statement.IfExists()?.Localized ?? "");
    }
}
