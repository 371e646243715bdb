using Emberwold.Engine;

namespace Emberwold;

/// <summary>A window that is shown and hidden as a whole, through its canvas group. It begins hidden.</summary>
public abstract class BaseUIWindow : Component
{
    private protected CanvasGroup? view;

    public bool isActive => view != null && view.Interactable;

    /// <summary>It asks or tells something over other windows, and the back key closes it alone.</summary>
    protected virtual bool IsOverOthers => false;

    /// <summary>Closes the window that stands over others; false when there is none.</summary>
    public static bool CloseTopmost()
    {
        BaseUIWindow? topmost = Objects.FindAll<BaseUIWindow>().Find(static window => window.isActive && window.IsOverOthers);
        topmost.IfExists()?.Close();
        return topmost != null;
    }

    /// <summary>Called once, when the window is created.</summary>
    public virtual void OnCreate()
    {
        view = Entity.Get<CanvasGroup>() ?? Entity.Add<CanvasGroup>();
        SetActive(false);
    }

    public virtual void SetActive(bool enable)
    {
        if (view == null)
        {
            return;
        }

        view.Show(enable);
        Disabler.SetCanvas(Entity, enable);
    }

    public virtual void Close() => SetActive(false);

    protected sealed override void OnCreated() => OnCreate();
}
