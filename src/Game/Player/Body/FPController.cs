using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Moves the player's body.</summary>
public partial class FPController : Component
{
    /// <summary>Puts the body elsewhere at once, whatever lies between.</summary>
    public void SetPosition(Vector3 position) => Transform.Position = position;
}
