using Emberwold.Engine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>
/// Shows what is said. What it can show stands at its methods: see <see cref="ShowStatementMethodAttribute"/> and
/// <see cref="ShowVariantMethodAttribute"/>.
/// </summary>
public abstract class DialogueWindow : Component
{
    public abstract GameEvent OnShow { get; }

    public abstract GameEvent OnHide { get; }

    public abstract bool IsVisible { get; set; }

    public abstract void Clear();

    /// <summary>The talk ends with what was said last, which nobody has read yet.</summary>
    public virtual void LeaveLastWords()
    {
    }

    protected override void OnEnabled()
    {
        if (DialogueWindowsManager.Instance.IfExists() is { } manager)
        {
            manager.RegisterDialogueWindow(this);
        }
    }

    protected override void OnStarted() => EventManager.Instance.OnGameExit += DestroyWithRoot;

    protected override void OnRemoved()
    {
        EventManager.Instance.OnGameExit -= DestroyWithRoot;
        if (DialogueWindowsManager.Instance.IfExists() is { } manager)
        {
            manager.UnregisterWindow(this);
        }
    }

    private void DestroyWithRoot() => Objects.Destroy(Transform.Root.Entity);
}
