/*
 * Gives followers the end of a use, separately from its start.
 */
using Emberwold.Engine;

namespace Emberwold;

public interface IInteractionStopInfoProvider : IInteractionInfoProvider
{
    GameEvent OnStopInteraction { get; }
}
