using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Population;

namespace Emberwold.Bench;

/// <summary>
/// The packs that come again and again in a level, and how soon somebody who walks about there meets one. In the game it was after
/// 130 s at the farm by night, 300 in the quarry, and on the moor 600 by day and 300 by night.
/// </summary>
internal sealed class Prowlers
{
    /// <summary>How often a place from which a pack may come is out of sight, and how fast two who roam come nearer.</summary>
    private const double Hidden = 0.5;
    private const double Pace = 3;

    private readonly List<(double Weight, Pack Pack)> _packs = new();
    private readonly double _from;
    private readonly double _to;

    /// <param name="dens">Those that are open at the same hours.</param>
    public Prowlers(PopulationSystem population, IGrouping<(float From, float To), Spawner> dens, Place place)
    {
        (_from, _to) = dens.Key;
        double farthest = dens.Max(static den => den.Entity.Get<DistanceToPlayerCondition>()!.Read<RangedFloat>("distance").MaxValue), chance = 0;
        foreach (Spawner den in dens)
        {
            double weight = den.Read<float>("spawnChance");
            chance += weight * dens.Count(other => Vector3.Distance(other.Transform.Position, den.Transform.Position) < farthest) / dens.Count();
            List<SpawnerSet> sets = den.Read<List<SpawnerSet>>("sets");
            _packs.AddRange(sets.Select(set => (weight / sets.Count, new Pack([.. set.ObjectsToSpawn.Select(static member => member.ObjectToSpawn!)]))));
        }

        double sight = _packs.Sum(static pack => pack.Weight * pack.Pack.Sight) / _packs.Sum(static pack => pack.Weight);
        double area = place.Find<WanderZone>().Sum(zone => (zone.Read<float>("width") + (2 * sight)) * (zone.Read<float>("depth") + (2 * sight)));
        area = Math.Min(area == 0 ? double.MaxValue : area, Math.PI * farthest * farthest);
        SecondsBetween = (population.Read<float>("delay") / (chance * Hidden)) + (area / (2 * sight * Pace));
    }

    /// <summary>Until one comes and has found him, on average.</summary>
    public double SecondsBetween { get; }

    public bool AreOut(double hour) => _from < _to ? hour >= _from && hour < _to : hour >= _from || hour < _to;

    public Pack Draw(Random random)
    {
        double drawn = random.NextDouble() * _packs.Sum(static pack => pack.Weight);
        return _packs.First(pack => (drawn -= pack.Weight) <= 0).Pack;
    }
}
