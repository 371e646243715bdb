using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What the player sees of the game's state while he plays.</summary>
public partial class UIManager : Singleton<UIManager>
{
    /// <summary>The left mouse button stands in for a finger on the touch controls.</summary>
    public bool SimulateTouchWithMouse;

    /// <summary>Seconds within which a second tap makes a double tap.</summary>
    public float DoubleTapTimeout = 0.25f;

    /// <summary>The touch controls that are switched on.</summary>
    [RunTimeOnly] public List<UIControl> Controls = new();

    /// <summary>The line of notices, as it was written last.</summary>
    public string Notice { get; private set; } = "";

    public void ShowText(string msg) => Notice = msg;

    /// <summary>Has a control hear of touches, once.</summary>
    public void RegisterControl(UIControl control)
    {
        if (!Controls.Contains(control))
        {
            InputMobile.Register(control);
            Controls.Add(control);
        }
    }

    public void UnregisterControl(UIControl control)
    {
        InputMobile.Unregister(control);
        Controls.Remove(control);
    }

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
