using System.Collections.Generic;
using Emberwold.WorldMachine;

namespace Emberwold.Tests;

/// <summary>Holds while its name is among those that hold, and notes "?name" whenever it is asked.</summary>
internal sealed class NotingCondition : Condition
{
    public string Note = "";
    public int Cost;

    public static HashSet<string> Holding { get; } = new();

    public override int Complexity => Cost;

    public override bool IsSatisfied
    {
        get
        {
            MachineSketch.Trace.Add("?" + Note);
            return Holding.Contains(Note);
        }
    }
}
