using Emberwold.Sensors;

namespace Emberwold;

/// <summary>Something that catches fire.</summary>
public interface IFlamable
{
    void OnFlameHit(Flame flame, DamageSensorDataProvider? dataProvider);
}
