using System;

namespace Emberwold;

/// <summary>
/// A quantity that one component supplies with <c>get_OnValue_Name</c> and <c>set_OnValue_Name</c>, that is with a property
/// <c>OnValue_Name</c>. It keeps no copy: every read asks the supplier. The component bound last is the one that answers.
/// </summary>
public class zt_Value<T>(string name) : zt_Event(name)
{
    public Getter Get = null!;
    public Setter Set = null!;

    public delegate T Getter();

    public delegate void Setter(T value);

    /// <summary>What answers now: the getter, then the setter.</summary>
    public Delegate[] Fields => [Get, Set];

    public override void Register(object target, string method, int variant)
    {
        SetFieldToExternalMethod(target, variant, method);
    }

    /// <summary>Gives up both halves, also one that another component supplied.</summary>
    public override void Unregister(object target)
    {
        SetFieldToLocalMethod(0);
        SetFieldToLocalMethod(1);
    }

    protected override void InitFields()
    {
        StoreInvokers(("get_OnValue_", nameof(Get), new Getter(Empty)), ("set_OnValue_", nameof(Set), new Setter(Empty)));
    }

    private static T Empty() => default!;

    private static void Empty(T value)
    {
    }
}
