/*
 * Switches the HUD bars between play and options by turning the entities of two item lists on and
 * off. UIManager reads State to decide whether its options key opens or closes, then calls
 * SetTopBar. SetActive shows or hides both bars and leaves State as it is.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The bars of the HUD. They have one state for play and one for the options.</summary>
public sealed class GameUI : Component
{
    public Button? openOptions;
    public Button? closeOptions;
    public Button? exitGame;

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

    /// <summary>
    /// Exactly one list is on after this, as each compares the same state with its own value.
    /// </summary>
    public void SetTopBar(TopBarState state)
    {
        State = state;
        defaultUIItems.ForEach(item => item.Entity.SetActive(state == TopBarState.Default));
        optionsUIItems.ForEach(item => item.Entity.SetActive(state == TopBarState.Options));
    }
}
