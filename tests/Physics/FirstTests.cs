/*
 * Runs ground, falling box, trigger volume, ray cast and walking character together in one small
 * world, as a quick check that they work side by side.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class FirstTests : IDisposable
{
    private readonly TestWorld _test = new();

    [Fact]
    public void Smoke()
    {
        Yard.Ground(20, 1f);
        RigidBody box = Yard.Box("Box", new Vector3(0f, 3f, 0f), Vector3.One).WithBody();
        box.Entity.Add<ContactRecorder>();
        BoxCollider zone = Yard.Box("Zone", new Vector3(5f, 1f, 0f), new Vector3(2f), true);
        zone.Entity.Add<ContactRecorder>();
        CharacterBody walker = Yard.Walker(new Vector3(3f, 1f, 0f));
        Assert.True(Physics.RayCast(new Vector3(0f, 10f, 0f), -Vector3.UnitY, 20f, out CastHit hit));
        // The box is 1 m high round y = 3, so its top is at 3.5, and a ray from y = 10 meets it
        // after 6.5 m.
        Assert.Equal(6.5f, hit.Distance, 3);
        for (int i = 0; i < 100; i++)
        {
            walker.Move(new Vector3(0.05f, -0.1f, 0f));
            _test.Run();
        }

        Assert.InRange(box.Transform.Position.Y, 0.48f, 0.5f);
        Assert.Equal(0.03f, walker.Transform.Position.Y, 3);
        // 100 moves of 0.05 m lead from x = 3 to 8, right through the zone between x = 4 and 6.
        Assert.Equal(8f, walker.Transform.Position.X, 2);
        Assert.Equal("Zone+Walker Box*Ground Zone-Walker", ContactRecorder.TakeNotes());
    }

    public void Dispose() => _test.Dispose();
}
