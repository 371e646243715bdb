using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <remarks>Shapes that show a place or a direction to those who work on the game.</remarks>
public static partial class zt_3DUtility
{
    private static Mesh? s_sphere;

    /// <summary>The sphere of these shapes: 1 wide, with its middle at the origin.</summary>
    private static Mesh Sphere => s_sphere == null ? s_sphere = MakeSphere() : s_sphere;

    /// <summary>Makes a see-through shape. With an offset it hangs on a pivot, which is what comes back.</summary>
    public static Entity DebugPrimitive(Mesh shape, Vector3 scale, Color color, Vector3 pivotOffset, Transform? parent = null)
    {
        var primitive = new Entity("Debug" + shape.Name);
        MeshRenderer renderer = primitive.Add<MeshRenderer>();
        renderer.Mesh = shape;
        renderer.CastsShadow = false;
        renderer.SetMaterial(new Material { ShaderName = "Transparent", Color = color });
        primitive.Transform.LocalScale = scale;
        Entity result = primitive;
        if (!zt_MathUtility.IsSame(pivotOffset, Vector3.Zero))
        {
            result = new Entity(primitive.Name);
            primitive.Name = shape.Name;
            primitive.Transform.SetParent(result.Transform);
            primitive.Transform.LocalPosition = pivotOffset;
        }

        if (parent != null)
        {
            result.Transform.SetParent(parent);
            result.Transform.LocalPosition = Vector3.Zero;
        }

        return result;
    }

    /// <summary>A long thin yellow shape along the forward axis.</summary>
    public static Entity DebugPointer(Transform? parent = null)
    {
        return DebugPrimitive(Sphere, new Vector3(0.01f, 0.01f, 3f), new Color(1f, 1f, 0f, 0.75f), Vector3.UnitZ, parent);
    }

    /// <summary>A small red ball.</summary>
    public static Entity DebugBall(Transform? parent = null)
    {
        return DebugPrimitive(Sphere, new Vector3(0.25f), new Color(1f, 0f, 0f, 0.5f), Vector3.Zero, parent);
    }

    /// <summary>A thin line, gone after some seconds of the game.</summary>
    public static void DebugRay(Vector3 from, Vector3 way, Color color, float seconds)
    {
        const float Width = 0.05f;
        float length = way.Length();
        Entity ray = DebugPrimitive(Sphere, new Vector3(Width, Width, length), color, Vector3.UnitZ * length * 0.5f);
        ray.Transform.SetPose(from, Angles.Look(way));
        Objects.Destroy(ray, seconds);
    }

    private static Mesh MakeSphere()
    {
        const int Rings = 8;
        const int Sides = 12;
        var corners = new List<MeshCorner>();
        var indices = new List<int>();
        for (int ring = 0; ring <= Rings; ring++)
        {
            (float width, float height) = MathF.SinCos(MathF.PI * ring / Rings);
            for (int side = 0; side <= Sides; side++)
            {
                (float z, float x) = MathF.SinCos(MathF.Tau * side / Sides);
                var normal = new Vector3(x * width, height, z * width);
                corners.Add(new MeshCorner(normal * 0.5f, normal, Vector2.Zero));
                if (ring < Rings && side < Sides)
                {
                    int corner = (ring * (Sides + 1)) + side;
                    int below = corner + Sides + 1;
                    indices.AddRange([corner, corner + 1, below, corner + 1, below + 1, below]);
                }
            }
        }

        return new Mesh(corners.ToArray(), indices.ToArray()) { Name = "Sphere" };
    }
}
