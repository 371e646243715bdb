using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Holds a level to so many frames a second while somebody who works on it tries it (<c>--scene</c>): what would a slow machine
/// make of it? For makers of levels: see EffectsYard.
/// </summary>
public sealed class FPSTargetSetuper : Component
{
    [Authored] private int target = 5;

    protected override void OnStarted()
    {
        if (ApplicationManager.IsTrial)
        {
            Entity.World.Window.FrameRateTarget = target;
        }
    }
}
