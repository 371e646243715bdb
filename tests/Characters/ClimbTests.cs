/*
 * Sends a raider over a wall that closes the whole width of the ground, and watches his body frame
 * by frame. The constructor lays ground and wall before it builds the navigation surface, as the
 * way across has to be part of it. Bring then places the raider and returns his mind, and an
 * Errand gives him the place to go. The second test asks only the agent for paths, with and
 * without the right to climb.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A low wall from one end of the ground to the other, and a raider who wants to get past it.</summary>
public sealed class ClimbTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    public ClimbTests()
    {
        new Entity("Register").Add<ControllerScript>();
        // Only 9 m wide, so that the wall leaves no gap to walk through at its ends.
        Yard.Box("Ground", new Vector3(0f, -0.5f, 0f), new Vector3(9f, 1f, 30f));
        Assets.Load<Entity>("Yard/LongCover")!.Copy(Vector3.Zero, Quaternion.Identity);
        new Entity("Ways").Add<NavigationSurface>().BuildNow();
    }

    /// <summary>
    /// Both directions are tried, and frame rates from 30 to 144, because the climb must not depend
    /// on the length of a frame.
    /// </summary>
    [Theory]
    [InlineData(1f, 30)]
    [InlineData(-1f, 60)]
    [InlineData(1f, 144)]
    public void Who_has_no_way_round_a_low_wall_climbs_over_it(float side, int rate)
    {
        // For side 1 he starts at z = -6 and looks along z; for side -1 he starts at z = 6 and
        // looks back.
        BaseScript mind = Bring(new Vector3(1f, 0f, -6f * side), side > 0f ? 0f : 180f);
        Transform body = mind.animationScript.myAIBodyTransform;
        Errand way = mind.Entity.Add<Errand>();
        way.TargetVector = new Vector3(-1f, 0f, 6f * side);
        mind.SetOverrideBehaviour(way, cantOverride: false);
        float climbs = 0f, highest = 0f, step = 0f, still = 0f, longest = 0f;
        Vector3 former = body.Position;
        for (int i = 0; i < rate * 10; i++)
        {
            _test.Run(1, 1f / rate);
            climbs += mind.inParkour ? 1f / rate : 0f;
            highest = MathF.Max(highest, body.Entity.FindInChildren("hips")!.Transform.Position.Y);
            float gone = Vector3.Distance(former, body.Position);
            step = MathF.Max(step, gone);
            // Time standing still grows while he moves slower than 0.05 m/s, which at 60 frames is
            // less than 0.0009 m a frame. It returns to zero when he moves, or is within 0.5 m of
            // his goal, where he may rest.
            still = gone > 0.05f / rate || Vector3.Distance(body.Position, way.TargetVector) < 0.5f ? 0f : still + (1f / rate);
            longest = MathF.Max(longest, still);
            former = body.Position;
        }

        Assert.InRange(climbs, 0.9f, 1.6f);
        Assert.InRange(highest, 1.3f, 1.7f);
        // The longest step as a speed. A jump in place would show here: at 60 frames, 9 m/s allow
        // only 0.15 m a frame.
        Assert.InRange(step * rate, 0f, 9f);
        Assert.InRange(longest, 0f, 1f);
        Assert.InRange(Vector3.Distance(body.Position, way.TargetVector), 0f, 0.5f);
        // After the climb he must still have his errand and be back on the mesh, or he could not
        // walk on.
        Assert.True(ReferenceEquals(way, mind.currentBehaviour) && mind.navmeshInterfaceClass.agent.IsOnMesh);
    }

    [Fact]
    public void Who_opens_no_doors_doesn_t_climb_either()
    {
        NavigationAgent agent = Bring(new Vector3(1f, 0f, -6f), 0f).navmeshInterfaceClass.agent;
        agent.SetDestination(new Vector3(0f, 0f, 6f));
        Assert.Equal(PathStatus.Complete, agent.PathStatus);
        // Sets all bits but the highest, so the area of bit 31 is closed to him. The way over the
        // wall is then missing, and the path ends before it.
        agent.AreaMask = int.MaxValue;
        agent.SetDestination(new Vector3(0f, 0f, 5f));
        Assert.Equal(PathStatus.Partial, agent.PathStatus);
    }

    public void Dispose() => _test.Dispose();

    private BaseScript Bring(Vector3 place, float yaw)
    {
        Entity raider = Assets.Load<Entity>("Characters/RaiderWithCarbine")!.Copy(place, Angles.ToRotation(0f, yaw, 0f));
        BaseScript mind = raider.Get<BaseScript>()!;
        _test.Run(3);
        // Nothing looks at him here, and the height of his hips is measured, so his animation must
        // not rest.
        mind.animationScript.animator.RestsUnseen = false;
        return mind;
    }

    /// <summary>Only says where he is to go.</summary>
    public sealed class Errand : CustomAIBehaviour;
}
