using Emberwold.Engine;

namespace Emberwold;

/// <summary>Counts how often the player has used an object. For makers of levels: see MachineYard.</summary>
public sealed class InteractionSaver : InteractionListener, IInteractionStartListener
{
    [Authored, Holds(typeof(IntegerDatabaseVariable))] private DatabaseVaribleReference? variable;

    public void OnInteractionStart()
    {
        if (variable.Find<IntegerDatabaseVariable>(this) is { } count)
        {
            count.value++;
        }
    }
}
