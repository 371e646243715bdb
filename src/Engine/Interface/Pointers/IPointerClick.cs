namespace Emberwold.Engine;

/// <summary>Gets the pointer event <see cref="PointerEventKind.Click"/> of its entity, and of those below that don't take it.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}
