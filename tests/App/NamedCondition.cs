using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>Lets only things of a name into a volume.</summary>
public sealed class NamedCondition : TriggerCondition
{
    public string name = "";

    public override int Complexity => 1;

    public override bool IsMatch(Collider other) => other.Entity.Name == name;
}
