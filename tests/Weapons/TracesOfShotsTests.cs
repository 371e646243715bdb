/*
 * Checks what breaking, firing and hitting leave in the world: the boards of a crate, a brass
 * case, hit effects and splashes on water. Most of it uses shipped prefabs over a plain floor, and
 * each test lets frames run until things have settled or should be gone. Hit effects come from a
 * pool that SFXHitManager clears through a static call, so Dispose empties it before the world
 * goes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.SFX;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What shots leave behind over a floor: broken things, cases, and effects that are used again.</summary>
public sealed class TracesOfShotsTests : IDisposable
{
    private readonly ShippedWorld _test = new();
    private readonly Entity _floor = new("Floor");

    public TracesOfShotsTests()
    {
        // With a thickness of 0.4 and its middle at -0.2, the floor has its upper face at y = 0,
        // so heights in the tests are heights above it.
        _floor.Add<BoxCollider>().Size = new Vector3(40f, 0.4f, 40f);
        _floor.Transform.Position = new Vector3(0f, -0.2f, 0f);
        _floor.Add<SFXHitManager>();
    }

    [Fact]
    public void A_broken_crate_bursts_once_and_leaves_nothing()
    {
        Entity crate = Assets.Load<Entity>("Props/BrittleCrate")!.Copy();
        Destructable health = crate.GetInChildren<Destructable>()!;
        _test.Run(2);
        // The boards are inactive until the crate bursts, so the search has to include those.
        // Their places are kept to measure how far each one flies.
        RigidBody[] boards = crate.GetAllInChildren<RigidBody>(includeInactive: true).ToArray();
        Vector3[] places = Array.ConvertAll(boards, board => board.Transform.Position);

        health.GetDamage(health.HealthAmount / 2f, Vector3.Zero, null);
        _test.Run(2);
        Assert.True(IsSolid());
        Assert.DoesNotContain(boards, board => board.Entity.IsActive);

        // Half of the health is gone already, so this is more than is left, and the crate must
        // burst.
        health.GetDamage(health.HealthAmount, Vector3.Zero, null);
        _test.Run(60);
        Assert.False(IsSolid());
        Assert.All(boards.Zip(places), pair => Assert.InRange(Vector3.Distance(pair.First.Transform.Position, pair.Second), 0.1f, 8f));
        Assert.All(boards, board => Assert.InRange(board.Transform.Position.Y, -0.05f, 5f));

        _test.Run(500);
        Assert.All(boards, board => Assert.False(board.Exists()));
        Assert.Empty(_test.TakeErrors());

        // The ray starts at 3 m and is 2.9 m long, so it ends 0.1 m above the floor and never
        // takes the floor for the crate.
        bool IsSolid() => Physics.RayCast(new Vector3(0f, 3f, 0f), -Vector3.UnitY, 2.9f, out _);
    }

    [Fact]
    public void A_case_falls_comes_to_rest_and_goes()
    {
        Entity shell = Assets.Load<Entity>("Weapons/BrassCase")!.Copy(new Vector3(0f, 1.4f, 0f), Quaternion.Identity);
        shell.Get<RigidBody>()!.Velocity = new Vector3(1.5f, 1f, 0f);
        // 180 steps of 1/60 s give the case 3 s to fall and settle; in the second that follows it
        // may move less than 2 cm.
        _test.Run(180, 1f / 60f);
        float height = shell.Transform.Position.Y;
        Vector3 place = shell.Transform.Position;
        _test.Run(60, 1f / 60f);

        Assert.InRange(height, 0f, 0.05f);
        Assert.True(Vector3.Distance(place, shell.Transform.Position) < 0.02f);
        _test.Run(300);
        Assert.False(shell.Exists());
    }

    [Fact]
    public void Effects_are_used_again_and_go_with_what_they_hang_on()
    {
        SFXHitManager manager = Assets.Load<Entity>("Props/BrittleCrate")!.Copy().GetInChildren<SFXHitManager>()!;
        Assert.True(Physics.RayCast(new Vector3(0f, 3f, 0f), -Vector3.UnitY, 5f, out CastHit hit));
        var seen = new HashSet<TemporarySFX>();
        for (int i = 0; i < 6; i++)
        {
            TemporarySFX effect = manager.GetRandom(hit)!;
            seen.Add(effect);
            Assert.True(effect.Entity.IsActive);
            effect.ReturnToPool();
            // The second return of the same effect must do no harm: six rounds still hand out one
            // single object.
            effect.ReturnToPool();
        }

        Assert.Single(seen);
        // The effect goes with the manager's entity, so the next crate must get a live one and not
        // what was destroyed.
        Objects.Destroy(manager.Entity);
        _test.Run(2);
        Entity other = Assets.Load<Entity>("Props/BrittleCrate")!.Copy();
        Assert.True(Physics.RayCast(new Vector3(0f, 3f, 0f), -Vector3.UnitY, 5f, out hit));
        Assert.True(other.GetInChildren<SFXHitManager>()!.GetRandom(hit)!.Entity.IsActive);
        Assert.Empty(_test.TakeErrors());
    }

    [Theory]
    [InlineData(0f, 1)]
    [InlineData(6f, 0)]
    public void A_shot_splashes_where_it_goes_into_water(float aside, int splashes)
    {
        Entity pond = _test.Content.Place("""
            { position: [0, 1, 0], components: [
              { $type: "WaterSurface", radius: 3 }, { $type: "SFXHitManager", prefabs: ["Effects/HitWater"] },
            ] }
            """);
        _test.Run(2);

        var bullet = new Bullet { fireRange = 20f, damageFalloff = Curve.Constant(1f), forceOverDistance = Curve.Constant(0f) };
        // The shot falls as fast as it moves along x. From a height of 3 to the water at 1 it
        // sinks 2 m and goes 2 m sideways, so it meets the surface at x = aside: 0 is the middle
        // of the pond, 6 lies outside its radius of 3.
        HitHelper.DoShoot(
            bullet, pond.Transform, new Vector3(aside - 2f, 3f, 0f), new Vector3(1f, -1f, 0f), new Shooter { Layers = LayerMask.All });

        PlaceableSFX[] seen = Objects.FindAll<PlaceableSFX>().ToArray();
        Assert.Equal(splashes, seen.Length);
        Assert.All(seen, splash => Assert.InRange(Vector3.Distance(new Vector3(0f, 1f, 0f), splash.Transform.Position), 0f, 0.2f));
    }

    public void Dispose()
    {
        SFXHitManager.ClearPool();
        _test.Dispose();
    }
}
