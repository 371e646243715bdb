/*
 * Plays one hunt of a pack after the player in a level that is already running, and throws when a
 * beast behaves impossibly. The constructor draws places and the kind of hunt from the seed; Play
 * then runs frame after frame until one side is dead, and clears up. In each frame Run moves the
 * world on, lets the player shoot or make noise, and has Check look at each beast. Check remembers
 * progress and invalid targets between frames, so it must run once for each of them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>A pack after the player, somewhere in the running level, by the numbers of one seed.</summary>
internal sealed class Hunt
{
    private const float Frame = 1f / 30f;
    private const float Longest = 400f;

    private readonly TestWorld _test;
    private readonly string _name;
    private readonly List<Entity> _pack = new();
    /// <summary>
    /// For each beast, where it last made headway and when.
    /// </summary>
    private readonly Dictionary<Entity, (Vector3 Place, float Since)> _progress = new();
    /// <summary>
    /// For how many seconds on end each beast has had an invalid target.
    /// </summary>
    private readonly Dictionary<MonsterSensors, float> _dreams = new();
    private readonly Entity? _rock;
    private float _time;
    /// <summary>
    /// Serves shots or noise, whichever this hunt has; either begins after one second.
    /// </summary>
    private float _nextShot = 1f;

    public Hunt(TestWorld test, int seed, string beast, int count)
    {
        _test = test;
        // Must come before the first draw, or the same seed would not give the same hunt.
        Chance.Seed(seed);
        // The rest of the seed by 3 decides: 0 is a fight on the ground, 1 a player who only makes
        // noise, 2 a fight from the rock. Seed 5, for example, leaves 2.
        bool isOnRock = seed % 3 == 2;
        _name = $"hunt {seed} by {count} {beast}";
        Fights = seed % 3 != 1;
        Vector3 place = FindGround(Vector3.Zero, 0f, 45f);
        // The rock is 2.6 high with its middle 1.3 above the ground, so its top is at 2.6 and the
        // player is put down just above it, at 2.7.
        if (isOnRock)
        {
            // No way leads up there.
            _rock = Yard.Box("Rock", place + new Vector3(0f, 1.3f, 0f), new Vector3(1.6f, 2.6f, 1.6f)).Entity;
        }

        Player.Instance!.Entity.Get<FPPlayerDamageHandler>()!.Reset();
        Player.Instance.FPController.SetPosition(place + new Vector3(0f, isOnRock ? 2.7f : 0.1f, 0f));
        for (int i = 0; i < count; i++)
        {
            // Dens lie 12 to 24 from the player, in any direction.
            Vector3 den = FindGround(place, 12f, 24f);
            _pack.Add(Assets.Load<Entity>("Creatures/" + beast)!.Copy(den, Angles.ToRotation(0f, 360f * Chance.Share, 0f)));
        }
    }

    /// <summary>He shoots back, twice in three seconds, and hits every other time.</summary>
    private bool Fights { get; }

    private static bool IsPlayerDead => Player.Instance!.Entity.Get<FPPlayerDamageHandler>()!.IsDead;

    /// <summary>
    /// Evaluated anew at each use, so beasts that have just died drop out.
    /// </summary>
    private IEnumerable<Entity> Living => _pack.Where(beast => !beast.Get<AnimalHealth>()!.IsDead);

    /// <summary>Until one side is dead. Tells how it went, and fails where somebody behaved as no beast does.</summary>
    public string Play()
    {
        while (!IsPlayerDead && Living.Any())
        {
            Run();
            // Neither side wins, so the hunt has come to a halt; the message tells what each
            // living beast was doing.
            if (_time > Longest)
            {
                string states = string.Join(", ", Living.Select(Describe));
                throw new InvalidOperationException($"The {_name} doesn't end: {states}");
            }
        }

        string end = IsPlayerDead ? "eaten" : "survived";
        float length = _time;
        // Three more seconds, in which Check still watches the fallen and the survivors. The
        // length was taken before, so it doesn't include them.
        for (int i = 0; i < 90; i++)
        {
            Run();
        }

        // The level outlives the hunt, so pack and rock must go before another one begins.
        _pack.ForEach(Objects.DestroyNow);
        Objects.DestroyNow(_rock);
        return $"{_name}: {end} after {length:0} s";
    }

    private void Run()
    {
        _test.Run(1, Frame);
        _time += Frame;
        if (Fights && !IsPlayerDead && _time >= _nextShot && Living.Any())
        {
            // Set before the draw, so a miss costs as much time as a hit.
            _nextShot = _time + 1.5f;
            Entity nearest = Living.MinBy(beast => Vector3.Distance(beast.Transform.Position, Player.Instance!.Transform.Position))!;
            if (Chance.Share < 0.5f)
            {
                AnimalHitBox box = nearest.GetInChildren<AnimalHitBox>()!;
                box.Damage(24f, Player.Instance!.Transform, DamageInfo.DamageType.Bullet, Player.Instance.TargetScript);
            }
        }

        if (!Fights && _time >= _nextShot)
        {
            // A pack that never comes near would not find him.
            _nextShot = _time + 40f;
            BirdRepeller.MakeLoudSound(Player.Instance!.Transform.Position, 15f);
        }

        foreach (Entity beast in _pack)
        {
            Check(beast);
        }
    }

    private void Check(Entity beast)
    {
        // Looks at the hit box, so that a body that falls away from its entity is noticed.
        Transform body = beast.GetInChildren<AnimalHitBox>()!.Transform;
        Vector3 place = body.Position;
        float ground = FindHeight(place);
        // A place that is not a number makes the comparison of heights false, so it needs the
        // second check.
        if (place.Y < ground - 1f || !float.IsFinite(place.X))
        {
            throw new InvalidOperationException($"In the {_name} one fell out of the world: {Describe(beast)}");
        }

        // The dead, and beasts without an agent, need not get anywhere; for them only the fall out
        // of the world counts.
        if (beast.Get<NavigationAgent>() is not { } agent || beast.Get<AnimalHealth>()!.IsDead)
        {
            return;
        }

        // A beast wants to move only if it has a way, is neither stopped nor resting, has some
        // speed and is still clearly short of its goal. Otherwise standing still is no fault.
        bool wants = agent is { HasPath: true, IsStopped: false, IsResting: false, Speed: > 0.1f }
            && agent.RemainingDistance > agent.StoppingDistance + 0.5f;
        (Vector3 former, float since) = _progress.GetValueOrDefault(beast, (place, _time));
        // The old place is kept until the beast is more than 0.4 away from it, so slow steps add
        // up: at 0.1 a frame, the fifth one counts as headway. A beast that doesn't want to move
        // starts its clock afresh.
        bool hasMoved = !wants || Vector3.Distance(former, place) > 0.4f;
        _progress[beast] = hasMoved ? (place, _time) : (former, since);
        if (!hasMoved && _time - since > 5f)
        {
            throw new InvalidOperationException($"In the {_name} one is stuck: {Describe(beast)}");
        }

        if (beast.Get<MonsterSensors>() is { } sensors)
        {
            bool dreams = Enumerable.Range(0, sensors.TargetsCount).Any(i => !sensors.Item(i).IsValid());
            // One frame without an invalid target sets the time back to zero. A beast thus has a
            // second to forget somebody who has died.
            _dreams[sensors] = dreams ? _dreams.GetValueOrDefault(sensors) + Frame : 0f;
            if (_dreams[sensors] > 1f)
            {
                throw new InvalidOperationException($"In the {_name} one is after somebody dead: {Describe(beast)}");
            }
        }
    }

    /// <summary>
    /// Takes the lowest hit on a line from height 100 down to -100, so that roofs or the rock above
    /// a beast don't pass for its ground. Where nothing is hit it gives -50, and a beast there is
    /// reported only below -51.
    /// </summary>
    private static float FindHeight(Vector3 place)
    {
        Vector3 above = place with { Y = 100f };
        Span<CastHit> hits = new CastHit[16];
        int count = Physics.RayCastAll(above, -Vector3.UnitY, 200f, hits, 1, TriggerRule.Ignore);
        float lowest = float.MaxValue;
        foreach (CastHit hit in hits[..count])
        {
            lowest = MathF.Min(lowest, hit.Point.Y);
        }

        return count == 0 ? -50f : lowest;
    }

    private static string Describe(Entity beast)
    {
        Animal animal = beast.Get<Animal>()!;
        // What overrides comes first, as it is what the beast is doing; the base counts only
        // without it.
        string does = (animal.CurrentOverrideBehaviour ?? animal.Behaviour)?.GetType().Name ?? "nothing";
        Vector3 player = Player.Instance!.Transform.Position;
        NavigationAgent? agent = beast.Get<NavigationAgent>();
        string way = agent == null ? "" : $", way {agent!.PathStatus} {agent.RemainingDistance:0.0} at {agent.Speed}";
        return $"{does} at {beast.Transform.Position:0.0}, he at {player:0.0}{way}";
    }

    /// <summary>Somewhere in a ring from which beasts can walk to the farm's yard: by a fire no hunt would end.</summary>
    private Vector3 FindGround(Vector3 middle, float from, float to)
    {
        NavMesh mesh = _test.World.GetSystem<NavigationSystem>().GetMesh("Person")!;
        // The ways open to Creatures/Beast are used for each kind of pack, and for the player's
        // place too.
        int ways = Assets.Load<Entity>("Creatures/Beast")!.Get<NavigationAgent>()!.AreaMask;
        var path = new NavPath();
        var yard = new Vector3(0.2f, 2.1f, -3f);
        // Draws until a place fits, so the ring must hold ground connected with the yard.
        while (true)
        {
            float angle = Chance.Between(0f, MathF.Tau), far = Chance.Between(from, to);
            Vector3 place = middle + (new Vector3(MathF.Sin(angle), 0f, MathF.Cos(angle)) * far);
            // The ray finds the ground from above, then the nearest point of the mesh within 1
            // replaces the place. If either fails, the place is not used and the next draw
            // follows.
            bool isThere = Physics.RayCast(place with { Y = 60f }, -Vector3.UnitY, 120f, out CastHit hit, 1, TriggerRule.Ignore)
                && mesh.FindNearest(hit.Point, 1f, ways, out place);
            if (isThere && mesh.FindPath(yard, place, ways, path) && path.Status == PathStatus.Complete)
            {
                return place;
            }
        }
    }
}
