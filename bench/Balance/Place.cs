using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.AI;
using Emberwold.Engine;
using Emberwold.Population;
using Emberwold.Vantrel;
using Emberwold.WorldMachine;

namespace Emberwold.Bench;

/// <summary>What one finds and meets in a level.</summary>
internal sealed class Place
{
    private const int Newcomer = 1;

    /// <summary>Who stands nearer to one another fights together.</summary>
    private const float PostRadius = 20f;

    /// <summary>As many things that lie about are found on a way as in a box.</summary>
    private const int LooseThings = 3;

    private readonly IReadOnlyList<Entity> _roots;

    public Place(string level, double hour)
    {
        (Level, Hour) = (level, hour);
        _roots = Read(level);
        Finds = [.. Find<Box>().Where(static box => box.Id != null)
            .Select(static box => Stack.Unpack(SQLite.Instance.GetItems(box.Id!.Id, useDefault: true)))];
        Finds.AddRange(SQLite.Instance.GetPickUp(level, useDefault: true).Select(static found => found.Item).Chunk(LooseThings)
            .Select(Stack.Unpack));
        Traders = [.. Find<NPC>().Where(static npc => npc.Id != null && npc.Read<bool>("canTrade"))
            .Select(static npc => new Trader(npc))];
        Embers = [.. Find<DamageZone>().Where(static zone => zone.HasArtefact)
            .Select(static zone => new Ember(zone, zone.Entity.GetInChildren<CyclicItemSpawner>(includeInactive: true)!))];
        Prowlers = [.. Find<PopulationSystem>().SelectMany(static population =>
            population.Entity.GetAllInChildren<Spawner>(includeInactive: true).GroupBy(GetHours), (population, dens) => new Prowlers(population, dens, this))];
        Succession = [.. Find<StateMachineOwner>().SelectMany(static owner => Successors.ReadAll(owner.StateMachine!.Name))];
        foreach (TargetScript target in Find<TargetScript>().Concat(FindSpawned()).Where(IsEnemy))
        {
            if (target.Entity.Get<GunScript>() != null)
            {
                AddToPost(new Gunman(target.Entity));
            }
            else if (target.Entity.Get<AnimalHealth>() != null || target.Entity.Get<MonsterAI>() != null)
            {
                Residents.Add(new Beast(target.Entity));
            }
        }
    }

    public string Level { get; }

    /// <summary>Of play, at which one comes here first.</summary>
    public double Hour { get; }

    /// <summary>Boxes, and what lies about.</summary>
    public List<Stack[]> Finds { get; }

    public List<Trader> Traders { get; }

    public List<Ember> Embers { get; }

    /// <summary>The packs of each part of the day.</summary>
    public List<Prowlers> Prowlers { get; }

    /// <summary>Who takes the place of those below, once they are dead.</summary>
    public List<Successors> Succession { get; }

    /// <summary>Beasts that are there from the beginning.</summary>
    public List<Beast> Residents { get; } = new();

    /// <summary>People who shoot at strangers, by the places that they keep.</summary>
    public List<List<Gunman>> Posts { get; } = new();

    /// <summary>All of a kind that are there from the beginning.</summary>
    public IEnumerable<T> Find<T>()
        where T : Component
    {
        return _roots.SelectMany(static root => root.GetAllInChildren<T>(includeInactive: true))
            .Where(static found => found.Entity.GetInParents<EnablableObject>(includeInactive: true) is not { } switched
                || switched.Read<bool>("isActiveByDefault"));
    }

    private static IReadOnlyList<Entity> Read(string level)
    {
        SceneReading reading = Assets.ReadScene(Assets.FindScene(level)!);
        while (reading.MoveNext())
        {
        }

        return reading.Roots;
    }

    private static (float From, float To) GetHours(Spawner den)
    {
        return den.Entity.Get<IsTimeOfDay>() is { } hours ? (hours.Read<float>("from"), hours.Read<float>("to")) : (0f, 24f);
    }

    private static bool IsEnemy(TargetScript target)
    {
        return TeamsInfo.Info.IsEnemy(target.myTeamID, Newcomer) && !target.Read<List<RelationInfo>>("initialRelationInfo")
            .Exists(static relation => relation.RelationToFraction == Relation.Friend);
    }

    /// <summary>Who is brought there as soon as somebody comes.</summary>
    private IEnumerable<TargetScript> FindSpawned()
    {
        return Find<Spawner>().Where(static spawner => !spawner.Manual)
            .SelectMany(static spawner => spawner.Read<List<SpawnerSet>>("sets")[0].ObjectsToSpawn)
            .Select(static member => member.ObjectToSpawn!.Get<TargetScript>()!);
    }

    private void AddToPost(Gunman gunman)
    {
        List<Gunman>? post = Posts.Find(post => Vector3.Distance(post[0].Place, gunman.Place) < PostRadius);
        if (post is null)
        {
            Posts.Add(post = new List<Gunman>());
        }

        post.Add(gunman);
    }
}
