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
        set
        {
            if (_interactable != value)
            {
                _interactable = value;
                Age++;
            }
        }
    }

    /// <summary>Whether pointers hit what lies here, instead of what lies behind it.</summary>
    public bool BlocksPointer
    {
        get => _blocksPointer;
        set => _blocksPointer = value;
    }

    /// <summary>Seen and usable, or neither.</summary>
    public void Show(bool isShown)
    {
        Alpha = isShown ? 1f : 0f;
        Interactable = isShown;
        BlocksPointer = isShown;
    }

    /// <summary>Rises whenever controls below some group may have become usable or unusable.</summary>
    internal static int Age { get; set; }

    internal static bool AllowsUse(Entity? entity)
    {
        for (; entity is not null; entity = entity.Parent)
        {
            if (entity.Get<CanvasGroup>() is { ComponentEnabled: true, Interactable: false })
            {
                return false;
            }
        }

        return true;
    }

    protected internal override void OnEnabled() => NoteChange();

    protected internal override void OnDisabled() => NoteChange();

    private void NoteChange()
    {
        Age++;
        (Transform as RectTransform)?.NoteStructure();
    }
}
