using Emberwold.Engine;

namespace Emberwold;

/// <summary>A window that is shown and hidden as a whole, through its canvas group. It begins hidden.</summary>
public abstract class BaseUIWindow : Component
{
    private protected CanvasGroup? view;

    public bool isActive => view != null && view.Interactable;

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

    protected sealed override void OnCreated() => OnCreate();
}
