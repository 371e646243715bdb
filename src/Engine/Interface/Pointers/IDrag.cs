namespace Emberwold.Engine;

/// <summary>Gets the pointer event <see cref="PointerEventKind.Drag"/> of its entity, and of those below that don't take it.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}
