using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Shows all graphics on its entity and below it, in the order of the hierarchy. On the screen it fills the window, and its
/// layout unit is 1/720 of the height or 1/1280 of the width, whichever is smaller; positions in its world are pixels from
/// the lower left corner. A canvas below another one only switches its part on and off.
/// </summary>
public sealed class Canvas : Component
{
    private const float DesignWidth = 1280f;
    private const float DesignHeight = 720f;

    [Authored] private CanvasMode _mode;

    /// <summary>Canvases of higher order are drawn over those of lower order, and get pointers first.</summary>
    [Authored] private int _order;

    private (int Width, int Height) _window;

    /// <summary>What the rectangle was before it filled the window.</summary>
    private (Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 SizeDelta)? _former;

    public CanvasMode Mode
    {
        get => _mode;
        set
        {
            _mode = value;
            if (IsCreated)
            {
                FitToWindow();
            }
        }
    }

    public int Order
    {
        get => _order;
        set
        {
            _order = value;
            if (IsLive)
            {
                OnDisabled();
                OnEnabled();
            }
        }
    }

    /// <summary>Pixels for each layout unit of a canvas on the screen.</summary>
    public float Scale { get; private set; } = 1f;

    internal RectTransform Rectangle => RectTransform.Of(this);

    /// <summary>Draws by itself; a canvas below another one is drawn by that.</summary>
    internal bool IsRoot { get; private set; }

    internal bool IsStructureStale { get; set; } = true;

    /// <summary>Places everything on all canvases at once, where the result is needed before the frame's own layout.</summary>
    public static void UpdateLayout() => World.Current.GetSystem<InterfaceSystem>().UpdateLayout();

    /// <summary>Whether an entity belongs to a canvas on the screen, and so isn't part of the world.</summary>
    internal static bool IsOnScreen(Entity? entity)
    {
        bool isOnScreen = false;
        for (; entity is not null; entity = entity.Parent)
        {
            isOnScreen = entity.Get<Canvas>() is { } canvas ? canvas.Mode == CanvasMode.Screen : isOnScreen;
        }

        return isOnScreen;
    }

    /// <summary>Pixels for each layout unit on the screen.</summary>
    internal static float GetScale(IWindow window) => float.Min(window.Width / DesignWidth, window.Height / DesignHeight);

    /// <summary>Finds out whether this is a root, and gives such a canvas on the screen the size of the window.</summary>
    internal void FitToWindow()
    {
        IsRoot = Entity.Parent is not { } parent || parent.GetInParents<Canvas>(includeInactive: true) is null;
        RectTransform rectangle = Rectangle;
        rectangle.StandsAlone = _mode == CanvasMode.Screen && IsRoot;
        IWindow window = Entity.World.Window;
        if (!rectangle.StandsAlone)
        {
            _window = default;
            if (_former is { } former)
            {
                _former = null;
                (rectangle.AnchorMin, rectangle.AnchorMax, rectangle.Pivot, rectangle.SizeDelta) = former;
            }

            return;
        }

        if (_window == (window.Width, window.Height))
        {
            return;
        }

        _window = (window.Width, window.Height);
        Scale = GetScale(window);
        _former ??= (rectangle.AnchorMin, rectangle.AnchorMax, rectangle.Pivot, rectangle.SizeDelta);
        rectangle.AnchorMin = rectangle.AnchorMax = rectangle.Pivot = new Vector2(0.5f);
        rectangle.SizeDelta = new Vector2(window.Width, window.Height) / Scale;
        rectangle.LocalScale = new Vector3(Scale, Scale, 1f);
        rectangle.LocalRotation = Quaternion.Identity;
        rectangle.LocalPosition = new Vector3(window.Width * 0.5f, window.Height * 0.5f, 0f);
    }

    protected internal override void OnCreated() => FitToWindow();

    protected internal override void OnEnabled()
    {
        Rectangle.Canvas = this;
        Rectangle.NoteStructure();
        Entity.World.GetSystem<InterfaceSystem>().Add(this);
    }

    protected internal override void OnDisabled()
    {
        Rectangle.NoteStructure();
        Rectangle.Canvas = null;
        Entity.World.GetSystem<InterfaceSystem>().Remove(this);
    }
}
