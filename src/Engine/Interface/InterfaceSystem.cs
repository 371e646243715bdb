using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Runs the interface: places everything, sends pointers and keys to where they belong at the head of the frame, and draws
/// all canvases of the screen over the view of the cameras.
/// </summary>
public sealed class InterfaceSystem : WorldSystem, IOverlay
{
    private const int MostLayoutPasses = 4;

    private readonly List<CanvasContent> _canvases = new();
    private readonly List<LayoutGroup> _layouts = new();
    private readonly List<AspectFitter> _fitters = new();
    private readonly List<Graphic> _changing = new();
    private readonly List<(CanvasContent Content, float Distance)> _inWorld = new();
    private GraphicPainter _painter = null!;
    private (int Width, int Height) _window;

    /// <summary>A control has come under a pointer or got the focus by keys, be it usable or not.</summary>
    public event Action<Control>? PointedAt;

    /// <summary>A control was pressed by a pointer or by a key, be it usable or not.</summary>
    public event Action<Control>? Pressed;

    /// <summary>Mouse and fingers on the interface.</summary>
    public Pointers Pointers { get; private set; } = null!;

    /// <summary>Which control keys and gamepad work on.</summary>
    public Focus Focus { get; private set; } = null!;

    protected internal override int Order => 90;

    /// <summary>The topmost thing at a point of the screen that catches pointers, or none.</summary>
    public Entity? FindHit(Vector2 point)
    {
        for (int i = _canvases.Count - 1; i >= 0; i--)
        {
            CanvasContent content = _canvases[i];
            if (content.Canvas is { IsRoot: true, Mode: CanvasMode.Screen } && content.FindHit(point) is { } graphic)
            {
                return graphic.Entity;
            }
        }

        return null;
    }

    public void Draw(OverlayPainter painter)
    {
        foreach (CanvasContent content in _canvases)
        {
            // What was made in this frame gets its texts and places by its start hooks, at the head of the next one.
            if (content.Canvas is { IsRoot: true, IsStarted: true, Mode: CanvasMode.Screen })
            {
                content.Draw(painter);
            }
        }
    }

    /// <summary>Draws the canvases that stand in the world, the farthest first.</summary>
    internal void DrawInWorld(OverlayPainter painter, Vector3 eye, LayerMask layers)
    {
        _inWorld.Clear();
        foreach (CanvasContent content in _canvases)
        {
            if (content.Canvas is { IsRoot: true, Mode: CanvasMode.World } canvas && layers.Contains(canvas.Entity.Layer))
            {
                _inWorld.Add((content, Vector3.DistanceSquared(eye, canvas.Transform.Position)));
            }
        }

        _inWorld.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        foreach ((CanvasContent content, _) in _inWorld)
        {
            painter.SetPlane(content.Canvas.Transform.LocalToWorld);
            content.Draw(painter);
        }
    }

    internal void NotePointedAt(Control control) => PointedAt?.Invoke(control);

    internal void NotePressed(Control control) => Pressed?.Invoke(control);

    internal void UpdateLayout()
    {
        for (int i = 0; i < _canvases.Count; i++)
        {
            _canvases[i].Canvas.FitToWindow();
        }

        // A layout may change the size of a fitted picture or of another layout, whose order in the list is chance.
        bool isDone = false;
        for (int pass = 0; pass < MostLayoutPasses && !isDone; pass++)
        {
            isDone = true;
            for (int i = 0; i < _fitters.Count; i++)
            {
                _fitters[i].Apply();
            }

            for (int i = 0; i < _layouts.Count; i++)
            {
                if (_layouts[i].NeedsWork)
                {
                    FindTop(_layouts[i]).Apply();
                    isDone = false;
                }
            }
        }
    }

    internal void Add(Canvas canvas)
    {
        int place = _canvases.Count;
        while (place > 0 && _canvases[place - 1].Canvas.Order > canvas.Order)
        {
            place--;
        }

        _canvases.Insert(place, new CanvasContent(canvas));
    }

    internal void Remove(Canvas canvas) => _canvases.RemoveAll(content => ReferenceEquals(content.Canvas, canvas));

    internal void Add(LayoutGroup layout) => _layouts.Add(layout);

    internal void Remove(LayoutGroup layout) => _layouts.Remove(layout);

    internal void Add(AspectFitter fitter) => _fitters.Add(fitter);

    internal void Remove(AspectFitter fitter) => _fitters.Remove(fitter);

    internal void AddChanging(Graphic graphic) => _changing.Add(graphic);

    protected internal override void OnInput()
    {
        UpdateLayout();
        Pointers.Update();
        Focus.Update();
        UpdateLayout();
    }

    protected internal override void OnDraw()
    {
        Focus.ShowUsableControls();
        for (int i = _changing.Count - 1; i >= 0; i--)
        {
            Graphic graphic = _changing[i];
            if (!graphic.Advance(World.Clock))
            {
                graphic.IsListedAsChanging = false;
                _changing.RemoveAt(i);
            }
        }

        if (_window != (World.Window.Width, World.Window.Height))
        {
            _window = (World.Window.Width, World.Window.Height);
            _painter.Atlas.StartAfresh();
            _layouts.ForEach(static layout => layout.IsStale = true); // small letters may have another size now
        }

        UpdateLayout();

        foreach (CanvasContent content in _canvases)
        {
            if (content.Canvas.IsRoot)
            {
                content.Refresh(_painter);
            }
        }
    }

    protected internal override void OnSceneEnding() => _painter.Atlas.MakeRoom();

    protected override void OnAttached()
    {
        _painter = new GraphicPainter(new Atlas(World.Window.Gl is not null));
        Pointers = new Pointers(World, this);
        Focus = new Focus(World, this);
        Drawing drawing = World.GetSystem<Drawing>();
        drawing.AddOverlay(this);
        drawing.AddPass(new CanvasPass(this));
    }

    /// <summary>The layout that has to place its children first.</summary>
    private static LayoutGroup FindTop(LayoutGroup layout)
    {
        LayoutGroup top = layout;
        for (Transform? node = layout.Transform.Parent; node is RectTransform { Layout: { } above }; node = node.Parent)
        {
            top = above;
        }

        return top;
    }
}
