using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Counts items and compares: see <see cref="Count"/>.</summary>
public abstract class ItemCountCondition : Condition
{
    [Authored] private ComparingType comparingType;

    /// <summary>Not needed where any will do.</summary>
    [Authored] private IntegerVariable? count;

    public enum ComparingType
    {
        /// <summary>There is any.</summary>
        Simple = 0,
        Less = 1,
        LessOrEqual = 2,
        Equal = 3,
        GreaterOrEqual = 4,
        Greater = 5,
    }

    public override int Complexity => 250;

    public override bool IsSatisfied
    {
        get
        {
            if (comparingType != ComparingType.Simple && count == null)
            {
                Log.Error("Count should not be null while comparing type is not Simple", this);
                return false;
            }

            if (Count() is not { } held)
            {
                return false;
            }

            int wanted = count == null ? 0 : count.IntegerValue;
            return comparingType switch
            {
                ComparingType.Simple => held > 0,
                ComparingType.Less => held < wanted,
                ComparingType.LessOrEqual => held <= wanted,
                ComparingType.Equal => held == wanted,
                ComparingType.GreaterOrEqual => held >= wanted,
                _ => held > wanted,
            };
        }
    }

    /// <summary>None where nothing can be counted: then the condition doesn't hold, however it compares.</summary>
    protected abstract int? Count();
}
