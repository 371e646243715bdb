using System;
using Emberwold.Engine;

namespace Emberwold.Link;

/// <summary>A question with yes and no. Whoever shows it binds the answers and destroys it; the back key cancels.</summary>
public sealed class ModalWindow : Component, ITopWindow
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

    /// <summary>
    /// Does something only once the player has said yes. The focus goes to "no". Without a template nobody is asked.
    /// </summary>
    public static void Ask(Entity? template, Action onYes)
    {
        if (template == null)
        {
            onYes();
            return;
        }

        ModalWindow window = template.Copy().Get<ModalWindow>()!;
        window.noButton.InheritFocus();
        window.onCancel.Add(Close);
        window.noButton.onClick.Add(Close);
        window.yesButton.onClick.Add(() =>
        {
            Close();
            onYes();
        });

        void Close()
        {
            Objects.Destroy(window.Entity);
            window.Entity.SetActive(false);
        }
    }

    public void GoBack() => onCancel.Raise();

    protected override void OnEnabled()
    {
        Open = this;
        WindowStack.Add(this);
        EventManager.Instance.OnPlayerDie += Close;
    }

    protected override void OnDisabled()
    {
        Open = ReferenceEquals(Open, this) ? null : Open;
        WindowStack.Remove(this);
        EventManager.Instance.OnPlayerDie -= Close;
    }

    /// <summary>Closes the question without an answer when the player dies.</summary>
    private void Close(Player player)
    {
        onCancel.Raise();
        Objects.Destroy(Entity);
    }
}
