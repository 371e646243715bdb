using Emberwold.Engine;

namespace Emberwold;

/// <summary>What has been typed on a keypad.</summary>
public sealed class MinigameTextField : Component
{
    [Authored] private int maxCharacters = 6;

    /// <summary>Shows a placeholder until something is typed.</summary>
    [Authored] private Text? label;

    private string text = "";
    private bool initialState = true;

    public string Text => text;

    /// <summary>Nothing has been typed yet.</summary>
    public bool IsUntouched => initialState;

    public void Add(string s)
    {
        initialState = false;
        text += s;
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
