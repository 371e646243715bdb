/*
 * Places colliders, walkers and ground for physics tests. Place makes the entity and lets a
 * callback set up its component before the entity becomes active; Box, Sphere, Walker and Ground
 * go through it, and Ramp and Stairs are put together from boxes. WithBody adds a rigid body to
 * something that was placed before.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>Short ways to place solid things in a test.</summary>
internal static class Yard
{
    public static BoxCollider Box(string name, Vector3 position, Vector3 size, bool isTrigger = false, Entity? parent = null)
    {
        return Place<BoxCollider>(name, position, parent, box =>
        {
            box.Size = size;
            box.IsTrigger = isTrigger;
        });
    }

    public static SphereCollider Sphere(string name, Vector3 position, float radius, bool isTrigger = false)
    {
        return Place<SphereCollider>(name, position, null, sphere =>
        {
            sphere.Radius = radius;
            sphere.IsTrigger = isTrigger;
        });
    }

    public static CharacterBody Walker(Vector3 position) => Place<CharacterBody>("Walker", position, null, _ => { });

    /// <summary>Rises along x from a place on the ground, as long as one likes.</summary>
    public static void Ramp(float x, float degrees)
    {
        BoxCollider box = Box("Ramp", Vector3.Zero, new Vector3(60f, 1f, 4f));
        // The rotation has to come before the position, which is worked out from the turned Right
        // and Up.
        box.Transform.EulerAngles = new Vector3(0f, 0f, degrees);
        // Half the length forward and half the thickness down puts the start of the upper face at
        // (x, 0, 0). With 0 degrees the centre is (x + 30, -0.5, 0), and the top runs level from x
        // to x + 60.
        box.Transform.Position = new Vector3(x, 0f, 0f) + (box.Transform.Right * 30f) - (box.Transform.Up * 0.5f);
    }

    public static void Stairs(float x, float rise, float run, int count)
    {
        for (int i = 1; i <= count; i++)
        {
            // Each step is a block from the ground up, 20 long, and the next higher one covers all
            // but the first run of it. With x = 0, rise = 0.2 and run = 0.3, the third begins at
            // 0.6 and its top is at 0.6. Only the last keeps its full length as a landing.
            Box("Step", new Vector3(x + ((i - 1) * run) + 10f, i * rise * 0.5f, 0f), new Vector3(20f, i * rise, 4f));
        }
    }

    public static T Place<T>(string name, Vector3 position, Entity? parent, Action<T> setUp)
        where T : Component, new()
    {
        var entity = new Entity(name, parent);
        // Inactive until setUp is done, so that the component doesn't come to life with default
        // values or in the wrong place.
        entity.SetActive(false);
        entity.Transform.Position = position;
        T component = entity.Add<T>();
        setUp(component);
        entity.SetActive(true);
        return component;
    }

    public static RigidBody WithBody(this Component component, bool isKinematic = false, float mass = 1f)
    {
        var body = component.Entity.Add<RigidBody>();
        body.IsKinematic = isKinematic;
        body.Mass = mass;
        return body;
    }

    /// <summary>A level grid of triangles, or one that follows a height function.</summary>
    public static MeshCollider Ground(int cells, float size, Func<float, float, float>? height = null)
    {
        // A row of cells has one corner more than cells: 2 cells a side give 9 corners and 24
        // indices.
        var corners = new MeshCorner[(cells + 1) * (cells + 1)];
        var indices = new int[cells * cells * 6];
        for (int z = 0; z <= cells; z++)
        {
            for (int x = 0; x <= cells; x++)
            {
                // Size is that of one cell, and the grid is centred on the origin: 2 cells of size
                // 1 have corners at -1, 0 and 1.
                float px = (x - (cells * 0.5f)) * size;
                float pz = (z - (cells * 0.5f)) * size;
                corners[(z * (cells + 1)) + x] = new MeshCorner(new(px, height?.Invoke(px, pz) ?? 0f, pz), Vector3.UnitY, default);
            }
        }

        int next = 0;
        for (int z = 0; z < cells; z++)
        {
            for (int x = 0; x < cells; x++)
            {
                int a = (z * (cells + 1)) + x;
                int c = a + cells + 1;
                // Two triangles share the edge from a + 1 to c, both wound so that the cross
                // product of their edges points up. In a grid of 2 cells, x = 1 and z = 0 give 1,
                // 4, 2 and 2, 4, 5.
                foreach (int index in (ReadOnlySpan<int>)[a, c, a + 1, a + 1, c, c + 1])
                {
                    indices[next++] = index;
                }
            }
        }

        return Place<MeshCollider>("Ground", Vector3.Zero, null, ground =>
        {
            ground.Mesh = new Mesh(corners, indices);
            ground.IsGround = true;
        });
    }
}
