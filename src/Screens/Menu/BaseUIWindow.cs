using Emberwold.Engine;

namespace Emberwold;

/// <summary>A window that is shown and hidden as a whole, through its canvas group. It begins hidden.</summary>
public abstract class BaseUIWindow : Component, ITopWindow
{
    private protected CanvasGroup? view;

    public bool isActive => view != null && view.Interactable;

    /// <summary>It asks or tells something over other windows, and the back key closes it alone.</summary>
    protected virtual bool IsOverOthers => false;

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
        WindowStack.Set(this, enable && IsOverOthers);
    }

    public virtual void Close() => SetActive(false);

    public virtual void GoBack() => Close();

    protected sealed override void OnCreated() => OnCreate();
}
