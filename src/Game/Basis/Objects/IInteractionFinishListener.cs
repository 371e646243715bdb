/*
 * Receives a call without arguments when an interaction ends, independently of its start.
 */
namespace Emberwold;

public interface IInteractionFinishListener
{
    void OnInteractionFinish();
}
