using System.Numerics;

namespace Emberwold.Vantrel;

/// <content>What the <see cref="BattleBehaviour"/> and others know of his cover.</content>
public sealed partial class BaseScript
{
    /// <summary>Seconds after which he looks for another.</summary>
    public float maxTimeInCover = 10f;
    public float minTimeInCover = 5f;

    /// <summary>Seconds between two looks whether his cover still is one.</summary>
    public float timeBetweenSafetyChecks = 1f;

    /// <summary>Comes out to fire, and doesn't just stand up.</summary>
    public bool shouldFireFromCover = true;

    /// <summary>Has poses of its own for covers, with the back to the wall.</summary>
    public bool useAdvancedCover;

    /// <summary>Whether he has reached his cover.</summary>
    public bool inCover { get; set; }

    public CoverNodeScript? currentCoverNodeScript { get; set; }

    /// <summary>His cover is no authored one, but some wall.</summary>
    public bool foundDynamicCover { get; set; }

    /// <summary>Also that of his last cover. None before the first.</summary>
    public Vector3? currentCoverNodePos { get; set; }

    public Vector3 currentCoverNodeFiringPos { get; set; }

    public bool HaveCover() => currentCoverNodeScript != null || foundDynamicCover;
}
