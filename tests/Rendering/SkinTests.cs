/*
 * Checks skinned bodies in two ways: a whole model written by RigWriter, loaded and seen by two
 * cameras, and a single corner posed by four bones. MakeBody gives each level of detail its own
 * colour, so a pixel tells which level was drawn. The bones are plain entities named like those of
 * the rig, and moving one moves its part of the body.
 */
extern alias builder;

using System;
using System.Numerics;
using builder::Emberwold.ContentBuilder;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public class SkinTests
{
    /// <summary>
    /// At night: what shines is seen, the rest isn't. A camera far away draws first and mustn't spoil the near one's picture.
    /// </summary>
    [Fact]
    public void A_body_shines_moves_with_its_bones_and_has_a_shape_for_each_camera()
    {
        using var content = new TestContent();
        var rig = new Rig();
        rig.Add("root", null, 0f, 0f, 0f);
        rig.Add("arm", "root", 2f, 0f, 0f);
        // The near level is green and the coarse one blue. The camera 4 m away must see green and
        // the one at 12 m blue.
        content.Write("Models/Body.glb", new RigWriter(rig)
            .Add("Body_LOD0", MakeBody(Vector3.UnitY), 6f)
            .Add("Body_LOD1", MakeBody(Vector3.UnitZ))
            .ToBytes());
        using var world = new DrawnWorld();
        new Entity("Night").Add<Sky>().Show(new SkyMood { ambientUp = Vector3.Zero, ambientDown = Vector3.Zero,
            fog = Vector3.Zero });
        var body = new Entity("Body");
        var arm = new Entity("arm", new Entity("root", body));
        arm.Transform.LocalPosition = new Vector3(2f, 0f, 0f);
        body.Add<SkinnedMeshRenderer>().Mesh = Assets.Load<SkinnedMesh>("Models/Body");
        Shapes.AddCamera(new Vector3(0f, 0f, -4f));
        Camera far = Shapes.AddCamera(new Vector3(0f, 0f, -12f));
        // The lower order makes the far camera draw first, so a shape it left behind would show in
        // the near one's picture.
        far.Order = -1;
        far.Target = new RenderTexture(64, 64);

        Texture picture = world.Draw();
        Color middle = DrawnWorld.Middle(picture);
        Assert.True(middle.G > 0.5f && middle.B < 0.3f, $"{middle}");
        ReadOnlySpan<byte> seen = far.Target.Pixels.Slice(((32 * 64) + 32) * 4, 4);
        Assert.True(seen[2] > 128 && seen[1] < 80, $"{seen[0]} {seen[1]} {seen[2]}");

        // The dull part comes before the bright one.
        arm.Transform.LocalPosition = new Vector3(0f, 0f, -0.8f);
        // Both blocks are equally large, so the dull one now stands 0.8 m before the bright one
        // and covers it.
        middle = DrawnWorld.Middle(world.Draw());
        Assert.InRange(middle.G, 0f, 0.1f);

        // Nobody vanishes because the quality is low.
        world.Drawing.Quality = new QualityPreset { detail = 0.4f };
        arm.Transform.LocalPosition = new Vector3(2f, 0f, 0f);
        body.Transform.Position = new Vector3(0f, 0f, 100f);
        body.Transform.LocalScale = new Vector3(30f);
        // Blue shows that the coarse level is still drawn at this distance.
        Assert.InRange(DrawnWorld.Middle(world.Draw()).B, 0.5f, 1f);
    }

    [Fact]
    public void Four_bones_move_a_corner_by_their_shares()
    {
        // The shares add up to 0.8 and are scaled to 1: 0.25, 0.125, 0.5 and 0.125. Bones 3, 0, 2
        // and 1 stand 24, 0, 16 and 8 up, which gives 6 + 0 + 8 + 1 = 15. Unscaled it would be 12,
        // and x would shrink to 0.8.
        SkinBinding binding = SkinBinding.Of(new Vector4(3f, 0f, 2f, 1f), new Vector4(0.2f, 0.1f, 0.4f, 0.1f), [0, 1, 2, 3]);
        var corner = new PackedCorner(new MeshCorner(Vector3.UnitX, default, default));
        var level = new SkinLevel([corner], null, [binding], [], []);
        Matrix4x4[] bones = Array.ConvertAll([0f, 8f, 16f, 24f], up => Matrix4x4.CreateTranslation(0f, up, 0f));
        var posed = new PackedCorner[1];
        level.Pose(bones, posed);
        Assert.Equal(1f, posed[0].Position.X, 4);
        Assert.Equal(15f, posed[0].Position.Y, 4);
    }

    /// <summary>A bright block, and a dull one of another material on the arm.</summary>
    private static Shape MakeBody(Vector3 color)
    {
        var shape = new Shape { Glow = 1f };
        shape.Block(Vector3.Zero, Vector3.One, SkinWeight.Of(0), color);
        // Glow and material count for the blocks added after them, so they have to change between
        // the two calls.
        shape.Glow = 0f;
        shape.Material = "Cloth";
        shape.Block(new Vector3(2f, 0f, 0f), Vector3.One, SkinWeight.Of(1), color);
        return shape;
    }
}
