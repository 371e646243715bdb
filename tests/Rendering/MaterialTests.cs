/*
 * Checks what drawing costs when renderers share a mesh and a material, and that changing a
 * renderer's own material leaves the shared one alone. LastCost holds draw calls and triangles,
 * and is read after a Run has drawn the frame.
 */
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public class MaterialTests
{
    [Fact]
    public void Equal_meshes_are_drawn_in_one_call_however_many_there_are()
    {
        using var test = new TestWorld();
        Mesh cube = Shapes.MakeCube();
        Shapes.AddCamera(new Vector3(0f, 0f, -30f));
        MeshRenderer? first = null;
        for (int i = 0; i < 100; i++)
        {
            var entity = new Entity("Box");
            entity.Transform.Position = new Vector3(i % 10, i / 10, 0f);
            first = entity.Add<MeshRenderer>();
            first.Mesh = cube;
        }

        Drawing drawing = test.World.GetSystem<Drawing>();
        test.Run();
        // A cube has 12 triangles, so 100 of them make 1200.
        Assert.Equal((1, 1200L), drawing.LastCost);

        // Despite its name this is the last box of the loop. Its own material takes it out of the
        // common call, which makes two calls for the same triangles.
        first!.GetOwnMaterial().Color = Color.Red;
        test.Run();
        Assert.Equal((2, 1200L), drawing.LastCost);

        first.Entity.SetActive(false);
        test.Run();
        // 99 cubes are left, 99 * 12 = 1188, and the call for the single box is gone.
        Assert.Equal((1, 1188L), drawing.LastCost);
    }

    [Fact]
    public void An_own_material_is_a_copy_and_the_shared_one_stays()
    {
        using var test = new TestWorld();
        var shared = new Material { Color = Color.Blue };
        shared.SetFloat("_Strength", 3f);
        MeshRenderer a = new Entity("A").Add<MeshRenderer>();
        MeshRenderer b = new Entity("B").Add<MeshRenderer>();
        a.Mesh = b.Mesh = Shapes.MakeCube();
        a.SetMaterial(shared);
        b.SetMaterial(shared);

        Material own = a.GetOwnMaterial();
        own.Color = Color.Red;
        own.SetOffset(Material.MainTexture, new Vector2(0.5f, 0f));
        // The copy is made once; asking again must give the same object, or the red set above
        // would be lost.
        Assert.Same(own, a.GetOwnMaterial());
        Assert.Equal(3f, own.GetFloat("_Strength"));
        Assert.Equal(Color.Blue, b.GetMaterial()!.Color);
        Assert.Equal(Vector2.Zero, shared.GetOffset(Material.MainTexture));
    }
}
