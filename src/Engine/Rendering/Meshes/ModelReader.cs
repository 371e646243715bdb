using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using SharpGLTF.Schema2;

namespace Emberwold.Engine;

/// <summary>
/// Reads binary glTF models. A whole file becomes one mesh; "Models/House#Door" is the node "Door" alone, round its own pivot.
/// Nodes named "Oak_LOD0" and "Oak_LOD1" are the same thing from near and from afar; those without such an ending are there at
/// any distance. Where a simpler shape is to follow at a certain distance, the first one's extra value "until" says so in metres.
/// </summary>
internal static class ModelReader
{
    /// <summary>In the name of a node, before the number of its level of detail.</summary>
    public const string LevelMark = "_LOD";

    public static Mesh Read(string path, string file)
    {
        ModelRoot model = ModelRoot.Load(file, SharpGLTF.Validation.ValidationMode.Skip);
        int mark = path.IndexOf('#');
        string? only = mark < 0 ? null : path[(mark + 1)..];
        Node[] nodes = model.LogicalNodes
            .Where(node => node.Mesh is not null && (only is null || node.Name == only || GetBaseName(node) == only))
            .ToArray();
        if (nodes.Length == 0)
        {
            throw new ContentException(only is null ? "the model has no mesh" : $"the model has no mesh '{only}'");
        }

        int levels = nodes.Max(node => GetLevel(node) ?? 0) + 1;
        string[] materials = nodes.SelectMany(node => node.Mesh.Primitives).Select(GetMaterialName).Distinct().ToArray();
        float until = nodes.Max(node => node.Extras?["until"]?.GetValue<float>() ?? 0f);
        Mesh? mesh = null;
        for (int level = levels - 1; level >= 0; level--)
        {
            mesh = Build(nodes.Where(node => (GetLevel(node) ?? level) == level), materials, isAlone: only is not null, mesh, until);
        }

        return mesh!;
    }

    public static int? GetLevel(Node node)
    {
        int mark = node.Name?.LastIndexOf(LevelMark, StringComparison.Ordinal) ?? -1;
        return mark >= 0 && int.TryParse(node.Name![(mark + LevelMark.Length)..], out int level) ? level : null;
    }

    public static string GetMaterialName(MeshPrimitive primitive) => primitive.Material?.Name ?? "";

    private static string GetBaseName(Node node)
    {
        return GetLevel(node) is null ? node.Name : node.Name[..node.Name.LastIndexOf(LevelMark, StringComparison.Ordinal)];
    }

    /// <summary>All levels have the same parts in the same order, so that a renderer's materials suit each of them.</summary>
    private static Mesh Build(IEnumerable<Node> nodes, string[] materials, bool isAlone, Mesh? coarser, float until)
    {
        var corners = new List<MeshCorner>();
        var indices = new List<int>();
        var parts = new MeshPart[materials.Length];
        (MeshPrimitive Primitive, Matrix4x4 Matrix)[] primitives = nodes
            .SelectMany(node => node.Mesh.Primitives, (node, primitive) => (primitive, isAlone ? Matrix4x4.Identity : node.WorldMatrix))
            .ToArray();
        for (int i = 0; i < parts.Length; i++)
        {
            int first = indices.Count;
            SharpGLTF.Schema2.Material? source = null;
            foreach ((MeshPrimitive primitive, Matrix4x4 matrix) in primitives)
            {
                if (GetMaterialName(primitive) == materials[i])
                {
                    source = primitive.Material;
                    Add(primitive, matrix, corners, indices);
                }
            }

            parts[i] = new MeshPart(first, indices.Count - first, FindMaterial(source));
        }

        return new Mesh(corners.ToArray(), indices.ToArray(), parts) { Coarser = coarser, CoarseFrom = until };
    }

    private static void Add(MeshPrimitive primitive, Matrix4x4 matrix, List<MeshCorner> corners, List<int> indices)
    {
        int first = corners.Count;
        IList<Vector3> positions = primitive.GetVertexAccessor("POSITION").AsVector3Array();
        IList<Vector3>? normals = primitive.GetVertexAccessor("NORMAL")?.AsVector3Array();
        IList<Vector2>? uvs = primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
        IList<Vector4>? colors = primitive.GetVertexAccessor("COLOR_0")?.AsColorArray();
        IList<Vector2>? spreads = primitive.GetVertexAccessor("TEXCOORD_1")?.AsVector2Array();
        IList<float>? sways = primitive.GetVertexAccessor("_SWAY")?.AsScalarArray();
        for (int i = 0; i < positions.Count; i++)
        {
            Vector3 normal = normals is null ? Vector3.UnitY : Vector3.Normalize(Vector3.TransformNormal(normals[i], matrix));
            corners.Add(new MeshCorner(Mirror.Of(Vector3.Transform(positions[i], matrix)), Mirror.Of(normal), uvs is null ? default : uvs[i])
            {
                Color = colors is null ? Vector4.One : colors[i],
                Spread = spreads is null ? default : spreads[i],
                Sway = sways is null ? 0f : sways[i],
            });
        }

        // Mirroring turns each triangle round, and so does a matrix that mirrors.
        bool isTurned = matrix.GetDeterminant() > 0f;
        foreach ((int a, int b, int c) in primitive.GetTriangleIndices())
        {
            indices.Add(first + a);
            indices.Add(first + (isTurned ? c : b));
            indices.Add(first + (isTurned ? b : c));
        }
    }

    /// <summary>The asset "Materials/NAME", or else what the file itself says: a colour and a picture.</summary>
    public static Material? FindMaterial(SharpGLTF.Schema2.Material? source)
    {
        if (source is null)
        {
            return null;
        }

        if (!string.IsNullOrEmpty(source.Name) && Assets.Load<Material>("Materials/" + source.Name) is { } asset)
        {
            return asset;
        }

        var material = new Material { Name = source.Name ?? "" };
        if (source.FindChannel("BaseColor") is { } channel)
        {
            Vector4 light = channel.Color;
            material.Color = new Color(MathF.Sqrt(light.X), MathF.Sqrt(light.Y), MathF.Sqrt(light.Z), light.W);
            if (channel.Texture?.PrimaryImage is { } image)
            {
                material.SetTexture(Material.MainTexture, Texture.FromFile(image.Content.Content.ToArray()));
            }
        }

        return material;
    }
}
