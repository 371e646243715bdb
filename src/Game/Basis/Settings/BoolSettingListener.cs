/*
 * Passes a bool setting on to events of the scene: OnStarted gets it by name, with false as the
 * default, and UpdateState raises onTrue or onFalse before onChanged.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Tells a scene whenever a switch among the settings is set.</summary>
public sealed class BoolSettingListener : Component
{
    [Authored, GivesName("option")] private string settingName = "";
    [Authored] private GameEvent onTrue = new();
    [Authored] private GameEvent onFalse = new();
    [Authored] private GameEvent<bool> onChanged = new();

    public void UpdateState(bool state)
    {
        (state ? onTrue : onFalse).Raise();
        onChanged.Raise(state);
    }

    protected override void OnStarted()
    {
        Setting<bool> setting = SettingsController.Instance.GetSetting(settingName, false);
        // The handle isn't kept, because Setting itself drops callbacks whose component no longer
        // exists.
        setting.SubscribeAndUpdate(UpdateState);
        UpdateState(setting.Value);
    }
}
