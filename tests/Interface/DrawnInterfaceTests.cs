/*
 * Builds small interface scenes, has them drawn and compares single pixels with the colours they
 * should have. Each test puts its entities together, calls Draw on the world once per frame and
 * reads the texture that comes back. Sizes are given in layout units but pixels in window
 * coordinates: 1280 by 720 units cover 320 by 180 pixels. xUnit makes a new instance for each test
 * case, so a world and what stands in it last for one case.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What canvases look like, in a window whose layout unit is a quarter of a pixel.</summary>
public sealed class DrawnInterfaceTests : IDisposable
{
    private readonly DrawnWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// A sign in the world, red at the left and blue at the right, is drawn into a texture. The screen shows the right half of
    /// that, as far as a mask lets it.
    /// </summary>
    [Fact]
    public void A_canvas_in_the_world_is_seen_through_a_texture_on_the_screen()
    {
        var sign = new Entity("Sign", null, withRectangle: true);
        sign.Add<Canvas>().Mode = CanvasMode.World;
        sign.Transform.LocalScale = Vector3.One;
        sign.Transform.Position = new Vector3(0f, 0f, 2f);
        // The halves span x from -2 to 0 and from 0 to 2, so their border lies straight ahead of
        // the eye and splits its texture down the middle.
        Paint(Add("Left", sign, new Vector2(2f, 4f), new Vector2(-1f, 0f)), Color.Red);
        Paint(Add("Right", sign, new Vector2(2f, 4f), new Vector2(1f, 0f)), Color.Blue);
        Camera eye = Shapes.AddCamera(Vector3.Zero);
        eye.Target = new RenderTexture(64, 64);

        Entity screen = AddScreen();
        // The mask leaves 160 by 100 pixels open around the middle: columns 80 to 240 and rows 40
        // to 140. The picture under it spans the whole window, so column 75 and row 35 are black
        // only because of the mask.
        Entity mask = Add("Mask", screen, new Vector2(640f, 400f));
        mask.Add<Mask>();
        RawImage picture = Add("Picture", mask, new Vector2(1280f, 720f)).Add<RawImage>();
        picture.Texture = eye.Target;
        picture.UvRect = new Rect(0.5f, 0f, 0.5f, 1f);
        // The pixels are read from the second frame, so the eye's texture need not be filled and
        // shown within a single one.
        _world.Draw();
        Texture shown = _world.Draw();
        Assert.Equal(Color.Blue, DrawnWorld.Pixel(shown, 85, 90));
        Assert.Equal(Color.Blue, DrawnWorld.Pixel(shown, 235, 60));
        Assert.Equal(Color.Black, DrawnWorld.Pixel(shown, 75, 90));
        Assert.Equal(Color.Black, DrawnWorld.Pixel(shown, 160, 35));

        picture.UvRect = new Rect(0f, 0f, 0.5f, 1f);
        Assert.Equal(Color.Red, DrawnWorld.Pixel(_world.Draw(), 160, 90));
    }

    /// <summary>
    /// The width is (fill - 0.05) * 320 pixels: 0.55 gives 160 and 0.25 gives 64. The colour goes
    /// by the fill itself and includes the limit, so 0.25 is already low and 0.15 already in
    /// danger.
    /// </summary>
    [Theory]
    [InlineData(1.05f, 320, "white")]
    [InlineData(0.55f, 160, "white")]
    [InlineData(0.25f, 64, "green")]
    [InlineData(0.15f, 32, "red")]
    [InlineData(0.05f, 0, "")]
    public void A_gauge_gets_its_width_and_its_colour_from_its_material(float fill, int width, string color)
    {
        var material = new Material { ShaderName = "Gauge" };
        material.SetColor("_LowColor", Color.Green);
        material.SetColor("_DangerColor", Color.Red);
        material.SetFloat("_Low", 0.25f);
        material.SetFloat("_Danger", 0.15f);
        Add("Gauge", AddScreen(), new Vector2(1280f, 720f)).Add<Image>().Material = material;
        // A frame is drawn before the fill is set, so a change to a material already in use has to
        // reach the next picture.
        _world.Draw();
        material.SetFloat("_FillAmount", fill);
        Texture picture = _world.Draw();
        Color expected = color switch
        {
            "white" => Color.White,
            "green" => Color.Green,
            _ => Color.Red,
        };
        // An empty gauge has no column to its left and a full one none to its right. The width is
        // checked first so that Pixel isn't asked for column -2 or 322.
        Assert.True(width == 0 || DrawnWorld.Pixel(picture, width - 2, 90) == expected);
        Assert.True(width == DrawnWorld.Width || DrawnWorld.Pixel(picture, width + 2, 90) == Color.Black);
    }

    /// <summary>A picture of 8 units with a red rim of 2 fills the window; the rim does not grow with it, and two groups fade it.</summary>
    [Fact]
    public void Marked_edges_keep_their_size_and_groups_fade_by_their_product()
    {
        var pixels = new byte[32 * 32 * 4];
        for (int i = 0; i < 32 * 32; i++)
        {
            bool isRim = i % 32 is < 8 or >= 24 || i / 32 is < 8 or >= 24;
            (pixels[i * 4], pixels[(i * 4) + 2], pixels[(i * 4) + 3]) = (isRim ? (byte)255 : (byte)0, isRim ? (byte)0 : (byte)255, 255);
        }

        Entity group = Add("Group", AddScreen(), new Vector2(1280f, 720f));
        group.Add<CanvasGroup>();
        Entity frame = Add("Frame", group, new Vector2(1280f, 720f));
        frame.Add<CanvasGroup>();
        frame.Transform.LocalScale = new Vector3(4f, 4f, 1f);
        ((RectTransform)frame.Transform).SizeDelta = new Vector2(320f, 180f);
        frame.Add<Image>().Sprite = new Sprite(new Texture(32, 32, pixels), new Vector4(2f));
        Texture picture = _world.Draw();
        // A rim stretched along with the picture would take a quarter of it, 80 columns and 45
        // rows, and column 20 and row 160 would then be red.
        Assert.Equal((Color.Red, Color.Blue), (DrawnWorld.Pixel(picture, 0, 90), DrawnWorld.Pixel(picture, 20, 90)));
        Assert.Equal((Color.Red, Color.Blue), (DrawnWorld.Pixel(picture, 160, 179), DrawnWorld.Pixel(picture, 160, 160)));

        group.Get<CanvasGroup>()!.Alpha = 0.5f;
        frame.Get<CanvasGroup>()!.Alpha = 0.5f;
        Assert.Equal(0.25f, DrawnWorld.Pixel(_world.Draw(), 160, 90).B, 0.01f);
    }

    /// <summary>Its start hooks, which run at the head of the next frame, close what isn't to be seen yet.</summary>
    [Fact]
    public void A_window_made_in_the_middle_of_a_frame_is_seen_once_it_has_started()
    {
        new Entity("Hand").Add<Opener>();
        // The page exists by the end of this frame but its window's start hooks have not run, so
        // it stays unseen. Opened turns it blue before the second picture, and its first red must
        // not show in either.
        Assert.Equal(Color.Black, DrawnWorld.Middle(_world.Draw()));
        Assert.Equal(Color.Blue, DrawnWorld.Middle(_world.Draw()));
    }

    private static Entity AddScreen()
    {
        var screen = new Entity("Screen", null, withRectangle: true);
        screen.Add<Canvas>();
        return screen;
    }

    /// <summary>
    /// The anchors are left as they come, so a place counts from the middle of the parent and the
    /// default centres the entity.
    /// </summary>
    private static Entity Add(string name, Entity parent, Vector2 size, Vector2 place = default)
    {
        var entity = new Entity(name, parent, withRectangle: true);
        var rectangle = (RectTransform)entity.Transform;
        rectangle.SizeDelta = size;
        rectangle.AnchoredPosition = place;
        return entity;
    }

    private static void Paint(Entity entity, Color color) => entity.Add<Image>().Color = color;

    private sealed class Opener : Component
    {
        private Entity? _window;

        protected internal override void OnFrame()
        {
            if (_window is null)
            {
                _window = AddScreen();
                Paint(Add("Page", _window, new Vector2(1280f, 720f)), Color.Red);
                _window.Add<Opened>();
            }
        }
    }

    private sealed class Opened : Component
    {
        protected internal override void OnStarted() => Entity.GetInChildren<Image>()!.Color = Color.Blue;
    }
}
