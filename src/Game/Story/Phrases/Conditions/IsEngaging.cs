using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>He fights. Who isn't there, or has no mind, doesn't.</summary>
[Phrase("{id} is fighting", Sets = "invert: no", Not = "invert: yes")]
public sealed class IsEngaging : Condition
{
    [Authored, UsesName("person")] private string id = "";
    [Authored] private bool invert;

    public override int Complexity => 150;

    public override bool IsSatisfied => (TargetScript.FindMind(id) is { IsEngaging: true }) != invert;
}
