/*
 * Receives a call without arguments when an interaction starts; the end is a separate role.
 */
namespace Emberwold;

public interface IInteractionStartListener
{
    void OnInteractionStart();
}
