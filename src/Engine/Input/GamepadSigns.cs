namespace Emberwold.Engine;

/// <summary>
/// Letters of the font "Fonts/Signs" that show a button by its place on the gamepad. Every text can hold them.
/// </summary>
public static class GamepadSigns
{
    public const char First = '\uE000';
    public const char LeftStickMoved = '\uE00F';
    public const char RightStickMoved = '\uE010';

    /// <summary>The shoulders are known by plain letters.</summary>
    public static string Write(Key key) => key switch
    {
        Key.GamepadLeftShoulder => "LB",
        Key.GamepadRightShoulder => "RB",
        Key.GamepadLeftTrigger => "LT",
        Key.GamepadRightTrigger => "RT",
        >= Key.GamepadSouth and <= Key.GamepadRight => ((char)(First + (key - Key.GamepadSouth))).ToString(),
        _ => "",
    };
}
