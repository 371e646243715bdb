using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.WorldMachine;

/// <summary>
/// Builds a machine from its file. Files of other kinds of machines have readers derived from this one, which add their own
/// sections and lines.
/// </summary>
internal partial class MachineReader : MachineFile
{
    private readonly Dictionary<string, Variable> _variables = new();
    private readonly Dictionary<string, int> _counts = new();

    /// <summary>Steps leave a mark for saves when they begin, unless the file says "not saved".</summary>
    private readonly bool _isSaved = true;

    private string _place = "";

    public MachineReader(string name, string extension, string text, MachineTexts texts, StateMachine machine, string kind)
        : base(name, extension, text)
    {
        Texts = texts;
        Machine = machine;
        machine.Name = machine.GUID = name;
        machine.OnNewObjectAdded.Add(Identify);
        machine.AddOwnerVariable();
        machine.AddRoots();
        machine.AddVariablesRoot();
        Line head = Lines.Count > 0 ? Lines[0] : new Line(1, "");
        At(head, () => ReadHead(
            head.After(kind) ?? throw new FormatException($"the first line should be '{kind} …'"), head.Inner));
        foreach (Line line in Lines.Skip(1))
        {
            _isSaved &= line.Text != "not saved";
            if (line.Text == "variables")
            {
                line.Inner.ForEach(variable => At(variable, () => ReadVariable(variable)));
            }
        }
    }

    public StateMachine Machine { get; }

    /// <summary>Each step marks for saves that it has begun.</summary>
    protected virtual bool IsSaved => _isSaved;

    public MachineTexts Texts { get; }

    /// <summary>"killed" is a fact of this file, "WolvesAtTheGate.killed" one of another.</summary>
    public DatabaseVaribleReference FindFact(string text, Type kind)
    {
        return text.Contains('.') ? DatabaseVaribleReference.Find(text, kind)
            : DatabaseVaribleReference.Find(Facts, text, kind);
    }

    public Variable? FindVariable(string name) => _variables.GetValueOrDefault(name);

    public override void ReadSteps()
    {
        CollectSteps();
        foreach (Step step in _steps)
        {
            At(step.Head, () => WriteStep(step));
        }

        Machine.OnNewObjectAdded.Remove(Identify);
        Texts.Report();
    }

    /// <summary>What stands behind the first word is the title; the lines below it describe the machine.</summary>
    protected virtual void ReadHead(string title, List<Line> description)
    {
        Machine.Description = string.Join('\n', description.Select(static line => line.Text).Prepend(title));
    }

    private void ReadVariable(Line line)
    {
        string name = ReadName(line);
        string value = ReadValue(line);
        Variable variable = value == "object"
            ? Machine.CreateStateMachineObject<ObjectVariable>()!
            : PhraseValues.ReadLiteral(value).MakeIn(Machine);
        variable.VariableName = name;
        Machine.VariablesRoot!.Add(variable);
        _variables.Add(name, variable);
    }

    /// <summary>
    /// Ids come from the place: step, kind and number. Nobody types them, and what changes in one step leaves the others alone.
    /// </summary>
    private void Identify(StateMachineObject made)
    {
        string kind = _place + "/" + made.GetType().Name;
        int count = _counts[kind] = _counts.GetValueOrDefault(kind) + 1;
        made.GUID = $"{Name}/{kind} {count}";
        made.Name = $"{Name}:{Current.Number}";
    }
}
