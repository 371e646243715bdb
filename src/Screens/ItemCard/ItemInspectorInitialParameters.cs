using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>How an item is first seen in the inspector. It lies on the template of the item in a level.</summary>
public sealed class ItemInspectorInitialParameters : Component
{
    [Authored] private Vector3 initialRotation;
    [Authored] private Vector3 shift;

    /// <summary>The upright angle of the view.</summary>
    [Authored] private float fow = 8f;

    public Quaternion InitialRotation => Angles.ToRotation(initialRotation);

    public Vector3 Shift => shift;

    public float FOW => fow;
}
