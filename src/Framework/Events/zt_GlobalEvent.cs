/*
 * Passes registrations on to GlobalEventInternal, and sends by fetching the callbacks under a name
 * from there and calling them in turn.
 */
namespace Emberwold;

/// <summary>A broadcast by name, without arguments.</summary>
public static class zt_GlobalEvent
{
    public static void Register(string name, zt_GlobalCallback callback) => GlobalEventInternal.Register(name, callback);

    public static void Unregister(string name, zt_GlobalCallback callback) => GlobalEventInternal.Unregister(name, callback);

    public static void Send(string name, GlobalEventMode mode = GlobalEventMode.DONT_REQUIRE_LISTENER)
    {
        GlobalEventInternal.CheckName(name);
        if (GlobalEventInternal.Find<zt_GlobalCallback>(name, mode) is not { } callbacks)
        {
            return;
        }

        // An exception from one callback leaves the loop and reaches the sender, so those after it
        // are not called.
        foreach (zt_GlobalCallback callback in callbacks)
        {
            callback();
        }
    }
}
