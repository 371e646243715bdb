using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <content>Steps become nodes, and the ways between them exits with transitions.</content>
internal partial class MachineReader
{
    private readonly List<Step> _steps = new();

    protected virtual Type NodeType => typeof(ActionNode);

    protected virtual Type ExitBehaviourType => typeof(MultiNodeExitBehaviour);

    protected virtual Type ExitType => typeof(MultiTransitionsNodeExit);

    /// <summary>The layer of the steps that stand in none.</summary>
    protected virtual Type LayerType => typeof(ActionsLayer);

    /// <summary>A section that the reader's constructor has taken, with all that is indented below it.</summary>
    protected virtual bool IsKnownSection(Line line) => line.Text is "facts" or "variables" or "not saved";

    /// <summary>The kind of layer that a line begins, or none: "layer door", "on LampLit".</summary>
    protected virtual Type? FindLayerType(string word) => word switch
    {
        "layer" => typeof(ActionsLayer),
        "on" => typeof(EventLayer),
        _ => null,
    };

    /// <summary>
    /// Takes lines that only this kind of machine has. It moves on to the last of them, and to the node where it goes on, or to
    /// none where they lead away.
    /// </summary>
    protected virtual bool TryWrite(List<Line> lines, ref int index, ref ActionNode? node, ActionNode? back) => false;

    /// <summary>Nothing says how it goes on after the last line of a step.</summary>
    protected virtual void EndOpenly(ActionNode node)
    {
    }

    /// <summary>
    /// Puts lines into a node and into new ones behind it. After the last line it goes on at the node given, if there is one.
    /// </summary>
    protected void Write(List<Line> lines, ActionNode node, ActionNode? back, bool canWait = false)
    {
        for (int i = 0; i < lines.Count; i++)
        {
            Line line = lines[i];
            if (line.Arrow is { } step)
            {
                At(line, () => Lead(node, FindStep(step, node.ParentLayer!)));
                MustBeLast(lines, i);
                return;
            }

            ActionNode? next = node;
            if (TryWrite(lines, ref i, ref next, back))
            {
                if (next == null)
                {
                    MustBeLast(lines, i);
                    return;
                }

                canWait &= next == node;
                node = next;
                continue;
            }

            bool isWaiting = line.After("when") is not null;
            if (!isWaiting && line.After("if") is null)
            {
                At(line, () => AddAction(node, line));
                continue;
            }

            if (isWaiting && !canWait)
            {
                At(line, () => throw Wrong(
                    "only a step of its own can wait: a loaded game would do all since the last '==' again"));
            }

            ActionNode? rest = WriteBranches(lines, ref i, node, back, isWaiting);
            if (rest == null)
            {
                return;
            }

            node = rest;
            canWait = false;
        }

        if (back == null)
        {
            EndOpenly(node);
        }
        else
        {
            Lead(node, back);
        }
    }

    protected static T AddAction<T>(ActionNode node)
        where T : Action
    {
        return ((MultiActionsNodeBehaviour)node.ActionsBehaviour!).CreateAction<T>()!;
    }

    protected ActionNode AddNode(NodeLayer layer)
    {
        var node = (ActionNode)layer.CreateNode(NodeType)!;
        node.SetEnterBehaviour<SingleNodeEnterBehaviour>()!.SetNodeEnter<NodeEnter>();
        node.SetActionsBehaviour<MultiActionsNodeBehaviour>();
        return node;
    }

    /// <summary>The node behind a branch or an answer: a step that it names, or a new one with the lines below it.</summary>
    protected ActionNode Follow(Line head, NodeLayer layer, ActionNode? back)
    {
        if (head.Inner.Count == 0)
        {
            throw Wrong("and then? Write '-> step' behind it or something indented below it");
        }

        if (head.Inner[0].Arrow is { } step)
        {
            MustBeLast(head.Inner, 0);
            return FindStep(step, layer);
        }

        ActionNode node = AddNode(layer);
        Write(head.Inner, node, back);
        return node;
    }

    protected void Lead(ActionNode from, ActionNode to, params IReadOnlyList<SaidPart> conditions)
    {
        NodeBehaviour behaviour = from.NodeExitBehaviour == null ? from.SetBehaviour(ExitBehaviourType)! : from.NodeExitBehaviour;
        var exits = (MultiNodeExitBehaviour)behaviour;
        NodeExit exit = exits.NodeExitsCount == 0 ? exits.AddExit(ExitType)! : exits.GetNodeExit(0)!;
        NodeEnter enter = ((SingleNodeEnterBehaviour)to.NodeEnterBehaviour!).NodeEnter!;
        if (conditions.Count == 0)
        {
            exit.Connect<Transition>(enter);
            return;
        }

        ConditionalTransition way = exit.Connect<ConditionalTransition>(enter)!;
        foreach (SaidPart condition in conditions)
        {
            condition.SetOn(way.AddCondition(condition.Type)!, Machine);
        }
    }

    /// <summary>"fed and next has come".</summary>
    protected List<SaidPart> ReadConditions(string said)
    {
        return said.Split(" and ", StringSplitOptions.TrimEntries)
            .Select(part => PhraseBook.Read(typeof(Condition), part, [], this)).ToList();
    }

    protected void MustBeLast(List<Line> lines, int index)
    {
        if (index + 1 < lines.Count || lines[index].Inner.Count > 0 && lines[index].Arrow is not null)
        {
            Line next = index + 1 < lines.Count ? lines[index + 1] : lines[index].Inner[0];
            At(next, () => throw Wrong("nobody gets here: the line before leads away"));
        }
    }

    private static int FindEndOfBranches(List<Line> lines, int first, bool isWaiting)
    {
        int end = first + 1;
        while (end < lines.Count && (isWaiting ? lines[end].After("when") is not null : Continues(lines[end - 1], lines[end])))
        {
            end++;
        }

        return end;
    }

    /// <summary>
    /// An "if" of its own is asked whatever the one before has done. Where that leads away there is no difference, and all of
    /// them are decided in one step.
    /// </summary>
    private static bool Continues(Line branch, Line next)
    {
        return branch.Text != "else" && (next.After("else") is not null
            || (next.After("if") is not null && branch.Inner.Count > 0 && branch.Inner[^1].Arrow is not null));
    }

    /// <summary>Takes all branches that begin here, up to the last one. Gives the node where they meet if lines follow.</summary>
    private ActionNode? WriteBranches(List<Line> lines, ref int index, ActionNode node, ActionNode? back, bool isWaiting)
    {
        int end = FindEndOfBranches(lines, index, isWaiting);
        bool isLast = isWaiting || end == lines.Count;
        ActionNode? rest = isLast ? back : AddNode(node.ParentLayer!);
        bool isClosed = isWaiting;
        foreach (Line branch in lines[index..end])
        {
            isClosed |= branch.Text == "else";
            At(branch, () => WriteBranch(branch, node, isWaiting ? null : rest));
        }

        if (!isClosed && rest != null)
        {
            Lead(node, rest);
        }

        index = end - 1;
        if (isLast)
        {
            MustBeLast(lines, index);
        }

        return isLast ? null : rest;
    }

    private void WriteBranch(Line branch, ActionNode node, ActionNode? rest)
    {
        string? said = branch.After("if") ?? branch.After("when") ?? branch.After("else if");
        if (said is null && branch.Text != "else")
        {
            throw Wrong("behind 'else' stands nothing, or 'if' with a condition");
        }

        List<SaidPart> conditions = said is null ? [] : ReadConditions(said);
        Lead(node, Follow(branch, node.ParentLayer!, rest), conditions);
    }

    private void AddAction(ActionNode node, Line line)
    {
        SaidPart said = PhraseBook.Read(typeof(Action), line.Text, line.Inner, this);
        said.SetOn(((MultiActionsNodeBehaviour)node.ActionsBehaviour!).CreateAction(said.Type)!, Machine);
    }

    private ActionNode FindStep(string name, NodeLayer layer)
    {
        Step? found = _steps.Find(step => step.Node.NodeName == name && step.Node.ParentLayer == layer);
        return found is not null ? found.Node : throw Wrong($"there is no step '{name}' here" + Spelling.Suggest(
            name, _steps.Where(step => step.Node.ParentLayer == layer).Select(static step => step.Node.NodeName)));
    }

    /// <summary>Makes the first node of every step before any is filled, so that arrows may point ahead.</summary>
    private void CollectSteps()
    {
        NodeLayer? layer = null;
        List<Line>? into = null;
        foreach (Line line in Lines.Skip(1))
        {
            string word = line.Text.Split(' ')[0];
            if (IsKnownSection(line))
            {
                into = null;
            }
            else if (FindLayerType(word) is { } type)
            {
                layer = At(line, () => AddLayer(type, line.After(word)!));
                into = null;
                if (layer is EventLayer)
                {
                    At(line, () => NoteName(NameRole.Given, "event", layer.LayerName));
                    into = At(line, () => AddStep(line, layer, line.Text));
                    into.AddRange(line.Inner);
                }
            }
            else if (line.After("==") is { } name)
            {
                if (layer == null)
                {
                    layer = At(line, () => AddLayer(LayerType, "Actions layer"));
                }

                into = At(line, () => AddStep(line, layer, name));
                into.AddRange(line.Inner);
            }
            else if (into is null)
            {
                At(line, () => throw Wrong("this belongs to no step; a step begins with '== name'"));
            }
            else
            {
                into.Add(line);
            }
        }
    }

    private NodeLayer AddLayer(Type type, string name)
    {
        _place = name;
        var layer = (NodeLayer)Machine.LayersRoot!.CreateSubObject(type)!;
        layer.LayerName = name.Length > 0 ? name : throw Wrong("a layer needs a name");
        return layer;
    }

    private List<Line> AddStep(Line head, NodeLayer layer, string name)
    {
        if (_steps.Exists(step => step.Node.NodeName == name && (step.Node.ParentLayer == layer || layer is EventLayer)))
        {
            throw Wrong($"there are two steps '{name}'");
        }

        _place = name;
        ActionNode node = AddNode(layer);
        node.NodeName = name;
        var step = new Step(head, node);
        _steps.Add(step);
        return step.Lines;
    }

    private void WriteStep(Step step)
    {
        _place = step.Node.NodeName;
        bool isStepped = step.Node.ParentLayer is not EventLayer;
        if (isStepped && IsSaved)
        {
            AddAction<SaveState>(step.Node).StateName = step.Node.NodeName;
        }

        Write(step.Lines, step.Node, null, canWait: isStepped);
    }

    private sealed class Step(Line head, ActionNode node)
    {
        public Line Head { get; } = head;

        public ActionNode Node { get; } = node;

        public List<Line> Lines { get; } = new();
    }
}
