namespace Emberwold;

/// <summary>Asks all receivers; the answer of the last one counts, and zero or none without any.</summary>
public class zt_Message<T, R>(string name) : zt_Message(name)
{
    public new Sender Send = null!;

    public new delegate R Sender(T value);

    protected override void InitFields() => StoreInvokers(("OnMessage_", nameof(Send), new Sender(Empty)));

    private static R Empty(T value) => default!;
}
