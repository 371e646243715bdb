/*
 * Drives the pool manager purely through its two global events, as game code would, and judges the
 * outcome by the identity and the active flag of the entities. The helpers Make and Destroy wrap
 * these events. Each test gets its own world, manager and template, because xUnit builds a new
 * instance for every test.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class PoolManagerTests : IDisposable
{
    /// <summary>
    /// Field initializers run in textual order, so the world exists before the entities are made.
    /// </summary>
    private readonly TestWorld _world = new();
    private readonly zt_PoolManager _manager = new Entity("Pools").Add<zt_PoolManager>();
    private readonly Entity _template = new("Spark");

    [Fact]
    public void The_copy_that_is_longest_in_use_is_taken_back()
    {
        _manager.MaxAmount = 3;
        Entity[] made = Enumerable.Range(0, 4).Select(i => Make(_template, i)).ToArray();

        Assert.Equal(3, made.Distinct().Count());
        // With room for three, the fourth request gets the copy that was handed out first, moved
        // to its new place.
        Assert.Same(made[0], made[3]);
        Assert.Equal((true, 3f, "Spark"), (made[3].IsActive, made[3].Transform.Position.X, made[3].Name));

        Destroy(made[1]);
        Assert.False(made[1].IsActive);
        // A copy that was given back is preferred to one in use. Otherwise made[2], now the
        // longest in use, would come.
        Assert.Same(made[1], Make(_template, 9));
    }

    [Fact]
    public void Fixed_numbers_of_copies_are_made_at_the_start_and_replaced_only_when_all_are_gone()
    {
        _manager.CustomTemplates.Add(new() { Template = _template, Buffer = 2 });
        _world.Run();
        Entity first = Make(_template, 1);
        Entity second = Make(_template, 2);
        Assert.Same(first, Make(_template, 3));

        Objects.DestroyNow(first);
        Objects.DestroyNow(second);
        Assert.True(Make(_template, 4).IsActive);
    }

    [Fact]
    public void Objects_from_elsewhere_are_destroyed()
    {
        var crate = new Entity("Crate");
        var other = new Entity("Crate");
        var ignored = new Entity("Rock(Clone)");
        _manager.IgnoredTemplates.Add(new Entity("Rock"));
        Destroy(crate);
        Destroy(other);
        Destroy(ignored);
        _world.Run();

        // The variables still hold references; a destroyed entity compares equal to null.
        Assert.True(crate == null && other == null && ignored == null);
        Entity pooled = Make(new Entity("Crate"), 0);
        Assert.True(pooled.IsActive);
        // Four frames are less than the delay of 0.1 seconds, eight are more.
        Destroy(pooled, 0.1f);
        _world.Run(4);
        Assert.True(pooled.IsActive);
        _world.Run(4);
        Assert.False(pooled.IsActive);
    }

    public void Dispose() => _world.Dispose();

    private static Entity Make(Entity template, float x)
    {
        return GlobalEventReturn<Entity, Vector3, Quaternion, Entity>.Send(
            "qk_PoolManager Instantiate", template, Vector3.UnitX * x, Quaternion.Identity)!;
    }

    private static void Destroy(Entity entity, float later = 0f) => GlobalEvent<Entity, float>.Send("qk_PoolManager Destroy", entity, later);
}
