using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// A volume on the leaf of a door that opens it early for who has a mind, so that who runs needn't wait. It turns with the leaf:
/// make it a ball about the hinge. Behind who goes through, the door shuts if he has a <see cref="DoorOpenMarker"/>; who only
/// passes by leaves it open. For makers of levels: see PartsYard.
/// </summary>
public sealed class NPCDoorTrigger : Component
{
    protected override void OnTriggerEntered(Collider other)
    {
        Door? door = other.Entity.GetInParents<BaseScript>() == null ? null : Entity.GetInParents<Door>();
        if (door != null && !door.IsLocked)
        {
            door.SetState(true);
        }
    }
}
