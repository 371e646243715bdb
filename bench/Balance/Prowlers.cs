using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Population;

namespace Emberwold.Bench;

/// <summary>The packs that come again and again in a level, and how soon somebody who walks about there meets one.</summary>
internal sealed class Prowlers
{
    /// <summary>How often a place from which a pack may come is out of sight, and how fast two who roam come nearer.</summary>
    private const double Hidden = 0.5;
    private const double Pace = 2.5;

    private readonly List<(double Weight, Beast[] Pack)> _packs = new();
    private readonly double _from;
    private readonly double _to = 24;

    public Prowlers(PopulationSystem population, Place place)
    {
        List<Spawner> dens = population.Entity.GetAllInChildren<Spawner>(includeInactive: true);
        float near = population.Read<float>("minDistanceToRemove");
        double farthest = 0, chance = 0;
        foreach (Spawner den in dens)
        {
            double weight = den.Read<float>("spawnChance");
            chance += weight * dens.Count(other => Vector3.Distance(other.Transform.Position, den.Transform.Position) < near) / dens.Count;
            farthest = Math.Max(farthest, den.Entity.Get<DistanceToPlayerCondition>()?.Read<RangedFloat>("distance").MaxValue ?? near);
            List<SpawnerSet> sets = den.Read<List<SpawnerSet>>("sets");
            _packs.AddRange(sets.Select(set => (weight / sets.Count,
                set.ObjectsToSpawn.Select(static member => new Beast(member.ObjectToSpawn!)).ToArray())));
        }

        WanderZone? ground = place.Find<WanderZone>().FirstOrDefault();
        double area = ground == null ? Math.PI * farthest * farthest : ground.Read<float>("width") * ground.Read<float>("depth");
        double sight = _packs.Sum(static pack => pack.Weight * pack.Pack[0].Sight) / _packs.Sum(static pack => pack.Weight);
        if (dens[0].Entity.Get<IsTimeOfDay>() is { } hours)
        {
            (_from, _to) = (hours.Read<float>("from"), hours.Read<float>("to"));
        }

        SecondsBetween = (population.Read<float>("delay") / (chance * Hidden)) + (area / (2 * sight * Pace));
    }

    /// <summary>Until one comes and has found him, on average.</summary>
    public double SecondsBetween { get; }

    public bool AreOut(double hour) => _from < _to ? hour >= _from && hour < _to : hour >= _from || hour < _to;

    public Beast[] Draw(Random random)
    {
        double drawn = random.NextDouble() * _packs.Sum(static pack => pack.Weight);
        return _packs.First(pack => (drawn -= pack.Weight) <= 0).Pack;
    }
}
