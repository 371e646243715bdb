using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Something that a canvas draws within the rectangle of its entity.</summary>
public abstract class Graphic : Component
{
    [Authored] private Color _color = Color.White;

    /// <summary>Whether pointers hit it. What only decorates should let them through.</summary>
    [Authored] private bool _catchesPointer = true;

    /// <summary>
    /// Tints it by its "_Color". With the shader "Gauge" it also fills an image; see <see cref="GaugeFill"/>.
    /// </summary>
    [Authored] private Material? _material;

    private Change _fade = new(1f, 1f, 0f);
    private Change _tinting = new(1f, 1f, 0f);
    private bool _fadesInRealTime;
    private Color _tintFrom;
    private Color? _tint;

    public RectTransform Rectangle => RectTransform.Of(this);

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

    public Material? Material
    {
        get => _material;
        set
        {
            if (!ReferenceEquals(_material, value))
            {
                _material = value;
                MarkChanged();
            }
        }
    }

    /// <summary>What <see cref="FadeAlpha"/> has reached. It scales the alpha of the colour, which keeps its value.</summary>
    public float FadedAlpha => _fade.Value;

    /// <summary>The colour that is drawn: the own one, or what a control's state makes of it.</summary>
    internal Color ShownColor
    {
        get
        {
            Color target = _tint ?? _color;
            Color color = _tinting.IsOver ? target : Color.Lerp(_tintFrom, target, _tinting.Share);
            return _material == null ? color : color * (IsGauge ? GaugeFill.GetColor(_material!) : _material!.Color);
        }
    }

    internal bool IsGauge => _material != null && _material!.ShaderName == GaugeFill.Shader;

    /// <summary>Moves what is drawn, but not the rectangle.</summary>
    internal Vector2 Shift { get; private set; }

    /// <summary>Rises with every change of what is drawn, but for place and size.</summary>
    internal int Version { get; private set; }

    internal GraphicMesh Mesh { get; } = new();

    /// <summary>The state for which the mesh was made.</summary>
    internal DrawnState Drawn { get; set; }

    /// <summary>True while the system has to advance the changes.</summary>
    internal bool IsListedAsChanging { get; set; }

    /// <summary>Fades what is drawn to a share of the colour's alpha, over a time or, with 0 s, at once.</summary>
    public void FadeAlpha(float alpha, float seconds, bool inRealTime = false)
    {
        _fade = new Change(FadedAlpha, alpha, seconds);
        _fadesInRealTime = inRealTime;
        MarkChanged();
        ListAsChanging();
    }

    /// <summary>Has the next frame draw the graphic anew.</summary>
    internal void MarkChanged() => Version++;

    /// <summary>Shows another colour instead of the own one, or the own one again, in real time.</summary>
    internal void Tint(Color? color, Vector2 shift, float seconds)
    {
        if (_tint == color && Shift == shift)
        {
            return;
        }

        _tintFrom = _tinting.IsOver ? _tint ?? _color : Color.Lerp(_tintFrom, _tint ?? _color, _tinting.Share);
        _tint = color;
        Shift = shift;
        _tinting = new Change(0f, 1f, seconds);
        MarkChanged();
        ListAsChanging();
    }

    /// <summary>Gives false when nothing changes any more.</summary>
    internal bool Advance(Clock clock)
    {
        if (!IsLive)
        {
            return false;
        }

        _fade.Advance(_fadesInRealTime ? clock.RealFrame : clock.Frame);
        _tinting.Advance(clock.RealFrame);
        MarkChanged();
        return !_fade.IsOver || !_tinting.IsOver;
    }

    /// <summary>Writes triangles, in units of the rectangle as seen from its pivot.</summary>
    internal abstract void Draw(GraphicPainter painter);

    protected internal override void OnEnabled()
    {
        MarkChanged();
        Rectangle.NoteStructure();
        ListAsChanging();
    }

    protected internal override void OnDisabled() => Rectangle.NoteStructure();

    private void ListAsChanging()
    {
        if (!IsListedAsChanging && IsLive && (!_fade.IsOver || !_tinting.IsOver))
        {
            IsListedAsChanging = true;
            Entity.World.GetSystem<InterfaceSystem>().AddChanging(this);
        }
    }
}
