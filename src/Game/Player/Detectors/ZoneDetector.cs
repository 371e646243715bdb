using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Senses one kind of hazard zone round the player and adds up how strong they are.</summary>
public sealed class ZoneDetector : Component, IInitializableSpecialItem
{
    private readonly List<Collider> colliders = new();

    /// <summary>Zones in reach that a wall shields.</summary>
    private readonly HashSet<Collider> inactive = new();

    /// <summary>Layers of the walls that shield a zone.</summary>
    [Authored] private LayerMask blockingMask;

    /// <summary>Metres up to which a zone that is looked at is found.</summary>
    [Authored] private float castDistance = 15f;

    /// <summary>Raised late in every frame, with the sum of all zones in reach.</summary>
    [Authored] private GameEvent<float> onLevelChanged = new();
    [Authored] private DamageInfo.DamageType searchingType = DamageInfo.DamageType.Radiation;

    private SpecialItem? item;
    private int artefactZonesCount;

    /// <summary>Weaker zones don't count.</summary>
    private float threshold;

    public bool HasArtefactZones => artefactZonesCount > 0;

    public LayerMask BlockingMask => blockingMask;

    public float CastDistance => castDistance;

    public GameEvent<float> OnLevelChanged => onLevelChanged;

    public float Level { get; private set; }

    public DamageInfo.DamageType SearchingType => searchingType;

    /// <summary>How many volumes are in reach, of whatever kind.</summary>
    public int CollidersCount
    {
        get
        {
            Recount();
            return colliders.Count;
        }
    }

    public Collider GetCollider(int index)
    {
        Recount();
        return colliders[index];
    }

    public void SetInactive(Collider collider) => inactive.Add(collider);

    public void SetActive(Collider collider) => inactive.Remove(collider);

    public void Init(SpecialItemHolder holder)
    {
        item = holder.ItemTemplate as SpecialItem;
        string? name = searchingType switch
        {
            DamageInfo.DamageType.Radiation => "radiation",
            DamageInfo.DamageType.Chemical => "chemical",
            DamageInfo.DamageType.Heat => "heat",
            _ => null,
        };
        if (name is not null)
        {
            threshold = item?.Infos.features.Find(feature => feature.featureName == name)?.featureValue ?? 0f;
        }
    }

    protected override void OnEnabled()
    {
        Level = 0f;
        UpdateManager.RegisterLateUpdateHandler(UpdateLevel);
    }

    protected override void OnStarted() => UpdateLevel();

    protected override void OnDisabled() => UpdateManager.UnregisterLateUpdateHandler(UpdateLevel);

    /// <summary>Its volume touches half the level; only zones count.</summary>
    protected override void OnTriggerEntered(Collider other)
    {
        if (FindZone(other) != null && !colliders.Contains(other))
        {
            colliders.Add(other);
        }
    }

    protected override void OnTriggerLeft(Collider other) => colliders.Remove(other);

    private static DamageZone? FindZone(Collider collider) => collider.Entity.Get<DamageZone>();

    private void Recount()
    {
        DropGone();
        artefactZonesCount = 0;
        foreach (Collider collider in colliders)
        {
            artefactZonesCount += FindZone(collider).IfExists() is { HasArtefact: true } ? 1 : 0;
        }
    }

    /// <summary>A zone that is switched off isn't said to leave. Switched on again, it enters anew.</summary>
    private void DropGone() => colliders.RemoveAll(static collider => !collider.IsLive);

    private void UpdateLevel()
    {
        Level = 0f;
        DropGone();
        foreach (Collider collider in colliders)
        {
            if (!inactive.Contains(collider) && FindZone(collider).IfExists() is { } zone && zone.DamageType == searchingType
                && zone.Value >= threshold)
            {
                Level += zone.Value;
            }
        }

        onLevelChanged.Raise(Level);
    }
}
