namespace Emberwold.Engine;

/// <summary>Gets the pointer event <see cref="PointerEventKind.Down"/> of its entity, and of those below that don't take it.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}
