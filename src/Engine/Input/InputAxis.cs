namespace Emberwold.Engine;

/// <summary>One source of a named axis. Of several with the same name the strongest counts.</summary>
public sealed class InputAxis
{
    [GivesName("control")] public string name = "";
    public AxisSource source;

    /// <summary>For the source "Keys": 1 while held.</summary>
    public Key positive;

    /// <summary>For the source "Keys": -1 while held.</summary>
    public Key negative;

    /// <summary>Multiplies what the source gives.</summary>
    public float scale = 1f;

    /// <summary>Sticks read 0 below this deflection and rise from there.</summary>
    public float deadZone;

    /// <summary>Above 1 a small deflection gives less, so that one can aim finely and still turn fast.</summary>
    public float power = 1f;

    /// <summary>What a stick gives in a second instead of in a frame: for axes that it shares with the mouse.</summary>
    public bool isRate;

    /// <summary>How fast the smoothed value follows, in units a second; 0 for at once.</summary>
    public float speed;
}
