/*
 * Takes the map level apart once and keeps what journeys need: the chance of an encounter on an
 * average way, the door of each level, and the parts of the map with their weighted encounter
 * places. Draw then looks up the door where a way ends, finds the part that IsWithin says it lies
 * in, and picks one of that part's places by weight.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>The way from place to place over the map, and whom one meets there.</summary>
internal sealed class Roads
{
    private readonly Dictionary<string, Vector3> _doors;
    private readonly List<(EncounterHolder Part, List<(float Weight, Place Place)> Encounters)> _parts;

    public Roads()
    {
        var map = new Place("TestLevel_GlobalMap", 0);
        GlobalMapCharacter walker = map.Find<GlobalMapCharacter>().First();
        Vector3[] ends = [.. map.Find<EntryPoint>().Select(static end => end.Transform.Position)];
        // The mean over every end of its mean distance to the others. Ends at 0, 100 and 300 m on
        // a line give 200, 150 and 250, so 200.
        double way = ends.Average(from => ends.Where(to => to != from).Average(to => Vector3.Distance(from, to)));
        // One roll for each encounterDistance walked: 200 m at a roll each 50 m and 0.1 a roll
        // make 0.4.
        Chance = way / walker.Read<float>("encounterDistance") * walker.Read<float>("encounterChance");
        // Keyed by the scene a door leads to, so two doors to one scene would throw here.
        _doors = map.Find<Teleport>().ToDictionary(static door => door.Transfer.Scene.SceneName, static door => door.Transform.Position);
        // Parts may overlap. The highest layer stands first, because Draw takes the first part
        // that holds the door.
        _parts = [.. map.Find<EncounterHolder>().OrderByDescending(static part => part.Layer)
            .Select(static part => (part, part.Read<List<EncounterHolder.EncounterInfo>>("encounters")
                .ConvertAll(static info => (info.weight, new Place(info.scene.SceneName, 0)))))];
    }

    /// <summary>To meet somebody on one way.</summary>
    public double Chance { get; }

    /// <summary>Who is met near where the way ends.</summary>
    public Place Draw(Place end, Random random)
    {
        // The door must lie in some part, for otherwise there is no list to draw from.
        List<(float Weight, Place Place)> encounters = _parts.Find(part => IsWithin(_doors[end.Level], part.Part)).Encounters;
        double drawn = random.NextDouble() * encounters.Sum(static encounter => encounter.Weight);
        // Weights are taken off until nothing is left: with weights 1 and 3, a drawn 2 falls to 1
        // and then to −2, so the second is met.
        return encounters.First(encounter => (drawn -= encounter.Weight) <= 0).Place;
    }

    private static bool IsWithin(Vector3 place, EncounterHolder part)
    {
        // Measured in the part's own space, so its turn and scale count. Height is left out.
        Vector3 offset = Vector3.Abs(part.Transform.PointToLocal(place)), size = part.Entity.Get<BoxCollider>()!.Size / 2f;
        return offset.X < size.X && offset.Z < size.Z;
    }
}
