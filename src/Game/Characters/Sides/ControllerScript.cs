using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// The register of a level: everybody who can be seen, heard and hurt. Who looks for enemies asks here, and shots and blasts are
/// made known here.
/// </summary>
public sealed partial class ControllerScript : Singleton<ControllerScript>
{
    public const string ObjectTag = "AI Controller";

    /// <summary>In the order in which they came.</summary>
    public readonly List<Target> currentTargets = new();

    /// <summary>What nobody sees through.</summary>
    [Authored] private LayerMask layerMask = LayerMask.Of(0);

    private readonly List<Target> alertTargets = new();
    private readonly List<Alert> alerts = new();
    private int currentID;

    /// <summary>
    /// A shot, a hit or a blast, and how many metres away it is noticed. For people and beasts without a fighter's mind.
    /// </summary>
    public static event Action<Vector3, float>? Alarmed;

    /// <summary>The register of the running level; none where nobody fights.</summary>
    public static ControllerScript? CurrentController => Instance;

    public LayerMask GetLayerMask => layerMask;

    public static bool IsMatchID(List<int> ids, Target target) => ids.Contains(target.targetScript.myTeamID);

    /// <summary>Gives the number by which others know him. They start with 1 and are never given twice.</summary>
    public int AddTarget(Transform transformToAdd, TargetScript script)
    {
        if (GetTarget(script) is { } known)
        {
            return known.uniqueIdentifier;
        }

        currentTargets.Add(new Target(++currentID, transformToAdd, script));
        return currentID;
    }

    public Target? GetTarget(TargetScript script)
    {
        foreach (Target target in currentTargets)
        {
            if (ReferenceEquals(target.targetScript, script))
            {
                return target;
            }
        }

        return null;
    }

    public void RemoveTargetFromTargetList(int id)
    {
        for (int i = currentTargets.Count - 1; i >= 0; i--)
        {
            if (currentTargets[i].uniqueIdentifier == id)
            {
                currentTargets.RemoveAt(i);
            }
        }
    }

    /// <summary>
    /// Fills a list with those who are no farther than a radius. Without ids or a question all factions or everybody counts; who
    /// is no target for anybody never does.
    /// </summary>
    public void GetCurrentTargetsInRange(
        List<int>? ids, List<Target> targets, Vector3 pos, float radius, Predicate<Target>? match = null)
    {
        targets.Clear();
        foreach (Target target in currentTargets)
        {
            if (IsTarget(target, ids) && GetDistanceSquared(target, pos) <= radius * radius && (match is null || match(target)))
            {
                targets.Add(target);
            }
        }
    }

    public void GetCurrentTargetsWighIDs(List<int>? ids, List<Target> targets, Predicate<Target>? match = null)
    {
        GetCurrentTargetsInRange(ids, targets, Vector3.Zero, float.PositiveInfinity, match);
    }

    public bool TargetOnTeamsInRadius(List<int> ids, float rad, Vector3 origin)
    {
        foreach (Target target in currentTargets)
        {
            if (IsTarget(target, ids) && GetDistanceSquared(target, origin) < rad * rad)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whether anybody fights him from within a radius.</summary>
    public bool IsFought(TargetScript enemy, float radius)
    {
        foreach (Target target in currentTargets)
        {
            if (GetDistanceSquared(target, enemy.Transform.Position) < radius * radius
                && ReferenceEquals(target.targetScript.currentEnemyTarget?.targetScript, enemy)
                && target.targetScript.myAIBaseScript.IfExists() is { IsEngaging: true })
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Lets those who are nearer than a radius and meant hear something.</summary>
    public void CreateSound(Vector3 pos, float radius, Predicate<Target> validate)
    {
        // Counted by index, because a listener may change the register.
        for (int i = 0; i < currentTargets.Count; i++)
        {
            Target target = currentTargets[i];
            if (GetDistanceSquared(target, pos) < radius * radius && validate(target))
            {
                target.targetScript.HearSound(pos);
            }
        }
    }

    /// <summary>In the next frame, whoever is near and at peace goes and looks. Without factions all are meant.</summary>
    public void CreateAlert(Vector3 pos, float radius, List<int>? teams = null)
    {
        alerts.Add(new Alert(Time.FrameNumber, pos, radius, teams));
        Alarmed?.Invoke(pos, radius);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Entity.Tag = ObjectTag;
        foreach (TargetScript present in Objects.FindAll<TargetScript>())
        {
            present.Join(this);
        }
    }

    protected override void OnFrame()
    {
        while (alerts.Count > 0 && alerts[0].Frame < Time.FrameNumber)
        {
            Alert alert = alerts[0];
            alerts.RemoveAt(0);
            GetCurrentTargetsInRange(alert.Teams, alertTargets, alert.Place, alert.Radius);
            foreach (Target target in alertTargets)
            {
                if (target.targetScript.myAIBaseScript is { IsEngaging: false } mind)
                {
                    mind.CheckPlace(alert.Place);
                }
            }
        }
    }

    private static bool IsTarget(Target target, List<int>? ids)
    {
        return target.targetScript.targetPriority >= 0f && (ids is null || IsMatchID(ids, target));
    }

    /// <summary>The squared distance to a target; infinite if it is gone.</summary>
    private static float GetDistanceSquared(Target target, Vector3 place)
    {
        return target.transform == null ? float.NaN : Vector3.DistanceSquared(target.transform.Position, place);
    }

    private readonly record struct Alert(int Frame, Vector3 Place, float Radius, List<int>? Teams);
}
