namespace Emberwold.Engine;

/// <summary>Shows that the pointer is within its rectangle, also over a control below it, and does nothing else.</summary>
public sealed class PointerHighlight : Control
{
    protected internal override bool TakesFocus => false;
}
