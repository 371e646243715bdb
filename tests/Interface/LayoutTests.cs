/*
 * Checks where layout puts rectangles and letters by reading numbers, not pictures. The
 * constructor sets up one canvas, which fills a window of 1280 by 720 at scale 1 unless a test
 * resizes it, and Make hangs rectangles in the middle of their parent. A test sets properties,
 * lets Run pass one or more frames and reads places, sizes or links; measuring a text's width and
 * calling Canvas.UpdateLayout need no frame.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class LayoutTests : IDisposable
{
    private readonly ShippedWorld _world = new();
    private readonly Entity _canvas;

    public LayoutTests()
    {
        _canvas = new Entity("Canvas", null, withRectangle: true);
        _canvas.Add<Canvas>();
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_list_is_as_high_as_its_wrapped_texts_before_start_hooks_run()
    {
        Entity panel = Make("Panel", _canvas, new Vector2(200f, 0f));
        panel.Add<VerticalLayout>().Spacing = 10f;
        Entity text = Make("Text", panel, new Vector2(50f));
        text.Add<Text>().Content = "Two went in on Sunday, and one hat came out.";
        Entity bar = Make("Bar", panel, new Vector2(50f, 30f));
        float seen = 0f;
        // The bar's place is read inside a start hook. If layout came after the hooks, the text's
        // height would not be in it yet.
        text.Add<StartProbe>().Started = () => seen = ((RectTransform)bar.Transform).AnchoredPosition.Y;
        _world.Run();

        float height = text.Get<Text>()!.PreferredHeight;
        Assert.Equal(44f, height);
        Assert.Equal(200f, ((RectTransform)text.Transform).Width);
        // Two lines of 22, the spacing of 10 and half of the bar's 30 put the bar's middle 69
        // below the top of the panel.
        Assert.Equal(-(height + 10f + 15f), seen, 0.01f);
    }

    [Fact]
    public void A_text_measures_what_its_letters_take()
    {
        Text text = Make("Text", _canvas, new Vector2(300f, 40f)).Add<Text>();
        text.FontSize = 16f;
        text.Content = "Wide";
        float plain = text.PreferredWidth;

        // The font's own tables give 0.8872 + 0.2432 + 0.5640 + 0.5303 of its size.
        Assert.Equal(35.59f, plain, 0.01f);
        text.Content = "<color=#FF0000>Wi</color>de";
        Assert.Equal(plain, text.PreferredWidth);
        text.Content = "<size=32>Wide</size>";
        Assert.Equal(plain * 2f, text.PreferredWidth, 0.01f);
        text.Content = "<b>Wide</b>";
        Assert.True(text.PreferredWidth > plain + 0.2f);
        // A lone < and a tag that means nothing stay in the text as letters, so all twelve
        // characters take room.
        text.Content = "5 < 6 <here>";
        Assert.True(text.PreferredWidth > plain * 2f);
    }

    [Fact]
    public void Links_are_found_under_their_own_letters_only()
    {
        Entity entity = Make("Text", _canvas, new Vector2(400f, 22f));
        Text text = entity.Add<Text>();
        text.Content = "See <link=\"World:Seen\">www.example.org</link> first";
        _world.Run();
        // The text's left edge is at 640 - 200 = 440, so this point lies 60 into the line, on the
        // link. The point 50 further left falls on "See", and the one 30 higher is outside the
        // line, which is 22 high.
        Vector2 middle = new(640f - 200f + 60f, 360f);
        Assert.Equal(new TextLink("World:Seen", "www.example.org"), text.FindLink(middle));
        Assert.Null(text.FindLink(middle - new Vector2(50f, 0f)));
        Assert.Null(text.FindLink(middle + new Vector2(0f, 30f)));
    }

    /// <summary>The link "x" is 8 wide, the text 400.</summary>
    [Theory]
    [InlineData("{0}", Align.Left, 4f, 0f)]
    [InlineData("{0}", Align.Center, 200f, 0f)]
    [InlineData("{0}", Align.Right, 396f, 0f)]
    [InlineData("Weight<pos=25%>{0}", Align.Left, 104f, 0f)]
    [InlineData("The first line goes on until there is no more room for another word {0}", Align.Right, 396f, -11f)]
    public void Letters_stand_where_alignment_marks_and_wrapping_put_them(string format, Align align, float x, float y)
    {
        Text text = Make("Text", _canvas, new Vector2(400f, 44f)).Add<Text>();
        text.Align = align;
        text.Content = string.Format(System.Globalization.CultureInfo.InvariantCulture, format, "<link=\"there\">x</link>");
        _world.Run();
        // The rectangle starts at 440 and x is the middle of the link: 396 is 400 less half of 8,
        // and 104 is a quarter of 400 plus 4. In the last case the link wraps to the second line,
        // whose middle lies 11 below that of the rectangle.
        Assert.Equal("there", text.FindLink(new Vector2(440f + x, 360f + y))?.Identifier);
        Assert.Null(text.FindLink(new Vector2(440f + x, 360f + y + 22f)));
    }

    /// <summary>
    /// The scale is the smaller of width / 1280 and height / 720. A window of 1280 by 1024 gives 1
    /// and not 1.42, and its spare height becomes more units instead of larger ones.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1f)]
    [InlineData(3840, 2160, 3f)]
    [InlineData(1280, 1024, 1f)]
    [InlineData(2560, 720, 1f)]
    public void The_canvas_fills_any_window_with_the_same_units(int width, int height, float scale)
    {
        var window = (HeadlessWindow)_world.World.Window;
        Entity corner = Make("Corner", _canvas, new Vector2(20f));
        var rectangle = (RectTransform)corner.Transform;
        rectangle.AnchorMin = rectangle.AnchorMax = rectangle.Pivot = Vector2.One;
        (window.Width, window.Height) = (width, height);
        _world.Run();
        Assert.Equal(scale, _canvas.Get<Canvas>()!.Scale);
        // Anchors and pivot all sit in the top right corner, so the position is that corner of the
        // canvas in window pixels.
        Assert.Equal(new Vector3(width, height, 0f), rectangle.Position);
        Assert.Equal(new Vector2(width, height) / scale, ((RectTransform)_canvas.Transform).Size);
    }

    /// <summary>A note is taken from a wall, read on the screen and hung back.</summary>
    [Fact]
    public void A_canvas_comes_back_from_the_screen_with_its_pivot_and_size()
    {
        Entity note = Make("Note", new Entity("Wall"), new Vector2(30f, 40f));
        var rectangle = (RectTransform)note.Transform;
        rectangle.Pivot = new Vector2(0f, 1f);
        Canvas canvas = note.Add<Canvas>();
        canvas.Mode = CanvasMode.World;
        _world.Run();
        canvas.Mode = CanvasMode.Screen;
        _world.Run();
        // The screen has written over the note's 30 by 40 here, so the values checked at the end
        // must have been kept through its stay.
        Assert.Equal(new Vector2(1280f, 720f), rectangle.Size);
        canvas.Mode = CanvasMode.World;
        _world.Run();
        Assert.Equal((new Vector2(0f, 1f), new Vector2(30f, 40f)), (rectangle.Pivot, rectangle.Size));
    }

    [Fact]
    public void A_cover_picture_keeps_its_ratio_and_fades_without_touching_its_colour_while_time_stands()
    {
        Entity picture = Make("Picture", _canvas, new Vector2(100f));
        picture.Add<AspectFitter>().Ratio = 2.5f;
        Image image = picture.Add<Image>();
        image.Color = Color.Red;
        Time.Scale = 0f;
        // This fade takes no time and sets the start at 0.5. The next one counts real time, since
        // a time scale of 0 would hold it still; the 25 frames make half a second, which is
        // halfway from 0.5 to 0.
        image.FadeAlpha(0.5f, 0f);
        image.FadeAlpha(0f, 1f, inRealTime: true);
        _world.Run(25);
        Assert.Equal(0.25f, image.FadedAlpha, 0.01f);
        Assert.Equal(Color.Red, image.Color);
        // To cover the canvas the picture keeps the height of 720 and grows to 2.5 * 720 = 1800 in
        // width. Fitted inside, it would be 1280 by 512.
        Assert.Equal(new Vector2(1800f, 720f), ((RectTransform)picture.Transform).Size);
    }

    [Fact]
    public void Layout_and_fitted_pictures_are_right_after_one_call()
    {
        Entity column = Make("Column", _canvas, new Vector2(400f, 300f));
        column.Add<VerticalLayout>();
        Entity picture = Make("Picture", Make("Holder", column, new Vector2(100f)), new Vector2(10f));
        picture.Add<AspectFitter>().Ratio = 2f;
        // The column must widen the holder from 100 to 400 before the picture is fitted to it. In
        // the other order the picture would come out as 200 by 100.
        Canvas.UpdateLayout();
        Assert.Equal(new Vector2(400f, 200f), ((RectTransform)picture.Transform).Size);
    }

    private static Entity Make(string name, Entity parent, Vector2 size)
    {
        var entity = new Entity(name, parent, withRectangle: true);
        ((RectTransform)entity.Transform).SizeDelta = size;
        return entity;
    }

    private sealed class StartProbe : Component
    {
        public Action? Started { get; set; }

        protected internal override void OnStarted() => Started?.Invoke();
    }
}
