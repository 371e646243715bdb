using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The player's eyes.</summary>
public partial class FPCamera : Component
{
    /// <summary>Pitch and yaw in degrees.</summary>
    public void SetRotation(Vector2 eulerAngles) => Transform.Rotation = Angles.ToRotation(eulerAngles.X, eulerAngles.Y, 0f);
}
