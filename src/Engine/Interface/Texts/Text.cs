using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Shows text within its rectangle. Sizes and line breaks are in layout units and the same in every window, but small letters
/// grow in small windows so that they can be read; all are drawn for the pixels that they end on. See <see
/// cref="TextMarkup"/> for the marks that a text may hold.
/// </summary>
public class Text : Graphic, IMeasured
{
    private const string UsualFont = "Fonts/Roboto-Regular";

    /// <summary>Pixels below which letters can't be read.</summary>
    private const float SmallestSize = 9f;

    /// <summary>How much letters may grow to be read; any more, and they would leave their places.</summary>
    private const float MostGrowth = 1.3f;

    [Authored] private string _text = "";
    [Authored] private Font? _font;
    [Authored] private float _fontSize = 16f;

    /// <summary>0 takes what suits the font size.</summary>
    [Authored] private float _lineHeight;
    [Authored] private Align _align;
    [Authored] private bool _wrap = true;
    [Authored] private TextOverflow _overflow;

    /// <summary>Off for what players have typed.</summary>
    [Authored] private bool _readsMarks = true;

    /// <summary>For the lines after the first, where they differ.</summary>
    [Authored] private Color? _laterLines;

    /// <summary>Drawn one unit round the letters, stronger below them, so that they can be read over the world.</summary>
    [Authored] private Color? _outline;

    private readonly TextLayout _layout = new();
    private bool _isRead;
    private float _shownSize;

    /// <summary>The text with its marks.</summary>
    public virtual string Content
    {
        get => _text;
        set => Set(ref _text, value ?? "");
    }

    public Font Font
    {
        get => _font != null ? _font! : _font = Assets.Load<Font>(UsualFont) ?? throw new ContentException($"{UsualFont}.ttf is missing.");
        set => Set(ref _font, value);
    }

    public float FontSize
    {
        get => _fontSize;
        set => Set(ref _fontSize, value);
    }

    public Align Align
    {
        get => _align;
        set => Set(ref _align, value);
    }

    /// <summary>The width of the longest line when nothing is wrapped.</summary>
    public float PreferredWidth => Read().NaturalWidth;

    /// <summary>The height of all lines at the present width.</summary>
    public float PreferredHeight => Arrange().Height;

    float IMeasured.GetPreferredSize(LayoutAxis axis) => axis == LayoutAxis.Horizontal ? MathF.Ceiling(PreferredWidth) : PreferredHeight;

    /// <summary>The link that is shown at a point of the screen, or none.</summary>
    public TextLink? FindLink(Vector2 screenPoint)
    {
        Vector2 point = Rectangle.ScreenToLocal(screenPoint);
        TextLayout layout = Arrange();
        foreach (TextLine line in layout.Lines)
        {
            Vector2 start = FindStart(layout, line);
            if (point.Y > start.Y || point.Y < start.Y - line.Height)
            {
                continue;
            }

            for (int i = line.First; i < line.End; i++)
            {
                TextLetter letter = layout.Letters[i];
                float x = point.X - start.X - letter.X;
                if (letter.Link >= 0 && x >= 0f && x < letter.Advance)
                {
                    return new TextLink(layout.Links[letter.Link], ReadLink(layout, letter.Link));
                }
            }
        }

        return null;
    }

    /// <summary>The letters with their lines, laid out for the present rectangle.</summary>
    internal TextLayout Arrange()
    {
        TextLayout layout = Read();
        float width = Rectangle.Width;
        layout.Arrange(_wrap ? width : float.PositiveInfinity, width);
        return layout;
    }

    /// <summary>The upper left corner of a line as seen from the pivot.</summary>
    internal Vector2 FindStart(TextLayout layout, in TextLine line)
    {
        Rect area = Rectangle.Rect;
        Vector2 share = _align.ToShare();
        float top = area.Y + area.Height - ((area.Height - layout.Height) * (1f - share.Y));
        return new Vector2(area.X + ((area.Width - line.Width) * share.X), top - line.Top);
    }

    internal override void Draw(GraphicPainter painter)
    {
        TextLayout layout = Arrange();
        float room = Rectangle.Height + 0.5f;
        for (int i = 0; i < layout.Lines.Count; i++)
        {
            TextLine line = layout.Lines[i];
            if (_overflow == TextOverflow.Cut && line.Top + line.Height > room)
            {
                return;
            }

            Color color = i > 0 && _laterLines is { } later ? later : ShownColor;
            Vector2 start = FindStart(layout, line);
            if (_outline is { } outline)
            {
                outline = outline.WithAlpha(outline.A * color.A);
                DrawLine(painter, layout, line, start + new Vector2(1f, 0f), outline, isOutline: true);
                DrawLine(painter, layout, line, start + new Vector2(-1f, 0f), outline, isOutline: true);
                DrawLine(painter, layout, line, start + new Vector2(0f, 1f), outline, isOutline: true);
                outline = outline.WithAlpha(MathF.Min(1f, outline.A * 1.7f));
                DrawLine(painter, layout, line, start + new Vector2(0f, -1f), outline, isOutline: true);
            }

            DrawLine(painter, layout, line, start, color, isOutline: false);
        }
    }

    private static void DrawLine(
        GraphicPainter painter, TextLayout layout, in TextLine line, Vector2 start, Color color, bool isOutline)
    {
        ReadOnlySpan<TextLetter> letters = layout.Letters[line.First..line.End];
        float pixels = painter.PixelsPerUnit;
        foreach (ref readonly TextLetter letter in letters)
        {
            if (letter.Sign == ' ')
            {
                continue;
            }

            Font font = letter.Font;
            float letterBox = (font.Ascent + font.Descent) * line.Size;
            float baseLine = start.Y - ((line.Height - letterBox) * 0.5f) - (font.Ascent * line.Size);
            Color tint = isOutline || letter.Color is not { } own ? color : own.WithAlpha(own.A * color.A);
            painter.AddLetter(font, letter.Glyph, letter.Size * pixels, new Vector2(start.X + letter.X, baseLine), tint);
        }
    }

    private static string ReadLink(TextLayout layout, int link)
    {
        var text = new System.Text.StringBuilder();
        foreach (ref readonly TextLetter letter in layout.Letters)
        {
            if (letter.Link == link)
            {
                text.Append(letter.Sign);
            }
        }

        return text.ToString();
    }

    private TextLayout Read()
    {
        float size = FindShownSize();
        if (!_isRead || size != _shownSize)
        {
            _isRead = true;
            _shownSize = size;
            _layout.Read(_text, Font, size, _lineHeight, _readsMarks);
        }

        return _layout;
    }

    private float FindShownSize()
    {
        float smallest = SmallestSize / Canvas.GetScale(Entity.World.Window);
        bool isTooSmall = _fontSize < smallest && Canvas.IsOnScreen(Entity);
        return isTooSmall ? MathF.Min(smallest, _fontSize * MostGrowth) : _fontSize;
    }

    private void Set<T>(ref T field, T value)
    {
        if (!System.Collections.Generic.EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            _isRead = false;
            MarkChanged();
            Rectangle.NoteLayout();
        }
    }
}
