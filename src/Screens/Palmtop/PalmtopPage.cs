using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>One of the pages of the <see cref="Palmtop"/>, of which one at a time is shown. All begin as shown ones.</summary>
public sealed class PalmtopPage : Component
{
    /// <summary>It has come (true) or gone.</summary>
    [RunTimeOnly] public Action<bool>? onStateChanged;

    private const float ChangeTime = 0.1f;

    /// <summary>The buttons that lead here have it, too.</summary>
    [Authored, GivesName("page")] private string pageName = "";
    [Authored] private GameEvent onEnabled = new();
    [Authored] private GameEvent onDisabled = new();
    [Authored] private Type type;

    public enum Type
    {
        Normal = 0,

        /// <summary>The first page.</summary>
        Default = 1,

        /// <summary>The first page on the world map.</summary>
        GlobalMapDefault = 2,
    }

    public Type PageType => type;

    [field: RunTimeOnly]
    public bool IsVisible { get; private set; } = true;

    public bool IsDefault => type == (GlobalMapController.IsGlobalMapLevel ? Type.GlobalMapDefault : Type.Default);

    public void Show() => SetState(true, immediately: false);

    public void Hide(bool immediately) => SetState(false, immediately);

    /// <summary>Keys and gamepad go on at the button that leads here: the one on another page, or beside all pages.</summary>
    public void MarkWay(PalmtopPage? page)
    {
        OpenPageButton? button = Transform.Root.Entity.GetAllInChildren<OpenPageButton>(includeInactive: true)
            .Find(way => way.PageName == pageName && way.Entity.GetInParents<PalmtopPage>(includeInactive: true) == page);
        if (button != null)
        {
            button.Entity.Get<Button>()!.InheritFocus();
        }
    }

    public void SetState(bool state, bool immediately)
    {
        if (state == IsVisible)
        {
            return;
        }

        CanvasGroup group = Entity.Get<CanvasGroup>()!;
        Tweens.Complete(this);
        Tweens.Kill(group);
        Tweens.Complete(Transform);

        float time = immediately ? 0f : ChangeTime;
        float share = state ? 1f : 0f;
        Tweens.Change(group, () => group.Alpha, alpha => group.Alpha = alpha, share, time).OnRealTime();
        Tweens.Scale(Transform, new Vector3(1f, share, 1f), time).OnRealTime();
        if (state)
        {
            Entity.SetActive(true);
        }
        else
        {
            Tweens.Call(this, time, () => Entity.SetActive(false)).OnRealTime();
        }

        group.BlocksPointer = state;
        group.Interactable = state;
        (state ? onEnabled : onDisabled).Raise();
        IsVisible = state;
        onStateChanged?.Invoke(state);
        if (state && !IsDefault)
        {
            MarkWay(page: null);
        }
    }

    protected override void OnStarted()
    {
        foreach (OpenPageButton button in Transform.Root.Entity.GetAllInChildren<OpenPageButton>(includeInactive: true))
        {
            bool leadsHere = button.PageName == pageName;
            button.Entity.Get<Button>()!.onClick.Add(() => SetState(leadsHere, immediately: false));
        }

        if (!IsDefault)
        {
            Hide(immediately: true);
        }
    }
}
