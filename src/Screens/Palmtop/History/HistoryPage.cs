/*
 * Turns the log's ids back into text, in one of three views: the list of conversations, the lines
 * of one of them, or the news. Each view first calls ClearCreated, then fills the page with copies
 * of two hidden prototypes, made by Add. FindMachine finds the state machine for an id, and
 * ShowStatement looks up in it the item and the text that the log refers to. The list is built by
 * a routine, the other two views at once.
 */
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.WorldMachine;
using Emberwold.WorldMachineDialogueSystem;
using R3;

namespace Emberwold;

/// <summary>
/// Tells again what was said in the game: conversations, each with its lines, and the news of all quests. The log has only ids,
/// so the machines of the content say what they meant.
/// </summary>
public sealed class HistoryPage : Component
{
    /// <summary>
    /// The order counts: if two folders hold a file of the same name, FindMachine takes the one
    /// from the folder that stands first.
    /// </summary>
    private static readonly string[] s_folders = ["_Emberwold/Dialogues", "_Emberwold/Quests", "_Emberwold/State machines"];

    /// <summary>Those of the machines by their ids, which are the names of their files.</summary>
    private static ILookup<string, string>? paths;

    [Authored] private Button dialogueItemPrototype = null!;
    [Authored] private HistoryPageStatement statementPrototype = null!;
    [Authored] private SideMenu sideMenu = null!;
    [Authored] private Color otherColor = new(1f, 0.92156863f, 0.015686275f);
    [Authored] private Color playerColor = new(1f, 0.92156863f, 0.015686275f);

    private readonly List<Entity> objects = new();
    private Routine? listing;

    static HistoryPage()
    {
        // The lookup is static and outlives the page, so it is dropped when the assets are
        // forgotten; the next FindMachine builds it anew.
        Assets.Forgotten += static () => paths = null;
    }

    /// <summary>
    /// The conversations. After a long game many machines have to be read for them. Nobody is to wait for that, least of all as
    /// the palmtop opens: it begins with all pages shown and hides them at once.
    /// </summary>
    public void ShowAwailable()
    {
        ClearCreated();
        // The routine works on a copy, as the log may grow before it is through.
        listing = StartRoutine(Gradually.ForEach(LogHolder.Instance!.Dialogues.ToArray(), ListConversation));
    }

    public void ShowDialogue(string machineGUID, LogHolder.DialogueInfo info)
    {
        ClearCreated();
        int counter = 0;
        // Without its machine the conversation can't be told, and the page stays empty.
        if (FindMachine(machineGUID).IfExists() is { } machine)
        {
            info.Statements.ForEach(statement => ShowStatement(machine, statement, ref counter));
        }
    }

    public void ShowUpdates()
    {
        ClearCreated();
        int counter = 0;
        foreach ((string id, LogHolder.DialogueInfo info) in LogHolder.Instance!.Dialogues)
        {
            foreach (LogHolder.StatementInfo statement in info.Statements)
            {
                // A statement whose item is gone counts as Dialogue in GetStatementType, so it
                // doesn't turn up among the news.
                if (FindMachine(id).IfExists() is { } machine && GetStatementType(id, statement) == StatementType.Update)
                {
                    ShowStatement(machine, statement, ref counter);
                }
            }
        }
    }

    public StatementType GetStatementType(string machineGUID, LogHolder.StatementInfo info)
    {
        StateMachine? machine = FindMachine(machineGUID);
        StateMachineObject? item = machine == null ? null : FindItem(machine, info);
        // A ShowStatement names its own type and has to be asked first; any other provider of
        // statements is news. The rest is dialogue, even when the machine or the item wasn't
        // found.
        return item.IfExists() switch
        {
            ShowStatement shown => shown.StatementType,
            IStatementProvider => StatementType.Update,
            _ => StatementType.Dialogue,
        };
    }

    protected override void OnCreated()
    {
        sideMenu.OnAnyItemClick.Subscribe(this, static (item, page) =>
        {
            // The first item of the side menu stands for the conversations and any other for the
            // news, so the order of the authored items matters.
            if (ReferenceEquals(item, page.sideMenu.Items[0]))
            {
                page.ShowAwailable();
            }
            else
            {
                page.ShowUpdates();
            }
        });
    }

    protected override void OnEnabled()
    {
        dialogueItemPrototype.Entity.SetActive(false);
        statementPrototype.Entity.SetActive(false);
        ShowAwailable();
    }

    private static StateMachine? FindMachine(string id)
    {
        // The key is what follows the last slash: "_Emberwold/Quests/Mill" is found under "Mill".
        // A lookup, unlike a dictionary, accepts two files of one name and gives an empty sequence
        // for an unknown id, which ends as null here.
        paths ??= s_folders.SelectMany(static folder => Assets.ListPaths(folder, StateMachine.FileKind.Extensions))
            .ToLookup(static path => path[(path.LastIndexOf('/') + 1)..]);
        return paths[id].FirstOrDefault() is { } path ? Assets.Load<StateMachine>(path) : null;
    }

    private static StateMachineObject? FindItem(StateMachine machine, LogHolder.StatementInfo info)
    {
        return machine.Find<StateMachineObject>(part => part.GUID == info.ItemGUID);
    }

    private static string NameOr(DialogueStatement? author, LocalizedStringBundle usual)
    {
        string? name = (author as DialogueTextStatement).IfExists()?.Localized;
        return string.IsNullOrWhiteSpace(name) ? usual : name;
    }

    /// <summary>One that holds only news isn't listed.</summary>
    private void ListConversation(KeyValuePair<string, LogHolder.DialogueInfo> conversation)
    {
        (string id, LogHolder.DialogueInfo info) = conversation;
        // A statement without its machine counts as dialogue, so such a conversation is still
        // listed, as "No machine" with its id.
        if (info.Statements.Exists(statement => GetStatementType(id, statement) != StatementType.Update))
        {
            Button item = Add(dialogueItemPrototype);
            item.Entity.GetInChildren<Text>()!.Content =
                FindMachine(id).IfExists() is { } machine ? machine.StateMachineName : "No machine " + id;
            item.onClick.Add(() =>
            {
                ShowDialogue(id, info);
                sideMenu.Items[0].Button.IfExists()?.Entity.Get<Button>()?.InheritFocus(); // the way back
            });
        }
    }

    /// <summary>What the machine no longer knows is shown as such.</summary>
    private void ShowStatement(StateMachine machine, LogHolder.StatementInfo info, ref int counter)
    {
        HistoryPageStatement line = Add(statementPrototype);
        StateMachineObject? item = FindItem(machine, info);
        DialogueTextStatement? said = machine.Find<DialogueTextStatement>(part => part.GUID == info.StatementGUID);
        // Both are needed: the item tells who speaks and in what manner, the statement what is
        // said.
        if (item == null || said == null)
        {
            line.SetText(StatementType.Dialogue, "No author", "No node", null, Color.Green, counter++);
            return;
        }

        string text = said.Localized ?? "";
        Sprite? sprite = (said as ImageAndTextDialogueStatement).IfExists()?.Sprite;
        switch (item.IfExists())
        {
            case ShowStatement shown:
                string speaker = NameOr(shown.AuthorStatement, machine.DefaultCharacterName);
                // The counter becomes the delay: the first line gets 0, the fourth 3, which
                // SetText turns into 3 * 0.125 = 0.375 seconds.
                line.SetText(shown.StatementType, speaker, text, sprite, otherColor, counter++);
                break;
            case ShowVariant answer:
                string player = NameOr(answer.AuthorStatement, machine.DefaultPlayerName);
                // The answer's own author comes first, then the machine's default name, and the
                // name of the player only if that is empty.
                player = player.Length > 0 ? player : Player.Instance!.PlayerName;
                line.SetText(StatementType.Dialogue, player, text, sprite, playerColor, counter++);
                break;
            default:
                // News takes no turn: it has no delay and leaves the counter alone, so the lines
                // after it don't wait for it.
                line.SetText(StatementType.Update, "", text, sprite, otherColor, 0f);
                break;
        }
    }

    private T Add<T>(T prototype)
        where T : Component
    {
        // The copy lands beside its prototype, which therefore needs a parent. It is noted in
        // objects, or ClearCreated would leave it on the page.
        Entity made = prototype.Entity.Copy(prototype.Transform.Parent!.Entity);
        made.SetActive(true);
        objects.Add(made);
        return made.Get<T>()!;
    }

    private void ClearCreated()
    {
        // The routine has to stop first, or it would go on adding conversations to the next view.
        StopRoutine(listing);
        objects.ForEach(static made => Objects.DestroyNow(made));
        objects.Clear();
    }
}
