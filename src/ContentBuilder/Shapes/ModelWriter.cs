using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Writes models as binary glTF. That format is right-handed, so everything is mirrored along x. Whoever needs more than
/// nodes, meshes and materials adds it to <see cref="Root"/> before the file is written.
/// </summary>
public sealed class ModelWriter
{
    private readonly Dictionary<string, Material> _materials = new();
    private readonly Dictionary<ModelNode, Node> _nodes = new();

    public ModelRoot Root { get; } = ModelRoot.CreateModel();

    /// <summary>One file with one node, named as the file.</summary>
    public static byte[] Write(string name, Shape shape) => new ModelWriter().Add(new ModelNode(name, shape)).ToBytes();

    public static Vector3 Mirror(Vector3 vector) => new(-vector.X, vector.Y, vector.Z);

    public static Quaternion Mirror(Quaternion rotation) => new(rotation.X, -rotation.Y, -rotation.Z, rotation.W);

    public ModelWriter Add(ModelNode node)
    {
        Add(node, Root.DefaultScene ?? Root.UseScene("Model"));
        return this;
    }

    /// <summary>What became of a node that was added.</summary>
    public Node Find(ModelNode node) => _nodes[node];

    public byte[] ToBytes()
    {
        using var stream = new MemoryStream();
        Root.WriteGLB(stream);
        return stream.ToArray();
    }

    private void Add(ModelNode source, IVisualNodeContainer parent)
    {
        Node node = parent.CreateNode(source.Name);
        _nodes[source] = node;
        node.LocalTransform = new SharpGLTF.Transforms.AffineTransform(Vector3.One, Mirror(source.Rotation),
            Mirror(source.Position));
        if (source.Until > 0f)
        {
            node.Extras = new JsonObject { ["until"] = source.Until };
        }

        if (source.Shape is { } shape)
        {
            node.Mesh = MakeMesh(source.Name, shape);
        }

        foreach (ModelNode child in source.Children)
        {
            Add(child, node);
        }
    }

    private Mesh MakeMesh(string name, Shape shape)
    {
        Mesh mesh = Root.CreateMesh(name);
        foreach (IGrouping<string, Facet> part in shape.Facets.ToArray().GroupBy(facet => facet.Material))
        {
            var corners = new List<Corner>();
            var places = new Dictionary<Corner, uint>();
            var indices = new List<uint>();
            foreach (Facet facet in part)
            {
                foreach (Corner corner in (ReadOnlySpan<Corner>)[facet.A, facet.C, facet.B])
                {
                    if (!places.TryGetValue(corner, out uint place))
                    {
                        place = places[corner] = (uint)corners.Count;
                        corners.Add(corner);
                    }

                    indices.Add(place);
                }
            }

            MeshPrimitive primitive = mesh.CreatePrimitive();
            primitive.Material = FindMaterial(part.Key);
            Put(primitive, "POSITION", corners, corner => Mirror(corner.Position));
            Put(primitive, "NORMAL", corners, corner => Mirror(corner.Normal));
            Put(primitive, "TEXCOORD_0", corners, corner => corner.Uv);
            Put(primitive, "COLOR_0", corners, ToLinear);
            if (corners.Any(corner => corner.Spread != Vector2.Zero))
            {
                Put(primitive, "TEXCOORD_1", corners, corner => corner.Spread);
            }

            if (corners.Any(corner => corner.Sway != 0f))
            {
                Put(primitive, "_SWAY", corners, corner => corner.Sway);
            }

            PutIndices(primitive, corners.Count, indices);
        }

        return mesh;
    }

    private Material FindMaterial(string name)
    {
        if (!_materials.TryGetValue(name, out Material? material))
        {
            material = _materials[name] = Root.CreateMaterial(name);
        }

        return material;
    }

    /// <summary>Linear colours need 16 bits, or dark tones fall into bands.</summary>
    private static (ushort R, ushort G, ushort B, ushort A) ToLinear(Corner corner)
    {
        Vector3 color = Vector3.Clamp(corner.Color, Vector3.Zero, Vector3.One);
        color *= color;
        static ushort Whole(float value) => (ushort)((value * 65535f) + 0.5f);
        return (Whole(color.X), Whole(color.Y), Whole(color.Z), Whole(Math.Clamp(corner.Sky, 0f, 1f)));
    }

    private void Put<T>(MeshPrimitive primitive, string attribute, List<Corner> corners, Func<Corner, T> read)
        where T : unmanaged
    {
        T[] values = corners.Select(read).ToArray();
        AttributeFormat format = values switch
        {
            Vector3[] => new AttributeFormat(DimensionType.VEC3),
            Vector2[] => new AttributeFormat(DimensionType.VEC2),
            float[] => new AttributeFormat(DimensionType.SCALAR),
            _ => new AttributeFormat(DimensionType.VEC4, EncodingType.UNSIGNED_SHORT, true),
        };
        BufferView view = Root.UseBufferView(MemoryMarshal.AsBytes(values.AsSpan()).ToArray(), 0, null, 0,
            BufferMode.ARRAY_BUFFER);
        Accessor accessor = Root.CreateAccessor();
        accessor.SetVertexData(view, 0, values.Length, format);
        primitive.SetVertexAccessor(attribute, accessor);
    }

    private void PutIndices(MeshPrimitive primitive, int corners, List<uint> indices)
    {
        bool isSmall = corners <= ushort.MaxValue;
        byte[] bytes = isSmall
            ? MemoryMarshal.AsBytes(indices.Select(index => (ushort)index).ToArray().AsSpan()).ToArray()
            : MemoryMarshal.AsBytes(indices.ToArray().AsSpan()).ToArray();
        Accessor accessor = Root.CreateAccessor();
        accessor.SetIndexData(
            Root.UseBufferView(bytes, 0, null, 0, BufferMode.ELEMENT_ARRAY_BUFFER),
            0,
            indices.Count,
            isSmall ? IndexEncodingType.UNSIGNED_SHORT : IndexEncodingType.UNSIGNED_INT);
        primitive.SetIndexAccessor(accessor);
    }
}
