using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Has a talk count that wasn't held in the usual way.</summary>
[MenuLocation("Time/Set dialogue timestamp")]
[Phrase("count talk {dialogueID} with {npc}")]
public sealed class SetDialogueTimeStamp : Action, IOnEnterHandler
{
    [Authored, UsesName("person")] private string npc = "";
    [Authored] private string dialogueID = "";

    public void OnEnter(Transition? transition)
    {
        DialogueInfoHolder.Instance.IfExists()?.Info.RegisterDialogue(npc, dialogueID);
    }
}
