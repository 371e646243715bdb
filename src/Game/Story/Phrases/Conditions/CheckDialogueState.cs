/*
 * Compares how often a talk was held, as DialogueInfoHolder has it on record, with an authored
 * count. Person and talk narrow down what is counted.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>How often a talk was held. The one that is being held counts, too.</summary>
[MenuLocation("Quest system/Dialogues/Check dialogue state")]
[Phrase("first talk", Sets = "compareType: Equal, count: 1, dialogue: this", Not = "compareType: More, count: 1, dialogue: this")]
[Phrase("visits > {count}", Sets = "compareType: More, dialogue: this")]
[Phrase("{dialogue} was held {count} times [with {npc}]", Sets = "compareType: Equal")]
[Phrase("{dialogue} was held [with {npc}]", Sets = "compareType: More", Not = "compareType: Less, count: 1")]
public sealed class CheckDialogueState : Condition
{
    /// <summary>The character with whom the talk was held; empty for anybody.</summary>
    [Authored, UsesName("person")] private string npc = "";
    [Authored] private CompareType compareType;
    [Authored] private int count;
    [Authored] private DialogueStateMachine? dialogue;

    public enum CompareType
    {
        Less = 0,
        More = 1,
        Equal = 2,
    }

    public override bool IsSatisfied
    {
        get
        {
            DialogueInfoHolder? holder = DialogueInfoHolder.Instance;
            // Without the record nothing is compared, so even Less fails.
            if (holder == null)
            {
                return false;
            }

            // With no dialogue set, null goes in place of its id.
            int held = holder.Info.GetDialoguesCount(npc, dialogue == null ? null : dialogue.DialogueID);
            // Less and More are strict. "Was held" leaves count at 0, so one talk is enough (1 >
            // 0); its negation asks for less than 1, that is, none. The last arm takes Equal and
            // any value outside the enum.
            return compareType switch
            {
                CompareType.Less => held < count,
                CompareType.More => held > count,
                _ => held == count,
            };
        }
    }
}
