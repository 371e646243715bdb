using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Beside the mind of a person: what his weapon and his eyes are to be turned to. The body looks here in every frame; while this
/// is disabled he aims at nothing.
/// </summary>
public sealed class WeaponAimer : Component
{
    [RunTimeOnly] public Vector3 lookAtPosition;

    private Transform? headTarget;

    public Transform? Target { get; set; }

    public Transform? HeadTarget
    {
        get => headTarget;
        set
        {
            headTarget = value;
            if (value != null)
            {
                lookAtPosition = value.Position;
            }
        }
    }
}
