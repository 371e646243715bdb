/*
 * Gives the attempt's single method an argument by hiding Try with a typed delegate that
 * InitFields stores as the invoker.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>An attempt with an argument.</summary>
public class zt_Attempt<T>(string name) : zt_Attempt(name)
{
    public new Tryer Try = null!;

    public new delegate bool Tryer(T value);

    public override void Register(object target, string method, int variant)
    {
        // Any other method name means that something is bound already; the base call below then
        // replaces it.
        if (Try.Method.Name != nameof(AlwaysOK))
        {
            Log.Warning(
                $"Warning: Event '{EventName}' of type (qk_Attempt) targets multiple methods. Events of this type must "
                + "reference a single method (only the last reference will be functional).");
        }

        base.Register(target, method, variant);
    }

    protected override void InitFields() => StoreInvokers(("OnAttempt_", nameof(Try), new Tryer(AlwaysOK)));

    private static bool AlwaysOK(T value) => true;
}
