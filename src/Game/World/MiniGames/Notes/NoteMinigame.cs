/*
 * Shows a note one page at a time, with the text taken from the creator's
 * NoteMinigameTextProvider. StartGame fills in title and pages and shows the first; the page
 * methods go through Show, which keeps the number in range. Nothing here calls Decide, so leaving
 * the note raises onCancel.
 */
using System;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.MiniGames;

namespace Emberwold;

/// <summary>Reads a note, page by page. It is only ever left.</summary>
public sealed class NoteMinigame : MiniGameScreen
{
    [Authored] private Button previous = null!;
    [Authored] private Button next = null!;
    [Authored] private Text title = null!;
    [Authored] private Text text = null!;

    private int page;
    private LocalizedStringBundle[] pages = [];

    public override void StartGame(Entity creator)
    {
        NoteMinigameTextProvider? provider = creator.Get<NoteMinigameTextProvider>();
        if (provider == null)
        {
            Log.Error("There are no note text provider on the minigame creator", creator);
            CancelGame();
            return;
        }

        title.Content = provider.Title;
        pages = provider.Pages;
        previous.Entity.SetActive(pages.Length > 1);
        next.Entity.SetActive(pages.Length > 1);
        Show(0);
    }

    public void NextPage() => Show(page + 1);

    public void PreviousPage() => Show(page - 1);

    private void Show(int wanted)
    {
        // Three pages allow 0 to 2. Without pages the inner Max keeps the upper bound at 0, as
        // Clamp throws when it is below the lower one.
        page = Math.Clamp(wanted, 0, Math.Max(0, pages.Length - 1));
        text.Content = page < pages.Length ? pages[page] : "";
        previous.Interactable = page > 0;
        next.Interactable = page < pages.Length - 1;
    }
}
