using System;
using Emberwold.Engine;
using Emberwold.QualityManagment;

namespace Emberwold;

/// <summary>Takes the whole screen when the game starts, and holds the frame rate that the player wants.</summary>
public sealed class GraphicsInitializator : Component
{
    [GivesName("option")] private const string settingName = "target_for_60_fps";

    /// <summary>Off, it leaves everything as it is.</summary>
    [Authored] private bool setup = true;

    /// <summary>0 for frames that don't wait for the screen.</summary>
    [Authored] private int vSyncCount;

    /// <summary>Frames a second while the player doesn't ask for 60.</summary>
    [Authored] private int targetFrameRate = 30;

    private IDisposable? subscription;

    /// <summary>Draws with a share of the screen's resolution, 0 to 1. The window keeps its size.</summary>
    public void Set(float ratioToBeSet)
    {
        float ratio = Math.Clamp(ratioToBeSet, 0f, 1f);
        IWindow window = Entity.World.Window;
        Log.Info($"Setting resolution {(int)(ratio * window.Height)}x{(int)(ratio * window.Width)}");
        QualityManager.ResolutionRatio = ratioToBeSet;
    }

    protected override void OnCreated()
    {
        if (!setup)
        {
            return;
        }

        IWindow window = Entity.World.Window;
        window.VerticalSync = vSyncCount > 0;
        window.IsFullScreen = true;
        subscription = SettingsController.Instance.GetSetting(settingName, false).SubscribeAndUpdate(SetFrameRate);
    }

    protected override void OnRemoved() => subscription?.Dispose();

    private void SetFrameRate(bool isFast)
    {
        IWindow window = Entity.World.Window;
        window.FrameRateTarget = isFast ? 60 : targetFrameRate;
        Log.Info($"FPS target is set to {window.FrameRateTarget}");
    }
}
