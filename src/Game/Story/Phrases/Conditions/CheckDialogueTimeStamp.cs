/*
 * Compares the game time since a recorded talk with a person to an authored span, or checks that
 * there was no such talk. IsSatisfied finds the person's record, then the talk by its id, picks
 * the first or last time stamp and compares. A talk without a record satisfies only Never.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>How long ago a talk was held.</summary>
[MenuLocation("Time/Check dialogue timestamp")]
[Phrase("{hours} hours since {dialogue} with {npc}", Sets = "compareType: Greater, dialogueCompareType: Last")]
[Phrase("{compareType} {days} days since {dialogueCompareType} {dialogue} with {npc}")]
[Phrase("{compareType} {hours} hours since {dialogueCompareType} {dialogue} with {npc}")]
[Phrase("{compareType} {minutes} minutes since {dialogueCompareType} {dialogue} with {npc}")]
[Phrase("{hours} hours since talk {id} with {npc}", Sets = "compareType: Greater, dialogueCompareType: Last")]
[Phrase("never {dialogue} with {npc}", Sets = "compareType: Never")]
[Phrase("never talk {id} with {npc}", Sets = "compareType: Never")]
public sealed class CheckDialogueTimeStamp : Condition
{
    [Authored, UsesName("person")] private string npc = "";

    /// <summary>Of a talk that has no file: see <see cref="SetDialogueTimeStamp"/>.</summary>
    [Authored] private string id = "";

    /// <summary>Counts before the id.</summary>
    [Authored] private DialogueStateMachine? dialogue;
    [Authored] private DialogueCompareType dialogueCompareType;
    [Authored] private CompareType compareType;
    [Authored] private float days;
    [Authored] private float hours;
    [Authored] private float minutes;

    public enum DialogueCompareType
    {
        /// <summary>The oldest time that is known.</summary>
        First = 0,
        Last = 1,
    }

    public enum CompareType
    {
        Greater = 0,
        Less = 1,
        Never = 2,
    }

    public override int Complexity => 200;

    public override bool IsSatisfied
    {
        get
        {
            DialogueInfoHolder? holder = DialogueInfoHolder.Instance;
            // Without a person the answer is no, for Never as well.
            if (holder == null || npc.Length == 0)
            {
                return false;
            }

            string name = dialogue == null ? id : dialogue.DialogueID;
            // Asking mustn't leave a trace: createIfNotExist is off, so a talk that wasn't held
            // gives null and isn't entered as a new record.
            DialogueInfoHolder.DialogueInfo.Talk? talk =
                holder.Info.GetDialoguesInfoForNPC(npc)?.GetInfo(name, createIfNotExist: false);
            // Settles the cases that need no time. A missing talk satisfies Never and fails
            // Greater and Less; a recorded one fails Never.
            if (talk is null || compareType == CompareType.Never)
            {
                return talk is null && compareType == CompareType.Never;
            }

            // Index 0 is the first stamp and ^1 the last, so the list must have at least one; with
            // just one, both choices give the same time.
            double time = talk.DialogueTimeStamps[dialogueCompareType == DialogueCompareType.First ? 0 : ^1];
            // The three parts add up: 1 day and 12 hours make a day and a half. Parts that a
            // phrase leaves out stay 0.
            double span = (days * TimeCounter.SecondsInDay) + (hours * TimeCounter.SecondsInHour)
                + (minutes * TimeCounter.SecondsInMinute);
            // Two truth values are compared. With 5 hours gone and a span of 3, the left side is
            // true, which satisfies Greater and fails Less. Exactly 3 hours count as Less, because
            // the test is strict.
            return (GameClock.Seconds - time > span) == (compareType == CompareType.Greater);
        }
    }
}
