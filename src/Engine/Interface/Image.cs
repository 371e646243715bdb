/*
 * Draws a sprite or a plain area into the graphic's rectangle by passing areas and the shown
 * colour to the painter. Draw narrows the area for a gauge, then fits it to the sprite's
 * proportions if asked, and last crops it by the fill amount. Setters raise the version only when
 * a value really differs, so setting the same value again costs no redraw.
 */
using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A picture in one colour or tinted by it; without a picture a plain area. Edges that the sprite marks keep their size.
/// </summary>
public sealed class Image : Graphic
{
    [Authored] private Sprite? _sprite;

    /// <summary>The share that is shown, 0 to 1.</summary>
    [Authored] private float _fillAmount = 1f;
    [Authored] private FillFrom _fillFrom;

    /// <summary>Fits the picture into the rectangle instead of stretching it.</summary>
    [Authored] private bool _keepsAspect;

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            if (_sprite != value)
            {
                _sprite = value;
                MarkChanged();
            }
        }
    }

    public float FillAmount
    {
        get => _fillAmount;
        set
        {
            // Clamped before the comparison, so setting 1.2 on a full image changes nothing.
            value = Math.Clamp(value, 0f, 1f);
            if (_fillAmount != value)
            {
                _fillAmount = value;
                MarkChanged();
            }
        }
    }

    public bool KeepsAspect
    {
        get => _keepsAspect;
        set
        {
            if (_keepsAspect != value)
            {
                _keepsAspect = value;
                MarkChanged();
            }
        }
    }

    internal override void Draw(GraphicPainter painter)
    {
        Rect area = Rectangle.Rect;
        if (IsGauge)
        {
            // The gauge's share comes from the material and multiplies with the fill amount, which
            // Crop applies later.
            area = area with { Width = area.Width * GaugeFill.GetAmount(Material!) };
            if (area.Width <= 0f)
            {
                return;
            }
        }

        if (_sprite == null)
        {
            painter.AddPlain(Crop(area), ShownColor);
            return;
        }

        if (_keepsAspect && _sprite.Size is { X: > 0f, Y: > 0f } size)
        {
            // The smaller scale fits both sides: a 50 by 50 sprite in 200 by 100 gets scale 2 and
            // lies centred as 100 by 100.
            float scale = MathF.Min(area.Width / size.X, area.Height / size.Y);
            size *= scale;
            area = new Rect(area.Center.X - (size.X * 0.5f), area.Center.Y - (size.Y * 0.5f), size.X, size.Y);
        }

        // The full area goes along with the cropped one, so a partly filled sprite is cut off
        // rather than squeezed.
        painter.AddSprite(_sprite, area, Crop(area), ShownColor);
    }

    /// <summary>
    /// From the left, a width of 200 with a fill amount of 0.25 keeps X and leaves 50.
    /// </summary>
    private Rect Crop(Rect area)
    {
        return _fillFrom switch
        {
            FillFrom.Left => area with { Width = area.Width * _fillAmount },
            FillFrom.Right => area.Inset(new Vector4(area.Width * (1f - _fillAmount), 0f, 0f, 0f)),
            FillFrom.Bottom => area with { Height = area.Height * _fillAmount },
            _ => area.Inset(new Vector4(0f, area.Height * (1f - _fillAmount), 0f, 0f)),
        };
    }
}
