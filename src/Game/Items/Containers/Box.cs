using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.MiniGames;

namespace Emberwold;

/// <summary>
/// A container that the player searches: a crate, a locker, a body. It may be locked, and one that belongs to somebody can
/// only be searched once he is dead.
/// </summary>
public partial class Box : ItemHolder, InteractionObject, IAdditionalTextProvider, IInteractionStartInfoProvider,
    IInteractionStopInfoProvider, INPCStateSaver, IStartNPCHandler, IEnableHandler
{
    [Authored] private bool locked;

    /// <summary>Filled anew from its loot each time the level of an encounter is entered.</summary>
    [Authored] private bool resetOnEnterEncounter = true;

    /// <summary>The character whose body or stash this is; he names it.</summary>
    [Authored] private IAdditionalTextProvider? npcProvider;
    [Authored] private LocalizedStringBundle m_name = new();
    [Authored] private Sprite? m_icon;

    /// <summary>Shown instead while it is locked, unless the lock has a sign of its own.</summary>
    [Authored] private Sprite? lockedIcon;

    /// <summary>Shown in the container's window.</summary>
    [Authored] private Sprite? m_photo;
    [Authored] private AudioClip? m_openSound;
    [Authored] private AudioClip? m_closeSound;

    /// <summary>Forgets its saved contents when the world clears the items of the level.</summary>
    [Authored] private bool canBeCleared = true;
    [Authored] private GameEvent onInteractionStart = new();
    [Authored] private GameEvent onInteractionFinish = new();
    [Authored] private GameEvent onSeenByPlayer = new();

    private IDamagable? damagableOwner;
    private BodyJoint? limb;

    public bool Locked => locked;

    public bool ResetOnEnterEncounter => resetOnEnterEncounter;

    public bool CanBeCleared => canBeCleared;

    public IAdditionalTextProvider? NpcProvider => npcProvider;

    public int ItemsCount => m_holder?.Count ?? 0;

    public Sprite? GetSprite
    {
        get
        {
            if (!locked)
            {
                return m_icon;
            }

            Sprite? ofLock = Entity.Get<ILock>()?.Image;
            ofLock = ofLock == null ? lockedIcon : ofLock;
            return ofLock == null ? m_icon : ofLock;
        }
    }

    public string GetName => m_name;

    public Sprite? GetPhoto => m_photo;

    public GameEvent OnStartInteraction => onInteractionStart;

    public GameEvent OnStopInteraction => onInteractionFinish;

    /// <summary>Whether what is put in stays. Bodies are gone after a load, and what stands by the road is filled anew.</summary>
    public bool KeepsThings => id != null && !damagableOwner.Exists()
        && !(resetOnEnterEncounter && loot != null && EncounterController.IsEncounterLevel);

    public string AdditionalText => npcProvider.Exists() ? npcProvider.AdditionalText : "";

    public Color AdditionalTextColor => npcProvider.Exists() ? npcProvider.AdditionalTextColor : Color.Red;

    /// <summary>A body is searched once it lies.</summary>
    public bool CanInteract(Player player)
    {
        return damagableOwner.Exists()
            ? damagableOwner.IsDead && (limb == null || !limb.IsFalling)
            : ComponentEnabled && Entity.IsActive;
    }

    /// <summary>Opens the box, or its lock: then the next use opens the box.</summary>
    public virtual void OnUse(Player player)
    {
        if (!locked)
        {
            DoOpenBox();
            return;
        }

        if (Entity.Get<ILock>() is { } keeper && keeper.TryOpen())
        {
            locked = false;
            return;
        }

        MiniGameController? game = Entity.Get<MiniGameController>();
        if (game != null)
        {
            game.StartGame();
        }
    }

    public void OnSeenByPlayer() => onSeenByPlayer.Raise();

    /// <summary>Its window has closed.</summary>
    public virtual void Close()
    {
        PlaySound(m_closeSound);
        onInteractionFinish.Raise();
    }

    public void Unlock() => locked = false;

    /// <summary>Becomes the container of another id, with that one's items.</summary>
    public void SetID(IDKeyPair? pair)
    {
        id = pair;
        Unload();
    }

    /// <summary>The window has taken the items over.</summary>
    public void Clear() => m_holder?.Clear();

    public void StartNPC() => ComponentEnabled = true;

    public void OnObjectEnabled() => StartNPC();

    protected override void OnCreated()
    {
        base.OnCreated();
        damagableOwner = Entity.GetInChildren<IDamagable>(includeInactive: true) ?? Entity.GetInParents<IDamagable>();
        limb = damagableOwner.Exists() ? Entity.GetInChildren<BodyJoint>() ?? Entity.GetInParents<BodyJoint>() : null;
        savedLock.Attach(loadAtOnce: true);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        savedLock.Detach();
    }

    /// <summary>False where there is no window to show the items.</summary>
    protected bool DoOpenBox()
    {
        if (!isLoaded)
        {
            LoadItemsImmediately(useDefault: false, exactKey: null);
        }

        if (!ItemWindows.TryOpen(this))
        {
            return false;
        }

        PlaySound(m_openSound);
        onInteractionStart.Raise();
        OnOpened();
        return true;
    }

    /// <summary>Its window has opened.</summary>
    protected virtual void OnOpened()
    {
    }

    private void PlaySound(AudioClip? clip)
    {
        if (AudioManager.Instance != null)
        {
            AudioManager.Instance.PlaySound(Transform, clip);
        }
    }
}
