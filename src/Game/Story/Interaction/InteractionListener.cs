/*
 * Ties a component to the interaction events of its own entity for as long as it is enabled. A
 * subclass chooses its events by the listener interfaces it implements, and a handler is added
 * only where the provider offers the matching event.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Hears of the use of the object that it stands on, as its listener roles say.</summary>
public abstract class InteractionListener : Component
{
    private IInteractionInfoProvider? interactionInfoProvider;

    protected override void OnEnabled()
    {
        // Kept in a field so that OnDisabled unsubscribes from the same provider. Without one it
        // is null, both patterns fail, and nothing is added.
        interactionInfoProvider = Entity.Get<IInteractionInfoProvider>();
        if (this is IInteractionStartListener start && interactionInfoProvider is IInteractionStartInfoProvider starting)
        {
            starting.OnStartInteraction.Add(start.OnInteractionStart);
        }

        if (this is IInteractionFinishListener finish && interactionInfoProvider is IInteractionStopInfoProvider stopping)
        {
            stopping.OnStopInteraction.Add(finish.OnInteractionFinish);
        }
    }

    protected override void OnDisabled()
    {
        if (this is IInteractionStartListener start && interactionInfoProvider is IInteractionStartInfoProvider starting)
        {
            starting.OnStartInteraction.Remove(start.OnInteractionStart);
        }

        if (this is IInteractionFinishListener finish && interactionInfoProvider is IInteractionStopInfoProvider stopping)
        {
            stopping.OnStopInteraction.Remove(finish.OnInteractionFinish);
        }
    }
}
