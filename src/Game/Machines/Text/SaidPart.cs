using System;
using System.Collections;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>What a line was found to mean: a class and the values of its fields, before any of it is in the machine.</summary>
internal sealed class SaidPart(Type type)
{
    private readonly List<(AuthoredField Field, object? Value)> _values = new();
    private readonly List<(AuthoredField Field, SaidPart Item)> _records = new();

    public Type Type { get; } = type;

    public void Add(AuthoredField field, object? value) => _values.Add((field, value));

    public void AddRecord(AuthoredField list, SaidPart item) => _records.Add((list, item));

    /// <summary>Sets the fields of an object of the class. Variables that only it needs are made in its machine.</summary>
    public object SetOn(object made, StateMachine machine)
    {
        foreach ((AuthoredField field, object? value) in _values)
        {
            field.Info.SetValue(made, value is VariableLiteral literal ? literal.MakeIn(machine) : value);
        }

        foreach ((AuthoredField field, SaidPart item) in _records)
        {
            ((IList)field.Info.GetValue(made)!).Add(item.SetOn(ClassInfo.Of(item.Type).Make(), machine));
        }

        return made;
    }
}
