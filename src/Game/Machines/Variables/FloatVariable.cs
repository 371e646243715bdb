/*
 * Keeps a float for a machine and compares and reckons with it by marked methods. All of them but
 * IsEqual read the other operand through GetArithmeticAsFloat, so sums are done in float whatever
 * kind of number stands there. Comparisons write their answer into the BoolVariable handed in,
 * while sums pass to AssignTo together with the variable that is to receive them.
 */
using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[SerializableStateMachineObject]
public sealed class FloatVariable : ArithmeticVariable
{
    [Authored] private float floatValue;

    public float FloatValue
    {
        get => floatValue;
        set => floatValue = value;
    }

    /// <summary>Equal but for the last digits.</summary>
    [EqualMethod]
    private void IsEqual(FloatVariable value, BoolVariable result)
    {
        float larger = Math.Max(Math.Abs(floatValue), Math.Abs(value.floatValue));
        // The allowance grows with the larger number: 1000 and 1000.0005 differ by less than 0.001
        // and count as equal. The float.Epsilon part keeps it above zero, or two zeros would fail
        // the strict comparison.
        result.BoolValue = Math.Abs(value.floatValue - floatValue) < Math.Max(0.000001f * larger, float.Epsilon * 8f);
    }

    [LessMethod]
    private void IsLess(ArithmeticVariable value, BoolVariable result)
    {
        result.BoolValue = floatValue < GetArithmeticAsFloat(value);
    }

    [GreaterMethod]
    private void IsGreater(ArithmeticVariable value, BoolVariable result)
    {
        result.BoolValue = floatValue > GetArithmeticAsFloat(value);
    }

    [AssignValueMethod]
    private void Assign(ArithmeticVariable variable) => floatValue = GetArithmeticAsFloat(variable);

    [AddMethod]
    private void Add(ArithmeticVariable other, ArithmeticVariable result)
    {
        AssignTo(floatValue + GetArithmeticAsFloat(other), result);
    }

    [SubstractMethod]
    private void Sub(ArithmeticVariable other, ArithmeticVariable result)
    {
        AssignTo(floatValue - GetArithmeticAsFloat(other), result);
    }

    [MultiplyMethod]
    private void Multiply(ArithmeticVariable other, ArithmeticVariable result)
    {
        AssignTo(floatValue * GetArithmeticAsFloat(other), result);
    }

    [DivideMethod]
    private void Divide(ArithmeticVariable other, ArithmeticVariable result)
    {
        // A zero divisor throws nothing in float: 1 / 0 passes on infinity, 0 / 0 NaN.
        AssignTo(floatValue / GetArithmeticAsFloat(other), result);
    }
}
