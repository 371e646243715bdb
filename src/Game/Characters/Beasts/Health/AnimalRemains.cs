using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Says what becomes of a creature whose limbs don't fall. It is raised whenever it is dead from now on, also when a save has it
/// so.
/// </summary>
public sealed class AnimalRemains : Component, IAnimalDeathHandler
{
    [Authored] private GameEvent onDeath = new();

    public void OnDeath() => onDeath.Raise();
}
