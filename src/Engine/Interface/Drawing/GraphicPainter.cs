using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Turns what a graphic draws, in units of its rectangle, into triangles of its canvas: edges on whole pixels, cut by the
/// masks above, tinted and faded.
/// </summary>
internal sealed class GraphicPainter(Atlas atlas)
{
    /// <summary>Letters on canvases in the world are drawn with so many pixels for each unit.</summary>
    private const float WorldPixels = 3f;

    private readonly OverlayCorner[] _cut = new OverlayCorner[16];
    private readonly OverlayCorner[] _cutNext = new OverlayCorner[16];
    private GraphicMesh _mesh = null!;
    private Matrix4x4 _toCanvas;
    private Rect? _mask;
    private float _alpha;
    private bool _isUpright;

    public Atlas Atlas => atlas;

    /// <summary>Pixels for each unit of the graphic.</summary>
    public float PixelsPerUnit { get; private set; }

    /// <summary>Edges lie on whole pixels: the canvas is on the screen, and the graphic isn't turned.</summary>
    public bool Snaps { get; private set; }

    public void Begin(GraphicMesh mesh, in Matrix4x4 toCanvas, Rect? mask, float alpha, bool isOnScreen)
    {
        mesh.Clear();
        _mesh = mesh;
        _toCanvas = toCanvas;
        _mask = mask;
        _alpha = alpha;
        _isUpright = toCanvas is { M12: 0f, M21: 0f, M13: 0f, M23: 0f };
        Snaps = isOnScreen && _isUpright;
        PixelsPerUnit = new Vector3(toCanvas.M11, toCanvas.M12, toCanvas.M13).Length() * (isOnScreen ? 1f : WorldPixels);
    }

    /// <summary>Where a point of the graphic lies on the canvas.</summary>
    public Vector2 ToCanvas(Vector2 point) => Vector2.Transform(point, _toCanvas);

    public void AddPlain(Rect area, Color color)
    {
        AtlasPlace white = atlas.White;
        AddPiece(white.Texture, area, white.Uv, area, color);
    }

    public void AddTexture(Texture texture, Rect area, Rect uv, Color color)
    {
        // The edges of interface pictures don't wrap round, so a repeated one is drawn in pieces.
        if (uv.Width <= 0f || uv.Height <= 0f)
        {
            return;
        }

        Vector2 first = new(MathF.Floor(uv.X), MathF.Floor(uv.Y));
        for (float row = first.Y; row < uv.Y + uv.Height; row++)
        {
            for (float column = first.X; column < uv.X + uv.Width; column++)
            {
                Rect part = uv.Intersect(new Rect(column, row, 1f, 1f));
                if (part.Width <= 0f || part.Height <= 0f)
                {
                    continue;
                }

                // Texture coordinates go down, rectangles go up.
                Vector2 scale = area.Size / uv.Size;
                var place = new Rect(
                    area.X + ((part.X - uv.X) * scale.X),
                    area.Y + ((uv.Y + uv.Height - part.Y - part.Height) * scale.Y),
                    part.Width * scale.X,
                    part.Height * scale.Y);
                AddPiece(texture, place, part with { X = part.X - column, Y = part.Y - row }, place, color);
            }
        }
    }

    /// <summary>Draws the part of a sprite's area that lies within the shown one; marked edges keep their size.</summary>
    public void AddSprite(Sprite sprite, Rect area, Rect shown, Color color)
    {
        AtlasPlace place = atlas.Find(sprite);
        Vector4 border = sprite.Border;
        if (border == Vector4.Zero)
        {
            AddPiece(place.Texture, area, place.Uv, shown, color);
            return;
        }

        // Where the rectangle is too small for both edges, they share it.
        float narrow = MathF.Min(1f, area.Width / MathF.Max(border.X + border.Z, 0.001f));
        float low = MathF.Min(1f, area.Height / MathF.Max(border.Y + border.W, 0.001f));
        Vector2 size = sprite.Size;
        Rect uv = place.Uv;
        ReadOnlySpan<float> x = [area.X, area.X + (border.X * narrow), area.X + area.Width - (border.Z * narrow), area.X + area.Width];
        ReadOnlySpan<float> y = [area.Y, area.Y + (border.Y * low), area.Y + area.Height - (border.W * low), area.Y + area.Height];
        ReadOnlySpan<float> u = [0f, border.X / size.X, 1f - (border.Z / size.X), 1f];
        ReadOnlySpan<float> v = [1f, 1f - (border.Y / size.Y), border.W / size.Y, 0f];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                Rect piece = Rect.FromCorners(new Vector2(x[column], y[row]), new Vector2(x[column + 1], y[row + 1]));
                var part = new Rect(
                    uv.X + (u[column] * uv.Width),
                    uv.Y + (v[row + 1] * uv.Height),
                    (u[column + 1] - u[column]) * uv.Width,
                    (v[row] - v[row + 1]) * uv.Height);
                AddPiece(place.Texture, piece, part, shown, color);
            }
        }
    }

    /// <summary>Draws a letter with its pen at a point of the graphic.</summary>
    public void AddLetter(Font font, int glyph, float pixelSize, Vector2 pen, Color color)
    {
        // Whole eighths of a pixel, or a text that grows would fill the atlas.
        pixelSize = MathF.Max(1f, MathF.Round(pixelSize * 8f) / 8f);
        if (!Snaps)
        {
            Glyph free = atlas.Find(font, glyph, pixelSize, Glyph.Free);
            Vector2 corner = pen + (new Vector2(free.Left, free.Bottom) / PixelsPerUnit);
            var area = new Rect(corner.X, corner.Y, free.Width / PixelsPerUnit, free.Height / PixelsPerUnit);
            AddPiece(free.Place.Texture, area, free.Place.Uv, area, color);
            return;
        }

        Vector2 point = ToCanvas(pen);
        int steps = (int)MathF.Floor((point.X * Glyph.ShiftSteps) + 0.5f);
        int shift = steps & (Glyph.ShiftSteps - 1);
        Glyph drawn = atlas.Find(font, glyph, pixelSize, shift);
        if (drawn.Width > 0)
        {
            float x = ((steps - shift) / Glyph.ShiftSteps) + drawn.Left;
            float y = MathF.Floor(point.Y + 0.5f) + drawn.Bottom;
            AddPixels(drawn.Place.Texture, new Rect(x, y, drawn.Width, drawn.Height), drawn.Place.Uv, color);
        }
    }

    /// <summary>Adds a rectangle that lies on whole pixels already, such as a letter.</summary>
    public void AddPixels(Texture? texture, Rect pixels, Rect uv, Color color)
    {
        uint packed = Pack(color);
        Vector2 min = pixels.Min;
        Vector2 max = pixels.Max;
        Add(
            texture,
            new OverlayCorner(new Vector3(min, 0f), new Vector2(uv.X, uv.Y + uv.Height), packed),
            new OverlayCorner(new Vector3(min.X, max.Y, 0f), uv.Min, packed),
            new OverlayCorner(new Vector3(max, 0f), new Vector2(uv.X + uv.Width, uv.Y), packed),
            new OverlayCorner(new Vector3(max.X, min.Y, 0f), uv.Max, packed));
    }

    /// <summary>Adds one rectangle with a part of a texture, without what lies outside the shown area.</summary>
    public void AddPiece(Texture? texture, Rect area, Rect uv, Rect shown, Color color)
    {
        Rect visible = area.Intersect(shown);
        if (visible.Width <= 0f || visible.Height <= 0f || color.A <= 0f)
        {
            return;
        }

        Vector2 share = uv.Size / area.Size;
        uv = new Rect(
            uv.X + ((visible.X - area.X) * share.X),
            uv.Y + ((area.Y + area.Height - visible.Y - visible.Height) * share.Y),
            visible.Width * share.X,
            visible.Height * share.Y);
        if (_isUpright)
        {
            AddPixels(texture, Snaps ? Snap(visible) : Rect.FromCorners(ToCanvas(visible.Min), ToCanvas(visible.Max)), uv, color);
            return;
        }

        uint packed = Pack(color);
        Vector2 max = visible.Max;
        Add(
            texture,
            new OverlayCorner(Vector3.Transform(new Vector3(visible.Min, 0f), _toCanvas), new Vector2(uv.X, uv.Y + uv.Height), packed),
            new OverlayCorner(Vector3.Transform(new Vector3(visible.X, max.Y, 0f), _toCanvas), uv.Min, packed),
            new OverlayCorner(Vector3.Transform(new Vector3(max, 0f), _toCanvas), new Vector2(uv.X + uv.Width, uv.Y), packed),
            new OverlayCorner(Vector3.Transform(new Vector3(max.X, visible.Y, 0f), _toCanvas), uv.Max, packed));
    }

    /// <summary>Whole pixels, and at least one of them, so that thin lines stay.</summary>
    private Rect Snap(Rect area)
    {
        Vector2 a = ToCanvas(area.Min);
        Vector2 b = ToCanvas(area.Max);
        Vector2 min = Round(Vector2.Min(a, b));
        Vector2 max = Vector2.Max(Round(Vector2.Max(a, b)), min + Vector2.One);
        return Rect.FromCorners(min, max);
    }

    private static Vector2 Round(Vector2 point) => new(MathF.Floor(point.X + 0.5f), MathF.Floor(point.Y + 0.5f));

    private uint Pack(Color color)
    {
        Vector4 bytes = (Vector4.Clamp(color.ToVector() * new Vector4(1f, 1f, 1f, _alpha), Vector4.Zero, Vector4.One) * 255f)
            + new Vector4(0.5f);
        return (uint)bytes.X | ((uint)bytes.Y << 8) | ((uint)bytes.Z << 16) | ((uint)bytes.W << 24);
    }

    private void Add(Texture? texture, OverlayCorner a, OverlayCorner b, OverlayCorner c, OverlayCorner d)
    {
        ReadOnlySpan<OverlayCorner> corners = [a, b, c, d];
        if (_mask is not { } mask)
        {
            _mesh.Add(texture, corners);
            return;
        }

        corners.CopyTo(_cut);
        int count = Cut(corners.Length, mask);
        if (count > 2)
        {
            _mesh.Add(texture, _cut.AsSpan(0, count));
        }
    }

    /// <summary>Cuts the shape at one edge of the mask after the other.</summary>
    private int Cut(int count, Rect mask)
    {
        count = Cut(count, new Vector2(1f, 0f), mask.X);
        count = Cut(count, new Vector2(-1f, 0f), -mask.X - mask.Width);
        count = Cut(count, new Vector2(0f, 1f), mask.Y);
        return Cut(count, new Vector2(0f, -1f), -mask.Y - mask.Height);
    }

    private int Cut(int count, Vector2 inward, float edge)
    {
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            OverlayCorner here = _cut[i];
            OverlayCorner next = _cut[(i + 1) % count];
            float inside = Vector2.Dot(inward, new Vector2(here.Position.X, here.Position.Y)) - edge;
            float nextInside = Vector2.Dot(inward, new Vector2(next.Position.X, next.Position.Y)) - edge;
            if (inside >= 0f)
            {
                _cutNext[kept++] = here;
            }

            if (inside >= 0f != nextInside >= 0f)
            {
                float share = inside / (inside - nextInside);
                _cutNext[kept++] = new OverlayCorner(
                    Vector3.Lerp(here.Position, next.Position, share),
                    Vector2.Lerp(here.Uv, next.Uv, share),
                    here.Color);
            }
        }

        _cutNext.AsSpan(0, kept).CopyTo(_cut);
        return kept;
    }
}
