using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Chooses a cover against somebody: the nearest <see cref="CoverNodeScript"/> that is free, hides one from him and lies neither
/// too near to him nor too far away. Where there is none, any wall will do.
/// </summary>
public sealed class CoverFinderScript : Component
{
    public CoverSeekMethods currentCoverSeekMethod = CoverSeekMethods.WithinCombatRange;
    public DynamicCoverMethods dynamicCoverSelectionMode = DynamicCoverMethods.Raycasts;
    public bool shouldUseDynamicCover = true;

    /// <summary>The first place on the walkable ground that will do, rather than the nearest.</summary>
    public bool useFirstDynamicCoverFound = true;

    /// <summary>Squared metres from his last cover within which he takes no other.</summary>
    public float minDistBetweenLastCoverSquared = 10f;

    /// <summary>Squared metres about himself, or his post, in which the walkable ground isn't searched for a place.</summary>
    public float minDistBetweenLastCover = 20f;

    /// <summary>Metres from the enemy. Others are taken only where there are none between.</summary>
    public float minCoverDistFromEnemy = 10f;
    public float maxCoverDistFromEnemy = 50f;

    /// <summary>Metres that an advance from cover to cover should gain. Nobody asks for them yet.</summary>
    public float minDistToAdvance = 5f;

    /// <summary>Metres from himself. To one farther off he would rather flee than run.</summary>
    public float maxDistToCover = 30f;

    /// <summary>Metres from the post that he defends. Without a post all would run past the enemy to covers behind him.</summary>
    public float defendingDist = 20f;

    /// <summary>How far he looks for walls.</summary>
    public float dynamicCoverMaxDistFromMe = 15f;

    /// <summary>Above the ground: a crouching man's middle, and from there his rifle when he stands.</summary>
    public float dynamicCoverNodeHeightOffset = 0.5f;
    public float dynamicCoverNodeFireOffset = 0.95f;

    /// <summary>How far to the side he comes out of a wall that he can't fire over.</summary>
    public float dynamicCoverWidthNeededToHide = 1.5f;

    /// <summary>How far before him the wall may be.</summary>
    public float maxDistBehindDynamicCover = 5f;

    /// <summary>How near to the wall he stands.</summary>
    public float distFromWallToBe = 1f;
    public int angleBetweenCasts = 10;

    private static readonly List<CoverNodeScript> availableCoverNodeScripts = new();
    private static readonly NavPath path = new();

    private Vector3 lastCoverPos;
    private LayerMask layerMask;
    private NavmeshInterface? navI;
    private bool isFlanking;

    public enum CoverSeekMethods
    {
        RandomCover = 0,
        WithinCombatRange = 1,
        AdvanceTowardsTarget = 2,
    }

    public enum DynamicCoverMethods
    {
        NavmeshScan = 0,
        Raycasts = 1,
    }

    /// <summary>The last one may be taken again.</summary>
    public void ResetLastCoverPos() => lastCoverPos = new Vector3(100000f);

    /// <summary>A cover against somebody, near the post that he defends, if he has one.</summary>
    public CoverData FindCover(Transform targetTransform, Transform? transformToDefend = null)
    {
        return FindCover(targetTransform, transformToDefend, mustSee: false);
    }

    /// <summary>Finds a cover from which the enemy's own cover doesn't hide him.</summary>
    public CoverData FindFlank(Transform targetTransform, Transform? transformToDefend)
    {
        return FindCover(targetTransform, transformToDefend, mustSee: true);
    }

    protected override void OnStarted()
    {
        navI = Entity.Get<NavmeshInterface>();
        ControllerScript? register = ControllerScript.CurrentController;
        if (register == null)
        {
            Log.Warning("Who looks for covers needs an AI controller in the level.", this);
            return;
        }

        layerMask = register.GetLayerMask;
    }

    private CoverData FindCover(Transform targetTransform, Transform? transformToDefend, bool mustSee)
    {
        ControllerScript? register = ControllerScript.CurrentController;
        if (targetTransform == null || register == null)
        {
            return default;
        }

        isFlanking = mustSee;
        Vector3 enemy = targetTransform.Position;
        Vector3? post = transformToDefend == null ? null : transformToDefend.Position;
        CoverNodeScript? node = currentCoverSeekMethod == CoverSeekMethods.RandomCover
            ? FindRandomCover(register, enemy, post)
            : FindCoverWithinCombatRange(register, enemy, post);
        if (node != null)
        {
            lastCoverPos = node.myPosition;
            return new CoverData(true, node.myPosition, node.sightNodePosition, false, node);
        }

        return shouldUseDynamicCover && !mustSee && !ControllerScript.pMode ? FindDynamicCover(register, enemy, post) : default;
    }

    /// <summary>The cheap checks come first, and the search for a way last.</summary>
    private CoverNodeScript? FindCoverWithinCombatRange(ControllerScript register, Vector3 enemy, Vector3? post)
    {
        CoverNodeScript? best = null;
        float limit = maxDistToCover * maxDistToCover, closest = limit;
        bool isInRange = false;
        foreach (CoverNodeScript node in register.GetCovers)
        {
            float distance = Vector3.DistanceSquared(Transform.Position, node.myPosition);
            float fromEnemy = Vector3.Distance(enemy, node.myPosition);
            bool isInRing = fromEnemy > minCoverDistFromEnemy && fromEnemy < maxCoverDistFromEnemy;
            bool isBetter = isInRing == isInRange ? distance < closest : isInRing && distance < limit;
            if (isBetter && Vector3.DistanceSquared(node.myPosition, lastCoverPos) > minDistBetweenLastCoverSquared
                && IsFit(node, enemy, post))
            {
                best = node;
                closest = distance;
                isInRange = isInRing;
            }
        }

        return best;
    }

    private CoverNodeScript? FindRandomCover(ControllerScript register, Vector3 enemy, Vector3? post)
    {
        availableCoverNodeScripts.Clear();
        foreach (CoverNodeScript node in register.GetCovers)
        {
            if (IsFit(node, enemy, post))
            {
                availableCoverNodeScripts.Add(node);
            }
        }

        int count = availableCoverNodeScripts.Count;
        return count == 0 ? null : availableCoverNodeScripts[Chance.Below(count)];
    }

    /// <summary>Also what the safety check asks: he would leave it again at once.</summary>
    private bool IsFit(CoverNodeScript node, Vector3 enemy, Vector3? post)
    {
        return !node.occupied && IsAtPost(node.myPosition, post) && node.ValidCoverCheck(enemy) && node.CheckForSafety(enemy)
            && (!isFlanking || !Physics.LineCast(node.sightNodePosition, enemy, out _, layerMask, TriggerRule.Ignore))
            && CanReach(node.myPosition) && !LeadsPast(enemy);
    }

    /// <summary>Whether the way that was found last would have him run into his enemy's arms.</summary>
    private bool LeadsPast(Vector3 enemy)
    {
        if (navI == null)
        {
            return false;
        }

        const float Detour = 4f, Step = 0.5f;
        float nearest = MathF.Min(Detour, GetFlatDistance(Transform.Position, enemy) - Step);
        for (int i = 1; i < path.Corners.Count; i++)
        {
            Vector3 from = path.Corners[i - 1], way = (path.Corners[i] - from) with { Y = 0f };
            float share = Vector3.Dot(enemy - from, way) / MathF.Max(way.LengthSquared(), 0.0001f);
            if (GetFlatDistance(from + (way * Math.Clamp(share, 0f, 1f)), enemy) < nearest)
            {
                return true;
            }
        }

        return false;
    }

    private static float GetFlatDistance(Vector3 one, Vector3 other) => ((one - other) with { Y = 0f }).Length();

    private bool IsAtPost(Vector3 place, Vector3? post)
    {
        return post is not { } middle || Vector3.DistanceSquared(middle, place) < defendingDist * defendingDist;
    }

    /// <summary>Whether a way leads there that isn't much longer than the straight line.</summary>
    private bool CanReach(Vector3 place)
    {
        return navI == null || (Ways.TryReach(navI.agent, place, path, out _) && path.Length < maxDistToCover);
    }

    private CoverData FindDynamicCover(ControllerScript register, Vector3 enemy, Vector3? post)
    {
        CoverData found = dynamicCoverSelectionMode == DynamicCoverMethods.Raycasts
            ? FindRaycastDynamicCover(register, enemy, post)
            : ScanNavmesh(register, enemy, post);
        lastCoverPos = found.foundCover ? found.hidingPosition : lastCoverPos;
        return found;
    }

    /// <summary>Looks all round for a wall, beginning at the side.</summary>
    private CoverData FindRaycastDynamicCover(ControllerScript register, Vector3 enemy, Vector3? post)
    {
        const float Drop = 10f;
        Vector3 origin = post ?? Transform.Position, way = enemy - origin;
        if (Physics.RayCast(origin + Vector3.UnitY, -Vector3.UnitY, Drop, out CastHit ground, layerMask, TriggerRule.Ignore))
        {
            origin = ground.Point;
        }

        origin.Y += dynamicCoverNodeHeightOffset;
        float first = MathF.Atan2(way.X, way.Z) - (MathF.PI * 0.5f);
        for (int turned = 0; turned < 360; turned += angleBetweenCasts)
        {
            float angle = first + (turned * Angles.ToRadians);
            var direction = new Vector3(MathF.Sin(angle), 0f, MathF.Cos(angle));
            if (!Physics.RayCast(origin, direction, dynamicCoverMaxDistFromMe, out CastHit hit, layerMask, TriggerRule.Ignore))
            {
                continue;
            }

            Vector3 hiding = hit.Point - (direction * distFromWallToBe);
            Vector3 firing = hiding + new Vector3(0f, dynamicCoverNodeFireOffset, 0f);
            if (!register.isDynamicCoverSpotCurrentlyUsed(hiding) && IsHidden(hiding, enemy) && !IsBlocked(firing, enemy)
                && CanReach(hiding))
            {
                return new CoverData(true, hiding, firing, true, null);
            }
        }

        return default;
    }

    /// <summary>Tries about half of the corners of the walkable ground, and the places beside them.</summary>
    private CoverData ScanNavmesh(ControllerScript register, Vector3 enemy, Vector3? post)
    {
        if (navI == null)
        {
            return default;
        }

        CoverData best = default;
        float limit = dynamicCoverMaxDistFromMe;
        Vector3 middle = post ?? Transform.Position;
        foreach (Vector3 corner in navI.GetNavmeshVertices())
        {
            float distance = Vector3.Distance(corner, middle), fromEnemy = Vector3.Distance(corner, enemy);
            if (distance >= limit || distance * distance <= minDistBetweenLastCover || fromEnemy < minCoverDistFromEnemy
                || fromEnemy > maxCoverDistFromEnemy || Chance.Share < 0.5f)
            {
                continue;
            }

            CoverData cover = FindCoverAt(register, corner, enemy);
            if (cover.foundCover)
            {
                (best, limit) = (cover, distance);
                if (useFirstDynamicCoverFound)
                {
                    break;
                }
            }
        }

        return best;
    }

    /// <summary>Behind what stands before a place, or beside it behind a wall that he can't fire over.</summary>
    private CoverData FindCoverAt(ControllerScript register, Vector3 place, Vector3 enemy)
    {
        Vector3 low = place + new Vector3(0f, dynamicCoverNodeHeightOffset, 0f);
        Vector3 high = low + new Vector3(0f, dynamicCoverNodeFireOffset, 0f);
        if (IsBlocked(high, enemy) || register.isDynamicCoverSpotCurrentlyUsed(low) || !CanReach(place))
        {
            return default;
        }

        if (Physics.RayCast(low, enemy - low, maxDistBehindDynamicCover, out _, layerMask, TriggerRule.Ignore))
        {
            return new CoverData(true, low, high, true, null);
        }

        Vector3 aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, enemy - place)) * dynamicCoverWidthNeededToHide;
        foreach (Vector3 hiding in (ReadOnlySpan<Vector3>)[low - aside, low + aside])
        {
            if (!Physics.LineCast(hiding, low, out _, layerMask, TriggerRule.Ignore)
                && IsBlocked(hiding + (high - low), enemy) && CanReach(hiding))
            {
                return new CoverData(true, hiding, low, true, null);
            }
        }

        return default;
    }

    /// <summary>Whether all of him is, from one shoulder to the other: a post or a leg is no cover.</summary>
    private bool IsHidden(Vector3 place, Vector3 enemy)
    {
        const float Shoulder = 0.15f;
        Vector3 aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, enemy - place)) * Shoulder;
        return IsBlocked(place, enemy) && IsBlocked(place + aside, enemy) && IsBlocked(place - aside, enemy);
    }

    private bool IsBlocked(Vector3 place, Vector3 enemy) => CoverLine.IsBlocked(place, enemy, layerMask);
}
