using Emberwold.Engine;

namespace Emberwold.Link;

/// <summary>A question with yes and no. Whoever shows it binds the answers and destroys it; the back key cancels.</summary>
public sealed class ModalWindow : Component
{
    [Authored] private Button yesButton = null!;
    [Authored] private Button noButton = null!;
    [Authored] private Text textField = null!;
    [Authored] private GameEvent onCancel = new();

    /// <summary>The one that was opened last, or none.</summary>
    public static ModalWindow? Open { get => field.IfExists(); private set; }

    public Button YesButton => yesButton;

    public Button NoButton => noButton;

    public Text TextField => textField;

    public GameEvent OnCancel => onCancel;

    protected override void OnEnabled()
    {
        Open = this;
        EventManager.Instance.OnPlayerDie += Close;
    }

    protected override void OnDisabled()
    {
        Open = ReferenceEquals(Open, this) ? null : Open;
        EventManager.Instance.OnPlayerDie -= Close;
    }

    /// <summary>Nobody answers for the dead.</summary>
    private void Close(Player player)
    {
        onCancel.Raise();
        Objects.Destroy(Entity);
    }
}
