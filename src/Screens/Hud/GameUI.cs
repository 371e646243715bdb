using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The bars of the HUD. They have one state for play and one for the options, from which the player can also rearrange the
/// buttons for his fingers.
/// </summary>
public sealed partial class GameUI : Component
{
    public Button? openOptions;
    public Button? closeOptions;
    public Button? exitGame;

    /// <summary>The tabs of the options bar: the options themselves, and the places of the buttons.</summary>
    public Button? totalSettings;
    public Button? buttonsSettings;

    [Authored] private List<RectTransform> optionsUIItems = new();
    [Authored] private List<RectTransform> defaultUIItems = new();
    [Authored] private RectTransform? topBar;
    [Authored] private RectTransform? bottomBar;

    public enum TopBarState
    {
        Default = 0,
        Options = 1,
    }

    [field: RunTimeOnly]
    public TopBarState State { get; private set; }

    public void SetActive(bool enable)
    {
        topBar.IfExists()?.Entity.SetActive(enable);
        bottomBar.IfExists()?.Entity.SetActive(enable);
    }

    /// <summary>The way back to play always leaves the editor.</summary>
    public void SetTopBar(TopBarState state)
    {
        if (State == state)
        {
            return;
        }

        State = state;
        bool isPlay = state == TopBarState.Default;
        if (isPlay && EditMode == Mode.Edit)
        {
            ChangeMode();
        }

        defaultUIItems.ForEach(item => item.Entity.SetActive(isPlay));
        optionsUIItems.ForEach(item => item.Entity.SetActive(!isPlay));
        ShowFingerControls();
    }

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(FollowFinger);

    protected override void OnStarted()
    {
        LoadButtonsPosition();
        saveButtons.IfExists()?.onClick.Add(SaveButtonsPosition);
        ShowEditor(false);
    }

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(FollowFinger);
}
