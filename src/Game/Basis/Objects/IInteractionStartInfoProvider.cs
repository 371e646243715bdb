/*
 * Gives followers the event that marks the start of a use.
 */
using Emberwold.Engine;

namespace Emberwold;

public interface IInteractionStartInfoProvider : IInteractionInfoProvider
{
    GameEvent OnStartInteraction { get; }
}
