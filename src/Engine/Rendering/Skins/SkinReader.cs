/*
 * Turns a glTF file into a SkinnedMesh. Read merges the joints of all skins into one list of
 * bones, then has Build make each level of detail from the nodes that belong to it. The levels go
 * through the same list of materials, so a part's number means the same material in each. Within a
 * level, corners, normals and bindings are appended in step, because SkinLevel looks them up by
 * the same corner number.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;

namespace Emberwold.Engine;

/// <summary>
/// Reads a body from a glTF file, mirrored as everything is. All that hangs on bones belongs to it; nodes named "Head_LOD0" and
/// "Head_LOD1" are levels of detail, as with other models. A node's extra values may say "until", the metres from which its
/// next level is drawn, and "soft", how much its normals count against flat facets: 1 unless it says otherwise. Corners may
/// have an attribute "_GLOW", 0 to 1: how much they shine by themselves.
/// </summary>
internal static class SkinReader
{
    /// <summary>Where a file doesn't say from when on its next level can't be told from the one before.</summary>
    private const float UsualUntil = 12f;

    public static DataAsset Read(string path, string file)
    {
        ModelRoot model = ModelRoot.Load(file, SharpGLTF.Validation.ValidationMode.Skip);
        Node[] nodes = model.LogicalNodes.Where(node => node.Mesh is not null && node.Skin is not null).ToArray();
        if (nodes.Length == 0)
        {
            throw new ContentException("the model has nothing that hangs on bones");
        }

        var bones = new List<(string Name, Matrix4x4 ToBone)>();
        // For each skin, its own joint numbers lead to places in the shared list, which AddBones
        // extends as it goes.
        Dictionary<Skin, int[]> places = nodes.Select(node => node.Skin).Distinct().ToDictionary(skin => skin,
            skin => AddBones(skin, bones));
        MeshPrimitive[] primitives = nodes.SelectMany(node => node.Mesh.Primitives).ToArray();
        // Primitives whose materials share a name become one part, and the first of them supplies
        // the material.
        MeshPrimitive[] materials = primitives.DistinctBy(ModelReader.GetMaterialName).ToArray();
        // A node without a level counts as 0 here, so a file without levels gets one, and a
        // highest level of 2 gives three.
        int count = nodes.Max(node => ModelReader.GetLevel(node) ?? 0) + 1;
        var levels = new SkinLevel[count];
        for (int level = 0; level < count; level++)
        {
            // A node without a level matches each of them: with a plain "Body" beside "Head_LOD0"
            // and "Head_LOD1", level 1 is made of the body and the second head.
            levels[level] = Build(
                nodes.Where(node => (ModelReader.GetLevel(node) ?? level) == level).ToArray(),
                materials.Select(ModelReader.GetMaterialName), places);
        }

        // The outline takes in the corners of all levels, so the radius worked out from it covers
        // whichever is drawn.
        return new SkinnedMesh(
            levels,
            materials.Select(primitive => ModelReader.FindMaterial(primitive.Material)).ToArray(),
            bones.Select(bone => bone.Name).ToArray(),
            bones.Select(bone => bone.ToBone).ToArray(),
            primitives.SelectMany(primitive =>
            primitive.GetVertexAccessor("POSITION").AsVector3Array()).Select(Mirror.Of).ToArray());
    }

    /// <summary>Parts of a body may have skins of their own. Gives the places of this one's joints among all bones.</summary>
    private static int[] AddBones(Skin skin, List<(string Name, Matrix4x4 ToBone)> bones)
    {
        var places = new int[skin.Joints.Count];
        for (int i = 0; i < places.Length; i++)
        {
            (string, Matrix4x4) bone = (skin.Joints[i].Name, Mirror.Of(skin.InverseBindMatrices[i]));
            // Name and matrix must both be equal for a bone to be shared. The same joint bound
            // differently in another skin gets a place of its own, since a place holds just one
            // matrix.
            places[i] = bones.IndexOf(bone);
            if (places[i] < 0)
            {
                places[i] = bones.Count;
                bones.Add(bone);
            }
        }

        return places;
    }

    private static SkinLevel Build(Node[] nodes, IEnumerable<string> materials, Dictionary<Skin, int[]> bones)
    {
        var corners = new List<PackedCorner>();
        var normals = new List<Vector3>();
        var bindings = new List<SkinBinding>();
        var indices = new List<int>();
        var parts = new List<MeshPart>();
        // All or nothing: if one primitive lacked normals, the list would be shorter than that of
        // the corners and the numbers would no longer match.
        bool hasNormals = nodes.All(node => node.Mesh.Primitives.All(primitive =>
            primitive.GetVertexAccessor("NORMAL") is not null));
        foreach (string material in materials)
        {
            int first = indices.Count;
            foreach (Node node in nodes)
            {
                foreach (MeshPrimitive primitive in node.Mesh.Primitives.Where(primitive =>
                    ModelReader.GetMaterialName(primitive) == material))
                {
                    // Must come before AddCorners, as the count of corners so far is the number of
                    // this primitive's first: with 100 there, its index 3 becomes 103.
                    AddIndices(primitive, corners.Count, indices);
                    AddCorners(primitive, corners);
                    AddBindings(primitive, bones[node.Skin], bindings);
                    if (hasNormals)
                    {
                        normals.AddRange(primitive.GetVertexAccessor("NORMAL").AsVector3Array().Select(Mirror.Of));
                    }
                }
            }

            // Added even when no primitive here has the material, which leaves a count of 0 but
            // keeps the parts in line with the materials.
            parts.Add(new MeshPart(first, indices.Count - first));
        }

        // The softest node decides for the whole level, and one that says nothing counts as 1. At
        // 0 the normals are dropped, which spares posing them.
        float softness = hasNormals ? nodes.Max(node => GetExtra(node, "soft") ?? 1f) : 0f;
        return new SkinLevel(
            corners.ToArray(), softness > 0f ? normals.ToArray() : null, bindings.ToArray(), indices.ToArray(), parts.ToArray())
        {
            Until = nodes.Max(node => GetExtra(node, "until") ?? UsualUntil),
            Softness = softness,
        };
    }

    /// <summary>
    /// Null when the extras aren't an object or lack the name, so that callers can put their own
    /// default.
    /// </summary>
    private static float? GetExtra(Node node, string name) => (node.Extras as JsonObject)?[name]?.GetValue<float>();

    private static void AddIndices(MeshPrimitive primitive, int first, List<int> indices)
    {
        foreach ((int a, int b, int c) in primitive.GetTriangleIndices())
        {
            // Mirroring reverses the winding of a triangle, and swapping the last two corners
            // turns it back: 0, 1, 2 with first = 10 becomes 10, 12, 11.
            indices.AddRange([first + a, first + c, first + b]);
        }
    }

    private static void AddCorners(MeshPrimitive primitive, List<PackedCorner> corners)
    {
        IList<Vector3> positions = primitive.GetVertexAccessor("POSITION").AsVector3Array();
        IList<Vector2>? uvs = primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
        IList<Vector4>? colors = primitive.GetVertexAccessor("COLOR_0")?.AsColorArray();
        IList<float>? glows = primitive.GetVertexAccessor("_GLOW")?.AsScalarArray();
        for (int i = 0; i < positions.Count; i++)
        {
            // The normal stays at its default because Build keeps normals in a list of their own.
            // The glow travels in Sway; without the attributes a corner is white and doesn't
            // shine.
            corners.Add(new PackedCorner(new MeshCorner(Mirror.Of(positions[i]), default, uvs?[i] ?? default)
            {
                Color = colors?[i] ?? Vector4.One,
                Sway = glows?[i] ?? 0f,
            }));
        }
    }

    private static void AddBindings(MeshPrimitive primitive, int[] bones, List<SkinBinding> bindings)
    {
        IList<Vector4> joints = primitive.GetVertexAccessor("JOINTS_0").AsVector4Array();
        IList<Vector4> weights = primitive.GetVertexAccessor("WEIGHTS_0").AsVector4Array();
        for (int i = 0; i < joints.Count; i++)
        {
            // Joint numbers count within this node's skin, so they need its own table of places.
            // Of also sorts by weight: 0.2, 0.6, 0.2, 0 puts the second joint first.
            bindings.Add(SkinBinding.Of(joints[i], weights[i], bones));
        }
    }
}
