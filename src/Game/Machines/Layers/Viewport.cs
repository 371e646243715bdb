using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>The part of a layer's canvas that a drawing tool shows. The canvas lies around the origin.</summary>
public sealed class Viewport(Rect field)
{
    public const float minScale = 1f;
    public const float maxScale = 3f;

    private float scale = 1f;
    private Vector2 center = new(0f, 1000f);

    /// <summary>The whole canvas.</summary>
    public Rect Field { get; } = field;

    /// <summary>1 is nearest.</summary>
    public float Scale
    {
        get => scale;
        set
        {
            scale = Math.Clamp(value, minScale, maxScale);
            ClampPosition();
        }
    }

    /// <summary>The middle of the view stays where it is.</summary>
    public Vector2 Size { get; set; } = new(1000f, 1000f);

    public Vector2 ScaledSize => Size * scale;

    public Rect View => Around(center, Size);

    public Rect ScaledView => Around(center, ScaledSize);

    public void Shift(Vector2 distance)
    {
        center += distance * scale;
        ClampPosition();
    }

    public void ClampPosition()
    {
        center = new Vector2(Clamp(center.X, ScaledSize.X, Field.Width), Clamp(center.Y, ScaledSize.Y, Field.Height));
    }

    public void CenterView() => center = Field.Center;

    /// <summary>Where a point of the canvas lies in the view, from 0 to 1.</summary>
    public Vector2 ViewVector(Vector2 vector) => (vector - ScaledView.Min) / ScaledSize;

    /// <summary>From a point of the view to the canvas.</summary>
    public Vector2 FieldVector(Vector2 viewVector) => ScaledView.Min + (viewVector / Size * ScaledSize);

    /// <summary>Where a rectangle of the canvas is drawn.</summary>
    public Rect ViewRect(Rect position) => Around(ViewVector(position.Center) * Size, position.Size / scale);

    private static Rect Around(Vector2 center, Vector2 size)
    {
        return FromCorner(center - (size * 0.5f), size);

        static Rect FromCorner(Vector2 corner, Vector2 size) => new(corner.X, corner.Y, size.X, size.Y);
    }

    private static float Clamp(float position, float view, float field)
    {
        float room = (field - view) * 0.5f;
        return room < 0f ? 0f : Math.Clamp(position, -room, room);
    }
}
