/*
 * Writes a small GLB model in memory, loads it through Assets and checks what becomes of its axes,
 * materials, nodes and levels of detail. MakeContent builds the file with Add for each node and
 * Put for each corner attribute, and stores it beside one material. The content it returns must
 * stay alive while a test loads from it, so the tests hold it with using.
 */
using System;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;
using Emberwold.Engine;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;
using Xunit;
using Mesh = Emberwold.Engine.Mesh;
using Scene = SharpGLTF.Schema2.Scene;

namespace Emberwold.Tests;

public class ModelTests
{
    [Fact]
    public void A_file_becomes_one_mesh_in_left_handed_space()
    {
        using TestContent content = MakeContent();
        Mesh mesh = Assets.Load<Mesh>("Models/House")!;
        // Three nodes with two materials give two parts.
        Assert.Equal(2, mesh.Parts.Count);
        // The material in the file only lends its name; the part uses the very object that is
        // loaded from Materials/Wood.
        Assert.Same(Assets.Load<Emberwold.Engine.Material>("Materials/Wood"), mesh.Parts[0].Material);

        // The wall lies at x = −2 in the file; it faced its +z there and does so here.
        int part = mesh.Parts[0].FirstIndex;
        MeshCorner a = mesh.Corners[mesh.Indices[part]];
        MeshCorner b = mesh.Corners[mesh.Indices[part + 1]];
        MeshCorner c = mesh.Corners[mesh.Indices[part + 2]];
        Assert.Equal(new Vector3(2f, 0f, 0f), a.Position);
        // Negating x alone would turn the triangle's back to its normal: (0, 0), (-1, 0), (-1, 1)
        // has a cross product along -z. A positive result shows that the order of the corners was
        // reversed too.
        Assert.True(Vector3.Dot(Vector3.Cross(b.Position - a.Position, c.Position - a.Position), a.Normal) > 0f);
        Assert.Equal(Vector3.UnitZ, a.Normal);
    }

    [Fact]
    public void A_node_can_be_loaded_alone_round_its_pivot_with_its_simpler_shape()
    {
        using TestContent content = MakeContent();
        // The node is asked for without its _LOD0 ending, and its place at x = 5 is left out, so
        // its first corner lies at zero.
        Mesh door = Assets.Load<Mesh>("Models/House#Door")!;
        Assert.Equal(Vector3.Zero, door.Corners[0].Position);
        Assert.Equal(6, door.Indices.Length);
        // Door_LOD0 has two triangles and so 6 indices; Door_LOD1 has one and becomes the coarser
        // mesh.
        Assert.Equal(3, door.Coarser!.Indices.Length);
        // A node that isn't in the file is an error, not null.
        Assert.Throws<ContentException>(() => Assets.Load<Mesh>("Models/House#Window"));
    }

    /// <summary>
    /// The caller owns the result and has to dispose it.
    /// </summary>
    private static TestContent MakeContent()
    {
        ModelRoot model = ModelRoot.CreateModel();
        Scene scene = model.UseScene("Model");
        SharpGLTF.Schema2.Material wood = model.CreateMaterial("Wood");
        SharpGLTF.Schema2.Material iron = model.CreateMaterial("Iron");
        Add(scene, "Wall", new Vector3(-2f, 0f, 0f), wood, triangles: 1);
        Add(scene, "Door_LOD0", new Vector3(5f, 0f, 0f), iron, triangles: 2);
        Add(scene, "Door_LOD1", new Vector3(5f, 0f, 0f), iron, triangles: 1);
        var file = new MemoryStream();
        model.WriteGLB(file);
        var content = new TestContent();
        content.Write("Models/House.glb", file.ToArray());
        content.Write("Materials/Wood.asset", """{ $type: "Material", colors: { _Color: "#808080" } }""");
        return content;
    }

    private static void Add(Scene scene, string name, Vector3 position, SharpGLTF.Schema2.Material material, int triangles)
    {
        ModelRoot model = scene.LogicalParent;
        Node node = scene.CreateNode(name);
        node.LocalTransform = Matrix4x4.CreateTranslation(position);
        node.Mesh = model.CreateMesh(name);
        MeshPrimitive primitive = node.Mesh.CreatePrimitive();
        primitive.Material = material;
        Vector3[] corners = [Vector3.Zero, Vector3.UnitX, Vector3.One with { Z = 0f }, Vector3.UnitY];
        Put(primitive, "POSITION", corners);
        Put(primitive, "NORMAL", [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ]);
        Accessor indices = model.CreateAccessor();
        // One triangle takes 0, 1, 2 and two take all six indices. All four corners are stored
        // either way.
        ushort[] order = ((ushort[])[0, 1, 2, 0, 2, 3])[..(triangles * 3)];
        BufferView view = model.UseBufferView(MemoryMarshal.AsBytes(order.AsSpan()).ToArray(), 0, null, 0, BufferMode.ELEMENT_ARRAY_BUFFER);
        indices.SetIndexData(view, 0, order.Length, IndexEncodingType.UNSIGNED_SHORT);
        primitive.SetIndexAccessor(indices);
    }

    /// <summary>
    /// Copies the vectors as raw bytes, three floats each without gaps, which is what the VEC3
    /// format below expects. The model is reached from the primitive through its mesh.
    /// </summary>
    private static void Put(MeshPrimitive primitive, string attribute, Vector3[] values)
    {
        ModelRoot model = primitive.LogicalParent.LogicalParent;
        Accessor accessor = model.CreateAccessor();
        BufferView view = model.UseBufferView(MemoryMarshal.AsBytes(values.AsSpan()).ToArray(), 0, null, 0, BufferMode.ARRAY_BUFFER);
        accessor.SetVertexData(view, 0, values.Length, new AttributeFormat(DimensionType.VEC3));
        primitive.SetVertexAccessor(attribute, accessor);
    }
}
