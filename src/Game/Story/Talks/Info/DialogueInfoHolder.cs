using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Is with the player, and remembers how often and when he has talked with whom.</summary>
public sealed class DialogueInfoHolder : SavedComponent<DialogueInfoHolder.DialogueInfo>
{
    /// <summary>Of each talk so many times are kept.</summary>
    private const int MostTimes = 5;

    private static DialogueInfoHolder? instance;

    private DialogueInfo info = new();

    public static DialogueInfoHolder? Instance
    {
        get => instance == null ? instance = Objects.FindFirst<DialogueInfoHolder>() : instance;
    }

    public DialogueInfo Info => info;

    protected override string StateKey => "Dialogue info";

    protected override DialogueInfo Capture() => info;

    protected override void Restore(DialogueInfo state) => info = state;

    protected override void BeginAnew() => info = new DialogueInfo();

    /// <summary>The talks of all characters.</summary>
    public sealed class DialogueInfo
    {
        [Authored] private List<DialogueData> dialogueData = new();

        /// <summary>Notes that a talk begins.</summary>
        public void RegisterDialogue(string npc, string dialogue)
        {
            DialogueData? data = GetDialoguesInfoForNPC(npc);
            if (data is null)
            {
                dialogueData.Add(data = new DialogueData(npc));
            }

            data.GetInfo(dialogue, createIfNotExist: true)!.Add(GameClock.Seconds);
        }

        public DialogueData? GetDialoguesInfoForNPC(string npc) => dialogueData.Find(data => data.NpcTag == npc);

        /// <summary>
        /// How often a talk was held, by anybody where no character is named. Without a talk: how many different ones the
        /// character has held.
        /// </summary>
        public int GetDialoguesCount(string? npc, string? dialogue)
        {
            if (string.IsNullOrEmpty(npc))
            {
                return dialogue is null ? 0
                    : dialogueData.Sum(data => data.GetInfo(dialogue, createIfNotExist: false)?.Count ?? 0);
            }

            return GetDialoguesInfoForNPC(npc) is not { } own ? 0
                : dialogue is null ? own.DialoguesTags.Count
                : own.GetInfo(dialogue, createIfNotExist: false)?.Count ?? 0;
        }

        /// <summary>The talks of one character.</summary>
        public sealed class DialogueData
        {
            [Authored] private string npcTag = "";
            [Authored] private List<Talk> dialoguesTags = new();

            public DialogueData(string npcTag)
            {
                this.npcTag = npcTag;
            }

            private DialogueData()
            {
            }

            public string NpcTag => npcTag;

            public IReadOnlyList<Talk> DialoguesTags => dialoguesTags;

            public Talk? GetInfo(string dialogue, bool createIfNotExist)
            {
                Talk? known = dialoguesTags.Find(talk => talk.Dialogue == dialogue);
                if (known is null && createIfNotExist)
                {
                    dialoguesTags.Add(known = new Talk(dialogue, GameClock.Seconds));
                }

                return known;
            }
        }

        /// <summary>One talk of one character. Its first time stands there twice, until newer ones drive it out.</summary>
        public sealed class Talk
        {
            [Authored] private string dialogue = "";
            [Authored] private List<double> dialogueTimeStamps = new();
            [Authored] private int count;

            public Talk(string dialogue, double time)
            {
                this.dialogue = dialogue;
                dialogueTimeStamps.Add(time);
            }

            private Talk()
            {
            }

            public string Dialogue => dialogue;

            /// <summary>In seconds of the game's clock, the oldest first.</summary>
            public IReadOnlyList<double> DialogueTimeStamps => dialogueTimeStamps;

            public int Count
            {
                get => count;
                set => count = value;
            }

            internal void Add(double time)
            {
                count++;
                dialogueTimeStamps.Add(time);
                dialogueTimeStamps.Sort();
                dialogueTimeStamps.RemoveRange(0, Math.Max(0, dialogueTimeStamps.Count - MostTimes));
            }
        }
    }
}
