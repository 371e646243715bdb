/*
 * Keeps a whole number for a machine and compares and reckons with it by marked methods.
 * Comparisons and subtraction read the other operand as a float, whereas assignment, addition,
 * multiplication and division read it as an int. Sums pass to AssignTo together with the variable
 * that is to receive them.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[SerializableStateMachineObject]
public sealed class IntegerVariable : ArithmeticVariable
{
    [Authored] private int integerValue;

    public int IntegerValue
    {
        get => integerValue;
        set => integerValue = value;
    }

    [EqualMethod]
    private void AreEqual(ArithmeticVariable value, BoolVariable result)
    {
        // Compared as floats, so 2 isn't equal to 2.5; read as an int, the other number would lose
        // its fraction first.
        result.BoolValue = integerValue == GetArithmeticAsFloat(value);
    }

    [LessMethod]
    private void AreLess(ArithmeticVariable value, BoolVariable result)
    {
        result.BoolValue = integerValue < GetArithmeticAsFloat(value);
    }

    [GreaterMethod]
    private void AreGreater(ArithmeticVariable value, BoolVariable result)
    {
        result.BoolValue = integerValue > GetArithmeticAsFloat(value);
    }

    [AssignValueMethod]
    private void Assign(ArithmeticVariable variable) => integerValue = GetArithmeticAsInt(variable);

    [AddMethod]
    private void Add(ArithmeticVariable other, ArithmeticVariable result)
    {
        AssignTo(integerValue + GetArithmeticAsInt(other), result);
    }

    /// <summary>Unlike the others this one takes the fraction into account.</summary>
    [SubstractMethod]
    private void Sub(ArithmeticVariable other, ArithmeticVariable result)
    {
        // 5 less 1.5 passes on 3.5.
        AssignTo(integerValue - GetArithmeticAsFloat(other), result);
    }

    [MultiplyMethod]
    private void Multiply(ArithmeticVariable other, ArithmeticVariable result)
    {
        AssignTo(integerValue * GetArithmeticAsInt(other), result);
    }

    /// <summary>
    /// The quotient is cut toward zero: 7 / 2 gives 3, and -7 / 2 gives -3.
    /// </summary>
    [DivideMethod]
    private void Divide(ArithmeticVariable other, ArithmeticVariable result)
    {
        int divisor = GetArithmeticAsInt(other);
        // An int division by zero would throw, so it is logged instead and the result keeps its
        // former value.
        if (divisor == 0)
        {
            Log.Error($"Can't divide {VariableName} by zero", this);
            return;
        }

        // In 64 bits, because the least number has no counterpart above zero.
        AssignTo((long)integerValue / divisor, result);
    }
}
