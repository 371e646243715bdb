/*
 * Carries the flag that says whether the population system controls this character, and takes it
 * through saves. Restoring goes through the same method as marking, since the system removes only
 * characters whose handlers are registered with it.
 */
using Emberwold.Engine;
using Emberwold.Population;

namespace Emberwold;

/// <summary>On a character who may come and go with the player: see <see cref="PopulationSystem"/>.</summary>
public sealed class PopulationNPCHandler : Component, INPCStateSaver
{
    public bool IsUnderPopulationSystemControl { get; private set; }

    public string Tag => "Population handler";

    public object SaveInfo => new State { isUnderPopulationSystemControl = IsUnderPopulationSystemControl };

    public void MarkAsUnderPopulationControl()
    {
        // Set even where no system exists, so the mark still gets into the save.
        IsUnderPopulationSystemControl = true;
        PopulationSystem.Instance.IfExists()?.Register(this);
    }

    public void Restore(object obj)
    {
        if (obj is State { isUnderPopulationSystemControl: true })
        {
            MarkAsUnderPopulationControl();
        }
    }

    [SavedAs("PopulationNPCHandler.State")]
    public sealed class State
    {
        public bool isUnderPopulationSystemControl;
    }
}
