using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.QualityManagment;

namespace Emberwold;

/// <summary>
/// The player's view of the world reaches the screen through this canvas: his cameras draw into a texture of fewer pixels than
/// the window has, and its image stretches that over the window.
/// </summary>
public sealed class RenderCanvas : Component
{
    /// <summary>Called at the end of every frame, but not on the world map.</summary>
    public static Action? OnRender;

    private const string ResolutionSetting = "resolution";
    [GivesName("option")] private const string SmoothingSetting = "anti_aliasing";
    private const int PreviewQuality = 30;

    private readonly RenderTexture renderBuffer = new(1, 1);
    private RawImage? rawImage;
    private Setting<bool>? _smoothing;
    private bool isPaused;

    /// <summary>For whoever else draws into the view: it always leads to the texture of the present frame.</summary>
    public RenderBufferReference RenderBuffer => new(this);

    private static Camera? PlayerCamera => Player.Instance.IfExists() is { } player ? player.FPCamera.Camera : null;

    /// <summary>The first to ask decides the defaults; these suit a machine without a graphics card.</summary>
    [StartHook(StartMoment.BeforeFirstScene)]
    public static void ChooseDefaults()
    {
        SettingsController.Instance.GetSetting(ResolutionSetting, 0.65f);
        SettingsController.Instance.GetSetting(SmoothingSetting, true);
    }

    public static void ChangeResolution(float resolution) => QualityManager.ResolutionRatio = resolution;

    /// <summary>The present view as a small JPEG file.</summary>
    public byte[] GetScreen() => renderBuffer.ToJpeg(PreviewQuality);

    protected override void OnStarted()
    {
        _smoothing = SettingsController.Instance.GetSetting(SmoothingSetting, false);
        StartRoutine(Begin());
    }

    protected override void OnFrame()
    {
        IWindow window = Entity.World.Window;
        if (isPaused || window.IsMinimized)
        {
            return;
        }

        float ratio = QualityManager.ResolutionRatio;
        renderBuffer.Resize((int)(window.Width * ratio), (int)(window.Height * ratio));
        Entity.World.GetSystem<Drawing>().SmoothEdges = _smoothing!.Value;
        UpdateBuffers(renderBuffer);
    }

    protected override void OnPaused(bool paused)
    {
        isPaused = paused;
        UpdateBuffers(null);
    }

    private IEnumerator<Wait> Begin()
    {
        yield return Wait.NextFrame;

        rawImage = Entity.GetInChildren<RawImage>();
        SettingsController.Instance.GetSetting(ResolutionSetting, 0.35f).SubscribeAndUpdate(ChangeResolution);
        while (true)
        {
            yield return Wait.EndOfFrame;
            if (!GlobalMapController.IsGlobalMapLevel)
            {
                // The texture has whole pixels only, which would make the view a little narrower or wider.
                if (PlayerCamera.IfExists() is { } camera)
                {
                    camera.Aspect = Entity.World.Window.Width / (float)Entity.World.Window.Height;
                }

                OnRender?.Invoke();
            }
        }
    }

    private void UpdateBuffers(RenderTexture? buffer)
    {
        if (PlayerCamera.IfExists() is { } camera)
        {
            camera.Target = buffer;
        }

        if (rawImage != null)
        {
            rawImage.Texture = buffer;
        }
    }

    /// <summary>Leads to the view's texture as long as there is one.</summary>
    public readonly struct RenderBufferReference(RenderCanvas canvas)
    {
        public RenderTexture? Buffer => canvas == null || canvas.isPaused ? null : canvas.renderBuffer;
    }
}
