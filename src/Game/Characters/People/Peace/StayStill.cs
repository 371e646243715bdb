using System.Numerics;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.Vantrel;

/// <summary>
/// Stands at a post and looks where that looks. The post has to lie on the ways, or be a <see cref="DynamicObjectMarker"/>: a
/// bed, or the place behind a counter.
/// </summary>
public sealed class StayStill : SubBehaviour
{
    public SceneObjectReference target = new();
    public bool canBeInterupted = true;
    public bool keepRotation = true;
    public bool keepPosition = true;

    /// <summary>Metres that he may be pushed away from it.</summary>
    public float targetDistance = 0.5f;

    private double nextAttempt;

    public override string? State => RecordJson.Write(new SavedPost { target = target });

    public override bool CanBeInterupted() => canBeInterupted;

    public override void Update()
    {
        Entity? post = target.Object;
        if (post == null)
        {
            return;
        }

        if (post.Get<DynamicObjectMarker>() is { } place)
        {
            // Whoever comes here by night finds him in bed.
            if (SceneLoadManager.SplashScreenIsVisible)
            {
                BeThere();
                return;
            }

            TakePlace(place);
            return;
        }

        Vector3 way = (post.Transform.Position - Here) with { Y = 0f };
        if (keepPosition && way.LengthSquared() > targetDistance * targetDistance)
        {
            // Whoever comes here finds the gate guarded.
            if (SceneLoadManager.SplashScreenIsVisible)
            {
                BeThere();
                return;
            }

            behaviour.TargetVector = post.Transform.Position;
            Mind.animationScript.StopFacing();
        }
        else if (keepRotation)
        {
            Mind.animationScript.SetDirectionToFace(post.Transform.Forward);
        }
    }

    public override void Finish() => Mind.animationScript.StopFacing();

    public override void BeThere()
    {
        Entity? post = target.Object;
        if (post == null)
        {
            return;
        }

        if (post.Get<DynamicObjectMarker>() is not { } place)
        {
            Mind.PutAt(post.Transform.Position, post.Transform.Rotation);
        }
        else if (place.User == null || place.User == Mind)
        {
            Mind.GetBehaviour<DynamicObject>().BeginAtOnce(place);
        }
    }

    public override void Load(string state) => target = RecordJson.Read<SavedPost>(state)?.target ?? target;

    /// <summary>Others may be in his way: then he tries again.</summary>
    private void TakePlace(DynamicObjectMarker place)
    {
        const float Pause = 3f;
        if (Time.Now < nextAttempt || place.User != null || Mind.animationScript.IsHeld)
        {
            behaviour.TargetVector = Here;
            return;
        }

        nextAttempt = Time.Now + Pause;
        Mind.SetDynamicObject(place, cantOverride: false);
    }

    private sealed class SavedPost
    {
        public SceneObjectReference target = new();
    }
}
