using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Skeleton; belongs to whoever builds peaceful behaviours.</summary>
public sealed class AlertAndCheck : CustomAIBehaviour
{
    public Transform? alertTarget;

    public Vector3 AlertPosition { get; set; }
}
