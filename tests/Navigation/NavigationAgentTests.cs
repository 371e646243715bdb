/*
 * Tests agents that walk in a simulated world: how they plan, steer, avoid each other, cross links
 * and react when land comes or goes. The constructor gives each fresh world the shared village
 * mesh; tests that need simpler ground lay out boxes and call BuildNow on a surface before they
 * send anybody anywhere. Then they set destinations, let the world run for a number of frames, and
 * compare positions, velocities and remaining distances. The frame counts reckon with 50 frames to
 * a second.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class NavigationAgentTests : IDisposable
{
    private static readonly Village s_village = new(60, 2);
    /// <summary>
    /// Built once for the whole class, since it is costly and no test here changes its zones. It
    /// must stay below the village, whose triangles it reads during static initialization.
    /// </summary>
    private static readonly NavMesh s_mesh =
        NavMesh.Build(s_village.Triangles, new AgentKind(), [new(0), new(0)], []);

    private readonly TestWorld _test = new();

    public NavigationAgentTests()
    {
        _test.World.GetSystem<NavigationSystem>().SetMesh(s_mesh);
    }

    [Fact]
    public void An_agent_knows_its_way_at_once_and_arrives_upstairs()
    {
        NavigationAgent agent = MakeAgent(s_village.InHouse(0, 0f, 0f, -7f));
        Vector3 goal = s_village.InHouse(0, -3f, 3.15f, -2f);

        // No frame has run yet, so the path checked next must have been found within this call.
        Assert.True(agent.SetDestination(goal));
        Assert.Equal((true, PathStatus.Complete), (agent.HasPath, agent.PathStatus));
        float distance = agent.RemainingDistance;
        Assert.InRange(distance, 14f, 26f);

        // The time for the way at full speed, in frames, with a quarter more for turns and stairs
        // and one second on top. For example, 20 m at a speed of 2 would take 500 frames and gets
        // 675.
        _test.Run((int)(distance / agent.Speed * 50f * 1.25f) + 50);
        Assert.True(Vector3.Distance(agent.Transform.Position, goal) < 0.3f, $"{agent.Transform.Position}, not {goal}");
        Assert.True(agent.HasPath && agent.RemainingDistance < 0.3f);
        Assert.False(agent.SetDestination(new Vector3(0f, 50f, 0f)));
        // Being sent to where it already stands is no failure: the agent gets a path with next to
        // nothing left of it.
        Assert.True(agent.SetDestination(agent.Transform.Position) && agent.HasPath && agent.RemainingDistance < 0.01f);
    }

    [Fact]
    public void A_crowd_crosses_and_comes_to_rest()
    {
        Vector3 center = Find(new Vector3(30f, 0f, 30f));
        var agents = new List<NavigationAgent>();
        for (int i = 0; i < 16; i++)
        {
            // Sixteen agents stand on a circle of 8 m, 22.5° apart, and each is sent to the
            // opposite side, so that all ways cross in the middle. Neighbouring goals are about
            // 3.1 m apart, which leaves everyone room to rest.
            var offset = new Vector3(MathF.Cos(i * MathF.PI / 8f), 0f, MathF.Sin(i * MathF.PI / 8f)) * 8f;
            NavigationAgent agent = MakeAgent(center + offset);
            agent.SetDestination(Find(center - offset));
            agents.Add(agent);
        }

        float nearest = float.MaxValue;
        for (int frame = 0; frame < 600; frame++)
        {
            _test.Run();
            // The smallest gap between any two agents over all frames so far; checking just the
            // end would miss those who walked through each other in the middle.
            nearest = MathF.Min(nearest, agents.Min(a => agents.Where(b => b != a)
                .Min(b => Vector3.Distance(a.Transform.Position, b.Transform.Position))));
        }

        Assert.All(agents, agent => Assert.InRange(agent.RemainingDistance, 0f, 0.6f));
        // Remaining distance alone would not show agents that keep jostling round their goals, so
        // they must have stopped as well.
        Assert.All(agents, agent => Assert.InRange(agent.Velocity.Length(), 0f, 0.05f));
        Assert.True(nearest > 0.4f, $"{nearest}");
    }

    [Fact]
    public void Where_the_body_walks_the_agent_follows_it_and_stays_on_the_mesh()
    {
        NavigationAgent agent = MakeAgent(s_village.InHouse(0, 0f, 0f, -7f));
        // From here on the agent plans but leaves the body alone. Nobody moves the body, so there
        // is a wish to walk while the next position stays at the start.
        agent.UpdatesPosition = false;
        agent.SetDestination(s_village.InHouse(0, 0f, 0.15f, 0f));
        _test.Run(5);
        Assert.True(agent.DesiredVelocity.Length() > 3f);
        Assert.True(Vector3.Distance(agent.NextPosition, s_village.InHouse(0, 0f, 0f, -7f)) < 0.1f);

        // The point asked for is behind the front wall. What is read back must lie on the mesh,
        // and not at the point itself, which is 5.002 m from the middle of the doorway and so just
        // beyond the limit below.
        agent.NextPosition = s_village.InHouse(0, 3f, 0.15f, 0f);
        Vector3 inFrame = agent.NextPosition - s_village.InHouse(0, 0f, 0f, -4f);
        Assert.True(s_mesh.FindNearest(agent.NextPosition, 0.1f, -1, out _));
        Assert.InRange(inFrame.Length(), 0.2f, 5f);
    }

    [Fact]
    public void A_level_makes_its_mesh_from_its_colliders_with_doorways()
    {
        // The floor's top is at height 0. The two walls on it leave a gap from x = -0.6 to 0.6,
        // where the doorway stands at the origin.
        Yard.Box("Wall", new Vector3(0f, -0.5f, 0f), new Vector3(20f, 1f, 20f));
        Yard.Box("Wall", new Vector3(-5.3f, 1f, 0f), new Vector3(9.4f, 2f, 0.2f));
        Yard.Box("Wall", new Vector3(5.3f, 1f, 0f), new Vector3(9.4f, 2f, 0.2f));
        // This box bars the full width at z = -3, yet as a trigger it must be left out of the
        // mesh, or the path could not be complete even with the doorway open.
        Yard.Box("Wall", new Vector3(0f, 1f, -3f), new Vector3(20f, 2f, 1f), isTrigger: true);
        NavigationDoorway doorway = new Entity("Doorway").Add<NavigationDoorway>();
        doorway.State = PassState.Locked;
        NavigationSurface surface = new Entity("Surface").Add<NavigationSurface>();
        surface.BuildNow();
        NavMesh mesh = _test.World.GetSystem<NavigationSystem>().GetMesh("Person")!;
        var path = new NavPath();

        mesh.FindPath(new Vector3(0f, 0f, -5f), new Vector3(0f, 0f, 5f), -1, path);
        Assert.Equal(PathStatus.Partial, path.Status);
        // The same mesh object is asked again after the state has changed, so the doorway must act
        // on it without another BuildNow. Two corners mean a straight way through the gap.
        doorway.State = PassState.Open;
        mesh.FindPath(new Vector3(0f, 0f, -5f), new Vector3(0f, 0f, 5f), -1, path);
        Assert.Equal((PathStatus.Complete, 2), (path.Status, path.Corners.Count));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_link_leads_over_a_gap(bool crossesLinks)
    {
        // The near piece ends at x = 4 with its top at 0, the far one starts at x = 8 with its top
        // at 1. Without the link no way leads from one to the other.
        Yard.Box("Near", new Vector3(0f, -0.5f, 0f), new Vector3(8f, 1f, 8f));
        Yard.Box("Far", new Vector3(12f, 0.5f, 0f), new Vector3(8f, 1f, 8f));
        Entity end = new("End") { Transform = { Position = new Vector3(9f, 1f, 0f) } };
        NavigationLink link = Yard.Place<NavigationLink>("Jump", new Vector3(3f, 0f, 0f), null, made => made.End = end.Transform);
        // The link has to exist before this call, so that the ways can take it in.
        new Entity("Surface").Add<NavigationSurface>().BuildNow();
        NavigationAgent agent = Yard.Place<NavigationAgent>("Agent", new Vector3(-3f, 0f, 1f), null, made => made.CrossesLinks = crossesLinks);

        agent.SetDestination(new Vector3(14f, 1f, -2f));
        Assert.Equal((PathStatus.Complete, link), (agent.PathStatus, agent.NextLink));
        // About 6.1 m to the link, 6.1 m along it and 5.4 m from its end to the goal make 17.5 m:
        // the link's own length counts.
        Assert.InRange(agent.RemainingDistance, 17f, 19f);
        _test.Run(200);
        if (!crossesLinks)
        {
            // An agent that doesn't cross by itself waits at the start of the link, at x = 3,
            // until it is told that the crossing is done.
            Assert.True(agent.IsOnLink && agent.Transform.Position.X < 3.2f);
            agent.CompleteLink();
            // CompleteLink takes effect at once, with no frame in between: the agent stands at the
            // far end, x = 9, and has the last 5.4 m before it.
            Assert.True(agent.Transform.Position.X > 8.8f && agent.NextLink is null);
            Assert.InRange(agent.RemainingDistance, 5f, 6f);
        }

        _test.Run(200);
        Assert.InRange(Vector3.Distance(agent.Transform.Position, new Vector3(14f, 1f, -2f)), 0f, 0.2f);
    }

    /// <summary>Two pieces of land side by side; the second goes and comes back while somebody walks.</summary>
    [Fact]
    public void Pieces_of_land_join_and_leave_while_agents_walk()
    {
        // The pieces cover x from -10 to 0 and from 0 to 10 and touch at x = 0. The path across
        // has two corners, so the seam adds none.
        Entity west = MakePiece("West", -10f);
        Entity east = MakePiece("East", 0f);
        NavigationAgent agent = MakeAgent(new Vector3(-8f, 0f, 5f));
        var goal = new Vector3(8f, 0f, 5f);

        Assert.True(agent.SetDestination(goal));
        Assert.Equal((PathStatus.Complete, 2), (agent.PathStatus, agent.Corners.Count));
        east.SetActive(false);
        Finish();
        _test.Run(50);
        // The goal has lost its ground, so the path is dropped and the agent stays near x = -8,
        // where it started.
        Assert.True(!agent.HasPath && agent.Transform.Position.X < -7f);
        east.SetActive(true);
        Finish();
        // No new destination was set: the agent has kept its goal and plans again once the land is
        // back.
        Assert.Equal(PathStatus.Complete, agent.PathStatus);
        _test.Run(300);
        Assert.InRange(Vector3.Distance(agent.Transform.Position, goal), 0f, 0.2f);

        west.SetActive(false);
        Finish();
        // The agent stands on the eastern piece by now, and the goal lies where there is no land
        // any more.
        Assert.False(agent.SetDestination(new Vector3(-8f, 0f, 5f)));

        // Bodies walk by this velocity, and would run on without any ground.
        Assert.True(agent.SetDestination(new Vector3(3f, 0f, 5f)));
        _test.Run(20);
        Assert.True(agent.Velocity.Length() > 1f);
        east.SetActive(false);
        Finish();
        Assert.Equal(Vector3.Zero, agent.Velocity);

        // Joining land need not be done when SetActive returns, so it is brought to an end here;
        // the frame after it lets the agents respond to the changed mesh.
        void Finish()
        {
            _test.World.GetSystem<NavigationSystem>().FinishJoining();
            _test.Run();
        }
    }

    /// <summary>What the build has found of a template serves wherever the template is placed.</summary>
    [Fact]
    public void A_piece_of_land_takes_its_ways_from_a_file_to_any_place()
    {
        using var content = new TestContent();
        Entity found = MakePiece("Found", 0f);
        string file = Path.Combine(Assets.Folders[0], "Ways/Field.ways");
        // The cells are found from the piece at the origin and written down. The piece is
        // destroyed next, so that its ground can't help the second half of the test.
        WalkGridFile.Write(file, found.Get<NavigationSurface>()!.FindCells([found]));
        Objects.DestroyNow(found);

        // There is no ground collider at the new place, so the ways can come from the file alone.
        // PieceSize matches that of the piece the cells were found from, and the file is given
        // without folder or extension.
        Yard.Place<NavigationSurface>("Placed", new Vector3(30f, 2f, -12f), null, made =>
        {
            made.PieceSize = new Vector2(10f, 10f);
            made.File = "Field";
        }).BuildNow();
        // Seen from the placed corner the agent stands at (1, 0, 1) and its goal is (9, 0, 9),
        // both inside the 10 m piece.
        NavigationAgent agent = MakeAgent(new Vector3(31f, 2f, -11f));
        Assert.True(agent.SetDestination(new Vector3(39f, 2f, -3f)));
        _test.Run(250);
        Assert.InRange(Vector3.Distance(agent.Transform.Position, new Vector3(39f, 2f, -3f)), 0f, 0.2f);
    }

    /// <summary>Or there would be a hole in the ways wherever somebody stood when they were found.</summary>
    [Fact]
    public void Who_walks_is_no_scenery()
    {
        Yard.Box("Ground", new Vector3(0f, -0.5f, 0f), new Vector3(20f, 1f, 20f));
        CharacterBody walker = Yard.Walker(Vector3.Zero);
        // The chest is a child of the walker and hangs over the origin, where the ground is looked
        // up below. Leaving out the walker's own body would not be enough; what it carries must be
        // left out as well.
        Yard.Box("Chest", new Vector3(0f, 1f, 0f), new Vector3(0.6f, 1.6f, 0.6f), parent: walker.Entity);
        new Entity("Surface").Add<NavigationSurface>().BuildNow();
        NavMesh mesh = _test.World.GetSystem<NavigationSystem>().GetMesh("Person")!;
        Assert.True(mesh.FindNearest(Vector3.Zero, 0.1f, -1, out _));
    }

    /// <summary>Neither the player, whom nobody moves, nor a body that walks for its agent stands in another.</summary>
    [Fact]
    public void All_make_way_for_the_player_and_for_bodies_that_walk_themselves()
    {
        Yard.Box("Ground", new Vector3(0f, -0.5f, 0f), new Vector3(20f, 1f, 20f));
        new Entity("Surface").Add<NavigationSurface>().BuildNow();
        NavigationAgent player = MakeAgent(new Vector3(-5f, 0f, 0f));
        // The test moves this body by hand, and the agent has to take its place from there. The
        // others must see it coming, but must not push it.
        player.FollowsBody = true;
        NavigationAgent idle = MakeAgent(new Vector3(0f, 0f, 0.05f));
        NavigationAgent body = MakeAgent(new Vector3(3f, 0f, 0f));
        body.UpdatesPosition = false;
        _test.Run(2);

        float nearest = float.MaxValue;
        for (int frame = 0; frame < 400; frame++)
        {
            // A walk of 1.4 m/s along x: it reaches the idle agent at x = 0 after about 179 frames
            // and the one at x = 3 after about 286, so 400 frames pass both.
            float x = -5f + (frame * 0.02f * 1.4f);
            player.Transform.Position = new Vector3(x, 0f, 0f);
            // Stands in for a body that walks by itself: it goes where its agent wants to be,
            // before the next frame is run.
            body.Transform.Position = body.NextPosition;
            _test.Run();
            // Exact equality: even a slight push by the avoidance would show.
            Assert.Equal(new Vector3(x, 0f, 0f), player.Transform.Position);
            nearest = MathF.Min(nearest, Vector3.Distance(player.Transform.Position, idle.Transform.Position));
            nearest = MathF.Min(nearest, Vector3.Distance(player.Transform.Position, body.NextPosition));
        }

        Assert.True(nearest > 0.45f, $"{nearest}");
    }

    /// <summary>Beside a stone its top may be the nearest ground to a point at breast height.</summary>
    [Fact]
    public void A_place_to_go_to_is_the_ground_below_it()
    {
        Yard.Box("Ground", new Vector3(0f, -0.5f, 0f), new Vector3(20f, 1f, 20f));
        // The stone's top is at 1.2 and its side at x = 1.5. The goal at x = 2 has the height of
        // the top and is much closer to it than to the ground 1.2 m below, so a plain search for
        // the nearest point would choose the top.
        Yard.Box("Stone", new Vector3(0f, 0.6f, 0f), new Vector3(3f, 1.2f, 3f));
        new Entity("Surface").Add<NavigationSurface>().BuildNow();
        NavigationAgent agent = MakeAgent(new Vector3(-8f, 0f, 0f));

        Assert.True(agent.SetDestination(new Vector3(2f, 1.2f, 0f)));
        Assert.Equal(PathStatus.Complete, agent.PathStatus);
        Assert.InRange(agent.Corners[^1].Y, -0.1f, 0.1f);
    }

    [Fact]
    public void A_beast_never_goes_sideways_and_still_gets_there()
    {
        _test.World.GetSystem<NavigationSystem>().SetMesh(s_mesh);
        Vector3 start = Find(new Vector3(30f, 0f, 30f));
        NavigationAgent agent = MakeAgent(start);
        agent.TurnsFirst = true;
        agent.TurningSpeed = 160f;
        // Each goal is counted from the first start and not from the one before. The last leg
        // therefore asks for a turn of about 135°, which tempts the agent most to slip sideways.
        foreach (Vector3 way in new[] { new Vector3(-1f, 0f, -8f), new Vector3(9f, 0f, 0f), new Vector3(0f, 0f, 1f) })
        {
            agent.SetDestination(Find(start + way));
            for (int frame = 0; frame < 400; frame++)
            {
                _test.Run();
                // The share of the velocity along the agent's right side is its sideways speed. A
                // little is let through, since heading and velocity need not change in the same
                // step.
                Assert.InRange(MathF.Abs(Vector3.Dot(agent.Velocity, agent.Transform.Right)), 0f, 0.25f);
            }

            Assert.True(agent.IsResting, $"{agent.RemainingDistance} m are left of {way}");
        }
    }

    /// <summary>Both want to be just where the other one stands.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Two_who_meet_at_a_corner_get_past_each_other(bool turnsFirst)
    {
        // The house has a corner at the origin, and both agents start right beside it, about 0.92
        // m apart. With a radius of 0.45 each they nearly touch, and the way of each leads through
        // the other's place.
        Yard.Box("Ground", new Vector3(0f, -0.5f, 0f), new Vector3(30f, 1f, 30f));
        Yard.Box("House", new Vector3(5f, 1f, 5f), new Vector3(10f, 2f, 10f));
        new Entity("Surface").Add<NavigationSurface>().BuildNow();
        NavigationAgent first = Meet(new Vector3(-0.55f, 0f, 0.1f), new Vector3(8f, 0f, -0.6f));
        NavigationAgent second = Meet(new Vector3(0.1f, 0f, -0.55f), new Vector3(-0.6f, 0f, 8f));
        // Each has some 9 m to go, 7 to 8 seconds at 1.2 m/s; the 16 seconds given leave time to
        // get round each other, but not to stay stuck.
        _test.Run(800);

        Assert.InRange(first.RemainingDistance, 0f, 0.5f);
        Assert.InRange(second.RemainingDistance, 0f, 0.5f);

        NavigationAgent Meet(Vector3 place, Vector3 goal)
        {
            return Yard.Place<NavigationAgent>("Agent", place, null, agent =>
            {
                agent.TurnsFirst = turnsFirst;
                agent.Radius = 0.45f;
                agent.Speed = 1.2f;
                agent.SetDestination(goal);
            });
        }
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Makes a square of land whose low corner is at (x, 0, 0), hence the ground's centre 5 m
    /// further in. The ground is a child of the surface, so switching off or destroying the
    /// returned entity takes it along.
    /// </summary>
    private static Entity MakePiece(string name, float x)
    {
        NavigationSurface surface = Yard.Place<NavigationSurface>(
            name, new Vector3(x, 0f, 0f), null, made => made.PieceSize = new Vector2(10f, 10f));
        Yard.Box("Ground", new Vector3(x + 5f, -0.5f, 5f), new Vector3(10f, 1f, 10f), parent: surface.Entity);
        surface.BuildNow();
        return surface.Entity;
    }

    /// <summary>
    /// Puts the point at the height of the ground before searching, because the callers know x and
    /// z but not how high the hills are there. It fails the test if there is no mesh within 3 m.
    /// </summary>
    private static Vector3 Find(Vector3 near)
    {
        Assert.True(s_mesh.FindNearest(near with { Y = s_village.GetGround(near.X, near.Z) }, 3f, -1, out Vector3 nearest));
        return nearest;
    }

    /// <summary>
    /// The place is set before the agent is added, so the component starts out there and not at the
    /// origin.
    /// </summary>
    private static NavigationAgent MakeAgent(Vector3 place)
    {
        var entity = new Entity("Agent");
        entity.Transform.Position = place;
        return entity.Add<NavigationAgent>();
    }
}
