using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A perch: room for one bird, who looks along its forward axis or back.</summary>
public sealed class BirdTarget : Component
{
    private static readonly List<BirdTarget> targets = new();

    /// <summary>Metres within which birds are afraid of a <see cref="BirdRepeller"/>.</summary>
    [Authored] private float repellerRadius = 6f;

    private Animal? usedBy;

    public static IReadOnlyList<BirdTarget> Targets => targets;

    public bool HasRepellerNearby => BirdRepeller.IsNear(Transform.Position, repellerRadius);

    /// <summary>The bird that uses this place. Only a free place can be taken.</summary>
    public Animal? UsedBy
    {
        get => usedBy == null ? null : usedBy;
        set
        {
            if (value != null && UsedBy != null && usedBy != value)
            {
                Log.Error("Someone trying to get place that is taken", this);
            }
            else
            {
                usedBy = value;
            }
        }
    }

    protected override void OnCreated() => targets.Add(this);

    protected override void OnRemoved() => targets.Remove(this);
}
