using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// Lists all save slots, the autosave first. A click on one opens <see cref="SaveDialogue"/> for it. The rows exist only while
/// the window is open.
/// </summary>
public sealed class SaveLoadWindow : Component, ITopWindow
{
    [Authored] private int saveSlotsCount = 100;

    /// <summary>What the rows of the player's own slots are copied from.</summary>
    [Authored] private Button? saveButtonPrototype;
    [Authored] private SaveDialogue? dialogue;
    [Authored] private Color activeColor = new(0f, 1f, 0f);
    [Authored] private Color selectedColor = new(0f, 1f, 0f);
    [Authored] private Color unactiveColor = new(1f, 0f, 0f);

    /// <summary>All rows in the order of the slots; content places the first ones.</summary>
    [Authored] private List<Button> saveButtons = new();
    [Authored] private LocalizedStringBundle autosave = new();
    [Authored] private LocalizedStringBundle save = new();

    /// <summary>What players call a level, by the name of its scene.</summary>
    [Authored] private Dictionary<string, LocalizedStringBundle> places = new();

    /// <summary>Lists that begin at their top whenever the window opens.</summary>
    [Authored] private List<Transform> resetableTransforms = new();

    /// <summary>The window's own way out. Where it is part of something else, the button isn't there.</summary>
    [Authored] private Button? back;

    private readonly List<Button> createdButtons = new();
    private readonly Dictionary<Button, int> slots = new();
    private Routine? description;

    /// <summary>The one that was opened last, or −1.</summary>
    private int openSlot;

    public void OnPayerDie(Player player) => UpdateItems();

    /// <summary>Makes all rows anew.</summary>
    public void UpdateItems()
    {
        RemoveClones();
        if (!IsLive || saveButtonPrototype == null)
        {
            return;
        }

        for (int i = 0; i < saveSlotsCount; i++)
        {
            Entity copy = saveButtonPrototype.Entity.Copy(saveButtonPrototype.Entity.Parent);
            copy.SetActive(true);
            Button button = copy.Get<Button>()!;
            createdButtons.Add(button);
            saveButtons.Add(button);
        }

        for (int slot = 0; slot < saveButtons.Count; slot++)
        {
            Button button = saveButtons[slot];
            if (slots.TryAdd(button, slot))
            {
                button.onClick.Add(() =>
                {
                    Open(button);
                    dialogue.IfExists()?.GoOnByKeys();
                });
            }

            SetLabel(button, GetWord(slot));
            if (button.Entity.TryGet(out Toggle? mark))
            {
                mark.IsOn = false;
            }

            Paint(button, HasSave(slot) ? activeColor : unactiveColor);
        }

        // Long games take a while to read, the first time. The newest come first.
        IEnumerable<int> newestFirst = Enumerable.Range(0, saveButtons.Count).OrderByDescending(GetTime);
        description = StartRoutine(Gradually.ForEach(newestFirst, slot => SetLabel(saveButtons[slot], Describe(slot))));

        // What was marked has gone with the former rows, or with what could be done with one.
        Focus focus = Entity.World.GetSystem<InterfaceSystem>().Focus;
        if (openSlot >= 0 && focus.IsShown && focus.Current == null)
        {
            GoOnAt(saveButtons[openSlot]);
        }
    }

    public void UpdateSelection(Button selectedButton)
    {
        for (int slot = 0; slot < saveButtons.Count; slot++)
        {
            bool isSelected = saveButtons[slot] == selectedButton;
            if (saveButtons[slot].Entity.TryGet(out Toggle? mark))
            {
                mark.IsOn = isSelected;
            }

            Paint(saveButtons[slot], isSelected ? selectedColor : HasSave(slot) ? activeColor : unactiveColor);
        }
    }

    /// <summary>Chooses the game that was saved last, as a click on its row would. Keys and gamepad go on there.</summary>
    public void ChooseNewest()
    {
        Button? newest = null;
        DateTime latest = DateTime.MinValue;
        for (int slot = 0; slot < saveButtons.Count; slot++)
        {
            DateTime saved = GetTime(slot);
            if (saved > latest)
            {
                (newest, latest) = (saveButtons[slot], saved);
            }
        }

        if (newest != null)
        {
            Open(newest);
            GoOnAt(newest);
        }
    }

    public void GoBack() => back.IfExists()?.Click();

    protected override void OnCreated()
    {
        saveButtonPrototype.IfExists()?.Entity.SetActive(false);
        EventManager.Instance.OnGameSaved += UpdateItems;
        EventManager.Instance.OnPlayerDie += OnPayerDie;
    }

    protected override void OnEnabled()
    {
        WindowStack.Set(this, back != null && back.Entity.IsActive);
        openSlot = -1;
        UpdateItems();
        foreach (Transform list in resetableTransforms)
        {
            if (list.IfExists() is RectTransform rectangle)
            {
                rectangle.AnchoredPosition = rectangle.AnchoredPosition with { Y = 0f };
            }
        }
    }

    protected override void OnDisabled()
    {
        WindowStack.Remove(this);
        RemoveClones();
    }

    protected override void OnRemoved()
    {
        EventManager.Instance.OnGameSaved -= UpdateItems;
        EventManager.Instance.OnPlayerDie -= OnPayerDie;
    }

    private static bool HasSave(int slot) => PlayerSaveManager.HasSave(ApplicationManager.GetSaveName(slot));

    private static DateTime GetTime(int slot)
    {
        return HasSave(slot) ? PlayerSaveManager.GetSaveDateTime(ApplicationManager.GetSaveName(slot)) : DateTime.MinValue;
    }

    private static void SetLabel(Button button, string text)
    {
        if (button.Entity.GetInChildren<Text>(includeInactive: true) is { } label)
        {
            label.Content = text;
        }
    }

    private static void Paint(Button button, Color color)
    {
        if (button.Entity.TryGet(out Image? plate))
        {
            plate.Color = color;
        }
    }

    private static void GoOnAt(Button row)
    {
        row.Entity.GetInParents<VerticalLayout>().IfExists()?.Apply();
        row.Entity.GetInParents<ScrollView>().IfExists()?.Reveal((RectTransform)row.Transform);
        row.InheritFocus();
    }

    private void Open(Button button)
    {
        int slot = openSlot = slots[button];
        dialogue.IfExists()?.Show(slot, ApplicationManager.GetSaveName(slot), UpdateItems, UpdateItems);
        UpdateSelection(button);
    }

    private void RemoveClones()
    {
        StopRoutine(description);
        foreach (Button button in createdButtons)
        {
            saveButtons.Remove(button);
            slots.Remove(button);
            button.Entity.SetActive(false);
            Objects.Destroy(button.Entity);
        }

        createdButtons.Clear();
    }

    private string GetWord(int slot)
    {
        return slot == 0 ? autosave : string.Create(CultureInfo.InvariantCulture, $"{(string)save} {slot}");
    }

    /// <summary>
    /// When, under which name and where the game was saved. A game that has no name yet is called after its slot, and so is the
    /// autosave, which would bear the name of the last save otherwise.
    /// </summary>
    private string Describe(int slot)
    {
        string word = GetWord(slot);
        string file = ApplicationManager.GetSaveName(slot);
        try
        {
            return PlayerSaveManager.HasSave(file) ? Describe(slot, file, word) : word;
        }
        catch (Exception error)
        {
            // One damaged file doesn't keep the other saves from being listed.
            Log.Exception(error, file);
            return word;
        }
    }

    private string Describe(int slot, string file, string word)
    {
        string name = PlayerSaveManager.GetSaveName(file);
        string time = PlayerSaveManager.GetSaveDateTime(file).ToString("g", CultureInfo.CurrentCulture);
        string location = PlayerSaveManager.GetSaveLocation(file);
        string place = places.TryGetValue(location, out LocalizedStringBundle? known) ? known : location;
        return $"{time}\n'{(slot > 0 && name.Length > 0 ? name : word)}' {place}";
    }
}
