/*
 * Passes the player's entering and leaving of one border volume on to the DirectionController
 * above it, together with the side that this border stands for.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>One border of a sector, which tells when the player comes and goes.</summary>
public sealed class FPSCollisionController : Component
{
    [Authored] private DirectionEnter direction;

    private DirectionController? controller;

    protected override void OnTriggerEntered(Collider other)
    {
        if (FindController() && TerrainManager.IsPlayer(other))
        {
            controller!.OnEnter(direction, other.Transform);
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (FindController() && TerrainManager.IsPlayer(other))
        {
            controller!.OnExit(direction, other.Transform);
        }
    }

    private bool FindController()
    {
        // The parents are searched only until a controller turns up, which is then kept. Callers
        // may use the field once this has returned true.
        if (controller == null && (controller = Entity.GetInParents<DirectionController>()) == null)
        {
            Log.Error("DirectionController not found", this);
        }

        return controller != null;
    }
}
