namespace Emberwold.Engine;

/// <summary>Gets the pointer event <see cref="PointerEventKind.DragBegin"/> of its entity, and of those below that don't take it.</summary>
public interface IDragBegin
{
    void OnDragBegin(PointerEvent pointer);
}
