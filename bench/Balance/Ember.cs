using System;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>A field with an ember in its middle, which grows back.</summary>
internal sealed class Ember(DamageZone zone, CyclicItemSpawner heart)
{
    private readonly float _radius = zone.Entity.Get<SphereCollider>()!.Radius;
    private readonly float _damage = zone.Read<float>("damage");
    private readonly Curve _strength = zone.Read<Curve>("scalerOverRadius");
    private readonly float _leastHours = heart.Read<float>("minSpawnHoursCheck");
    private readonly float _mostHours = heart.Read<float>("maxSpawnHoursCheck");
    private readonly float _chance = heart.Read<float>("spawnChance");

    public BaseItem Item { get; } = Stack.Find(heart.Read<ItemReference>("item").Template!);

    public DamageInfo.DamageType Kind => zone.DamageType;

    /// <summary>
    /// In from the edge to the middle, some seconds there, and out again: what it takes, and the dose or poison, before armour and
    /// difficulty.
    /// </summary>
    public (double Damage, double Power) Cross(double speed, double stay)
    {
        const double Step = 0.1;
        double time = stay;
        for (double way = 0; way < _radius; way += speed * Step)
        {
            time += 2 * Step * _strength.Evaluate((float)way / _radius);
        }

        return (time * _damage, time * zone.Value);
    }

    /// <summary>Hours of the clock until another one lies there.</summary>
    public double GetHours(Random random)
    {
        double hours = 0;
        do
        {
            hours += _leastHours + (random.NextDouble() * (_mostHours - _leastHours));
        }
        while (random.NextDouble() >= _chance);
        return hours;
    }
}
