using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.Bench;

/// <summary>The way from place to place over the map, and whom one meets there.</summary>
internal sealed class Roads
{
    private readonly List<(float Weight, Place Place)> _encounters;

    public Roads()
    {
        var map = new Place("TestLevel_GlobalMap", 0);
        GlobalMapCharacter walker = map.Find<GlobalMapCharacter>().First();
        Vector3[] ends = [.. map.Find<EntryPoint>().Select(static end => end.Transform.Position)];
        double way = ends.Average(from => ends.Where(to => to != from).Average(to => Vector3.Distance(from, to)));
        Chance = way / walker.Read<float>("encounterDistance") * walker.Read<float>("encounterChance");
        _encounters = [.. map.Find<EncounterHolder>()
            .SelectMany(static part => part.Read<List<EncounterHolder.EncounterInfo>>("encounters"))
            .Select(static info => (info.weight, new Place(info.scene.SceneName, 0)))];
    }

    /// <summary>To meet somebody on one way.</summary>
    public double Chance { get; }

    public Place Draw(Random random)
    {
        double drawn = random.NextDouble() * _encounters.Sum(static encounter => encounter.Weight);
        return _encounters.First(encounter => (drawn -= encounter.Weight) <= 0).Place;
    }
}
