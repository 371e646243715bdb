using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.WorldMachine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold;

/// <summary>Remembers what was said in the game, by the ids of machines and of their parts.</summary>
public sealed class LogHolder : SavedComponent<Dictionary<string, LogHolder.DialogueInfo>>
{
    private static LogHolder? instance;

    private Dictionary<string, DialogueInfo> dialogueInfos = new();

    public static LogHolder? Instance => instance == null ? instance = Objects.FindFirst<LogHolder>() : instance;

    /// <summary>By the id of the machine.</summary>
    public IReadOnlyDictionary<string, DialogueInfo> Dialogues => dialogueInfos;

    protected override string StateKey => "player_dialogues_log";

    /// <summary>Remembers a statement that a part of a machine has just shown, if that machine writes into the log.</summary>
    public static void Note(StateMachineObject shownBy, DialogueStatement? statement)
    {
        LogHolder? log = Instance;
        if (log != null && statement != null && shownBy.Owner != null && shownBy.Owner.writesToLog)
        {
            log.AddStatement(shownBy.Owner.GUID, shownBy.GUID, statement.GUID);
        }
    }

    public void AddStatement(string dialogueId, string itemGUID, string statementGUID)
    {
        if (!dialogueInfos.TryGetValue(dialogueId, out DialogueInfo? info))
        {
            dialogueInfos.Add(dialogueId, info = new DialogueInfo());
        }

        info.Statements.Add(new StatementInfo { ItemGUID = itemGUID, StatementGUID = statementGUID });
    }

    protected override Dictionary<string, DialogueInfo> Capture() => Copy(dialogueInfos);

    protected override void Restore(Dictionary<string, DialogueInfo> state) => dialogueInfos = Copy(state);

    protected override void BeginAnew() => dialogueInfos.Clear();

    private static Dictionary<string, DialogueInfo> Copy(Dictionary<string, DialogueInfo> infos)
    {
        return infos.ToDictionary(
            static entry => entry.Key, static entry => new DialogueInfo { Statements = [.. entry.Value.Statements] });
    }

    /// <summary>All that one machine has said, in order.</summary>
    [SavedAs("LogHolder.DialogueInfo")]
    public sealed class DialogueInfo
    {
        public List<StatementInfo> Statements = new();
    }

    [SavedAs("LogHolder.StatementInfo")]
    public sealed class StatementInfo
    {
        public string StatementGUID = "";

        /// <summary>The part of the machine that has shown it.</summary>
        public string ItemGUID = "";
    }
}
