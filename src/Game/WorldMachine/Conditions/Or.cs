namespace Emberwold;

/// <summary>Ends one alternative and begins the next among the conditions of an object.</summary>
public sealed class Or : ConditionalPart
{
    public override int Complexity => 0;
}
