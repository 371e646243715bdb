namespace Emberwold.Engine;

/// <summary>Gets the pointer event <see cref="PointerEventKind.DragEnd"/> of its entity, and of those below that don't take it.</summary>
public interface IDragEnd
{
    void OnDragEnd(PointerEvent pointer);
}
