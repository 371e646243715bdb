using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>Where he goes: rounds in peace, distances in a fight.</content>
public sealed partial class BaseScript
{
    /// <summary>The places of his round in peace, from the last to the first again. Without any he stands.</summary>
    public Transform[] patrolNodes = [];

    /// <summary>Metres from which on he has been at a node.</summary>
    public float closeEnoughToPatrolNodeDist = 5f;

    /// <summary>Seconds that he stays there.</summary>
    public float minPatroolDelay = 0.5f;
    public float maxPatroolDelay = 5f;

    /// <summary>Whose enemy is farther away and who has no cover comes nearer.</summary>
    public float minDistToTargetIfNotInCover = 25f;

    /// <summary>The ring about his enemy in which a skirmisher stays.</summary>
    public float minSkirmishDistFromTarget = 7f;
    public float maxSkirmishDistFromTarget = 20f;

    /// <summary>Also runs past his enemy.</summary>
    public bool canCrossBehindTarget = true;
    public float maxTimeToWaitAtEachSkirmishPoint = 3f;
}
