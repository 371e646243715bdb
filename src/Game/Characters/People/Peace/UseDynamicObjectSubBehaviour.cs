using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Looks for something to do near by and has the mind do it. Afterwards he wanders on.</summary>
public sealed class UseDynamicObjectSubBehaviour : SubBehaviour
{
    /// <summary>The one place that is his; without it any free one.</summary>
    public DynamicObjectMarker exactDynamicObject = null!;

    /// <summary>Whether nothing may interrupt him.</summary>
    public bool cantOverride;

    public float useObjectRadius = 10f;
    public float minRadius = 2f;

    private static readonly List<DynamicObjectMarker> markers = new();

    public override void Init()
    {
        DynamicObjectMarker? marker = Choose();
        if (marker != null)
        {
            Mind.SetDynamicObject(marker, cantOverride);
        }

        behaviour.TypeOfBehaviour = PeacefulBehaviour.BehaviourType.Wander;
    }

    public override bool CanBeInterupted() => !cantOverride;

    private DynamicObjectMarker? Choose()
    {
        if (exactDynamicObject != null)
        {
            return exactDynamicObject.User == null ? exactDynamicObject : null;
        }

        DynamicObjectMarker.GetInRange(Here, minRadius, useObjectRadius, markers);
        return markers.Count == 0 ? null : markers[Chance.Below(markers.Count)];
    }
}
