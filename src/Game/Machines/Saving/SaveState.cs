using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>A loaded game goes on at its node, without the actions there. Every step of a file begins with one.</summary>
public sealed class SaveState : StateReport
{
    [Authored] private string stateName = "";

    public string StateName
    {
        get => stateName;
        internal set => stateName = value;
    }

    public override void OnEnter(Transition? transition) => Report(stateName);
}
