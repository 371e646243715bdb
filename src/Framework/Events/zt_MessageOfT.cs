/*
 * Replaces Send and its delegate with versions that take a T, while Register and Unregister are
 * inherited from zt_Message.
 */
namespace Emberwold;

/// <summary>A message with an argument.</summary>
public class zt_Message<T>(string name) : zt_Message(name)
{
    public new Sender Send = null!;

    public new delegate void Sender(T value);

    protected override void InitFields() => StoreInvokers(("OnMessage_", nameof(Send), new Sender(Empty)));

    private static void Empty(T value)
    {
    }
}
