using Emberwold.Engine;

namespace Emberwold;

/// <summary>Is only there while a setting is at its threshold or above. For makers of levels: see PartsYard.</summary>
public sealed class DensityChangeHandler : Component
{
    [Authored] private string settingName = "";
    [Authored] private float threshold;

    public void Init(string setting, float inThreshold)
    {
        settingName = setting;
        threshold = inThreshold;
    }

    public void SetState(float ratio) => Entity.SetActive(ratio >= threshold);

    protected override void OnStarted() => SettingsController.Instance.GetSetting(settingName, 1f).SubscribeAndUpdate(SetState);
}
