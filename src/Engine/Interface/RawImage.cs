namespace Emberwold.Engine;

/// <summary>Shows a texture or a part of it, also one that cameras draw into; without a texture a plain area.</summary>
public sealed class RawImage : Graphic
{
    [Authored] private Texture? _texture;

    /// <summary>The part that is shown; (0, 0) is the texture's lower left corner, and beyond 1 it repeats.</summary>
    [Authored] private Rect _uvRect = new(0f, 0f, 1f, 1f);

    public Texture? Texture
    {
        get => _texture;
        set
        {
            if (!ReferenceEquals(_texture, value))
            {
                _texture = value;
                MarkChanged();
            }
        }
    }

    public Rect UvRect
    {
        get => _uvRect;
        set
        {
            if (_uvRect != value)
            {
                _uvRect = value;
                MarkChanged();
            }
        }
    }

    internal override void Draw(GraphicPainter painter)
    {
        Rect area = Rectangle.Rect;
        if (_texture == null)
        {
            painter.AddPlain(area, ShownColor);
            return;
        }

        painter.AddTexture(_texture, area, new Rect(_uvRect.X, 1f - _uvRect.Y - _uvRect.Height, _uvRect.Width, _uvRect.Height), ShownColor);
    }
}
