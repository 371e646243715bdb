using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A skill in the list of them, with a mark for each level.</summary>
public sealed class StatButton : Component
{
    [Authored] private Text text = null!;
    [Authored] private Text level = null!;
    [Authored] private Image image = null!;

    /// <summary>One for each level, copied from the first.</summary>
    [Authored] private Image mark = null!;
    [Authored] private Color learned;
    [Authored] private Color unlearned;

    private readonly List<Image> marks = new();
    private Stat stat = null!;

    public void Init(Stat stat)
    {
        this.stat = stat;
        image.Sprite = stat.Image;
        marks.Add(mark);
        for (int i = 1; i < stat.MaxLevel; i++)
        {
            marks.Add(mark.Entity.Copy(mark.Transform.Parent!.Entity).Get<Image>()!);
        }

        Entity.Get<Button>()!.onClick.Add(Show);
        stat.OnLevelChanged += Celebrate;
        Refresh();
    }

    protected override void OnRemoved()
    {
        if (stat != null)
        {
            stat.OnLevelChanged -= Celebrate;
        }
    }

    /// <summary>On the same palmtop: the former one may still be there, closed.</summary>
    private void Show() => Transform.Root.Entity.GetInChildren<StatDescriptionPanel>(includeInactive: true)!.Show(stat, Refresh);

    private void Celebrate(int newLevel)
    {
        Tweens.Complete(text.Transform);
        Tweens.ShakeScale(text.Transform, 0.15f, 0.05f).OnRealTime();
        Refresh();
    }

    private void Refresh()
    {
        text.Content = stat.TitleText;
        level.Content = $"{stat.Level}/{stat.MaxLevel}";
        for (int i = 0; i < marks.Count; i++)
        {
            marks[i].Color = i < stat.Level ? learned : unlearned;
        }
    }
}
