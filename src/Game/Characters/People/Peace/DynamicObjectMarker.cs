using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// A place where somebody at peace does something for a while: a seat, a fire to warm one's hands at, a block to split wood on.
/// It stands where his body will, and looks where he will look; it may lie beside all ways. One person has it at a time.
/// </summary>
public sealed class DynamicObjectMarker : Component
{
    /// <summary>The markers that nobody uses, in the order in which they became free.</summary>
    private static readonly List<DynamicObjectMarker> objects = new();

    /// <summary>Only people in a fight use this marker.</summary>
    public bool requireEngaging;

    /// <summary>
    /// Nobody comes here by himself, only who has it as his post (see <see cref="StayStill"/>), and he stays until he is told
    /// something else.
    /// </summary>
    [Authored] private bool isPost;

    /// <summary>Whether people sleep here, with their eyes shut.</summary>
    [Authored] private bool sleeps;

    /// <summary>Asked when the time is over: as long as it answers yes, he stays.</summary>
    public Func<bool> ForceContinueToUse = static () => false;

    /// <summary>A message to this object when somebody begins; see <see cref="DynamicObjectAddForceScript"/>.</summary>
    [Authored] private string method = "";

    /// <summary>What he has in his hand meanwhile.</summary>
    [Authored, UsesName("thing in the hand")] private string itemName = "";

    /// <summary>States of his body: how he comes to it, what he does, and how he leaves. Only the second must be there.</summary>
    [Authored, UsesName("state of an animation")] private string startAnimation = "";
    [Authored, UsesName("state of an animation")] private string animation = "";
    [Authored, UsesName("state of an animation")] private string finishAnimation = "";

    /// <summary>How somebody stands whom the player has called from it. Who sits or lies goes on with what he does.</summary>
    [Authored, UsesName("state of an animation")] private string pauseAnimation = "Idle";
    [Authored] private float startAnimationDuration = 1.7f;
    [Authored] private float finishAnimationDuration = 1f;

    /// <summary>Seconds.</summary>
    [Authored] private float minTime = 1f;
    [Authored] private float maxTime = 10f;

    /// <summary>Metres before it from which he takes it. Nobody climbs over the back of a bench.</summary>
    [Authored] private float approach;

    /// <summary>Metres to the right of it, where one can't come from before or behind it.</summary>
    [Authored] private float aside;

    [Authored] private GameEvent onStartUse = new();
    [Authored] private GameEvent onFinishUse = new();

    public float RandomTime => isPost ? float.PositiveInfinity : Chance.Between(minTime, maxTime);

    public bool Sleeps => sleeps;

    public string Method => method;

    public string ItemName => itemName;

    public string StartAnimation => startAnimation;

    public string Animation => animation;

    public string FinishAnimation => finishAnimation;

    public string PauseAnimation => pauseAnimation;

    public float StartAnimationDuration => startAnimationDuration;

    public float FinishAnimationDuration => finishAnimationDuration;

    /// <summary>Where he walks to.</summary>
    public Vector3 Entrance => Transform.Position + (Transform.Forward * approach) + (Transform.Right * aside);

    /// <summary>Who uses the marker or is on his way to it, if anybody.</summary>
    public BaseScript? User { get; private set; }

    /// <summary>Fills a list with the free ones between two distances that are for everybody.</summary>
    public static void GetInRange(Vector3 position, float minDistance, float distance, List<DynamicObjectMarker> listToGet)
    {
        listToGet.Clear();
        foreach (DynamicObjectMarker marker in objects)
        {
            float away = Vector3.DistanceSquared(marker.Transform.Position, position);
            if (!marker.isPost && away >= minDistance * minDistance && away <= distance * distance)
            {
                listToGet.Add(marker);
            }
        }
    }

    /// <summary>The free one at a place, give or take what somebody may sit beside it.</summary>
    public static DynamicObjectMarker? GetAt(Vector3 position)
    {
        const float Tolerance = 0.3f;
        DynamicObjectMarker? nearest = null;
        float least = Tolerance * Tolerance;
        foreach (DynamicObjectMarker marker in objects)
        {
            float away = Vector3.DistanceSquared(marker.Transform.Position, position);
            if (away < least)
            {
                least = away;
                nearest = marker;
            }
        }

        return nearest;
    }

    public void MarkAsUsed(BaseScript user)
    {
        User = user;
        objects.Remove(this);
    }

    public void MarkAsUnused()
    {
        User = null;
        if (IsLive && !objects.Contains(this))
        {
            objects.Add(this);
        }
    }

    public void NotifyStartUsing() => onStartUse.Raise();

    public void NotifyFinishUsing() => onFinishUse.Raise();

    protected override void OnEnabled()
    {
        if (User == null)
        {
            objects.Add(this);
        }
    }

    protected override void OnDisabled() => objects.Remove(this);
}
