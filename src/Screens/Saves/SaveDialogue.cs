using System;
using System.IO;
using Emberwold.Engine;
using Emberwold.Link;

namespace Emberwold;

/// <summary>Saves into one slot, loads it or deletes it: one of them each time that it is shown.</summary>
public sealed class SaveDialogue : Component
{
    private const string NameKey = "save_name";
    private const string NoName = "-";

    [Authored] private TextInput? nameField;
    [Authored] private GameEvent onLoadingFailed = new();
    [Authored] private GameEvent onLoadingOkay = new();
    [Authored] private Color activeColor = new(0f, 0f, 0f, 0.5f);

    /// <summary>For the button that saves, once the game has been failed.</summary>
    [Authored] private Color inactiveColor = new(0f, 0f, 0f, 0.15f);
    [Authored] private Button? save;
    [Authored] private Button? load;
    [Authored] private Button? cancel;
    [Authored] private Button? delete;

    /// <summary>Whether this window belongs to the main menu, where games can be loaded and not saved.</summary>
    [Authored] private bool isMainMenu;

    /// <summary>Asked before a slot that is in use is saved over.</summary>
    [Authored] private Entity? overwriteQuestion;

    /// <summary>Asked before a running game is left for another one.</summary>
    [Authored] private Entity? loadQuestion;
    [Authored] private Entity? deleteQuestion;

    private int saveIndex;
    private bool isBlocked;
    private Action? onSaved;

    public void Show(int index, string name, Action? onGameSaved, Action? onGameDeleted)
    {
        isBlocked = false;
        onSaved = onGameSaved;
        saveIndex = index;
        Entity.SetActive(true);

        bool isSaved = PlayerSaveManager.HasSave(name);
        bool isManual = index != 0;
        Player? player = Player.Instance;
        bool isFailed = player != null && player.IsGameFailed;
        bool isPlaying = !isMainMenu && player != null && !player.FPPlayer.Dead.Active;
        if (nameField != null)
        {
            nameField.Content = isSaved ? PlayerSaveManager.GetSaveName(name) : name;
            nameField.Entity.SetActive(isManual && !isFailed && isPlaying);
        }

        if (save != null)
        {
            save.Interactable = isManual && ApplicationManager.MaySave;
            save.Entity.SetActive(isPlaying);
            if (isManual && save.Entity.TryGet(out Image? plate))
            {
                plate.Color = isFailed ? inactiveColor : activeColor;
            }
        }

        Bind(save, () => ModalWindow.Ask(isSaved ? overwriteQuestion : null, Save));
        Bind(load, () => ModalWindow.Ask(isPlaying && !isFailed ? loadQuestion : null, Load));
        Bind(cancel, Hide);
        Bind(delete, () => ModalWindow.Ask(deleteQuestion, () =>
        {
            Hide();
            Delete(onGameDeleted);
        }));
        if (load != null)
        {
            load.Interactable = isSaved;
        }

        if (delete != null)
        {
            delete.Interactable = isManual && isSaved;
        }
    }

    /// <summary>Keys or a gamepad have chosen the slot: they go on at what is most likely done with it.</summary>
    public void GoOnByKeys()
    {
        Button? next = save != null && save.Entity.IsActive && save.Reacts ? save : load;
        if (Entity.World.GetSystem<InterfaceSystem>().Focus.IsShown && next != null && next.Reacts)
        {
            next.InheritFocus();
        }
    }

    public void Save()
    {
        if (!Block())
        {
            return;
        }

        string name = nameField == null ? "" : nameField.Content;
        PlayerSaveManager.AddSave(NameKey, name.Length > 0 ? name : NoName);
        ApplicationManager.CreatePreview();
        ApplicationManager.CopyPreviewToAutosaveToSlot(saveIndex);
        Hide();
        ApplicationManager.Instance!.SaveGame(saveIndex, onSaved);
    }

    /// <summary>A slot that can't be played leaves the running game as it is.</summary>
    public void Load()
    {
        if (!Block())
        {
            return;
        }

        try
        {
            ApplicationManager.TakeSlot(saveIndex);
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
            onLoadingFailed.Raise();
            return;
        }

        if (isMainMenu)
        {
            Objects.FindFirst<MainMenuController>()?.OnResumeGameClick(saveIndex);
        }
        else
        {
            Palmtop.Instance.IfExists()?.Close();
            DeadScreen.Instance.IfExists()?.SetActive(false);
            EventManager.Instance.RestartGame();
            Hide();
        }

        onLoadingOkay.Raise();
    }

    public void Delete(Action? onDeleted)
    {
        if (!Block())
        {
            return;
        }

        try
        {
            PlayerSaveManager.DeleteSave(saveIndex);
            ItemDatabase.DeleteSave(saveIndex);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The list shows that it is still there.
            Log.Exception(error, this);
        }

        onDeleted?.Invoke();
    }

    public void Unblock() => isBlocked = false;

    private static void Bind(Button? button, Action action)
    {
        if (button != null)
        {
            button.onClick.RemoveAll();
            button.onClick.Add(action);
        }
    }

    private void Hide() => Entity.SetActive(false);

    /// <summary>False while an action is running or done.</summary>
    private bool Block()
    {
        bool wasFree = !isBlocked;
        isBlocked = true;
        return wasFree;
    }
}
