using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Tells by how much a pointer is dragged over it.</summary>
public sealed class ItemInspectorSwipePanel : Component, IDrag
{
    [Authored] private GameEvent<Vector3> onDrag = new();

    public GameEvent<Vector3> OnDragEvent => onDrag;

    public void OnDrag(PointerEvent pointer) => onDrag.Raise(new Vector3(pointer.Delta, 0f));
}
