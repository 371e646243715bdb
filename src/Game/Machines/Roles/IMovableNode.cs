using System.Numerics;

namespace Emberwold.WorldMachine;

/// <summary>A node with a place on its layer's canvas.</summary>
public interface IMovableNode
{
    void MoveNode(Vector2 shift);

    void SetPosition(Vector2 position);
}
