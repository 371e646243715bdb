using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Goes to a <see cref="DynamicObjectMarker"/>, does there what it says, and leaves it to others.</summary>
public sealed class DynamicObject : CustomAIBehaviour
{
    /// <summary>From this distance on he can take it, even if others keep him from coming nearer.</summary>
    private const float Reach = 1.65f;

    /// <summary>He must stand exactly before the thing, so the agent may stop no earlier than this.</summary>
    private const float StoppingDistance = 0.1f;

    private static readonly List<DecorativeItem> decorativeItems = new();

    private readonly Progress progress = new();
    private DynamicObjectMarker? marker;

    /// <summary>The place that knows he is there, and has to know when he goes.</summary>
    private DynamicObjectMarker? begun;
    private Routine? use;
    private bool isOnItsWay;

    /// <summary>Whether he is still to use the thing.</summary>
    public bool IsActive { get; private set; }

    public void StartDynamicObject(DynamicObjectMarker dynamicObject)
    {
        marker = dynamicObject;
        marker.MarkAsUsed(baseScript);
        IsActive = true;
        isOnItsWay = false;
        TargetVector = marker.Entrance;
        baseScript.movingToDynamicObject = true;
        baseScript.navmeshInterfaceClass.SetStoppingDistance(StoppingDistance);
        progress.Begin(myTransform.Position);
    }

    /// <summary>Uses a place as if he had come there long ago, without the way and the first movement.</summary>
    public void BeginAtOnce(DynamicObjectMarker place)
    {
        bool isThere = marker == place && baseScript.usingDynamicObject;
        if (!isThere && baseScript.CanUseDynamicObject(place))
        {
            baseScript.PutAt(place.Entrance, place.Transform.Rotation);
            baseScript.SetDynamicObject(place, cantOverride: false);
            UseDynamicObject(isResumed: true);
        }
    }

    /// <summary>A game that is loaded knows only that he used something: it is what lies where he was.</summary>
    public override void OnBehaviourStart()
    {
        Vector3? place = Entity.Get<NPCPositionSaver>()?.LoadedPosition;
        DynamicObjectMarker? last = marker != null || place is null || !SceneLoadManager.Instance.LevelLoading
            ? null : DynamicObjectMarker.GetAt(place.Value);
        if (last != null)
        {
            // The nearest ground to a bench may lie behind it.
            baseScript.PutAt(last.Entrance, last.Transform.Rotation);
            StartDynamicObject(last);
            UseDynamicObject(isResumed: true);
        }
    }

    public override void AICycle()
    {
        if (marker == null)
        {
            KillBehaviour();
            return;
        }

        if (baseScript.usingDynamicObject)
        {
            return;
        }

        NavmeshInterface ways = baseScript.navmeshInterfaceClass;
        bool isStuck = progress.IsStuck(myTransform.Position);
        bool isNear = Vector3.DistanceSquared(myTransform.Position, TargetVector) < Reach * Reach;

        // The agent learns of its goal after the first cycle.
        if (isOnItsWay && isNear && (isStuck || ways.ReachedDestination()))
        {
            UseDynamicObject(isResumed: false);
        }
        else if (isStuck)
        {
            MindLog.Note(this, "can't get to his place", marker.Transform.Position);
            KillBehaviour();
        }

        isOnItsWay = true;
    }

    public override void OnEndBehaviour() => EndDynamicObjectUsage();

    /// <summary>Called when he is at the thing, which may react: a thing to push moves.</summary>
    public void AffectDynamicObject()
    {
        begun = marker;
        begun!.NotifyStartUsing();
        if (begun.Method.Length > 0)
        {
            begun.Entity.SendMessage(begun.Method);
        }
    }

    /// <summary>Called when he has left the thing.</summary>
    public void LeaveDynamicObject()
    {
        if (begun != null)
        {
            begun.NotifyFinishUsing();
        }

        begun = null;
    }

    /// <summary>What he has begun he still finishes: he gets up and puts down what he holds.</summary>
    public void EndDynamicObjectUsage()
    {
        if (!IsActive)
        {
            return;
        }

        IsActive = false;
        if (begun == null)
        {
            StopRoutine(use);
            baseScript.animationScript.Release();
        }

        if (marker != null)
        {
            marker.MarkAsUnused();
        }

        marker = null;
        baseScript.usingDynamicObject = false;
        baseScript.movingToDynamicObject = false;
        baseScript.gunScript.IfExists()?.SetCanCurrentlyFire(true);
        baseScript.SetProperSpeed();
        baseScript.SetOrigStoppingDistance();
        ShowItem("");
        Entity.Get<PeacefulBehaviour>()?.wanderBehaviour?.Rest();
    }

    /// <summary>
    /// He is put elsewhere, and stands there. Did he still finish what he has begun, he would lie down there, or get up, and stay
    /// like that as he walks.
    /// </summary>
    public void GetUpAtOnce()
    {
        StopRoutine(use);
        EndDynamicObjectUsage();
        LeaveDynamicObject();
        if (baseScript != null && baseScript.animationScript != null)
        {
            baseScript.animationScript.Release();
        }
    }

    /// <summary>Who is switched off in the middle of it stands there when he comes back.</summary>
    protected override void OnDisabled() => GetUpAtOnce();

    private void UseDynamicObject(bool isResumed)
    {
        baseScript.movingToDynamicObject = false;
        baseScript.usingDynamicObject = true;
        baseScript.headLookScript.IfExists()?.Deactivate();
        baseScript.gunScript.IfExists()?.SetCanCurrentlyFire(false);
        ShowItem(marker!.ItemName);
        StopRoutine(use);
        LeaveDynamicObject();
        use = StartRoutine(baseScript.animationScript.DynamicObjectAnimation(marker, this, marker.RandomTime, isResumed));
    }

    private void ShowItem(string itemName)
    {
        decorativeItems.Clear();
        baseScript.animationScript.animator.IfExists()?.Entity.GetAllInChildren(decorativeItems, includeInactive: true);
        foreach (DecorativeItem item in decorativeItems)
        {
            item.OnActivationRequest(itemName);
        }
    }
}
