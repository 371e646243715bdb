using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Tells when the renderer beside it comes into the view of some camera, and when no camera sees it any more. For makers of
/// levels: see PartsYard.
/// </summary>
public sealed class VisibilityChangedListener : Component
{
    [Authored] private GameEvent onBecameVisible = new();
    [Authored] private GameEvent onBecameInvisible = new();

    private Renderer? view;
    private bool isVisible;

    public GameEvent OnObjectBecameVisible => onBecameVisible;

    public GameEvent OnOblectBecameInvisible => onBecameInvisible;

    protected override void OnStarted() => view = Entity.Get<Renderer>();

    protected override void OnFrame() => Follow(view.IfExists() is { IsVisible: true });

    protected override void OnDisabled() => Follow(false);

    private void Follow(bool isSeen)
    {
        if (isVisible != isSeen)
        {
            isVisible = isSeen;
            (isSeen ? onBecameVisible : onBecameInvisible).Raise();
        }
    }
}
