using Emberwold.Engine;

namespace Emberwold;

/// <summary>The window of the dead, from which a save leads back to life.</summary>
public sealed class DeadScreen : BaseUIWindow
{
    private static DeadScreen? instance;

    /// <summary>None where there is no HUD.</summary>
    public static DeadScreen? Instance => instance == null ? instance = Objects.FindFirst<DeadScreen>() : instance;

    /// <summary>The dead have no use for the HUD.</summary>
    public override void SetActive(bool enable)
    {
        base.SetActive(enable);
        UIManager.Instance!.IsVisible = !enable;
    }
}
