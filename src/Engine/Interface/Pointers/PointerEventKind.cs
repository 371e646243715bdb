namespace Emberwold.Engine;

public enum PointerEventKind
{
    Enter,
    Exit,
    Down,
    Up,
    Click,
    DragBegin,
    Drag,
    DragEnd,

    /// <summary>Goes to what lies under the pointer when a drag ends.</summary>
    Drop,
    Scroll,
}
