/*
 * Checks small components that steer cameras, materials and signs. Each test builds its own world,
 * lets some frames pass and then looks at either the state of the component or the pixels drawn.
 * Several of them also check what must stay untouched: the mask of a camera, a shared material, a
 * sign out of view, or a camera that was switched off.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class RenderHelperTests
{
    [Fact]
    public void The_camera_keeps_its_few_layers_until_the_last_covering_screen_closes()
    {
        using var test = new TestWorld();
        Camera camera = Shapes.AddCamera(Vector3.Zero);
        // A mask of one layer, set before the handler is added, shows that this very mask comes
        // back and not a full one.
        camera.CullingMask = LayerMask.Of(3);
        camera.Entity.Add<CameraRenderingStateHandler>();
        // Openings are counted: 1, 2, 1, 0, 1. The first closing leaves one screen open and the
        // camera covered, and only at 0 does the mask return.
        foreach ((bool opens, bool isCovered) in ((bool, bool)[])[(true, true), (true, true), (false, true), (false, false), (true, true)])
        {
            EventManager.Instance.SetCameraRenderingState(opens);
            Assert.Equal(isCovered ? LayerMask.None : LayerMask.Of(3), camera.CullingMask);
        }
    }

    [Fact]
    public void A_picture_moves_over_its_own_surface_with_game_time()
    {
        using var test = new TestWorld();
        using var content = new TestContent();
        content.Write("Cloth.asset", "{ $type: \"Material\" }");
        content.Write("Flag.object", """
            { components: [{ $type: "MeshRenderer", materials: ["Cloth"] }, { $type: "UVShifter", shift: [0.1, -0.2] }] }
            """);
        MeshRenderer flag = Assets.Load<Entity>("Flag")!.Copy().Get<MeshRenderer>()!;
        test.Run(125);
        Vector2 offset = flag.GetMaterial()!.GetOffset(Material.MainTexture);
        // A frame lasts 0.02 seconds, so 125 of them make 2.5 seconds: 0.1 * 2.5 is 0.25, and -0.2
        // * 2.5 is -0.5.
        Assert.Equal(0.25f, offset.X, 0.001f);
        Assert.Equal(-0.5f, offset.Y, 0.001f);

        Time.Scale = 0f;
        test.Run(10);
        Assert.Equal(offset, flag.GetMaterial()!.GetOffset(Material.MainTexture));
        // The shift must go to the renderer's own material. If it went to the asset, everything
        // else made of Cloth would move along.
        Assert.Equal(Vector2.Zero, Assets.Load<Material>("Cloth")!.GetOffset(Material.MainTexture));
    }

    [Fact]
    public void A_sign_turns_to_the_player_only_while_it_is_seen()
    {
        using var saves = new TestSaves();
        using var yard = new PlayedYard();
        yard.Put(0f, 0f, -13f, yaw: 0f);
        Vector3 eyes = PlayedYard.Eyes.Transform.Position;
        MeshRenderer ahead = AddSign(eyes + new Vector3(3f, 0f, 4f));
        MeshRenderer behind = AddSign(eyes - new Vector3(0f, 0f, 5f));
        yard.Run(0.1f);

        // The sign stood at (3, 0, 4), which is 5 away. A shift of 1 brings it to 4 on the same
        // line, and (0.6, 0, 0.8) * 4 is (2.4, 0, 3.2).
        Assert.Equal(0f, Vector3.Distance(eyes + new Vector3(2.4f, 0f, 3.2f), ahead.Transform.Position), 0.02f);
        Assert.Equal((eyes - new Vector3(0f, 0f, 5f), Quaternion.Identity), (behind.Transform.Position, behind.Transform.Rotation));

        static MeshRenderer AddSign(Vector3 place)
        {
            MeshRenderer sign = Shapes.Add(Shapes.MakeCube(), place, Color.Red);
            ShiftedBillboard board = sign.Entity.Add<ShiftedBillboard>();
            // The field is set by its name through ClassInfo, before the first frame in which the
            // board can use it.
            ClassInfo.Of(typeof(ShiftedBillboard)).FindField("shift")!.Info.SetValue(board, 1f);
            return sign;
        }
    }

    [Fact]
    public void A_camera_that_is_switched_off_takes_single_pictures()
    {
        using var world = new DrawnWorld();
        Shapes.Add(Shapes.MakeCube(), new Vector3(0f, 1f, 4f), Color.Red);
        Camera camera = Shapes.AddCamera(Vector3.Zero);
        ScreenshotCamera screenshots = camera.Entity.Add<ScreenshotCamera>();
        camera.Entity.SetActive(false);
        world.Draw();

        Texture picture = screenshots.TakeScreenshot(64, 48);

        // Taking a picture must leave no trace: the entity is still inactive and the camera has no
        // target.
        Assert.Equal((64, 48, false, null), (picture.Width, picture.Height, camera.Entity.IsActive, camera.Target));
        // The cube is above the line of sight and rows count from the top, so red belongs in row
        // 12 and not in row 40. A picture upside down would fail.
        Color above = DrawnWorld.Pixel(picture, 32, 12);
        Color below = DrawnWorld.Pixel(picture, 32, 40);
        Assert.True(above.R > 2f * above.G, $"Above is {above}, below {below}.");
        Assert.False(below.R > 2f * below.G);
    }

    [Fact]
    public void One_camera_sees_still_water_and_the_others_see_ripples()
    {
        using var world = new DrawnWorld();
        MeshRenderer pond = Shapes.Add(Shapes.MakeCube(), new Vector3(0f, -1f, 0f), Color.White);
        pond.Transform.LocalScale = new Vector3(50f, 1f, 50f);
        pond.SetMaterial(new Material { ShaderName = "Water" });
        new Entity("Sky").Add<Sky>();
        Camera still = AddCamera();
        // Both cameras have the same place, angle and size. This component is the only difference,
        // so it alone must account for the still water.
        still.Entity.Add<Test>();
        Camera other = AddCamera();
        world.Draw();
        // A copy is needed, since later frames are drawn into the same target and would be
        // compared with themselves.
        byte[] stillBefore = still.Target!.Pixels.ToArray();
        byte[] otherBefore = other.Target!.Pixels.ToArray();
        for (int i = 0; i < 30; i++)
        {
            world.Draw();
        }

        Assert.True(still.Target.Pixels.SequenceEqual(stillBefore));
        Assert.False(other.Target.Pixels.SequenceEqual(otherBefore));

        static Camera AddCamera()
        {
            // From 2 high and tilted 40 degrees down, the middle of the view meets the water about
            // 3 units ahead, well within the pond.
            Camera camera = Shapes.AddCamera(new Vector3(0f, 2f, -10f));
            camera.Transform.EulerAngles = new Vector3(40f, 0f, 0f);
            camera.Target = new RenderTexture(64, 36);
            return camera;
        }
    }
}
