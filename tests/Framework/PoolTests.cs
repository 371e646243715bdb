/*
 * Follows entities through the shared Pool: handed out by Get, given back by ReturnToPool or by a
 * PoolReturner on the copy itself. The constructor has to create the pool before a test can use
 * Pool.Instance. What lies ready is read from the count of GetPool.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class PoolTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly Entity _template = new("Grenade");

    public PoolTests()
    {
        Pool.CreatePool();
    }

    [Fact]
    public void Copies_are_handed_out_and_come_back()
    {
        Entity first = Pool.Instance.Get(_template, Vector3.One, Quaternion.Identity);
        // Nine lie ready once one is out. In the scene test, two are taken and one is returned,
        // which gives nine again.
        Assert.Equal((true, Vector3.One, 9), (first.IsActive, first.Transform.Position, Pool.Instance.GetPool(_template).Count));

        Pool.Instance.ReturnToPool(first);
        Assert.False(first.IsActive);
        Assert.Same(first, Pool.Instance.Get(_template));

        Pool.Instance.ReturnToPool(_template);
        Assert.Equal("It's not a pool object", Assert.Single(_world.TakeErrors()));
    }

    [Fact]
    public void A_scene_change_takes_only_what_is_in_use()
    {
        Entity used = Pool.Instance.Get(_template);
        Entity returned = Pool.Instance.Get(_template);
        Pool.Instance.ReturnToPool(returned);
        _world.World.Scenes.Change(new Scene("Next", "Next.scene"), []);

        // The copy in use goes with the old scene, while the returned one survives and can still
        // be handed out.
        Assert.True(used == null && returned != null);
        Assert.Equal(9, Pool.Instance.GetPool(_template).Count);
    }

    [Fact]
    public void A_returner_gives_its_object_back_after_its_time()
    {
        UpdateManager.Init();
        // Set on the template before the first Get, so that the copy carries the returner and its
        // time.
        _template.Add<PoolReturner>().time = 0.1f;
        Entity copy = Pool.Instance.Get(_template);

        _world.Run(4);
        Assert.True(copy.IsActive);
        _world.Run(2);
        Assert.False(copy.IsActive);
    }

    public void Dispose() => _world.Dispose();
}
