using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>
/// A column of what was said, the newest below, with the name of whoever spoke over it. Lines are copies of a template, so how
/// they look is content; only colours and sizes differ between names and words.
/// </summary>
public class MessageWindow : DialogueWindow, IOnFinishDialogueHandler
{
    private const string Line = "Statement";
    private const string Farewell = "Last words";

    [Authored] private GameEvent onShow = new();
    [Authored] private GameEvent onHide = new();
    [Authored] private Color playerColor = new(1f, 0.92f, 0.016f);
    [Authored] private Color otherColor = new(0f, 1f, 1f);
    [Authored] private Color playerTextColor = Color.White;
    [Authored] private Color otherTextColor = new(0f, 0f, 1f);
    [Authored] private float authorFontSize = 20f;
    [Authored] private float fontSize = 14f;

    /// <summary>Between what one says and the next one's name.</summary>
    [Authored] private float spacing = 10f;
    [Authored] private Text statementTemplate = null!;

    /// <summary>Its parts tagged "Text" and "Image" take what is shown.</summary>
    [Authored] private Entity? imageAndTextTemplate;
    [Authored] private RectTransform contentPanel = null!;

    /// <summary>Only where the window keeps more than there is room for.</summary>
    [Authored] private ScrollView? contentRect;

    private CanvasGroup group = null!;
    private string lineName = Line;

    /// <summary>There is a new line to read.</summary>
    public event Action? OnLine;

    public override GameEvent OnShow => onShow;

    public override GameEvent OnHide => onHide;

    public override bool IsVisible
    {
        get => group.Interactable;
        set
        {
            if (value != IsVisible)
            {
                SetState(value);
                (value ? onShow : onHide).Raise();
            }
        }
    }

    [ShowStatementMethod]
    public void ShowTextStatement(DialogueTextStatement statement) => Show(null, statement, isPlayer: false);

    [ShowStatementMethod]
    public void ShowTextStatement(DialogueTextStatement? author, DialogueTextStatement statement)
    {
        Show(author, statement, isPlayer: false);
    }

    [ShowStatementMethod]
    public void ShowImageAndTextStatement(ImageAndTextDialogueStatement statement)
    {
        if (imageAndTextTemplate == null)
        {
            Log.Error("No template for statements with pictures", this);
            return;
        }

        Entity line = imageAndTextTemplate.Copy(contentPanel.Entity);
        line.SetActive(true);
        foreach (Graphic part in line.GetAllInChildren<Graphic>(includeInactive: true))
        {
            if (part.Entity.Tag == "Text")
            {
                ((Text)part).Content = statement.Localized ?? "";
            }
            else if (part.Entity.Tag == "Image")
            {
                ((Image)part).Sprite = statement.Sprite;
            }
        }

        EndLines();
    }

    /// <summary>The picture says who speaks.</summary>
    [ShowStatementMethod]
    public void ShowImageAndTextStatement(DialogueTextStatement author, ImageAndTextDialogueStatement statement)
    {
        ShowImageAndTextStatement(statement);
    }

    /// <summary>News of an errand: its name, what is to be done now, and below that what there is to say about it.</summary>
    public void ShowNotice(string errand, List<string> tasks, DialogueTextStatement message)
    {
        CreateLine(errand, otherColor, authorFontSize);
        tasks.ForEach(task => CreateLine(task, otherTextColor, fontSize));
        CreateLine(message.Localized ?? "", otherTextColor, tasks.Count > 0 ? authorFontSize : fontSize);
        EndLines();
    }

    /// <summary>What the player has just been given.</summary>
    public virtual void ShowGift(string gift)
    {
        CreateLine(gift, playerColor, authorFontSize);
        EndLines();
    }

    /// <summary>The last lines of a talk take the place of those of the talk before.</summary>
    public void ShowLastWords(Action show)
    {
        for (int i = contentPanel.ChildCount - 1; i >= 0; i--)
        {
            if (contentPanel.GetChild(i).Entity is { Name: Farewell } former)
            {
                Objects.DestroyNow(former);
            }
        }

        lineName = Farewell;
        show();
        lineName = Line;
    }

    public override void Clear() => Empty(contentPanel);

    public virtual void OnDialogueFinish() => Clear();

    protected static void Empty(RectTransform panel)
    {
        for (int i = panel.ChildCount - 1; i >= 0; i--)
        {
            Objects.DestroyNow(panel.GetChild(i).Entity);
        }
    }

    protected void ScrollDown()
    {
        if (contentRect != null)
        {
            ScrollDown(contentRect);
        }
    }

    protected virtual void ScrollDown(ScrollView view) => view.VerticalPosition = 0f;

    protected virtual void Show(DialogueTextStatement? author, DialogueTextStatement statement, bool isPlayer)
    {
        if (author != null && !string.IsNullOrEmpty(author.Localized))
        {
            CreateStatement(author, isPlayer ? playerColor : otherColor, authorFontSize);
        }

        CreateStatement(statement, isPlayer ? playerTextColor : otherTextColor, fontSize);
        EndLines();
    }

    protected virtual void CreateStatement(DialogueTextStatement statement, Color color, float fontSize)
    {
        CreateLine(statement.Localized ?? "", color, fontSize);
    }

    private void CreateLine(string text, Color color, float fontSize)
    {
        Text line = statementTemplate.Entity.Copy(contentPanel.Entity).Get<Text>()!;
        line.Entity.Name = lineName;
        line.Entity.SetActive(true);
        line.Content = text;
        line.Color = color;
        line.FontSize = fontSize;
    }

    /// <summary>Drops old messages, or a quick row of them would cover the game.</summary>
    private void DropOldNews()
    {
        const int Most = 4;
        for (int i = contentPanel.ChildCount - 1, news = 0; i >= 0; i--)
        {
            news += contentPanel.GetChild(i).Entity.Get<DialogueStatementSizeProvider>() == null ? 0 : 1;
            if (news > Most)
            {
                Objects.DestroyNow(contentPanel.GetChild(i).Entity);
            }
        }
    }

    private void EndLines()
    {
        CreateSpace(spacing);
        if (contentRect == null)
        {
            DropOldNews();
        }

        ScrollDown();
        OnLine?.Invoke();
    }

    protected virtual void CreateSpace(float size)
    {
        new Entity(lineName, contentPanel.Entity).Add<DialogueStatementSizeProvider>().height = size;
    }

    protected override void OnCreated()
    {
        group = Entity.Get<CanvasGroup>()!;
        SetState(false);
    }

    private void SetState(bool isShown)
    {
        group.Show(isShown);
        Disabler.SetState(Entity, isShown);
    }
}
