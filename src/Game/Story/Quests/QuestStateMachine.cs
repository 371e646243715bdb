using System;
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

/// <summary>
/// A quest: its steps, and what the player reads about it. What a file holds never runs; <see cref="PlayerQuestsHolder"/> makes a
/// copy when the quest starts. Copies know only who they are, so texts, parts and levels are asked of the file's.
/// </summary>
public sealed class QuestStateMachine : StateMachine, IFileAsset
{
    private static readonly List<BaseItem> items = new();

    private List<QuestSubPart> questsMailstones = [new QuestSubPart()];

    public static new AssetKind FileKind { get; } = new(MachineFiles.LoadMachine, MachineFiles.Quest);

    /// <summary>The name of its file. Saves have it.</summary>
    public string QuestId { get; internal set; } = "";

    public LocalizedStringBundle QuestName { get; internal set; } = new();

    public LocalizedStringBundle QuestDescription { get; internal set; } = new();

    /// <summary>The checklist.</summary>
    public IReadOnlyList<QuestSubPart> QuestSubParts
    {
        get => questsMailstones;
        internal set => questsMailstones = [.. value];
    }

    public List<AchivementData> AchivementData { get; } = new();

    /// <summary>The levels in which its copy is stepped; none means all.</summary>
    public List<SceneReference> ScenesToUpdateOn { get; } = new();

    /// <summary>
    /// The lines of the checklist that may be seen, made anew at each call, with marks for their states and values:
    /// "[%Hunt|wolves%Wolves: %Hunt|killed% of 4]".
    /// </summary>
    public List<string> SubQuestParts
    {
        get
        {
            var lines = new List<string>();
            foreach (QuestSubPart part in questsMailstones)
            {
                if (part.ControlingVariable is { IsSet: true } state
                    && state.Variable is not QuestPartStateVariable { State: QuestPartState.Hidden })
                {
                    lines.Add($"[{Mark(state)}{string.Format(part.SubPartText, FindValues(part, Mark))}]");
                }
            }

            return lines;
        }
    }

    /// <summary>The lines of the checklist that wait to be done, as the player reads them.</summary>
    public List<string> OpenTasks
    {
        get
        {
            var tasks = new List<string>();
            foreach (QuestSubPart part in questsMailstones)
            {
                if (part.ControlingVariable?.Variable is QuestPartStateVariable { State: QuestPartState.NotComplete })
                {
                    tasks.Add(string.Format(part.SubPartText, FindValues(part, static variable => variable.Variable switch
                    {
                        IntegerDatabaseVariable number => number.value.ToString(CultureInfo.InvariantCulture),
                        _ => "",
                    })));
                }
            }

            return tasks;
        }
    }

    /// <summary>What an ended quest has left open need no longer be done.</summary>
    public void HideOpenTasks()
    {
        foreach (QuestSubPart part in questsMailstones)
        {
            if (part.ControlingVariable?.Variable is QuestPartStateVariable { State: QuestPartState.NotComplete } line)
            {
                line.State = QuestPartState.Hidden;
            }
        }
    }

    public bool ShouldUpdateOnTheScene(Scene scene)
    {
        return ScenesToUpdateOn.Count == 0 || ScenesToUpdateOn.Exists(level => level.ScenePath == scene.Path);
    }

    public override StateMachine Clone(Entity? owner)
    {
        var copy = (QuestStateMachine)base.Clone(owner);
        copy.QuestId = QuestId;
        copy.QuestName = QuestName;
        copy.QuestDescription = QuestDescription;
        return copy;
    }

    private static object[] FindValues(QuestSubPart part, Func<DatabaseVaribleReference, string> read)
    {
        var values = new List<object>();
        foreach (DatabaseVaribleReference variable in part.Variables)
        {
            values.Add(read(variable));
        }

        if (part.Items.Count > 0)
        {
            ItemUtility.FillCarried(items);
            foreach (ItemReference item in part.Items)
            {
                values.Add(CountCarried(item).ToString(CultureInfo.InvariantCulture));
            }
        }

        return [.. values];
    }

    private static int CountCarried(ItemReference wanted)
    {
        int count = 0;
        foreach (BaseItem item in items)
        {
            count += item.PickUpPath == wanted.PrefabName ? item.Count : 0;
        }

        return count;
    }

    private static string Mark(DatabaseVaribleReference variable) => $"%{variable.Database!.Id}|{variable.Id}%";

    /// <summary>A line of the checklist.</summary>
    public sealed class QuestSubPart
    {
        /// <summary>How far it has come: a <see cref="QuestPartStateVariable"/>.</summary>
        public DatabaseVaribleReference? ControlingVariable;

        /// <summary>What stands in the places of the text, before the counts of the items.</summary>
        public List<DatabaseVaribleReference> Variables = new();
        public List<ItemReference> Items = new();
        public LocalizedStringBundle SubPartText = new([]);
    }
}
