namespace Emberwold.Engine;

/// <summary>
/// Fades and switches off all that lies on its entity and below it. Groups combine: alphas multiply, and one that isn't
/// interactable or lets pointers through does so for everything below.
/// </summary>
public sealed class CanvasGroup : Component
{
    [Authored] private float _alpha = 1f;
    [Authored] private bool _interactable = true;
    [Authored] private bool _blocksPointer = true;

    public float Alpha
    {
        get => _alpha;
        set => _alpha = value;
    }

    /// <summary>Whether controls react.</summary>
    public bool Interactable
    {
        get => _interactable;
        set => _interactable = value;
    }

    /// <summary>Whether pointers hit what lies here, instead of what lies behind it.</summary>
    public bool BlocksPointer
    {
        get => _blocksPointer;
        set => _blocksPointer = value;
    }

    protected internal override void OnEnabled() => (Transform as RectTransform)?.NoteStructure();

    protected internal override void OnDisabled() => (Transform as RectTransform)?.NoteStructure();
}
