using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// Holds when all other conditions of its transition have held for a time. It begins anew whenever one of them fails.
/// </summary>
[Phrase("{exitTime} seconds have passed")]
public sealed class ExitTime : Condition, ISecondaryCondition
{
    [Authored] private FloatVariable? exitTime;

    private float enterTime;

    public FloatVariable? ExitTimeVariable
    {
        get => exitTime;
        set => exitTime = value;
    }

    public override bool IsSatisfied
    {
        get => exitTime == null || (enterTime >= 0f && exitTime.FloatValue <= (float)Time.Now - enterTime);
    }

    public void InitCondition() => enterTime = (float)Time.Now;

    public void OnFailed() => enterTime = -1f;
}
