/*
 * Fills a list with one row per saved game, copied from a template row, and hands each row the
 * actions it may run. Init fixes whether rows load or save and starts the first fetch through the
 * handler. ShowSaves then rebuilds the rows from the answer instead of patching them, and Finish
 * fetches again after a creation, successful or not. The dialogue methods put a yes/no question
 * and then a sign-in before the action they are given. The names shown are kept in createdSaves,
 * which decides whether a typed name needs the overwrite question.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Lists the saved games that the player's services keep, to be loaded, or to be written over, deleted and added to. Who isn't
/// signed in is asked to before anything happens to one.
/// </summary>
public sealed class CloudSaveLoadWindow : Component, ITopWindow, IClosePalmtopHandler
{
    private const float FadeTime = 0.5f;

    [Authored] private RectTransform root = null!;
    [Authored] private GameEvent onInvalidName = new();
    [Authored] private GameEvent onValidName = new();

    /// <summary>Something is being tried. What was said of the last try is over.</summary>
    [Authored] private GameEvent onTrying = new();

    /// <summary>A saved game couldn't be written or played, or they couldn't be listed.</summary>
    [Authored] private GameEvent onFailed = new();

    /// <summary>The row that the others are copied from.</summary>
    [Authored] private CloudSaveLoadItem cloudSaveLoadItem = null!;
    [Authored] private TextInput saveNameInputField = null!;
    [Authored] private Button createSaveButton = null!;
    [Authored] private Button closeCreateSaveButton = null!;
    [Authored] private Button openCreateSavePanelButton = null!;
    [Authored] private Button closeButton = null!;
    [Authored] private CanvasGroup createSaveCanvasGroup = null!;
    [Authored] private CanvasGroup progressWindowCanvasGroup = null!;
    [Authored] private BivariantWindow saveBivariantWindow = null!;
    [Authored] private BivariantWindow deleteSaveBivariantWindow = null!;
    [Authored] private BivariantWindow loadBivariantWindow = null!;

    private readonly PelSaveDataHandler handler = new();
    /// <summary>
    /// Names of the rows now shown. A failed fetch leaves both the names and the rows as they were.
    /// </summary>
    private readonly HashSet<string> createdSaves = new();
    private readonly List<Entity> listItems = new();
    private bool isLoadingPanel;
    private string saveName = "";

    public RectTransform Root => root;

    /// <summary>Plain letters, digits, "-" and "_".</summary>
    public static bool IsProperName(string? name)
    {
        // "camp_2" passes; "camp 2" fails on the space, and "é" is a letter but lies outside a to
        // z. Null and empty names fail before any letter is looked at.
        return !string.IsNullOrEmpty(name) && name.All(static letter => char.IsDigit(letter) || letter is '-' or '_'
            || (char.IsLetter(letter) && char.ToLowerInvariant(letter) is >= 'a' and <= 'z'));
    }

    /// <summary>
    /// Call it once per window, since a second call would add the same listeners to the buttons
    /// again.
    /// </summary>
    public void Init(bool asLoad)
    {
        // Set before the fetch, because ShowSaves reads it to choose each row's action.
        isLoadingPanel = asLoad;
        UpdateSaves(null);
        openCreateSavePanelButton.onClick.Add(() => SetCreateSavePanelState(true));
        createSaveButton.onClick.Add(OnCreateSaveButton);
        closeCreateSaveButton.onClick.Add(() => SetCreateSavePanelState(false));
        saveNameInputField.onChanged.Add(OnSaveNameChanged);
        closeButton.onClick.Add(OnClose);
        openCreateSavePanelButton.Entity.SetActive(!asLoad);
        // The template stays hidden, so ShowSaves has to switch on each copy it makes.
        cloudSaveLoadItem.Entity.SetActive(false);
        closeButton.InheritFocus();
    }

    public void UpdateSaves(Action? onComplete)
    {
        Log.Info("Updating saves");
        handler.GetSaves(saves =>
        {
            // The answer can come after the window was closed. Nothing is shown then, and
            // onComplete is dropped as well.
            if (this == null)
            {
                return;
            }

            if (saves is null)
            {
                onFailed.Raise();
            }
            else
            {
                ShowSaves(saves);
            }

            // Runs after a failed fetch too, so that Finish gets its progress window hidden either
            // way.
            onComplete?.Invoke();
        });
    }

    public void OnSaveNameChanged(string newName)
    {
        saveName = newName;
        (IsProperName(newName) ? onValidName : onInvalidName).Raise();
    }

    public void SetCreateSavePanelState(bool state)
    {
        createSaveCanvasGroup.Entity.SetActive(true);
        Fade(createSaveCanvasGroup, state);
        saveNameInputField.Content = "";
        // Called directly so that saveName is emptied and the name counts as invalid, whether or
        // not setting the field's content notifies its listeners.
        OnSaveNameChanged("");
        (state ? closeCreateSaveButton : openCreateSavePanelButton).InheritFocus();
    }

    public void OnCreateSaveButton()
    {
        // Copied because the question is answered later, when saveName may hold something else.
        string name = saveName;
        // A listed name goes to the overwrite question even if it isn't a proper one. A new name
        // has to be proper, or the press does nothing.
        if (createdSaves.Contains(name))
        {
            ShowSaveGameDialogue(() => CreateSave(name));
        }
        else if (IsProperName(name))
        {
            CreateSave(name);
        }
    }

    public void ShowProgressWindow()
    {
        onTrying.Raise();
        Fade(progressWindowCanvasGroup, true);
    }

    public void HideProgressWindow() => Fade(progressWindowCanvasGroup, false);

    public void ShowSaveGameDialogue(Action onYes) => Ask(saveBivariantWindow, onYes);

    public void ShowLoadSaveDialogue(Action onYes) => Ask(loadBivariantWindow, onYes);

    public void ShowDeleteSaveDialogue(Action onYes) => Ask(deleteSaveBivariantWindow, onYes);

    public void OnClose() => Objects.Destroy(Entity);

    public void GoBack() => OnClose();

    /// <summary>Something was done to a saved game: tells a failure, and shows what there is now.</summary>
    internal void Finish(bool wentThrough)
    {
        if (this == null)
        {
            return;
        }

        if (!wentThrough)
        {
            onFailed.Raise();
        }

        // The list is fetched again after failures too, and the progress window stays until that
        // answer is in.
        UpdateSaves(HideProgressWindow);
    }

    protected override void OnEnabled() => WindowStack.Add(this);

    protected override void OnDisabled() => WindowStack.Remove(this);

    private static void Ask(BivariantWindow question, Action onYes)
    {
        question.Show(isYes =>
        {
            question.Hide();
            if (isYes)
            {
                // Without a local user nothing follows the yes. The sign-in may take a while and
                // answer elsewhere, so the action waits for the main thread and is dropped if the
                // question has been destroyed meanwhile.
                GameServices.Current.LocalUser?.SignIn(isSignedIn => MainThreadExecutor.ExecuteOnMainThread(() =>
                {
                    if (isSignedIn && question != null)
                    {
                        onYes();
                    }
                }));
            }
        });
    }

    private static void Fade(CanvasGroup group, bool isShown)
    {
        // Ends a fade still under way, so that two of them don't pull at the same alpha.
        Tweens.Complete(group);
        Tweens.Change(group, () => group.Alpha, value => group.Alpha = value, isShown ? 1f : 0f, FadeTime).OnRealTime();
        // Switches at once and not after the fade: a panel on its way out already lets presses
        // through.
        group.BlocksPointer = isShown;
    }

    private void CreateSave(string name)
    {
        Log.Info("Creating save game with name " + name);
        // Has to come before the handler is asked, since the refresh after Finish hides it again.
        ShowProgressWindow();
        handler.CreateSave(name, Finish);
        SetCreateSavePanelState(false);
    }

    private void ShowSaves(List<SaveDataHandler.SaveData> saves)
    {
        foreach (Entity row in listItems)
        {
            row.SetActive(false);
            Objects.Destroy(row);
        }

        listItems.Clear();
        createdSaves.Clear();
        foreach (SaveDataHandler.SaveData save in saves)
        {
            // When a name comes twice, the first entry gets the row and the later one is skipped.
            if (!createdSaves.Add(save.Name))
            {
                continue;
            }

            Entity row = cloudSaveLoadItem.Entity.Copy(cloudSaveLoadItem.Entity.Parent);
            row.SetActive(true);
            // The row is added to listItems only afterwards, so the count is its zero-based
            // position: 0 for the first, and no gaps for skipped duplicates.
            row.Get<CloudSaveLoadItem>()!.Init(
                listItems.Count, save.Name, save.ModificationTime, save.OnDelete, isLoadingPanel ? save.OnLoad : save.OnSave,
                isLoadingPanel);
            listItems.Add(row);
        }

        // What was marked has gone with the former rows, and new ones don't take presses yet.
        Focus focus = Entity.World.GetSystem<InterfaceSystem>().Focus;
        if (focus.IsShown && focus.Current == null)
        {
            (isLoadingPanel ? closeButton : openCreateSavePanelButton).InheritFocus();
        }
    }
}
