using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Turns its object for ever.</summary>
public sealed class zt_Spin : Component
{
    /// <summary>Degrees a second about the object's own axes.</summary>
    public Vector3 RotationSpeed = new(0f, 90f, 0f);

    protected override void OnFrame() => Transform.LocalRotation *= Angles.ToRotation(RotationSpeed * Time.Frame);
}
