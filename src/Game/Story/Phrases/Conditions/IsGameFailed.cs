using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Against its name it holds while the game has not failed; machines that are saved rely on that.</summary>
[Phrase("the game can still be won", Sets = "invert: false", Not = "invert: true")]
public sealed class IsGameFailed : Condition
{
    [Authored] private bool invert;

    public override bool IsSatisfied => Player.Instance!.IsGameFailed == invert;
}
