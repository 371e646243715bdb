using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>The loading screen is over the picture, or there is none that could be.</summary>
[Phrase("the loading screen is shown", Sets = "expected: yes", Not = "expected: no")]
public sealed class LoadingScreenState : Condition
{
    [Authored] private bool expected;

    public override bool IsSatisfied => Hud.Instance!.IsSplashScreenActive == expected;
}
