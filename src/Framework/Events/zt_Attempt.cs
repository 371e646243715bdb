namespace Emberwold;

/// <summary>Asks the one component in charge, with its method <c>OnAttempt_Name</c>, to do something if it can.</summary>
public class zt_Attempt(string name) : zt_Event(name)
{
    public Tryer Try = null!;

    public delegate bool Tryer();

    public override void Register(object target, string method, int variant)
    {
        SetFieldToExternalMethod(target, variant, method);
    }

    public override void Unregister(object target) => SetFieldToLocalMethod(0);

    protected override void InitFields() => StoreInvokers(("OnAttempt_", nameof(Try), new Tryer(AlwaysOK)));

    private static bool AlwaysOK() => true;
}
