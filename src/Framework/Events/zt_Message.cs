/*
 * Binds OnMessage_ methods without parameters to the single invoker Send, which has variant 0.
 */
namespace Emberwold;

/// <summary>Tells every component that has a method <c>OnMessage_Name</c> that something happened.</summary>
public class zt_Message(string name) : zt_Event(name)
{
    public Sender Send = null!;

    public delegate void Sender();

    public override void Register(object target, string method, int variant)
    {
        AddExternalMethodToField(target, variant, method);
    }

    public override void Unregister(object target) => RemoveExternalMethodFromField(target, 0);

    protected override void InitFields() => StoreInvokers(("OnMessage_", nameof(Send), new Sender(Empty)));

    /// <summary>
    /// Must stay a named method: zt_EventDump drops names starting with '&lt;' before it blanks the
    /// first one.
    /// </summary>
    private static void Empty()
    {
    }
}
