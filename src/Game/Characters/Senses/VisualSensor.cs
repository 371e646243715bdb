/*
 * Each frame asks the current controller for the targets of the enemy teams and looks for a free
 * line to those who are alive, near enough and have visibility points. The list of the visible is
 * built anew each time, while potentiallyVisible lasts from frame to frame; comparing the two
 * tells when an event is due. HasTarget searches the targets themselves, so it also finds enemies
 * who are out of sight.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.Sensors;

/// <summary>Sees living enemies all around, as far as nothing stands between.</summary>
public sealed class VisualSensor : Sensor
{
    [Authored] private float radius = 10f;

    /// <summary>Half the width of the narrowest gap that it sees through.</summary>
    [Authored] private float minHole = 0.3f;
    [Authored] private LayerMask visibilityBlockers = LayerMask.Of(0);
    [Authored] private GameEvent<VisualSensorDataProvider> onBecomeVisible = new();

    /// <summary>Something came between. Nobody is told of who died or went too far away.</summary>
    [Authored] private GameEvent<VisualSensorDataProvider> onBecomeInvisible = new();

    private readonly List<Target> targets = new();
    private readonly List<VisualSensorDataProvider> visible = new();

    /// <summary>The ones that were last reported as seen.</summary>
    private readonly List<VisualSensorDataProvider> potentiallyVisible = new();
    private TargetScript? target;

    public GameEvent<VisualSensorDataProvider> OnBecomeVisible => onBecomeVisible;

    public GameEvent<VisualSensorDataProvider> OnBecomeInvisible => onBecomeInvisible;

    public int VisibleCount => visible.Count;

    /// <summary>
    /// An index holds only until the next frame, when the list is rebuilt; one out of range gives
    /// null.
    /// </summary>
    public VisualSensorDataProvider? GetVisible(int index) => index >= 0 && index < visible.Count ? visible[index] : null;

    /// <summary>Leaves the living.</summary>
    public void FilterTargets()
    {
        // The targets date from the latest frame update, and some may have died or been destroyed
        // since.
        targets.RemoveAll(static known => known.targetScript == null || !known.targetScript.IsAlive);
    }

    /// <summary>Whether somebody who was felt or heard is one of the living enemies.</summary>
    public bool HasTarget(SensorDataProvider provider)
    {
        FilterTargets();
        foreach (Target known in targets)
        {
            if (known.targetScript.Entity == provider.Entity)
            {
                return true;
            }
        }

        return false;
    }

    protected override void OnEnabled() => target = Entity.GetInParents<TargetScript>();

    protected override void OnFrame()
    {
        ControllerScript? controller = ControllerScript.CurrentController;
        if (controller == null || target == null)
        {
            return;
        }

        visible.Clear();
        controller.GetCurrentTargetsWighIDs(target.enemyTeamsIDs, targets);

        // Listeners may have the list made anew.
        for (int i = 0; i < targets.Count; i++)
        {
            Target enemy = targets[i];
            // Compares squares, which spares a root: with a radius of 10, an enemy 9 metres away
            // gives 81 against 100. Who fails here isn't passed to Note, so he keeps his place in
            // potentiallyVisible and no event is raised.
            if (Vector3.DistanceSquared(enemy.transform.Position, Transform.Position) <= radius * radius
                && enemy.targetScript.IsAlive
                && enemy.targetScript.Entity.TryGet(out VisualSensorDataProvider? provider) && provider.VisiblityPointsCount > 0)
            {
                // The provider is asked first, so the casts are made only if it agrees.
                Note(provider, provider.IsDetecting(this) && CanSee(provider));
            }
        }
    }

    private void Note(VisualSensorDataProvider provider, bool isSeen)
    {
        if (isSeen)
        {
            visible.Add(provider);
            // Only the change from unseen to seen is reported, not each frame in which he stays in
            // sight.
            if (!potentiallyVisible.Contains(provider))
            {
                potentiallyVisible.Add(provider);
                onBecomeVisible.Raise(provider);
            }
        }
        else if (potentiallyVisible.Remove(provider))
        {
            // Reached only by one who was reported as seen before; an enemy hidden from the start
            // raises nothing.
            onBecomeInvisible.Raise(provider);
        }
    }

    /// <summary>
    /// One free point is enough: with two of three points covered, he is still seen.
    /// </summary>
    private bool CanSee(VisualSensorDataProvider provider)
    {
        for (int i = 0; i < provider.VisiblityPointsCount; i++)
        {
            Vector3 eye = Transform.Position;
            // The points are given in the provider's own space, so they move and turn with him.
            Vector3 way = provider.Transform.PointToWorld(provider.GetVisibilityPoint(i)) - eye;
            // A sphere instead of a thin ray: with a minHole of 0.3, a gap less than 0.6 wide
            // blocks the view.
            if (!Physics.SphereCast(eye, minHole, way, way.Length(), out _, visibilityBlockers, TriggerRule.Ignore))
            {
                return true;
            }
        }

        return false;
    }
}
