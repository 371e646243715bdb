using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// What a control's state makes of one graphic. Where no colour is given, that of the weaker state holds, and at last the
/// graphic's own, which code may change at any time.
/// </summary>
public sealed class ControlLook
{
    public Graphic? graphic;

    /// <summary>Switched on, chosen, selected.</summary>
    public Color? chosen;
    public Color? focused;
    public Color? pointedAt;
    public Color? pressed;
    public Color? disabled;

    /// <summary>How far it moves while pressed.</summary>
    public Vector2 pressedShift;
}
