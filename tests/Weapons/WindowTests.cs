/*
 * Fires a bullet by the farmhouse's window and by its wall, with only x differing, and counts the
 * hits that the shooter's listener is told of.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class WindowTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    /// <summary>One may wait for wolves at a window of the farmhouse.</summary>
    [Theory]
    [InlineData("window", -2.9f, 2)]
    [InlineData("wall", -1.5f, 1)]
    public void Shots_leave_a_house_by_its_windows_only(string through, float x, int pieces)
    {
        Assets.Load<Entity>("Props/Farmhouse")!.Copy();
        _test.Run(2);
        int seen = 0;
        var shooter = new Shooter { Layers = Physics.UsualLayers, Listener = _ => seen++ };
        var muzzle = new Entity("Muzzle");
        muzzle.Transform.Position = new Vector3(x, 2f, 2.5f);
        Curve even = Curve.Linear(0f, 1f, 1f, 1f);
        HitHelper.MakeShoot(new Bullet(20f, 50f, 0f, even, 1, 12f, even, even), muzzle.Transform, shooter);
        // The name of the case stands on both sides, so it only labels a failure; the counts
        // decide.
        Assert.Equal((through, pieces), (through, seen));
    }

    public void Dispose() => _test.Dispose();
}
