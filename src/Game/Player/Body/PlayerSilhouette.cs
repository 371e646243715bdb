using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// On the form of the player that shots hit. It becomes lower when he crouches, and so does the place at which others look and
/// aim: a low wall hides him then.
/// </summary>
public sealed class PlayerSilhouette : Component
{
    /// <summary>What others see of him.</summary>
    [Authored] private Transform chest = null!;

    /// <summary>How much is left of his height.</summary>
    [Authored] private float crouchedShare = 0.52f;

    private FPPlayerEventHandler player = null!;
    private CapsuleCollider form = null!;
    private float height;
    private Vector3 place;
    private Vector3 chestPlace;

    protected override void OnStarted()
    {
        player = Entity.GetInParents<FPPlayerEventHandler>()!;
        form = Entity.Get<CapsuleCollider>()!;
        height = form.Height;
        place = Transform.LocalPosition;
        chestPlace = chest.LocalPosition;
        player.Crouch.StartCallbacks += Lower;
        player.Crouch.StopCallbacks += Rise;
    }

    private void Lower() => Scale(crouchedShare);

    private void Rise() => Scale(1f);

    private void Scale(float share)
    {
        form.Height = height * share;
        Transform.LocalPosition = place with { Y = place.Y * share };
        chest.LocalPosition = chestPlace with { Y = chestPlace.Y * share };
    }
}
