/*
 * Plays the ash shape's TeleportAttack in the shipped level and checks where it comes up, and that
 * death ends it. Begin puts the player on ground found by FindGround, puts a fresh shape at least
 * 8 away and starts the attack. The first test repeats this for 60 random places and judges each
 * arrival by distance, navigation mesh and colliders. The second kills the shape in mid-step and
 * looks at the body.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The ash shape goes for the player through the ash, wherever he stands on the farm: in rooms, at walls, by the pond.</summary>
public sealed class AshStepTests : IDisposable
{
    private const float Farthest = 2.8f;

    private static readonly Vector3 yard = new(0.2f, 2.1f, -3f);

    private readonly ShippedWorld _test = new();
    private readonly NavMesh _mesh;

    /// <summary>
    /// The order matters: the level must be loaded and running before its mesh is built, and the
    /// mesh is fetched only afterwards. Seeding comes last, so that FindGround draws the same
    /// places in each run.
    /// </summary>
    public AshStepTests()
    {
        _test.World.Scenes.Load("TestLevel1");
        _test.Run(5);
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        _test.Run(20);
        _mesh = _test.World.GetSystem<NavigationSystem>().GetMesh("Person")!;
        Chance.Seed(5);
    }

    [Fact]
    public void It_comes_up_beside_him_on_open_ground_with_no_wall_between()
    {
        int steps = 0;
        for (int i = 0; i < 60; i++)
        {
            Entity shape = Begin(FindGround());
            Vector3 former = shape.Transform.Position;
            // Two seconds, in which the step has to be over.
            _test.Run(60, 1f / 30f);
            Vector3 place = shape.Transform.Position, prey = Player.Instance!.Transform.Position;
            // A shape that has hardly moved made no step in this round. Such rounds aren't judged,
            // only limited in number at the end.
            if (Vector3.Distance(former, place) > 1f)
            {
                steps++;
                string where = $"round {i}: it is at {place:0.0}, he at {prey:0.0}";
                // Distance is measured on the level, with the height taken from the player, and
                // height apart from it. So a slope doesn't count as distance, but another storey
                // is refused.
                Assert.True(Vector3.Distance(place with { Y = prey.Y }, prey) < Farthest && MathF.Abs(place.Y - prey.Y) < 1.2f, where);
                Assert.True(_mesh.FindNearest(place, 0.3f, -1, out Vector3 ground), where + ", off the ground");
                // The ray runs along the mesh from the player to the ground below the shape; a hit
                // means that an edge of the walkable ground lies between them.
                Assert.False(_mesh.Raycast(prey, ground, -1, out _, out _), where + ", behind a wall");
                Span<Collider> solid = new Collider[4];
                // With its radius the capsule reaches from 0.55 to 1.55 above the feet, so the
                // floor and low things don't count as walls.
                Assert.True(
                    0 == Physics.OverlapCapsule(place + new Vector3(0f, 0.7f, 0f), place + new Vector3(0f, 1.4f, 0f), 0.15f, solid,
                        LayerMask.Of(Layers.Find("Default"), Layers.Find("Decoration")), TriggerRule.Ignore), where + ", in a wall");
            }

            Objects.DestroyNow(shape);
        }

        // Up to ten of the 60 rounds may pass without a step; with more, the checks above would
        // prove too little.
        Assert.InRange(steps, 50, 60);
    }

    [Fact]
    public void Dead_it_follows_nobody_and_can_be_searched()
    {
        Entity shape = Begin(FindGround());
        _test.Run(10);
        // Noted before the deadly blow, so that any later movement shows.
        Vector3 place = shape.Transform.Position;
        shape.Get<AnimalHealth>()!.DealDamage(1000f, Player.Instance!.TargetScript);
        _test.Run(10);
        Animator body = shape.GetInChildren<Animator>()!;
        // Sets the triggers of the living all at once: none may pull the body out of "Die" in the
        // 90 frames that follow.
        foreach (string waiting in new[] { "Attack", "Hit", "Sink", "Rise" })
        {
            body.SetTrigger(waiting);
        }

        _test.Run(90);
        Assert.Equal(("Die", place), (body.GetState(0).Name, shape.Transform.Position));
        // The ray starts 1.7 above the place and ends 0.3 below it, so it finds the body only if
        // that lies where the shape died.
        Assert.True(Physics.RayCast(place + new Vector3(0f, 1.7f, 0f), -Vector3.UnitY, 2f, out CastHit hit,
            LayerMask.Of(Layers.Find("Default"), Layers.Find("Pickup"))));
        Assert.Equal(shape.Get<Box>(), hit.Collider.Entity.GetInParents<InteractionObject>());
        Assert.True(shape.Get<Box>()!.CanInteract(Player.Instance));
    }

    public void Dispose() => _test.Dispose();

    /// <summary>He stands there, and it begins to sink far away.</summary>
    private Entity Begin(Vector3 place)
    {
        // Undoes the harm of earlier rounds, so that the player doesn't die along the way.
        Player.Instance!.Entity.Get<FPPlayerDamageHandler>()!.Reset();
        Player.Instance.FPController.SetPosition(place + new Vector3(0f, 0.05f, 0f));
        _test.Run(5);
        Vector3 far;
        // Draws again until the shape is at least 8 away. A step to the player is then far longer
        // than the 1 that counts as having moved.
        do
        {
            far = FindGround();
        }
        while (Vector3.Distance(far, place) < 8f);
        Entity shape = Assets.Load<Entity>("Creatures/AshShape")!.Copy(far, Quaternion.Identity);
        _test.Run(3);
        var targets = new List<Target> { ControllerScript.CurrentController!.GetTarget(Player.Instance.TargetScript!)! };
        var step = shape.Get<TeleportAttack>()!;
        // The attack must accept its target before it may override the behaviour.
        Assert.True(step.TryInitialize(targets));
        shape.Get<Animal>()!.OverrideBehaviour(step, autoStart: true);
        return shape;
    }

    /// <summary>Where one can walk to from the yard: on roofs he would slide.</summary>
    private Vector3 FindGround()
    {
        var way = new NavPath();
        // Goes on until a draw fits, so the mesh needs ground that can be reached from the yard.
        // The status is checked as well, because the way must lead to the very end.
        while (true)
        {
            var place = new Vector3(Chance.Between(-40f, 40f), Chance.Between(0f, 6f), Chance.Between(-40f, 40f));
            if (_mesh.FindNearest(place, 2f, -1, out Vector3 ground) && _mesh.FindPath(yard, ground, -1, way)
                && way.Status == PathStatus.Complete)
            {
                return ground;
            }
        }
    }
}
