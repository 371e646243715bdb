/*
 * Checks how drawing adapts to the graphics chip and to limits set on materials and cameras. The
 * first tests pass device names in by hand and look at the flags or the material that result, so
 * the chip of the machine plays no part. The others draw a small scene in a DrawnWorld, change one
 * setting and compare pixels before and after.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class GraphicsChipTests
{
    /// <summary>
    /// Case doesn't matter, and a bare name is known but not old. The letter before a number
    /// counts: G76 isn't old, though 76 is less than 450.
    /// </summary>
    [Theory]
    [InlineData("Mali-400 MP", true, true)]
    [InlineData("mali-450 MP", true, true)]
    [InlineData("Mali-T720", true, false)]
    [InlineData("Mali-G76", true, false)]
    [InlineData("Mali", true, false)]
    [InlineData("Adreno (TM) 430", false, false)]
    public void An_old_family_of_chips_is_known_by_its_number(string device, bool isKnown, bool isOld)
    {
        using var test = new TestWorld();
        (Mali400MaterialSwitcher.isInitialized, Mali400MaterialSwitcher.isMali450OrLower) = (false, false);
        // The flags are static and outlive a test. They are cleared before this call and again at
        // the end, or one device could pass on the result of another.
        Mali400MaterialSwitcher.Initialize(device);
        Assert.Equal((isKnown, isOld), (Mali400MaterialSwitcher.isInitialized, Mali400MaterialSwitcher.isMali450OrLower));
        (Mali400MaterialSwitcher.isInitialized, Mali400MaterialSwitcher.isMali450OrLower) = (false, false);
    }

    /// <summary>
    /// Both the family and the number must fit: 506 turns instancing off for an Adreno but not for
    /// a Mali, and an Adreno without a number keeps it.
    /// </summary>
    [Theory]
    [InlineData("Adreno (TM) 505", false)]
    [InlineData("Adreno (TM) 506", false)]
    [InlineData("Adreno (TM) 530", true)]
    [InlineData("Mali-506", true)]
    [InlineData("Adreno", true)]
    public void Some_chips_draw_things_one_by_one(string device, bool isInstanced)
    {
        using var test = new TestWorld();
        MeshRenderer cube = Shapes.Add(Shapes.MakeCube(), Vector3.Zero, Color.White);
        cube.Entity.Add<AdrenoInstancingDisabler>().Apply(device);
        Assert.Equal(isInstanced, cube.GetMaterial()!.IsInstanced);
    }

    [Fact]
    public void Things_look_the_same_when_they_are_drawn_one_by_one()
    {
        using var world = new DrawnWorld();
        Mesh cube = Shapes.MakeCube();
        Shapes.AddCamera(new Vector3(0f, 0f, -4f));
        MeshRenderer first = Shapes.Add(cube, new Vector3(-1f, 0f, 0f), Color.Red);
        MeshRenderer second = Shapes.Add(cube, new Vector3(1f, 0f, 0f), Color.Red);
        // With one material for both cubes, the single change of IsInstanced below reaches both.
        second.SetMaterial(first.GetMaterial());
        byte[] together = world.Draw().Pixels.ToArray();
        first.GetMaterial()!.IsInstanced = false;
        Assert.True(together.AsSpan().SequenceEqual(world.Draw().Pixels));
        // Two empty pictures would be equal too, so at least one pixel must be strongly red.
        Assert.Contains(together.Chunk(4), pixel => pixel[0] > 200);
    }

    [Fact]
    public void A_capped_shader_leaves_out_textures_for_all_that_have_it()
    {
        using var world = new DrawnWorld();
        Shapes.AddCamera(Vector3.Zero);
        Material material = Shapes.Add(Shapes.MakeCube(), new Vector3(0f, 0f, 3f), Color.White).GetMaterial()!;
        // A black texture on a white cube makes the answer visible: the middle is dark with the
        // texture and bright without it.
        material.SetTexture(Material.MainTexture, new Texture(1, 1, [0, 0, 0, 255]));
        Assert.Equal(0f, Middle(), 0.05f);
        // Either cap alone is enough to leave the texture out, 201 doing so and 301 not. The last
        // row lifts both caps, and the texture must come back.
        foreach ((int own, int all, bool isPlain) in (ReadOnlySpan<(int, int, bool)>)
            [(201, int.MaxValue, true), (301, int.MaxValue, false), (int.MaxValue, 201, true), (int.MaxValue, int.MaxValue, false)])
        {
            (material.MaximumShaderLevel, world.Drawing.MaximumShaderLevel) = (own, all);
            Assert.Equal(isPlain, Middle() > 0.5f);
        }

        float Middle() => DrawnWorld.Middle(world.Draw()).G;
    }

    [Fact]
    public void A_camera_can_show_everything_in_two_colours()
    {
        using var content = new ShippedContent();
        using var world = new DrawnWorld();
        Shapes.Add(Shapes.MakeCube(), new Vector3(0f, 0f, 4f), Color.Red);
        Camera camera = Shapes.AddCamera(Vector3.Zero);
        content.Write("Eye.object", """
            { components: [{ $type: "Camera", background: "Color" },
              { $type: "ShaderReplacer", shader: "Shaders/TwoTones", mainColor: "#00FF00", highColor: "#0000FF" }] }
            """);
        // The plain camera only served to set the scene up. It is switched off so that the picture
        // comes from the loaded one.
        camera.Entity.SetActive(false);
        Entity eye = Assets.Load<Entity>("Eye")!.Copy();
        Assert.InRange(Middle().G, 0.9f, 1f);

        // The red cube was shown in the green main colour. With the replacer off, its own red must
        // return.
        eye.Get<ShaderReplacer>()!.ComponentEnabled = false;
        Assert.InRange(Middle().R, 0.9f, 1f);

        Color Middle() => DrawnWorld.Middle(world.Draw());
    }
}
