using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// On a character that is hard to aim at: where, and how much help that takes. For makers of levels: see Range.
/// </summary>
public sealed class AutoAimDataProvider : Component
{
    /// <summary>By the distance, as a share of the farthest.</summary>
    [Authored] private Curve mulltiplier = Curve.Linear(0f, 1f, 1f, 2f);

    /// <summary>Where nothing else is authored, its own place.</summary>
    [Authored] private Transform? target;
    [Authored] private Vector3 shift;

    public Vector3 AimPosition
    {
        get => (target == null ? Transform : target).Position + Vector3.Transform(shift, Transform.Rotation);
    }

    public float GetMultiplier(float relativeDistance) => mulltiplier.Evaluate(relativeDistance);
}
