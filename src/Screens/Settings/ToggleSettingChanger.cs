using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets the switch on its entity or below it change a setting. As it was built, it is the setting's default.</summary>
public sealed class ToggleSettingChanger : Component
{
    [Authored, UsesName("option")] private string settingName = "";

    private Toggle? toggle;

    private Toggle Toggle
    {
        get => toggle != null ? toggle! : toggle = Entity.GetInChildren<Toggle>(includeInactive: true)!;
    }

    private Setting<bool> Setting => SettingsController.Instance.GetSetting(settingName, Toggle.IsOn);

    public void UpdateState(bool value) => Toggle.IsOn = value;

    protected override void OnEnabled() => UpdateState(Setting.Value);

    protected override void OnStarted()
    {
        Setting<bool> setting = Setting;
        setting.SubscribeAndUpdate(UpdateState);
        Toggle.onChanged.Add(value => setting.Value = value);
    }
}
