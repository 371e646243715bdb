using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A cog that turns, also while the game stands still.</summary>
public sealed class Gear : Component
{
    /// <summary>Degrees a second.</summary>
    [Authored] private float speed = 1f;

    protected override void OnFrame()
    {
        float angle = speed * Time.RealFrame * float.Pi / 180f;
        Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
    }
}
