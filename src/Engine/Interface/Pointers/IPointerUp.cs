namespace Emberwold.Engine;

/// <summary>Gets the pointer event <see cref="PointerEventKind.Up"/> of its entity, and of those below that don't take it.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}
