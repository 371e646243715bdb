/*
 * Checks what belongs to a single camera: its shadows, its rays, its own light and things, added
 * passes, effects and what it reports as seen. Tests that look at pixels run a DrawnWorld, while
 * those that need just numbers or events run a plain TestWorld. Add and AddCamera build the
 * scenes, and AddCamera gives each camera a small texture as its target, so that several pictures
 * can be read after one frame. MarkPass stands in for a step that the game adds to a camera.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Several cameras at once, and what one of them can have for itself.</summary>
public class ViewTests
{
    private const int Size = 64;

    [Fact]
    public void Every_camera_sees_the_shadows_of_its_own_place()
    {
        using var world = new DrawnWorld();
        Mesh cube = Shapes.MakeCube();
        // One long floor with its top at y = 0, from x = -50 to 450, carries all five places.
        Add(cube, new Vector3(200f, -0.5f, 0f), new Vector3(500f, 1f, 20f));
        Light sun = new Entity("Sun").Add<Light>();
        sun.Kind = LightKind.Sun;
        // The light falls straight down, so each shadow lies right below its roof and leaves the
        // view when the roof moves by 5.
        sun.Transform.EulerAngles = new Vector3(90f, 0f, 0f);

        // More places than are kept ready; the first is the player's. Each camera looks below a roof.
        float[] places = [0f, 100f, 200f, 300f, 400f];
        MeshRenderer[] roofs = [.. places.Select(x => Add(cube, new Vector3(x, 3f, 0f), new Vector3(2f, 0.1f, 2f)))];
        Camera[] cameras = [.. places.Select(x => AddCamera(new Vector3(x, 1.2f, -3f), new Vector3(x, 0f, 0f)))];
        cameras[0].IsMain = true;
        // Gives the shadows of all places time to be drawn before they are compared.
        for (int i = 0; i < 70; i++)
        {
            world.Draw();
        }

        float[] shaded = See();
        roofs[1].Transform.Position += new Vector3(5f, 0f, 0f);
        roofs[4].Transform.Position += new Vector3(5f, 0f, 0f);
        world.Draw();
        float[] lit = See();
        for (int i = 0; i < places.Length; i++)
        {
            // Places 1 and 4 have lost their roofs: they were darker by a fifth at least, though
            // not black. The others must look as before, which shows that no camera got the
            // shadows of another.
            Assert.InRange(shaded[i], i is 1 or 4 ? 0.05f : lit[i] - 0.02f, i is 1 or 4 ? lit[i] * 0.8f : lit[i] + 0.02f);
        }

        // One that draws by hand, now and then, knows at once what has moved.
        cameras[2].ComponentEnabled = false;
        // Two frames pass without this camera, so its shadows are out of date when it draws by
        // hand.
        world.Draw();
        world.Draw();
        roofs[2].Transform.Position += new Vector3(5f, 0f, 0f);
        cameras[2].Render();
        // Place 2 must now be as bright as place 1, whose roof was moved earlier.
        Assert.Equal(lit[1], See()[2], 0.02f);

        // Reads what each camera drew last and draws nothing itself, so a frame or Render has to
        // come first.
        float[] See() => [.. cameras.Select(camera => DrawnWorld.Middle(camera.Target!).G)];
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_point_of_the_picture_leads_to_the_place_that_is_seen_there(bool isFlat)
    {
        using var test = new TestWorld();
        Camera camera = AddCamera(new Vector3(3f, 20f, -4f), new Vector3(4f, 0f, 1f));
        camera.IsFlat = isFlat;
        var place = new Vector3(6f, 2f, 3f);
        Vector3 pixel = camera.WorldToScreen(place);
        (Vector3 origin, Vector3 direction) = camera.ScreenToRay(new Vector2(pixel.X, pixel.Y));
        Vector3 way = place - origin;
        // The cross product is zero when the place lies on the line of the ray. It is measured
        // from the ray's own origin, which needn't be the camera's position.
        Assert.Equal(0f, Vector3.Cross(way, direction).Length(), 0.001f);
        Assert.True(camera.Sees(place, 0.1f));
        // The place is about 19.5 from the camera, so 40 back along the ray is behind it.
        Assert.False(camera.Sees(place - (direction * 40f), 0.1f));
    }

    [Fact]
    public void A_thing_can_be_shown_to_one_camera_by_its_own_light()
    {
        using var world = new DrawnWorld();
        Mesh cube = Shapes.MakeCube();
        Add(cube, new Vector3(0f, 0f, 3f), Vector3.One);
        // Without ambient light and with an exposure of 0 the main picture is black, so brightness
        // on the shelf can come from OwnLight alone.
        new Entity("Night").Add<Sky>().Show(new SkyMood { ambientUp = Vector3.Zero, ambientDown = Vector3.Zero, exposure = 0f });
        Camera main = Shapes.AddCamera(Vector3.Zero);
        Camera shelf = AddCamera(Vector3.Zero, Vector3.UnitZ);
        // Hides the cube of the world, which is nearer than the shown one and would be in its way.
        shelf.CullingMask = LayerMask.None;
        shelf.BackgroundColor = new Color(0f, 0f, 0f, 0f);
        shelf.OwnLight = new SkyMood();
        shelf.Show(cube, 0, new Material(), Matrix4x4.CreateTranslation(0f, 0f, 4f));
        Texture picture = world.Draw();

        Assert.InRange(DrawnWorld.Middle(shelf.Target!).G, 0.3f, 1f);
        // The fourth byte is the alpha of the first pixel, where the clear background must be
        // kept.
        Assert.Equal(0, shelf.Target!.Pixels[3]);
        Assert.Equal(0f, DrawnWorld.Middle(picture).G, 0.02f);

        // For one picture only.
        world.Draw();
        // The alpha of the middle pixel, at (32 * 64 + 32) * 4 + 3 = 8323. It is clear again,
        // since what was shown isn't repeated in the next frame.
        Assert.Equal(0, shelf.Target.Pixels[(((Size / 2 * Size) + (Size / 2)) * 4) + 3]);
        Assert.Equal(main, world.Drawing.MainCamera);
    }

    [Fact]
    public void The_game_adds_steps_with_shaders_of_its_own()
    {
        using var content = new TestContent();
        content.Write("Shaders/Mark.glsl", "// through\nuniform vec4 _Color;\nout vec4 result;\nvoid main() { result = _Color; }\n");
        content.Write("Shaders/Lay.glsl", """
            // adding
            uniform sampler2D _MainTex;
            out vec4 result;
            void main() { result = texelFetch(_MainTex, ivec2(gl_FragCoord.x, textureSize(_MainTex, 0).y - 1 - int(gl_FragCoord.y)), 0); }
            """);
        using var world = new DrawnWorld();
        Mesh cube = Shapes.MakeCube();
        Shapes.Add(cube, new Vector3(0f, 0f, 3f), Color.Blue);
        // From the camera this small cube is wholly behind the blue one, so its mark is seen only
        // if the pass draws through what is in front.
        MeshRenderer hidden = Shapes.Add(cube, new Vector3(0f, 1f, 9f), Color.Red);
        hidden.Transform.LocalScale = new Vector3(0.5f);
        Camera camera = Shapes.AddCamera(Vector3.Zero);
        camera.SmoothsEdges = false;
        var step = new MarkPass(hidden);
        camera.AddPass(step);
        Vector3 at = camera.WorldToScreen(hidden.Transform.Position);

        // At once, and by way of a texture.
        foreach (bool byTexture in (bool[])[false, true])
        {
            step.Texture = byTexture ? new RenderTexture(DrawnWorld.Width, DrawnWorld.Height) : null;
            Texture picture = world.Draw();
            // WorldToScreen counts rows from the bottom and the picture from the top, so the row
            // is turned round. The next check reads the mirrored row, which would be green if the
            // way by texture turned the picture upside down.
            Assert.InRange(DrawnWorld.Pixel(picture, (int)at.X, DrawnWorld.Height - 1 - (int)at.Y).G, 0.9f, 1f);
            Assert.InRange(DrawnWorld.Pixel(picture, (int)at.X, (int)at.Y).G, 0f, 0.3f);
        }

        camera.RemovePass(step);
        Assert.InRange(DrawnWorld.Pixel(world.Draw(), (int)at.X, DrawnWorld.Height - 1 - (int)at.Y).G, 0f, 0.3f);
    }

    [Fact]
    public void A_volume_darkens_the_corners_and_parts_the_colours_of_the_players_picture()
    {
        using var world = new DrawnWorld();
        // A white block against grey gives an edge at which parted colours can show; an even
        // picture would look the same.
        Shapes.Add(Shapes.MakeCube(), new Vector3(3f, 0f, 3f), Color.White).Transform.LocalScale = new Vector3(2f, 10f, 1f);
        Shapes.AddCamera(Vector3.Zero).BackgroundColor = new Color(0.5f, 0.5f, 0.5f);
        EffectVolume volume = new Entity("Passage").Add<EffectVolume>();
        // A volume whose settings are untouched must leave the corner as it is.
        Assert.Equal(0.5f, DrawnWorld.Pixel(world.Draw(), 1, 1).G, 0.01f);

        volume.Vignette = 1f;
        volume.Fringes = 0.2f;
        Texture picture = world.Draw();
        Assert.InRange(DrawnWorld.Pixel(picture, 1, 1).G, 0f, 0.05f);
        Assert.Equal(0.5f, DrawnWorld.Middle(picture).G, 0.01f);
        // The whole row is searched, since where the edge falls doesn't matter.
        Assert.Contains(
            Enumerable.Range(0, DrawnWorld.Width).Select(x => DrawnWorld.Pixel(picture, x, DrawnWorld.Height / 4)), color => color.R > color.B + 0.2f);
    }

    [Fact]
    public void A_thing_tells_when_it_is_seen_and_when_no_longer()
    {
        using var test = new TestWorld();
        MeshRenderer thing = Shapes.Add(Shapes.MakeCube(), new Vector3(0f, 0f, 5f), Color.Red);
        Camera camera = Shapes.AddCamera(Vector3.Zero);
        var told = new List<bool>();
        thing.SeenChanged.Add(told.Add);
        test.Run(2);
        camera.Transform.EulerAngles = new Vector3(0f, 180f, 0f);
        test.Run(2);
        camera.Transform.EulerAngles = Vector3.Zero;
        // Must be told within this one frame, as the thing is destroyed right after it. Being
        // destroyed while in view counts as no longer seen.
        test.Run();
        Objects.Destroy(thing.Entity);
        test.Run(2);
        // Some states last two frames, but each change is told once.
        Assert.Equal([true, false, true, false], told);
    }

    [Fact]
    public void A_low_quality_leaves_out_only_what_always_stands_there()
    {
        using var test = new TestWorld();
        Drawing drawing = test.World.GetSystem<Drawing>();
        drawing.Quality = new QualityPreset { detail = 0.4f };
        MeshRenderer thing = Shapes.Add(Shapes.MakeCube(), new Vector3(0f, 0f, 120f), Color.Red);
        Shapes.AddCamera(Vector3.Zero);
        test.Run();
        Assert.Equal(1, drawing.LastCost.Calls);
        // Nothing but this flag differs from the frame before, so the same far cube is left out
        // because it is static.
        thing.Entity.IsStatic = true;
        test.Run();
        Assert.Equal(0, drawing.LastCost.Calls);
    }

    private static MeshRenderer Add(Mesh mesh, Vector3 position, Vector3 scale)
    {
        MeshRenderer renderer = new Entity("Shape").Add<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.Transform.Position = position;
        renderer.Transform.LocalScale = scale;
        return renderer;
    }

    private static Camera AddCamera(Vector3 position, Vector3 target)
    {
        Camera camera = Shapes.AddCamera(position);
        camera.Transform.LookAt(target);
        camera.Target = new RenderTexture(Size, Size);
        return camera;
    }

    /// <summary>
    /// Paints one renderer green over the finished picture, straight away or by way of Texture. The
    /// test switches between both by setting Texture between frames.
    /// </summary>
    private sealed class MarkPass(Renderer marked) : CameraPass
    {
        private readonly Material _mark = new() { ShaderName = "Shaders/Mark", Color = Color.Green };
        private readonly Material _lay = new() { ShaderName = "Shaders/Lay" };

        public RenderTexture? Texture { get; set; }

        public override PassMoment Moment => PassMoment.AfterAll;

        public override void Draw(PassPainter painter)
        {
            if (Texture is null)
            {
                painter.Draw(marked, _mark);
                return;
            }

            // The mark goes into the texture first. UsePicture has to come before Cover, or the
            // texture would be laid onto itself instead of the picture.
            painter.UseTexture(Texture);
            painter.Draw(marked, _mark);
            painter.UsePicture();
            _lay.SetTexture(Material.MainTexture, Texture);
            painter.Cover(_lay);
        }
    }
}
