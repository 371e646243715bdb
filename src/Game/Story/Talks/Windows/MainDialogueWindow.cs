using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>
/// The window of a talk: what was said, the answers that the player has, and a way to trade. The game stands still while it is
/// shown.
/// </summary>
public sealed class MainDialogueWindow : MessageWindow
{
    [Authored] private GameEvent onDialogueFinished = new();

    /// <summary>Copied for each answer: a button with a text.</summary>
    [Authored] private Button variantTemplate = null!;
    [Authored] private RectTransform variantPanel = null!;
    [Authored] private Entity bottomButtons = null!;
    [Authored] private Button tradeButton = null!;

    /// <summary>Shares the height between what was said and the answers.</summary>
    [Authored] private VerticalLayout layout = null!;

    /// <summary>Who is spoken to.</summary>
    [Authored] private Text speaker = null!;

    /// <summary>What he is.</summary>
    [Authored] private Text speakerDetail = null!;

    /// <summary>What others have said since the player's last answer.</summary>
    private readonly List<(DialogueTextStatement? Author, DialogueTextStatement Statement)> lastWords = new();

    /// <summary>What the player was given since his last answer.</summary>
    private readonly List<string> lastGifts = new();

    /// <summary>Of the real time until which the last words take to say.</summary>
    private double spokenUntil;

    /// <summary>The time scale from before the talk.</summary>
    private float timeScale = 1f;

    /// <summary>Somebody else than the player has just said something, and is still at it.</summary>
    public bool IsBeingSpoken => IsVisible && Time.RealNow < spokenUntil;

    public Button TradeButton => tradeButton;

    /// <summary>The talk is over.</summary>
    public GameEvent OnDialogueFinished => onDialogueFinished;

    public override bool IsVisible
    {
        get => base.IsVisible;
        set
        {
            if (value == IsVisible)
            {
                return;
            }

            if (value)
            {
                timeScale = Time.Scale;
                Time.Scale = 0f;
            }
            else
            {
                Time.Scale = timeScale;
            }

            base.IsVisible = value;
        }
    }

    public void SetBottomButtonsState(bool isShown) => bottomButtons.SetActive(isShown);

    public void SetSpeaker(string name, string detail)
    {
        speaker.Content = name;
        speakerDetail.Content = detail;
    }

    [ShowVariantMethod]
    public Action<bool> ShowTextVariant(DialogueTextStatement statement, Action? onSelected)
    {
        return AddVariant(null, statement, onSelected);
    }

    [ShowVariantMethod]
    public Action<bool> ShowTextVariant(DialogueTextStatement author, DialogueTextStatement statement, Action? onSelected)
    {
        return AddVariant(author, statement, onSelected);
    }

    /// <summary>Moves the last lines of the talk to the messages, where they stand for a while.</summary>
    public override void LeaveLastWords()
    {
        MessageWindow? messages = DialogueWindowsManager.Instance.IfExists()?.GetDialogueWindow<MessageWindow>();
        if (messages != null && lastWords.Count + lastGifts.Count > 0)
        {
            messages.IsVisible = true;
            messages.ShowLastWords(() =>
            {
                lastGifts.ForEach(messages.ShowGift);
                lastWords.ForEach(words => messages.ShowTextStatement(words.Author, words.Statement));
            });
        }
    }

    public override void ShowGift(string gift)
    {
        lastGifts.Add(gift);
        base.ShowGift(gift);
    }

    public override void Clear()
    {
        lastWords.Clear();
        lastGifts.Clear();
        base.Clear();
        Empty(variantPanel);
    }

    public override void OnDialogueFinish()
    {
        base.OnDialogueFinish();
        onDialogueFinished.Raise();
    }

    /// <summary>
    /// Enter and the lower gamepad button also give the answer that is marked below the mouse. One marked by keys is the focus's
    /// affair.
    /// </summary>
    protected override void OnFrame()
    {
        InputState input = Entity.World.Input;
        if (IsVisible && (input.WentDown(Key.Return) || input.WentDown(Key.PadEnter) || input.WentDown(Key.GamepadSouth)))
        {
            variantPanel.Entity.GetAllInChildren<Button>().Find(static answer => answer.IsMarkedByPointer && answer.IsInReach)
                .IfExists()?.Click();
        }
    }

    protected override void Show(DialogueTextStatement? author, DialogueTextStatement statement, bool isPlayer)
    {
        const double SecondsInLetter = 0.055;
        base.Show(author, statement, isPlayer);
        if (isPlayer)
        {
            lastWords.Clear();
            lastGifts.Clear();
        }
        else
        {
            lastWords.Add((author, statement));
            int letters = statement.Localized?.Length ?? 0;
            spokenUntil = Math.Max(spokenUntil, Time.RealNow) + (letters * SecondsInLetter);
        }
    }

    protected override void ScrollDown(ScrollView view)
    {
        layout.Apply();
        base.ScrollDown(view);
    }

    /// <summary>What is returned closes the answer, and writes it into the talk if it was chosen.</summary>
    private Action<bool> AddVariant(DialogueTextStatement? author, DialogueTextStatement statement, Action? onSelected)
    {
        variantPanel.Entity.GetAllInChildren<Button>().FindAll(static former => !former.Interactable)
            .ForEach(static former => Objects.DestroyNow(former.Entity));
        Button variant = variantTemplate.Entity.Copy(variantPanel.Entity).Get<Button>()!;
        variant.Entity.SetActive(true);
        variant.Entity.GetInChildren<Text>()!.Content = statement.Localized ?? "";
        if (onSelected is not null)
        {
            variant.onClick.Add(onSelected);
        }

        ScrollDown();
        return wasSelected =>
        {
            // It stands until the next ones come, some frames later: without it, all that was said would jump down and up again.
            if (variant != null)
            {
                variant.Interactable = false;
            }

            if (wasSelected)
            {
                Show(author, statement, isPlayer: true);
            }
        };
    }
}
