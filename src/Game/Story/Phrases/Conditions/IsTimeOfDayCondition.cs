using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>A time of day in hours, which may go over midnight.</summary>
[Phrase("it is {from} to {to}")]
public sealed class IsTimeOfDayCondition : Condition
{
    [Authored] private float from = 9f;
    [Authored] private float to = 18f;

    public override int Complexity => 10;

    public override bool IsSatisfied => GameClock.IsBetween(from, to);
}
