using System;

namespace Emberwold.WorldMachine;

/// <summary>A variable that a line writes out as its value: "3 seconds have passed".</summary>
internal sealed class VariableLiteral(Type type, Action<Variable> setValue)
{
    public Variable MakeIn(StateMachine machine)
    {
        var variable = (Variable)machine.CreateStateMachineObject(type)!;
        setValue(variable);
        return variable;
    }

    public static VariableLiteral Of<T>(Action<T> setValue)
        where T : Variable
    {
        return new VariableLiteral(typeof(T), variable => setValue((T)variable));
    }
}
