/*
 * Builds a cube mesh in code and puts glowing shapes and cameras into the world for tests that
 * need something to see. The mesh is made apart from the entities, so one cube can serve several
 * shapes.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>Simple meshes and the entities that show them.</summary>
internal static class Shapes
{
    /// <summary>A cube of 1 m round its middle, with upright pictures to the south and north.</summary>
    public static Mesh MakeCube()
    {
        var corners = new List<MeshCorner>();
        var indices = new List<int>();
        Vector3[] axes = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
        for (int i = 0; i < 6; i++)
        {
            // Sides 0 to 2 face along +X, +Y and +Z, sides 3 to 5 along the opposite directions.
            Vector3 normal = axes[i % 3] * (i < 3 ? 1f : -1f);
            // The order of u and v swaps for the negative sides so that u × v is the normal on
            // each: side 0 has Y × Z = X, side 3 has Z × Y = -X. Without the swap, three sides
            // would be wound the wrong way round.
            Vector3 u = axes[((i % 3) + (i < 3 ? 1 : 2)) % 3] * 0.5f;
            Vector3 v = axes[((i % 3) + (i < 3 ? 2 : 1)) % 3] * 0.5f;
            // Sides share no corners, since each needs its own normal: 24 corners and 36 indices
            // in all.
            int first = corners.Count;
            Vector3 middle = normal * 0.5f;
            foreach (Vector3 place in (Vector3[])[middle - u - v, middle + u - v, middle + u + v, middle - u + v])
            {
                corners.Add(new MeshCorner(place, normal, new Vector2(place.X + 0.5f, 0.5f - place.Y)));
            }

            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }

        return new Mesh(corners.ToArray(), indices.ToArray());
    }

    /// <summary>A cube that shines in a colour, whatever the light is.</summary>
    public static MeshRenderer Add(Mesh mesh, Vector3 position, Color color, int layer = 0)
    {
        var entity = new Entity("Shape") { Layer = layer };
        entity.Transform.Position = position;
        MeshRenderer renderer = entity.Add<MeshRenderer>();
        renderer.Mesh = mesh;
        var material = new Material { ShaderName = "Glow", Color = color };
        material.SetFloat("_Strength", 8f);
        renderer.SetMaterial(material);
        return renderer;
    }

    /// <summary>
    /// The rotation is left at its default; a test that wants another view turns the camera it gets
    /// back.
    /// </summary>
    public static Camera AddCamera(Vector3 position, int order = 0)
    {
        var entity = new Entity("Camera");
        entity.Transform.Position = position;
        Camera camera = entity.Add<Camera>();
        camera.Order = order;
        camera.Background = CameraBackground.Color;
        return camera;
    }
}
