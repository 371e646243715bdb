/*
 * Takes an event by its name, with data that may be null.
 */
namespace Emberwold.WorldMachine;

public interface IOnEventHandler : IAction
{
    void OnEvent(string eventName, object? eventData);
}
