namespace Emberwold.Engine;

/// <summary>Gets the pointer event <see cref="PointerEventKind.Scroll"/> of its entity, and of those below that don't take it.</summary>
public interface IScroll
{
    void OnScroll(PointerEvent pointer);
}
