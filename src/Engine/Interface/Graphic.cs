using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Something that a canvas draws within the rectangle of its entity.</summary>
public abstract class Graphic : Component
{
    [Authored] private Color _color = Color.White;

    /// <summary>Whether pointers hit it. What only decorates should let them through.</summary>
    [Authored] private bool _catchesPointer = true;

    private float _fadeFrom = 1f;
    private float _fadeTo = 1f;
    private float _fadeLength;
    private float _fadeTime;
    private bool _fadesInRealTime;

    public RectTransform Rectangle => (RectTransform)Transform;

    public Color Color
    {
        get => _color;
        set
        {
            if (_color != value)
            {
                _color = value;
                MarkChanged();
            }
        }
    }

    public bool CatchesPointer
    {
        get => _catchesPointer;
        set => _catchesPointer = value;
    }

    /// <summary>What <see cref="FadeAlpha"/> has reached. It scales the alpha of the colour, which keeps its value.</summary>
    public float FadedAlpha { get; private set; } = 1f;

    /// <summary>Rises with every change of what is drawn, but for place and size.</summary>
    internal int Version { get; private set; }

    internal bool IsFading => _fadeLength > 0f;

    /// <summary>Fades what is drawn to a share of the colour's alpha, over a time or, with 0 s, at once.</summary>
    public void FadeAlpha(float alpha, float seconds, bool inRealTime = false)
    {
        _fadeFrom = FadedAlpha;
        _fadeTo = alpha;
        _fadeTime = 0f;
        _fadeLength = MathF.Max(seconds, 0f);
        _fadesInRealTime = inRealTime;
        if (!IsFading)
        {
            SetFade(alpha);
        }
        else if (IsCreated)
        {
            Entity.World.GetSystem<InterfaceSystem>().AddFade(this);
        }
    }

    /// <summary>Has the next frame draw the graphic anew.</summary>
    internal void MarkChanged() => Version++;

    internal void AdvanceFade(Clock clock)
    {
        _fadeTime += _fadesInRealTime ? clock.RealFrame : clock.Frame;
        if (_fadeTime < _fadeLength)
        {
            SetFade(float.Lerp(_fadeFrom, _fadeTo, _fadeTime / _fadeLength));
            return;
        }

        _fadeLength = 0f;
        SetFade(_fadeTo);
    }

    /// <summary>Writes triangles, in units of the rectangle as seen from its pivot.</summary>
    internal abstract void Draw(GraphicPainter painter);

    /// <summary>Whether a point of the rectangle counts as hit.</summary>
    internal virtual bool IsHit(Vector2 localPoint) => Rectangle.Rect.Contains(localPoint);

    protected internal override void OnEnabled()
    {
        MarkChanged();
        Rectangle.NoteStructure();
        if (IsFading)
        {
            Entity.World.GetSystem<InterfaceSystem>().AddFade(this);
        }
    }

    protected internal override void OnDisabled() => Rectangle.NoteStructure();

    private void SetFade(float alpha)
    {
        if (FadedAlpha != alpha)
        {
            FadedAlpha = alpha;
            MarkChanged();
        }
    }
}
