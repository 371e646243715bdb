namespace Emberwold;

/// <summary>Something that the walker of a scene without the full player can click.</summary>
public interface IInteractable
{
    void StartInteraction();
}
