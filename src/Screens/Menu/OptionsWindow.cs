using Emberwold.Engine;

namespace Emberwold;

/// <summary>The window of the options. While it is open it holds the input lock.</summary>
public sealed class OptionsWindow : BaseUIWindow, IInputLocker
{
    [Authored] private GameEvent onBecomeVisible = new();
    [Authored] private GameEvent onBecomeInvisible = new();

    /// <summary>The way out that the window shows; whoever places it adds what else ends with it.</summary>
    [Authored] private Button? back;

    /// <summary>
    /// Only content raises it: the cheat console takes the focus then, and whoever opens the options to change something would
    /// write there.
    /// </summary>
    public GameEvent OnBecomeVisible => onBecomeVisible;

    public GameEvent OnBecomeInvisible => onBecomeInvisible;

    protected override bool IsOverOthers => true;

    /// <summary>It hides only in its first frame, so that its controls have found their settings.</summary>
    public override void OnCreate() => view = Entity.Get<CanvasGroup>();

    public void TryEnable()
    {
        if (!isActive)
        {
            EventManager.Instance.LockInput(this);
            SetActive(true);
            BeginAtTab();
        }
    }

    /// <summary>Gives the lock back in any case.</summary>
    public void Disable()
    {
        if (isActive)
        {
            SetActive(false);
            onBecomeInvisible.Raise();
        }

        EventManager.Instance.UnlockInput(this);
    }

    public override void GoBack() => back.IfExists()?.Click();

    protected override void OnStarted()
    {
        if (isActive)
        {
            SetActive(false);
        }
    }

    /// <summary>Sliders keep the arrows that would lead back to the tabs.</summary>
    private void BeginAtTab()
    {
        Button? tab = Entity.Get<TabWindow>() is { } tabs ? tabs.CurrentTab.Value?.Button : null;
        if (tab != null)
        {
            Focus focus = Entity.World.GetSystem<InterfaceSystem>().Focus;
            if (focus.IsShown)
            {
                tab.InheritFocus();
            }
            else
            {
                focus.StartAt(tab);
            }
        }
    }
}
