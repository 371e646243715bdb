namespace Emberwold;

/// <summary>What the player sees of the game's state while he plays.</summary>
public partial class UIManager : Singleton<UIManager>
{
    /// <summary>The left mouse button stands in for a finger on the touch controls.</summary>
    public bool SimulateTouchWithMouse;

    /// <summary>The line of notices, as it was written last.</summary>
    public string Notice { get; private set; } = "";

    public void ShowText(string msg) => Notice = msg;

    protected override void OnEnabled()
    {
        GlobalEventReturn<bool>.Register("SimulateTouchWithMouse", CheckMouseSimulationMode);
    }

    protected override void OnDisabled()
    {
        GlobalEventReturn<bool>.Unregister("SimulateTouchWithMouse", CheckMouseSimulationMode);
    }

    private bool CheckMouseSimulationMode() => SimulateTouchWithMouse;
}
