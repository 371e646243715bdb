using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>A time of day in hours, which may go over midnight.</summary>
public sealed class IsTimeOfDay : ConditionBehaviour
{
    [Authored] private float from = 9f;
    [Authored] private float to = 18f;

    public override int Complexity => 100;

    public override bool IsSatisfied => GameClock.IsBetween(from, to);
}
