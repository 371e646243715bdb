/*
 * Fills one row of the cloud save window and turns its clicks into loading, saving or deleting.
 * Init sets up the row, and its buttons hand Load, Save or Delete to a dialogue of the window.
 * These three call Begin, start the action given to Init and pass its outcome to the window.
 */
using System;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A row of the <see cref="CloudSaveLoadWindow"/>. Rows appear one after the other, and only then take clicks.</summary>
public sealed class CloudSaveLoadItem : Component
{
    private const float AppearTime = 0.25f;
    private const float TimeBetween = 0.15f;
    private const float ShakeTime = 0.5f;

    [Authored] private Text buttonText = null!;
    [Authored] private Button loadButton = null!;
    [Authored] private Button deleteButton = null!;
    [Authored] private CanvasGroup group = null!;

    private CloudSaveLoadWindow window = null!;

    /// <summary>The saved game of this row is being deleted.</summary>
    private bool isRemoved;

    /// <summary>
    /// The row must already lie below its window, which is looked up among the parents. Call this
    /// once for a row, since each call adds listeners to the buttons.
    /// </summary>
    public void Init(
        int index, string name, DateTime modificationTime, SaveDataHandler.SaveDataAction onDelete,
        SaveDataHandler.SaveDataAction onAction, bool isLoading)
    {
        group.Alpha = 0f;
        group.BlocksPointer = false;
        // Rows start 0.15 s apart and fade in for 0.25 s: the row with index 2 starts at 0.3 s and
        // takes clicks from 0.55 s on.
        Tweens.Change(group, () => group.Alpha, value => group.Alpha = value, 1f, AppearTime).OnRealTime()
            .After(index * TimeBetween)
            .Then(() => group.BlocksPointer = true);
        buttonText.Content = $"{modificationTime.ToLocalTime().ToString("g", CultureInfo.CurrentCulture)}\n{name}";
        window = Entity.GetInParents<CloudSaveLoadWindow>()!;
        loadButton.onClick.Add(() =>
        {
            if (isRemoved)
            {
                return;
            }

            if (isLoading)
            {
                window.ShowLoadSaveDialogue(() => Load(onAction));
            }
            else
            {
                window.ShowSaveGameDialogue(() => Save(onAction));
            }
        });
        deleteButton.onClick.Add(() => window.ShowDeleteSaveDialogue(() => Delete(onDelete)));
        deleteButton.Entity.SetActive(!isLoading);
    }

    private void Load(SaveDataHandler.SaveDataAction load)
    {
        Begin();
        load(wentThrough =>
        {
            // A load that succeeds replaces the level, and this window with it.
            if (!wentThrough)
            {
                window.Finish(false);
            }
        });
    }

    private void Save(SaveDataHandler.SaveDataAction save)
    {
        Begin();
        save(window.Finish);
    }

    private void Delete(SaveDataHandler.SaveDataAction delete)
    {
        // The mark lets only one deletion start, however often it is confirmed, and makes the load
        // button do nothing from then on.
        if (!isRemoved)
        {
            isRemoved = true;
            Begin();
            delete(window.Finish);
        }
    }

    private void Begin()
    {
        const float Strength = 0.02f;
        // Callers run this before the action, so that even an answer that comes at once finds the
        // progress window already shown.
        window.ShowProgressWindow();
        Tweens.ShakeScale(Transform, ShakeTime, Strength).OnRealTime();
    }
}
