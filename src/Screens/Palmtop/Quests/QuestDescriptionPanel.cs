/*
 * Turns a quest's name and description into coloured text and shows both through a canvas group.
 * Render copies plain characters and hands each bracketed part to RenderPart, which looks up the
 * facts through Find and wraps the result through Paint. The helpers report a malformed part or an
 * unknown fact as a FormatException, which Render catches, so Show still completes with the text
 * up to that point. OnCreated fetches the group and must have run before Show, Hide or IsVisible
 * is used.
 */
using System;
using System.Globalization;
using System.Text;
using Emberwold.Engine;
using Emberwold.QuestSystem;

namespace Emberwold;

/// <summary>
/// What one quest is about. Lines of its checklist stand in brackets that begin with their state, which gives them their colour
/// or hides them; other facts are shown as their value: "[%Hunt|wolves%Wolves: %Hunt|killed% of 4]".
/// </summary>
public sealed class QuestDescriptionPanel : Component
{
    private static readonly Color s_unknownState = new(1f, 0.92f, 0.016f);

    [Authored] private Color completeColor = Color.Green;
    [Authored] private Color notCompleteColor = new(0.5f, 0.5f, 0.5f);
    [Authored] private Color failedColor = Color.Red;
    [Authored] private Text questName = null!;
    [Authored] private Text questDescription = null!;
    [Authored] private GameEvent onShow = new();
    [Authored] private GameEvent onHide = new();

    private CanvasGroup group = null!;

    public bool IsVisible => group.Interactable;

    public GameEvent OnShow => onShow;

    public GameEvent OnHide => onHide;

    public void Show(string name, string description)
    {
        group.Show(true);
        questName.Content = Render(name);
        questDescription.Content = Render(description);
        onShow.Raise();
    }

    public void Hide()
    {
        group.Show(false);
        onHide.Raise();
    }

    /// <summary>What can't be read is an error, and ends the text.</summary>
    public string Render(string text)
    {
        var rendered = new StringBuilder();
        int place = 0;
        while (place < text.Length)
        {
            if (text[place] != '[')
            {
                rendered.Append(text[place++]);
                continue;
            }

            try
            {
                int end = text.IndexOf(']', place);
                // The first ']' closes the part, so brackets can't be nested. A missing one throws
                // inside the try and is logged like other malformed parts.
                string part = end < 0 ? throw new FormatException("A part has no end") : text[(place + 1)..end];
                rendered.Append(RenderPart(part));
                place = end + 1;
            }
            catch (FormatException error)
            {
                Log.Error("Error parsing reference: " + error.Message, this);
                // The position still points at the bad bracket, because it moves on only after a
                // part succeeds. Going on with the loop would read the same bracket forever.
                break;
            }
        }

        return rendered.ToString();
    }

    protected override void OnCreated()
    {
        group = Entity.Get<CanvasGroup>()!;
        group.Show(false);
    }

    /// <summary>Another page closes it.</summary>
    protected override void OnStarted()
    {
        // Inactive buttons are included, so those on pages that are closed at this moment close
        // the description too.
        foreach (OpenPageButton button in Transform.Root.Entity.GetAllInChildren<OpenPageButton>(includeInactive: true))
        {
            button.Entity.Get<Button>()!.onClick.Add(Leave);
        }
    }

    /// <summary>Whatever stands between two signs of percent names a fact, of which the first is the state.</summary>
    private string RenderPart(string part)
    {
        // Splitting puts plain text at even places and names at odd ones, so paired signs give an
        // odd count. "%Hunt|wolves%Wolves: %Hunt|killed% of 4" gives five pieces: "",
        // "Hunt|wolves", "Wolves: ", "Hunt|killed" and " of 4". With killed at 2 they join to
        // "Wolves: 2 of 4".
        string[] pieces = part.Split('%');
        if (pieces.Length % 2 == 0)
        {
            throw new FormatException("A name has no end");
        }

        QuestPartState? state = null;
        for (int i = 1; i < pieces.Length; i += 2)
        {
            WorldMachineDatabaseVariable fact = Find(pieces[i]);
            if (state is null)
            {
                state = (fact as QuestPartStateVariable)?.State
                    ?? throw new FormatException("First variable in reference should be of type QuestPartStateVariable");
                // The state decides the colour only, so its piece is emptied and adds nothing to
                // the text.
                pieces[i] = "";
                continue;
            }

            // A fact that is neither a number nor a flag adds an empty string and raises no error.
            // A flag reads "True" or "False".
            pieces[i] = fact switch
            {
                IntegerDatabaseVariable number => number.value.ToString(CultureInfo.InvariantCulture),
                BoolDatabaseVariable flag => flag.value.ToString(),
                _ => "",
            };
        }

        // A part without any name has no state and vanishes, as a hidden one does. The facts are
        // looked up before this, so an unknown name in a hidden part still ends the text.
        return state is null or QuestPartState.Hidden ? "" : Paint(string.Concat(pieces), state.Value);
    }

    private static WorldMachineDatabaseVariable Find(string name)
    {
        // Exactly two non-empty pieces are accepted: "Hunt|killed" passes, while "Hunt", "|killed"
        // and "a|b|c" throw.
        if (name.Split('|') is not [{ Length: > 0 } database, { Length: > 0 } id])
        {
            throw new FormatException("Error getting reference name and variable name! Can't parse variable!");
        }

        WorldMachineDatabase facts = PlayerQuestsHolder.Instance!.GetDatabase(database).IfExists()
            ?? throw new FormatException("Can't find database with id " + database);
        return facts[id] ?? throw new FormatException($"Error getting variable with id {id} from database {database}");
    }

    private string Paint(string text, QuestPartState state)
    {
        Color color = state switch
        {
            QuestPartState.NotComplete => notCompleteColor,
            QuestPartState.Complete => completeColor,
            QuestPartState.Failed => failedColor,
            _ => s_unknownState,
        };
        return $"<color={color.ToHex()}>{text}</color>";
    }

    private void Leave()
    {
        // Without this check, OnHide would be raised on each page change, even with no description
        // open.
        if (IsVisible)
        {
            Hide();
        }
    }
}
