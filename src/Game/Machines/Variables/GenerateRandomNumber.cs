using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>The upper end isn't drawn, unless it is the lower one as well.</summary>
[Phrase("draw {numberToBeSet} from {from} to {to}")]
public sealed class GenerateRandomNumber : Action, IOnEnterHandler
{
    [Authored] private IntegerVariable? from;
    [Authored] private IntegerVariable? to;
    [Authored] private IntegerVariable? numberToBeSet;

    public void OnEnter(Transition? transition)
    {
        if (from != null && to != null && numberToBeSet != null)
        {
            numberToBeSet.IntegerValue = Chance.Between(from.IntegerValue, to.IntegerValue);
        }
    }
}
