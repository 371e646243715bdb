/*
 * Turns a behaviour rating into the agent's avoidance quality, and removes itself at the start if
 * there is no agent below it.
 */
using System;
using Emberwold.Engine;
using Emberwold.Performance;

namespace Emberwold;

/// <summary>Somebody far away needn't make way as carefully. Lies beside a <see cref="BehaviourLevelChecker"/>.</summary>
public sealed class NavMeshQualityChanger : Component, IBehaviourLevelChangeListener
{
    private NavigationAgent? agent;

    public void UpdateBehaviour(float rating)
    {
        if (agent != null)
        {
            // Rating 1 gives 4 and rating 3 gives 2; ratings beyond 1 to 4 are clamped.
            agent.Avoidance = (AvoidanceQuality)Math.Clamp(5 - (int)MathF.Round(rating), 1, 4);
        }
    }

    protected override void OnStarted()
    {
        agent = Entity.GetInChildren<NavigationAgent>(includeInactive: true);
        if (agent == null)
        {
            Objects.Destroy(this);
        }
    }
}
