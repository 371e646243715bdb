namespace Emberwold;

/// <summary>
/// Ends one alternative and begins the next among the conditions of an object. For makers of levels: see PartsYard.
/// </summary>
public sealed class Or : ConditionalPart
{
    public override int Complexity => 0;
}
