using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>He looks for somebody, or has just lost him. Who isn't there, or has no mind, doesn't.</summary>
[Phrase("{id} is alerted", Sets = "invert: no", Not = "invert: yes")]
public sealed class IsAlerted : Condition
{
    [Authored, UsesName("person")] private string id = "";
    [Authored] private bool invert;

    public override int Complexity => 150;

    public override bool IsSatisfied => (TargetScript.FindMind(id) is { IsAlerted: true }) != invert;
}
