using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>A number.</summary>
public abstract class ArithmeticVariable : Variable
{
    public static float GetArithmeticAsFloat(ArithmeticVariable other)
    {
        return other is IntegerVariable ? ((IntegerVariable)other).IntegerValue : ((FloatVariable)other).FloatValue;
    }

    /// <summary>Cut toward zero.</summary>
    public static int GetArithmeticAsInt(ArithmeticVariable other)
    {
        return other is IntegerVariable ? ((IntegerVariable)other).IntegerValue : (int)((FloatVariable)other).FloatValue;
    }

    /// <summary>Results always travel as floats, so that any kind of number can take them.</summary>
    public static void AssignTo(float value, Variable? variable)
    {
        switch (variable.IfExists())
        {
            case FloatVariable whole:
                whole.FloatValue = value;
                break;
            case IntegerVariable cut:
                cut.IntegerValue = (int)value;
                break;
        }
    }
}
