namespace Emberwold.Engine;

/// <summary>Gets the pointer event <see cref="PointerEventKind.Drop"/> of its entity, and of those below that don't take it.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent pointer);
}
