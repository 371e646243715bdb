/*
 * Keeps what has been typed, cut to a limit, and copies it to a label if there is one. Add and
 * Erase both end in Show, so text and label change together.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What has been typed on a keypad.</summary>
public sealed class MinigameTextField : Component
{
    [Authored] private int maxCharacters = 6;

    /// <summary>Shows a placeholder until something is typed.</summary>
    [Authored] private Text? label;

    private string text = "";

    public string Text => text;

    public int MaxCharacters
    {
        get => maxCharacters;
        set => maxCharacters = value;
    }

    public void Add(string s)
    {
        text += s;
        // With a limit of 4, "1234" and then "5" gives "1234" again: the first characters stay.
        Show(text.Length > maxCharacters ? text[..maxCharacters] : text);
    }

    public void Erase()
    {
        if (text.Length > 0)
        {
            Show(text[..^1]);
        }
    }

    private void Show(string changed)
    {
        text = changed;
        if (label != null)
        {
            label.Content = changed;
        }
    }
}
