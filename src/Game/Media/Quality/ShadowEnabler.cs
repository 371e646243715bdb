using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets events switch the shadows of the light beside it.</summary>
public sealed class ShadowEnabler : Component
{
    [GivesName("option")] private const string ShadowSetting = "shadows";

    /// <summary>The first to ask decides: there are shadows until the player switches them off.</summary>
    [StartHook(StartMoment.BeforeFirstScene)]
    public static void ChooseDefault() => SettingsController.Instance.GetSetting(ShadowSetting, true);

    public void Enable() => SetState(true);

    public void Disable() => SetState(false);

    private void SetState(bool state)
    {
        if (Entity.TryGet(out Light? light))
        {
            light.Shadows = state;
        }
    }
}
