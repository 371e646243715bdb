using Emberwold.Engine;
using Emberwold.Sensors;

namespace Emberwold;

/// <summary>Gathers the heat of the flames that touch it, and burns when there is enough of it.</summary>
public sealed class Flamable : Component, IFlamable
{
    /// <summary>What a touch of flame brings for each degree.</summary>
    [Authored] private float flamingFactor = 0.01f;
    [Authored] private float minFireAmount = 10f;

    private float flamingAmount;

    public bool IsFlaming => flamingAmount >= minFireAmount;

    public void OnFlameHit(Flame flame, DamageSensorDataProvider? dataProvider)
    {
        flamingAmount += flame.Temperature * flamingFactor;
    }
}
