using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Beside the <see cref="TargetScript"/> of something that is worth an attack only while people of certain sides are near it,
/// and the more of them, the sooner. For makers of levels: see FightYard.
/// </summary>
public sealed class AdjustPriorityScript : Component
{
    private static readonly List<Target> near = new();

    /// <summary>Seconds between two counts.</summary>
    [Authored] private float cycleTime = 2f;

    /// <summary>The sides that count; his own where none is authored.</summary>
    [Authored] private List<int> teamNumbersToLookFor = new();
    [Authored] private float radiusToIncreasePriority = 5f;
    [Authored] private int amountToIncreasePerTargetFound = 2;

    /// <summary>Whether an editor of levels draws the radius while this is chosen, or always. The game doesn't.</summary>
    public bool showRadius = true;
    public bool alwaysShow;

    /// <summary>What the last count has given.</summary>
    [RunTimeOnly] public int newPriority = -1;

    private TargetScript targetScript = null!;
    private float curCycleTime;
    private float radius;

    /// <summary>For events of a level: counts those within so many metres from now on.</summary>
    public void SetRadiusToIncrease(float r) => radius = r;

    public void UpdatePriority()
    {
        // So that he doesn't count himself.
        targetScript.SetInactive();
        ControllerScript.CurrentController.IfExists()?.GetCurrentTargetsInRange(
            teamNumbersToLookFor, near, Transform.Position, radius);
        newPriority = (near.Count * amountToIncreasePerTargetFound) - 1;
        targetScript.targetPriority = newPriority;
        near.Clear();
    }

    protected override void OnCreated()
    {
        targetScript = Entity.Get<TargetScript>()!;
        radius = radiusToIncreasePriority;
        if (teamNumbersToLookFor.Count == 0)
        {
            teamNumbersToLookFor.Add(targetScript.myTeamID);
        }
    }

    protected override void OnFrame()
    {
        curCycleTime -= Time.Frame;
        if (curCycleTime < 0f)
        {
            curCycleTime = cycleTime;
            UpdatePriority();
        }
    }
}
