using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>Whether a character fights. False if he isn't in the level or has no mind.</summary>
[Phrase("{id} is fighting", Sets = "invert: no", Not = "invert: yes")]
public sealed class IsEngaging : Condition
{
    [Authored, UsesName("person")] private string id = "";
    [Authored] private bool invert;

    public override int Complexity => 150;

    public override bool IsSatisfied => (TargetScript.FindMind(id) is { IsEngaging: true }) != invert;
}
