using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Performance;

namespace Emberwold.Vantrel;

/// <content>
/// What he sees and hears, whom of that he remembers, and whom he fights. Only who has a mind looks and listens. Who is his
/// enemy is asked anew at every look, so nobody has to be told when sides change.
/// </content>
public sealed partial class TargetScript : IEnableAIHandler, IStartNPCHandler, IEnableHandler, IBehaviourLevelChangeListener
{
    /// <summary>Whether he has woken; until then he sees nobody.</summary>
    public bool aiEnabled;

    /// <summary>Where his eyes are and look to; where nothing else is authored, what others aim at.</summary>
    public Transform eyeTransform = null!;

    /// <summary>Covers are no use against him: who fights him keeps dodging.</summary>
    public bool dontUseCoversAgainstThis;

    /// <summary>Metres. Who fights or is on the alert sees three times as far.</summary>
    public float maxDistToNoticeTarget = 45f;

    /// <summary>Degrees from edge to edge. Who fights knows what is behind him, too.</summary>
    public float myFieldOfView = 130f;

    /// <summary>How far an enemy may get, unseen, from where he was seen last. Beyond that he has got away.</summary>
    public float distToLoseAwareness = 8f;

    /// <summary>Seconds between two looks.</summary>
    public float timeBetweenLOSChecks = 0.5f;
    public float timeBetweenPerformantLOSChecks = 3f;

    /// <summary>The distance level from which on he looks less often.</summary>
    public float performantLevel = 3f;

    /// <summary>Seconds after which he thinks again whom to fight.</summary>
    public float timeBetweenTargetChecksIfEngaging = 2f;
    public float timeBetweenTargetChecksIfNotEngaging = 12f;

    /// <summary>Friends within this distance hear from him of an enemy.</summary>
    public float shoutDist = 50f;

    /// <summary>Seconds in which he cares for no other noise.</summary>
    public float timeBetweenReactingToSounds = 15f;

    /// <summary>At each look three green lines show how far round he sees. For makers of levels: see LifeYard.</summary>
    public bool debugFieldOfView;

    private const float AlertReach = 3f;

    /// <summary>
    /// Seconds for which whom he fights counts as seen: while he crouches behind his own cover he can't see him either.
    /// </summary>
    private const float StaysInMind = 8f;

    /// <summary>Seconds for which he still guesses where somebody is who has got out of his sight.</summary>
    private const float StaysInView = 1f;

    /// <summary>If he comes this near to where he last saw an enemy, and sees nobody, he has lost him.</summary>
    private const float StandsThere = 2.5f;

    private readonly List<Target> enemyTargets = new();
    private readonly List<Target> noticedTargets = new();

    /// <summary>Where each of the noticed targets was last seen, in the same order.</summary>
    private readonly List<Vector3> lastKnownTargetPositions = new();
    private Predicate<Target>? isLivingEnemy;
    private Predicate<Target>? hearsShout;
    private Vector3? lostPlace;
    private double seenAt;
    private double chosenAt;
    private double deafUntil;
    private bool usePerformantMode;

    /// <summary>Layers that block his sight, as set in the register.</summary>
    private LayerMask layerMask;

    /// <summary>The enemy whom he fights, or none.</summary>
    public Target? currentEnemyTarget { get; private set; }

    /// <summary>All enemies whom he knows of, whether he sees them or not.</summary>
    public IReadOnlyList<Target> listOfCurrentlyNoticedTargets => noticedTargets;

    /// <summary>How long he hasn't seen whom he fights.</summary>
    public float SecondsUnseen => (float)(Time.Now - seenAt);

    /// <summary>Where he believes whom he fights to be: who is out of sight may have gone elsewhere.</summary>
    public Vector3 EnemyPlace
    {
        get
        {
            int known = SecondsUnseen < StaysInView ? -1 : noticedTargets.IndexOf(currentEnemyTarget!);
            return known < 0 ? currentEnemyTarget!.transform.Position : lastKnownTargetPositions[known];
        }
    }

    public void EnableAI() => aiEnabled = true;

    public void StartNPC() => EnableAI();

    public void OnObjectEnabled() => EnableAI();

    public void UpdateBehaviour(float rating) => usePerformantMode = performantLevel <= rating;

    public bool CanSeePoint(Vector3 point)
    {
        return !Physics.LineCast(eyeTransform.Position, point, out _, layerMask, TriggerRule.Ignore);
    }

    /// <summary>Looks for enemies, before him or all round.</summary>
    public void CheckForLOSAwareness(bool shouldCheck360Degrees)
    {
        ControllerScript? register = ControllerScript.CurrentController;
        if (!aiEnabled || SceneLoadManager.SplashScreenIsVisible || register == null || myAIBaseScript.IfExists() is not { } mind)
        {
            return;
        }

        if (debugFieldOfView)
        {
            ShowFieldOfView();
        }

        register.GetCurrentTargetsWighIDs(null, enemyTargets, isLivingEnemy ??= IsLivingEnemy);
        float reach = maxDistToNoticeTarget * (mind.IsAlerted || mind.IsEngaging ? AlertReach : 1f);
        bool hasNews = false;
        foreach (Target enemy in enemyTargets)
        {
            if (Sees(enemy, reach * enemy.targetScript.distanceScaler, shouldCheck360Degrees))
            {
                hasNews |= Remember(enemy);
            }
        }

        if (hasNews)
        {
            Decide(mind);
        }
        else if (noticedTargets.Count == 0)
        {
            GiveUp(mind);
        }
    }

    /// <summary>He knows of an enemy from now on, seen or not. Unless told otherwise he thinks at once whom to fight.</summary>
    public void NoticeATarget(Target newTarget, bool updateTarget)
    {
        if (aiEnabled && IsLivingEnemy(newTarget) && Remember(newTarget) && updateTarget
            && myAIBaseScript.IfExists() is { } mind)
        {
            Decide(mind);
        }
    }

    /// <summary>
    /// Forgets who is dead, a friend or has got away, and takes the nearest of those he sees, or else one he only knows of.
    /// </summary>
    public void ChooseTarget()
    {
        if (!aiEnabled || myAIBaseScript.IfExists() is not { } mind)
        {
            return;
        }

        chosenAt = Time.Now;
        Target? chosen = null;
        bool hasPresent = false, seesChosen = false;
        float best = 0f;
        for (int i = 0; i < noticedTargets.Count; i++)
        {
            Target target = noticedTargets[i];
            if (!IsLivingEnemy(target) || !TryFollow(target, i, out bool isVisible))
            {
                noticedTargets.RemoveAt(i);
                lastKnownTargetPositions.RemoveAt(i--);
                continue;
            }

            float score = Vector3.DistanceSquared(targetObjectTransform.Position, target.transform.Position)
                / target.targetScript.targetPriority;
            bool isPresent = isVisible || (target == currentEnemyTarget && SecondsUnseen < StaysInMind);
            if (isPresent ? !hasPresent || score < best : !hasPresent)
            {
                chosen = target;
                best = score;
                seesChosen = isVisible;
            }

            hasPresent |= isPresent;
        }

        seenAt = seesChosen || chosen != currentEnemyTarget ? Time.Now : seenAt;
        currentEnemyTarget = chosen;
        if (chosen is null)
        {
            mind.RemoveMyTarget();
            GiveUp(mind);
            return;
        }

        mind.SetMyTarget(chosen.transform, chosen.targetScript.myLOSTarget);
        ControllerScript.CurrentController.IfExists()?.CreateSound(
            EnemyPlace, shoutDist, hearsShout ??= HearsShout);
    }

    /// <summary>Has him look round, and then go there.</summary>
    public void HearSound(Vector3 soundPos)
    {
        if (Time.Now < deafUntil || myAIBaseScript.IfExists() is not { IsEngaging: false } mind)
        {
            return;
        }

        deafUntil = Time.Now + timeBetweenReactingToSounds;
        CheckForLOSAwareness(true);
        mind.HearSound(soundPos);
    }

    private void ShowFieldOfView()
    {
        const float Length = 20f;
        foreach (float degrees in (ReadOnlySpan<float>)[0f, myFieldOfView * 0.5f, myFieldOfView * -0.5f])
        {
            Vector3 way = Vector3.Transform(eyeTransform.Forward, Angles.ToRotation(0f, degrees, 0f)) * Length;
            zt_3DUtility.DebugRay(eyeTransform.Position, way, new Color(0f, 1f, 0f), timeBetweenLOSChecks);
        }
    }

    private void Decide(IMind mind)
    {
        ChooseTarget();
        if (currentEnemyTarget is not null && !mind.IsEngaging)
        {
            mind.StartEngage();
        }
    }

    /// <summary>Called when no enemy is left: he searches where he lost the last one.</summary>
    private void GiveUp(IMind mind)
    {
        if (mind.IsAlerted)
        {
            return;
        }

        mind.EndEngage();
        if (lostPlace is { } place)
        {
            lostPlace = null;
            MindLog.Note(this, "lost him", place);
            mind.CheckPlace(place);
        }
    }

    private bool Sees(Target enemy, float range, bool allRound)
    {
        Vector3 place = enemy.transform.Position, way = place - eyeTransform.Position;
        return way.LengthSquared() < range * range
            && (allRound || Angles.Between(eyeTransform.Forward, way) < myFieldOfView * 0.5f) && CanSeePoint(place);
    }

    /// <summary>Notes where somebody is. True when he is new.</summary>
    private bool Remember(Target enemy)
    {
        Vector3 place = enemy.transform.Position;
        if (enemy == currentEnemyTarget)
        {
            seenAt = Time.Now;
        }

        int known = noticedTargets.IndexOf(enemy);
        if (known >= 0)
        {
            lastKnownTargetPositions[known] = place;
            return false;
        }

        MindLog.Note(this, "notices somebody", place);
        noticedTargets.Add(enemy);
        lastKnownTargetPositions.Add(place);
        return true;
    }

    /// <summary>False when he has got away.</summary>
    private bool TryFollow(Target target, int index, out bool isVisible)
    {
        Vector3 place = target.transform.Position, lastPlace = lastKnownTargetPositions[index];
        isVisible = CanSeePoint(place);
        if (!isVisible && (Vector3.DistanceSquared(place, lastPlace) > distToLoseAwareness * distToLoseAwareness
            || (target == currentEnemyTarget && HasLookedThere(lastPlace))))
        {
            lostPlace = lastPlace;
            return false;
        }

        lastKnownTargetPositions[index] = isVisible ? place : lastPlace;
        return true;
    }

    private bool HasLookedThere(Vector3 place)
    {
        return SecondsUnseen > StaysInView
            && ((place - Transform.Position) with { Y = 0f }).LengthSquared() < StandsThere * StandsThere;
    }

    /// <summary>The dead would be noticed and given up again at every look.</summary>
    private bool IsLivingEnemy(Target other)
    {
        return other.transform != null && other.targetScript != null && other.targetScript != this
            && other.targetScript.targetPriority >= 0f && IsEnemies(this, other.targetScript) && other.targetScript.IsAlive;
    }

    private bool HearsShout(Target hearer)
    {
        return hearer.targetScript != this && IsFriends(hearer.targetScript, this) && currentEnemyTarget is { } enemy
            && IsEnemies(hearer.targetScript, enemy.targetScript);
    }

    /// <summary>Begins at another moment for each, or all would look in the same frames.</summary>
    private IEnumerator<Wait> LookAgainAndAgain()
    {
        yield return Wait.Seconds(Chance.Share);
        while (myAIBaseScript.IfExists() is { IsLive: true } mind)
        {
            CheckForLOSAwareness(mind.IsEngaging);
            float pause = mind.IsEngaging ? timeBetweenTargetChecksIfEngaging : timeBetweenTargetChecksIfNotEngaging;
            if (Time.Now > chosenAt + pause)
            {
                ChooseTarget();
            }

            yield return Wait.Seconds(usePerformantMode ? timeBetweenPerformantLOSChecks : timeBetweenLOSChecks);
        }
    }
}
