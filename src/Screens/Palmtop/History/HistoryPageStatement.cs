using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold;

/// <summary>A line of the <see cref="HistoryPage"/>. Lines appear one after the other, as they were said.</summary>
public sealed class HistoryPageStatement : Component
{
    private const float FadeTime = 0.25f;
    private const float Pause = 0.125f;

    /// <summary>About as many as the window holds: the rest appears with the last of them.</summary>
    private const float MostInTurn = 10f;

    [Authored] private Text text = null!;

    /// <summary>Hidden where there is no picture.</summary>
    [Authored] private Image image = null!;

    /// <summary>Stands beside what matters.</summary>
    [Authored] private Graphic importantMark = null!;
    [Authored] private Color importantMessageColor = new(1f, 0.5f, 1f);

    /// <param name="delay">How many lines come before it.</param>
    public void SetText(StatementType type, string author, string statement, Sprite? sprite, Color authorColor, float delay)
    {
        bool isImportant = type == StatementType.ImportantDialogue;
        string words = isImportant ? $"<b>{statement}</b>" : statement;
        text.Content = sprite != null || author.Length == 0 ? words : $"<color={authorColor.ToHex()}>{author}:</color> {words}";
        text.Color = (isImportant ? importantMessageColor : text.Color).WithAlpha(0f);
        importantMark.Entity.SetActive(isImportant);
        image.Sprite = sprite;
        image.Entity.SetActive(sprite != null);
        Tweens.Kill(text);
        Tweens.Change(text, () => text.Color.A, alpha => text.Color = text.Color.WithAlpha(alpha), 1f, FadeTime)
            .After(float.Min(delay, MostInTurn) * Pause).OnRealTime();
    }
}
