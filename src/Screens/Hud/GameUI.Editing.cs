using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <content>The editor in which a finger, or the mouse, drags the buttons to where the player wants them.</content>
public sealed partial class GameUI : IInputLocker
{
    private const string saveName = "buttonsPosition";

    public Button? saveButtons;

    /// <summary>All that can be moved. New ones go to the end: places are saved in this order.</summary>
    [Authored] private List<RectTransform> gameButton = new();

    /// <summary>The panel below the buttons, which is hidden behind the options.</summary>
    [Authored] private RectTransform? fingerControls;
    [Authored] private Text? editModeDescription;
    [Authored] private Graphic? optionsBacklight;
    [Authored] private Graphic? settingsBacklight;

    /// <summary>Hidden in play, and shown for the editor only.</summary>
    private readonly List<RectTransform> changeList = new();
    private RectTransform? selectedRect;

    public enum Mode
    {
        None = 0,
        Edit = 1,
    }

    [field: RunTimeOnly]
    public Mode EditMode { get; private set; }

    /// <summary>
    /// Enters the editor, or leaves it. What was moved and not saved stays where it is until the game is started again.
    /// </summary>
    public void ChangeMode()
    {
        bool isEdited = EditMode == Mode.None;
        EditMode = isEdited ? Mode.Edit : Mode.None;
        selectedRect = null;
        if (isEdited)
        {
            EventManager.Instance.LockInput(this);
        }

        ShowFingerControls();
        PlaceBinocularsButtons(isEdited);
        Entity.Get<Raycaster>()!.ComponentEnabled = !isEdited; // fingers only move them now
        foreach (RectTransform button in gameButton)
        {
            if (isEdited && !button.Entity.IsSelfActive)
            {
                changeList.Add(button);
                button.Entity.SetActive(true);
            }

            SetReacting(button.Entity, !isEdited);
        }

        if (!isEdited)
        {
            changeList.ForEach(static button => button.Entity.SetActive(false));
            changeList.Clear();
            EventManager.Instance.UnlockInput(this);
        }

        ShowEditor(isEdited);
    }

    public void LoadButtonsPosition()
    {
        if (PlayerSaveManager.GetSettings<SerializableRectLayout[]>(saveName) is not { } places)
        {
            return;
        }

        for (int i = 0; i < gameButton.Count && i < places.Length; i++)
        {
            places[i].SetupRect(gameButton[i]);
        }
    }

    public void SaveButtonsPosition()
    {
        SerializableRectLayout[] places = gameButton.ConvertAll(static button => new SerializableRectLayout(button)).ToArray();
        PlayerSaveManager.UpdateSettings(saveName, places);
    }

    private static void SetReacting(Entity button, bool reacts)
    {
        if (button.TryGet(out Button? control))
        {
            control.Interactable = reacts;
        }
        else if (button.TryGet(out EventTrigger? trigger))
        {
            trigger.ComponentEnabled = reacts;
        }
    }

    private static void PlaceBinocularsButtons(bool isEdited)
    {
        Binoculars? binoculars = UIManager.Instance!.Binoculars;
        if (isEdited)
        {
            binoculars.IfExists()?.StartEditButtons();
        }
        else
        {
            binoculars.IfExists()?.StopEditButtons();
        }
    }

    /// <summary>Only the first finger counts. Where there is none, the mouse does.</summary>
    private void FollowFinger()
    {
        if (EditMode == Mode.None)
        {
            return;
        }

        if (Input.Touches.Count > 0)
        {
            Touch touch = Input.Touches[0];
            Follow(touch.Position, touch.Phase == TouchPhase.Began, touch.Phase != TouchPhase.Stationary);
            if (touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
            {
                selectedRect = null; // another one may be the first now
            }
        }
        else
        {
            bool isMoved = Input.IsHeld(Key.MouseLeft) || Input.WentUp(Key.MouseLeft);
            Follow(Input.MousePosition, Input.WentDown(Key.MouseLeft), isMoved);
        }
    }

    private void Follow(Vector2 point, bool begins, bool isMoved)
    {
        if (begins)
        {
            SelectGameButton(point);
        }
        else if (isMoved)
        {
            SetGameButtonPosition(point);
        }
    }

    private void SelectGameButton(Vector2 point)
    {
        selectedRect = gameButton.Find(button => button.Entity.IsActive && button.ContainsScreenPoint(point));
    }

    private void SetGameButtonPosition(Vector2 point)
    {
        if (selectedRect != null)
        {
            selectedRect.LocalPosition = new Vector3(((RectTransform)Transform).ScreenToLocal(point), 0f);
        }
    }

    private void ShowFingerControls()
    {
        fingerControls.IfExists()?.Entity.SetActive(State == TopBarState.Default || EditMode == Mode.Edit);
    }

    private void ShowEditor(bool isShown)
    {
        editModeDescription.IfExists()?.Entity.SetActive(isShown);
        saveButtons.IfExists()?.Entity.SetActive(isShown);
        if (optionsBacklight != null && settingsBacklight != null)
        {
            optionsBacklight.ComponentEnabled = !isShown;
            settingsBacklight.ComponentEnabled = isShown;
        }
    }
}
