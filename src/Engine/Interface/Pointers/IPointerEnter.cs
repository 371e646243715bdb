namespace Emberwold.Engine;

/// <summary>Gets the pointer event <see cref="PointerEventKind.Enter"/> of its entity, and of those below that don't take it.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}
