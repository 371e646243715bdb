using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets a slider change a setting, and shows the number. As it was built, it is the setting's default.</summary>
public sealed class SliderSettingChanger : Component
{
    [Authored, UsesName("option")] private string settingName = "";
    [Authored] private Slider? slider;
    [Authored] private Text? text;

    private Setting<float> Setting => SettingsController.Instance.GetSetting(settingName, slider!.Value);

    public void UpdateState(float value)
    {
        slider!.Value = value;
        if (text != null)
        {
            text.Content = slider.Value.ToString("#.##", CultureInfo.InvariantCulture);
        }
    }

    protected override void OnEnabled() => UpdateState(Setting.Value);

    protected override void OnStarted()
    {
        Setting<float> setting = Setting;
        setting.SubscribeAndUpdate(UpdateState);
        slider!.onChanged.Add(value => setting.Value = value);
    }
}
