using Emberwold.Sensors;

namespace Emberwold;

/// <summary>Something that a flame hurts.</summary>
public interface IFlameInteractionHandler
{
    void Interact(Flame flame, DamageSensorDataProvider? dataProvider);
}
