/*
 * Init makes an entity that outlives the scenes, and its component fetches the setting once, then
 * copies the value to the drawing system whenever UpdateManager calls its handler.
 */
using Emberwold.Engine;
using Emberwold.QualityManagment;

namespace Emberwold;

/// <summary>Has the world drawn with the share of the window's pixels that the player has set.</summary>
public sealed class ResolutionChanger : Component
{
    [GivesName("option")] private const string settingName = "resolution";

    private Setting<float>? setting;

    [StartHook(StartMoment.AfterFirstScene)]
    public static void Init()
    {
        var host = new Entity("Resolution handler");
        host.KeepAcrossScenes();
        host.Add<ResolutionChanger>();
    }

    public void UpdateHandler()
    {
        // The handler is registered on enabling, so it can be called before OnStarted has fetched
        // the setting.
        if (setting is not null)
        {
            Entity.World.GetSystem<Drawing>().RenderScale = setting.Value;
        }
    }

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);

    protected override void OnStarted()
    {
        // The device's own resolution share is passed as the default.
        setting = SettingsController.Instance.GetSetting(settingName, QualityManager.ThisDeviceResolution);
    }
}
