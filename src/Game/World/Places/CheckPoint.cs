using Emberwold.Engine;

namespace Emberwold;

/// <summary>Saves the game whenever the player enters. A game that was saved here begins here, too.</summary>
public sealed class CheckPoint : Component
{
    protected override void OnStarted()
    {
        if (Entity.TryGet(out Collider? collider))
        {
            collider.IsTrigger = true;
        }
    }

    protected override void OnTriggerEntered(Collider other)
    {
        if (other.Entity.Get<Player>() is not null)
        {
            ApplicationManager.Instance!.SaveByItself();
        }
    }
}
