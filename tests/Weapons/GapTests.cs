/*
 * Checks for shipped props where shots and sight pass through gaps, and that bodies are stopped in
 * the same gaps. A copy of the prop stands at its own place, two steps run, and then a bullet or a
 * ray goes from z = 5 to z = -5 at the given place across and height.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class GapTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    /// <summary>Shots come along −z, at a place across and a height.</summary>
    [Theory]
    [InlineData("Fence1", 1.2f, 1.2f, true)]
    [InlineData("Fence1", 1.2f, 0.93f, false)]
    [InlineData("Fence1", 1.2f, 0.8f, true)]
    [InlineData("Fence1", 1.2f, 0.64f, true)]
    [InlineData("Fence1", 1.2f, 0.5f, false)]
    [InlineData("Fence1", 1.2f, 0.25f, true)]
    [InlineData("Gate", 0.4f, 0.59f, true)]
    [InlineData("Gate", 0.4f, 0.72f, false)]
    [InlineData("Ladder", 0f, 1f, true)]
    [InlineData("Cart", 0f, 0.25f, true)]
    [InlineData("Cart", 0f, 0.9f, false)]
    [InlineData("Table", 0f, 0.4f, true)]
    [InlineData("Table", 0f, 0.74f, false)]
    [InlineData("Lookout", 0f, 3.6f, true)]
    [InlineData("Lookout", 0f, 3.4f, false)]
    public void Shots_and_flames_pass_where_one_sees_through(string name, float across, float height, bool passes)
    {
        const float From = 5f, Range = 10f;
        // The layers come from the player's own prefab, so the test shot meets what his weapon
        // would.
        LayerMask layers = Assets.Load<Entity>("Player/Player")!.Get<HitMaker>()!.HitLayers;
        Assets.Load<Entity>("Props/" + name)!.Copy();
        _test.Run(2);
        var muzzle = new Entity("Muzzle");
        // Half a turn about the vertical axis makes the muzzle face -z.
        muzzle.Transform.SetPose(new Vector3(across, height, From), Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI));
        float way = 0f;
        var shooter = new Shooter { Layers = layers, Triggers = TriggerRule.Ignore, Listener = segment => way = segment.Distance };
        Curve even = Curve.Linear(0f, 1f, 1f, 1f);
        HitHelper.MakeShoot(new Bullet(20f, Range, 0f, even, 0, 0f, even, even), muzzle.Transform, shooter);
        // The listener keeps the length of the last segment. It equals the full 10 when nothing
        // was met; a hit on the prop near z = 0 leaves about 5.
        Assert.Equal(passes, way == Range);
        Assert.Equal(passes, !Physics.RayCast(
            muzzle.Transform.Position, -Vector3.UnitZ, Range, out _, Physics.SeenLayers, TriggerRule.Ignore));
    }

    /// <summary>
    /// At 0.59 in the gate and 0.4 under the table a shot passes, yet the mask of blockers still
    /// reports a hit.
    /// </summary>
    [Theory]
    [InlineData("Fence1", 1.2f, 0.72f)]
    [InlineData("Gate", 0.4f, 0.59f)]
    [InlineData("Table", 0f, 0.4f)]
    public void Bodies_are_stopped_there(string name, float across, float height)
    {
        Assets.Load<Entity>("Props/" + name)!.Copy();
        _test.Run(2);
        Assert.True(Physics.RayCast(new Vector3(across, height, 5f), -Vector3.UnitZ, 10f, out _, zt_Layer.Mask.ExternalBlockers));
    }

    public void Dispose() => _test.Dispose();
}
