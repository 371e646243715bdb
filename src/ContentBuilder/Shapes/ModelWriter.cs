/*
 * Turns trees of ModelNode into nodes, meshes and materials of one glTF model. Add walks a tree
 * from the parent down and creates a mesh for each node with a shape; MakeMesh splits that by
 * material and merges equal corners. Materials are shared by name across the whole model, and each
 * source node is remembered for Find. ToBytes writes the root as it stands, so all additions must
 * come before it.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Writes models as binary glTF. That format is right-handed, so everything is mirrored along x. Whoever needs more than
/// nodes, meshes and materials adds it to <see cref="Root"/> before the file is written.
/// </summary>
public sealed class ModelWriter
{
    private readonly Dictionary<string, Material> _materials = new();
    /// <summary>
    /// Keyed by the object itself, as ModelNode has no equality of its own. Find throws for a node
    /// that wasn't added.
    /// </summary>
    private readonly Dictionary<ModelNode, Node> _nodes = new();

    public ModelRoot Root { get; } = ModelRoot.CreateModel();

    /// <summary>One file with one node, named as the file.</summary>
    public static byte[] Write(string name, Shape shape) => new ModelWriter().Add(new ModelNode(name, shape)).ToBytes();

    public static Vector3 Mirror(Vector3 vector) => new(-vector.X, vector.Y, vector.Z);

    /// <summary>
    /// Mirroring along x keeps turns about x and reverses those about y and z, hence the two
    /// changed signs. It must match the mirroring of positions, or turned nodes would point the
    /// wrong way.
    /// </summary>
    public static Quaternion Mirror(Quaternion rotation) => new(rotation.X, -rotation.Y, -rotation.Z, rotation.W);

    public ModelWriter Add(ModelNode node)
    {
        // Roots go into the default scene, or into one named "Model" while there is none, so
        // several calls can fill the same file.
        Add(node, Root.DefaultScene ?? Root.UseScene("Model"));
        return this;
    }

    /// <summary>The node of the file that an added one has become.</summary>
    public Node Find(ModelNode node) => _nodes[node];

    public byte[] ToBytes()
    {
        using var stream = new MemoryStream();
        Root.WriteGLB(stream);
        return stream.ToArray();
    }

    private void Add(ModelNode source, IVisualNodeContainer parent)
    {
        // The node has to exist before its children, which are created inside it further down.
        Node node = parent.CreateNode(source.Name);
        _nodes[source] = node;
        node.LocalTransform = new SharpGLTF.Transforms.AffineTransform(Vector3.One, Mirror(source.Rotation),
            Mirror(source.Position));
        var extras = new JsonObject();
        if (source.Until > 0f)
        {
            extras["until"] = source.Until;
        }

        if (source.Softness > 0f)
        {
            extras["soft"] = source.Softness;
        }

        // Only values above 0 are written, so a missing entry means 0, and a node with neither
        // carries no extras.
        node.Extras = extras.Count > 0 ? extras : null;
        if (source.Shape is { } shape)
        {
            node.Mesh = MakeMesh(source.Name, shape, source.Softness > 0f);
        }

        foreach (ModelNode child in source.Children)
        {
            Add(child, node);
        }
    }

    private Mesh MakeMesh(string name, Shape shape, bool isSoft)
    {
        Mesh mesh = Root.CreateMesh(name);
        // Decided once for the whole shape, by the first corner of its facets, so that all its
        // parts get the same treatment.
        bool hasBones = shape.Facets.ToArray().Any(facet => facet.A.Bones != default);
        // A glTF primitive has just one material, so each material becomes a primitive with its
        // own corners and indices.
        foreach (IGrouping<string, Facet> part in shape.Facets.ToArray().GroupBy(facet => facet.Material))
        {
            var corners = new List<Corner>();
            var places = new Dictionary<Corner, uint>();
            var indices = new List<uint>();
            foreach (Facet facet in part)
            {
                Vector3 flat = Turn.Normal(Vector3.Cross(facet.B.Position - facet.A.Position, facet.C.Position - facet.A.Position));
                // glTF sees a front where corners go round counter-clockwise, so the last two are
                // swapped. The flat normal above is still taken in the game's space and mirrored
                // on writing.
                foreach (Corner whole in (ReadOnlySpan<Corner>)[facet.A, facet.C, facet.B])
                {
                    // This counts for shapes with bones only. A soft one falls back to the facet's
                    // normal where a corner has none; otherwise normals are cleared, so that
                    // corners differing just in normal or Uv merge into one.
                    Vector3 normal = !isSoft ? default : whole.Normal == default ? flat : whole.Normal;
                    Corner corner = hasBones ? whole with { Normal = normal, Uv = default } : whole;
                    if (!places.TryGetValue(corner, out uint place))
                    {
                        // The place is the count before adding, which is the index the corner gets
                        // in the list. Every attribute below is written in that same order.
                        place = places[corner] = (uint)corners.Count;
                        corners.Add(corner);
                    }

                    indices.Add(place);
                }
            }

            MeshPrimitive primitive = mesh.CreatePrimitive();
            primitive.Material = FindMaterial(part.Key);
            primitive.Put("POSITION", corners.Select(corner => Mirror(corner.Position)).ToArray());
            // Bodies without softness had their normals cleared above, so there is nothing to
            // write.
            if (!hasBones || isSoft)
            {
                primitive.Put("NORMAL", corners.Select(corner => Mirror(corner.Normal)).ToArray());
            }

            if (!hasBones)
            {
                primitive.Put("TEXCOORD_0", corners.Select(corner => corner.Uv).ToArray());
            }

            primitive.Put("COLOR_0", corners.Select(ToLinear).ToArray());
            if (hasBones)
            {
                primitive.Put("JOINTS_0", corners.Select(corner => corner.Bones.ToJoints()).ToArray());
                primitive.Put("WEIGHTS_0", corners.Select(corner => corner.Bones.ToWeights()).ToArray());
            }

            // The optional attributes are left out where all corners hold 0, so parts of one mesh
            // can differ in what they carry. Those with a leading underscore follow glTF's rule
            // for attributes of one's own.
            if (corners.Any(corner => corner.Spread != Vector2.Zero))
            {
                primitive.Put("TEXCOORD_1", corners.Select(corner => corner.Spread).ToArray());
            }

            if (corners.Any(corner => corner.Sway != 0f))
            {
                primitive.Put("_SWAY", corners.Select(corner => corner.Sway).ToArray());
            }

            if (corners.Any(corner => corner.Glow != 0f))
            {
                primitive.Put("_GLOW", corners.Select(corner => corner.Glow).ToArray());
            }

            primitive.PutIndices(corners.Count, indices.ToArray());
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
        // Clamping keeps the casts to ushort in range. Squaring brings the colour to light: 0.5
        // becomes 0.25 and is written as 16384. Sky goes into alpha without squaring.
        Vector3 color = Vector3.Clamp(corner.Color, Vector3.Zero, Vector3.One);
        color *= color;
        static ushort Whole(float value) => (ushort)((value * 65535f) + 0.5f);
        return (Whole(color.X), Whole(color.Y), Whole(color.Z), Whole(Math.Clamp(corner.Sky, 0f, 1f)));
    }
}
