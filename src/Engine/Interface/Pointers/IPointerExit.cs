namespace Emberwold.Engine;

/// <summary>Gets the pointer event <see cref="PointerEventKind.Exit"/> of its entity, and of those below that don't take it.</summary>
public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}
