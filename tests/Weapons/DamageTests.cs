/*
 * Deals blows to a DamageHandler, a DamageTransfer and a Destructable and compares the health that
 * is left. HitArm and Throw build the scenes that several cases share, and run frames where a part
 * was added or a ball must fly. xUnit makes a new instance for each case, so the world in _test is
 * fresh and Dispose ends it.
 */
using System;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class DamageTests : IDisposable
{
    private readonly TestWorld _test = new();

    /// <summary>
    /// A strike begins at 90, which is 100 less the 10 dealt first. So 200 leaves -110 and the
    /// healing of 50 after it changes nothing, while the arm's 7 leaves 83.
    /// </summary>
    public static TheoryData<string, Action<DamageHandler>, float> Blows => new()
    {
        { "healing ends at the maximum", it => it.Damage(-500f), 100f },
        { "the dead don't heal", it => Array.ForEach([200f, -50f], it.Damage), -110f },
        { "nobody shoots himself", it => it.Damage(new DamageInfo(5f, it.Transform, DamageInfo.DamageType.Bullet)), 90f },
        { "but his grenade hurts him", it => it.Damage(new DamageInfo(5f, it.Transform, DamageInfo.DamageType.Explosion)), 85f },
        { "by a part of its body", it => HitArm(it, it.Entity), 83f },
        { "by a part that knows whose it is", it => HitArm(it, null), 83f },
    };

    /// <summary>
    /// Delegates can't be serialized for test discovery, so the rows are read when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Blows), DisableDiscoveryEnumeration = true)]
    public void Health_follows_what_is_done_to_it(string blow, Action<DamageHandler> strike, float left)
    {
        var handler = Yard.Place<DamageHandler>("Body", Vector3.Zero, null, it => it.MaxHealth = 100f);
        handler.Damage(10f);
        strike(handler);

        Assert.Equal((blow, left), (blow, handler.CurrentHealth));
    }

    /// <summary>The message comes back to who has sent it.</summary>
    [Fact]
    public void A_part_of_nobody_tells_those_above_it_once()
    {
        var owner = new Entity("Owner");
        var part = Yard.Box("Part", Vector3.Zero, Vector3.One, parent: owner).Entity.Add<DamageTransfer>();
        var listener = owner.Add<DamageListener>();
        _test.Run();
        part.Damage(7f, null, DamageInfo.DamageType.Physical, null);

        Assert.Equal([7f], listener.Taken);
        Assert.True(part.IsDead);
    }

    [Fact]
    public void A_crash_hurts_from_some_speed_on()
    {
        Yard.Box("Wall", new Vector3(2f, 0f, 0f), Vector3.One);
        DamageHandler slow = Throw(new Vector3(0f, 0f, 0.2f), 9.5f);
        Assert.Equal(100f, slow.CurrentHealth);
        // The first ball leaves the scene, so the second can't meet it. At 11 a crash takes 23 to
        // 26 of the 100; at 9.5 it takes nothing.
        slow.Entity.SetActive(false);
        Assert.InRange(Throw(new Vector3(0f, 0f, -0.2f), 11f).CurrentHealth, 74f, 77f);
    }

    [Fact]
    public void A_thing_breaks_once()
    {
        var crate = new Entity("Crate").Add<Destructable>();
        string notes = "";
        crate.OnDamage.Add(done => notes += $"{done.Damage} ");
        crate.OnDestroyed.Add(_ => notes += "broken ");
        // Health falls from 100 to 70, then to 0 and not to -130. The second blow is reported with
        // its full 200, before the break, and the third adds no note.
        foreach (float damage in new[] { 30f, 200f, 10f })
        {
            crate.GetDamage(damage, Vector3.Zero, null);
        }

        Assert.Equal(("30 200 broken ", 0f, true), (notes, crate.HealthAmount, crate.IsDead));
        crate.Restore();
        Assert.Equal(100f, crate.HealthAmount);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// With a null target the arm has to find the handler through its parent.
    /// </summary>
    private static void HitArm(DamageHandler handler, Entity? target)
    {
        var arm = Yard.Box("Arm", Vector3.Zero, Vector3.One, parent: handler.Entity).Entity.Add<DamageTransfer>();
        arm.TargetObject = target;
        World.Current.RunFrame(0.02f);
        arm.Damage(7f, null, DamageInfo.DamageType.Physical, null);
    }

    private DamageHandler Throw(Vector3 from, float speed)
    {
        RigidBody body = Yard.Sphere("Ball", from, 0.1f).WithBody();
        body.UseGravity = false;
        var handler = body.Entity.Add<DamageHandler>();
        (handler.MaxHealth, handler.CurrentHealth, handler.ImpactDamageMultiplier) = (100f, 100f, 2f);
        body.Velocity = new Vector3(speed, 0f, 0f);
        _test.Run(20);
        return handler;
    }
}
