/*
 * Runs one conversation at a time between this character and the player. OnUse decides whether he
 * refuses, complains, trades or talks, and locks the input before the last two. StartDialogue
 * clones the machine and hooks up window and game events; OnFrame then steps the clone until the
 * window reports its end or BreakOff forces it. OnDialogueFinished undoes what StartDialogue set
 * up. A non-null runtimeDialogue means that a talk is running, and the trading code reads it too,
 * to know whether closing the shop returns to the talk or frees the input.
 */
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.Vantrel;
using Emberwold.WorldMachine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold;

/// <content>
/// His talk with the player. It runs in a copy of its machine as long as the window says that it goes on, and whatever takes the
/// player away breaks it off.
/// </content>
public sealed partial class NPC : IStateMachineOwner, IInputLocker
{
    /// <summary>
    /// Lifts only the check in IsEnemyOf; a mind that is engaging still makes CanInteract false.
    /// </summary>
    [Authored] private bool canTalkWithEnemy;

    /// <summary>Others wait until an alarm is over.</summary>
    [Authored] private bool talksOnAlert;

    /// <summary>Without one he only trades.</summary>
    [Authored] private DialogueStateMachine? dialogue;

    /// <summary>What he has to say when the player's game has failed.</summary>
    [Authored] private DialogueStateMachine? failedGameDialogue;
    [Authored] private GameEvent onInteractionStart = new();
    [Authored] private GameEvent onInteractionFinish = new();

    /// <summary>Why he won't talk now.</summary>
    [Authored] private LocalizedStringBundle cantTalkInAlertedState = new();
    [Authored] private LocalizedStringBundle cantTalkWithWeapon = new();

    private readonly SavedState<DialogueSaveData> savedDialogue;
    private DialogueStateMachine? runtimeDialogue;
    private MainDialogueWindow? window;
    private Speaker? speaker;
    private bool isBrokenOff;
    private Player? m_player;

    public DialogueStateMachine? Dialogue
    {
        get => dialogue.IfExists();
        // Takes effect with the next talk, because a running one steps its own clone.
        set => dialogue = value;
    }

    public StateMachine? StateMachine => dialogue.IfExists();

    public StateMachine? RuntimeStateMachine => runtimeDialogue.IfExists();

    public GameEvent OnStartInteraction => onInteractionStart;

    public GameEvent OnStopInteraction => onInteractionFinish;

    private IMind? Mind => target == null ? null : target.myAIBaseScript.IfExists();

    /// <summary>
    /// Without a mind he counts as neither alarmed nor, in CanInteract, as engaging or asleep, so
    /// those checks let him through.
    /// </summary>
    private bool IsAlarmed => !talksOnAlert && Mind is { IsAlerted: true };

    public bool CanInteract(Player player)
    {
        return ComponentEnabled && Entity.IsActive && !IsEnemyOf(player) && Mind is not { IsEngaging: true }
            && !IsAlarmed && Mind is not { IsAsleep: true };
    }

    /// <summary>Complains about a weapon that points at him or has just been used on him.</summary>
    public void ObjectToWeapon()
    {
        EventManager.Instance.ShowNotice(cantTalkWithWeapon);
        Entity.GetInParents<SoundScript>().IfExists()?.PlayWeaponDialogueAudio();
    }

    public void OnUse(Player player) => OnUse(player, force: false);

    /// <param name="force">Whatever he thinks of the player, and of what that has in his hand.</param>
    public void OnUse(Player player, bool force)
    {
        // A running talk stops even a forced use, since a second StartDialogue would overwrite the
        // clone, window and speaker that the first still has to clean up.
        if (runtimeDialogue != null || (!force && IsEnemyOf(player)))
        {
            return;
        }

        // Tested before force is looked at, so an alarmed character refuses a forced talk as well.
        if (IsAlarmed)
        {
            EventManager.Instance.ShowNotice(cantTalkInAlertedState);
        }
        else if (!force && player.UsedWeapon.IfExists() is { InHideState: false })
        {
            // The player lowers his weapon after this complaint, and can talk at the next try.
            ObjectToWeapon();
            player.SwitchWeaponHideState();
        }
        else if ((force || CanInteract(player)) && (dialogue != null || canTrade))
        {
            // OnDialogueFinished releases this lock after a talk, UnsubscribeFromShop after trade
            // without one.
            EventManager.Instance.LockInput(this);
            if (dialogue == null)
            {
                StartTrading();
            }
            else
            {
                StartDialogue(player);
            }
        }
    }

    public void StartDialogue(Player player)
    {
        window = DialogueWindowsManager.Instance.IfExists()?.GetDialogueWindow<MainDialogueWindow>();
        if (window == null)
        {
            Log.Error("There is no window to talk in", this);
            // OnUse has locked the input already, and with no talk begun nothing else would
            // release it.
            EventManager.Instance.UnlockInput(this);
            return;
        }

        ConversationStateChanged.Published.Raise(new ConversationStateChanged(true));
        // The talk for a failed game needs both the failure and an authored machine. Otherwise
        // dialogue must be set, which OnUse makes sure of.
        DialogueStateMachine talk = player.IsGameFailed && failedGameDialogue != null ? failedGameDialogue : dialogue!;
        DialogueInfoHolder.Instance.IfExists()?.Info.RegisterDialogue(CharacterId, talk.DialogueID);
        Hud.Instance!.IsVisible = false;
        Hud.Instance.ClearText();

        runtimeDialogue = (DialogueStateMachine)talk.Clone(Entity);
        runtimeDialogue.SelectedWindow = window;
        SetName(runtimeDialogue.DefaultStatementAuthor, m_name);
        SetName(runtimeDialogue.DefaultVariantAuthor, player.PlayerName);
        speaker = new Speaker(Entity, player);
        isBrokenOff = false;
        window.SetSpeaker(GetName, AdditionalText);
        window.OnDialogueFinished.Add(OnDialogueFinished);
        window.TradeButton.onClick.Add(StartTrading);
        window.SetBottomButtonsState(canTrade);
        window.IsVisible = true;
        // Each of these breaks the talk off. OnDialogueFinished must remove the same four, or the
        // handlers would pile up with every talk.
        EventManager.Instance.OnPlayerDie += BreakOff;
        EventManager.Instance.OnBeforeSceneChanged += BreakOff;
        EventManager.Instance.OnLevelReloadStart += BreakOff;
        EventManager.Instance.OnGameExit += BreakOff;
        Entity.GetInParents<SoundScript>().IfExists()?.Greet();
        onInteractionStart.Raise();
    }

    /// <summary>For scenes that have talks of their own kind. The actor is the player's object.</summary>
    public void OnConversationStart(Entity actor)
    {
        m_player = actor.Get<Player>();
        if (m_player != null)
        {
            EventManager.Instance.OnConversationTrade += OnConversationAction;
        }
    }

    public void OnConversationEnd(Entity actor)
    {
        // A set m_player is also the sign that the trade handler is attached, so an end without a
        // start, or a second end, removes nothing.
        if (m_player != null)
        {
            EventManager.Instance.OnConversationTrade -= OnConversationAction;
            m_player = null;
        }
    }

    public void OnConversationCancelled(Entity actor) => OnConversationEnd(actor);

    /// <summary>While the player looks through his goods the talk waits.</summary>
    protected override void OnFrame()
    {
        if (runtimeDialogue != null && !isTrading)
        {
            speaker!.Update(window!.IsBeingSpoken);

            // Its last step ends the talk.
            runtimeDialogue.Update();
        }
    }

    private void OnConversationAction() => OpenShop();

    private static void SetName(DialogueTextStatement? author, LocalizedStringBundle name)
    {
        // Copies the name in each of its languages; without an author the loop ends before its
        // first pass.
        for (int i = 0; author != null && i < name.StringsCount; i++)
        {
            author.SetLocalization(name.GetString(i).Value, name.GetString(i).Language);
        }
    }

    private bool IsEnemyOf(Player player)
    {
        return !canTalkWithEnemy && target != null && player.TargetScript.IfExists() is { } other
            && TargetScript.IsEnemies(target, other);
    }

    private void OnDialogueFinished()
    {
        ConversationStateChanged.Published.Raise(new ConversationStateChanged(false));
        // Without a running talk there is nothing to undo, and the calls on runtimeDialogue below
        // would fail.
        if (runtimeDialogue == null)
        {
            return;
        }

        EventManager.Instance.OnPlayerDie -= BreakOff;
        EventManager.Instance.OnBeforeSceneChanged -= BreakOff;
        EventManager.Instance.OnLevelReloadStart -= BreakOff;
        EventManager.Instance.OnGameExit -= BreakOff;
        window!.OnDialogueFinished.Remove(OnDialogueFinished);
        window.TradeButton.onClick.Remove(StartTrading);
        speaker!.End(isLeaving: !isBrokenOff);
        runtimeDialogue.Delete();
        runtimeDialogue = null;
        // The display may already be gone when a scene change or the game's exit ends the talk.
        if (Hud.Instance.IfExists() is { } hud)
        {
            hud.IsVisible = true;
        }

        EventManager.Instance.UnlockInput(this);
        // Raised last, when runtimeDialogue is null and this lock is released, so a listener can
        // start the next talk from here.
        onInteractionFinish.Raise();
    }

    private void BreakOff(Player player) => BreakOff();

    private void BreakOff(Transfer target) => BreakOff();

    private void BreakOff()
    {
        // OnDisabled and OnRemoved come here whether or not he is talking.
        if (runtimeDialogue == null)
        {
            return;
        }

        // Set before the talk is finished, because OnDialogueFinished reads it to tell the speaker
        // whether this is a regular leave.
        isBrokenOff = true;
        if (window != null)
        {
            FinishDialogue.FinishIn(window);
        }
        else
        {
            OnDialogueFinished();
        }
    }
}
