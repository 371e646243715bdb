using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.Vantrel;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold;

/// <summary>
/// Somebody with whom the player talks and trades; his goods are those of an <see cref="ItemHolder"/>. Quests and talks know him
/// by the key of his <see cref="NPCStateSaver"/>.
/// </summary>
public sealed partial class NPC : ItemHolder, InteractionObject, IAdditionalTextProvider, INpcIDProvider
{
    /// <summary>Only those who have an id, and of two with the same one the first.</summary>
    private static readonly Dictionary<string, NPC> npcsById = new();

    /// <summary>All characters in the game, in the order in which they came.</summary>
    private static readonly List<NPC> npcs = new();

    [Authored] private LocalizedStringBundle m_name = new();

    /// <summary>Stands below the name. Where it is empty, his faction does.</summary>
    [Authored] private LocalizedStringBundle additionalText = new();
    [Authored] private Color additionalTextColor = new(1f, 0.92f, 0.016f);
    [Authored] private Sprite? m_icon;
    [Authored] private GameEvent onSeenByPlayer = new();

    private NPCStateSaver? saver;
    private TargetScript? target;

    public NPC()
    {
        savedMoney = new SavedState<float>(this, () => FindKey(" money"), () => money, saved => Money = saved);
        savedSource = new SavedState<int>(
            this, () => FindKey(" current id"), () => currentID, saved => currentID = saved, ChooseSource);
        savedUpdateTime = new SavedState<double>(
            this, () => FindKey("items update time"), () => shouldUpdateItems ? 0.0 : NextTimeToUpdate,
            saved => nextTimeToUpdate = saved, () => nextTimeToUpdate = null);
        savedMarkup = new SavedState<float>(
            this, () => CharacterId.Length == 0 ? null : CharacterId + " markup", () => markup, saved => markup = saved);
        savedDialogue = new SavedState<DialogueSaveData>(
            this, () => CharacterId.Length == 0 ? null : CharacterId, () => new DialogueSaveData { CurrentDialogue = dialogue },
            saved => dialogue = saved.CurrentDialogue.IfExists() ?? dialogue);
    }

    /// <summary>Empty for who is nobody in particular.</summary>
    public string CharacterId => saver == null ? "" : saver.Key;

    string INpcIDProvider.Id => CharacterId;

    public TargetScript? Target => target.IfExists();

    public Sprite? GetSprite => m_icon;

    public string GetName => m_name;

    public LocalizedStringBundle LocalizedNameBundle => m_name;

    public string AdditionalText
    {
        get
        {
            string own = additionalText;
            return own.Length > 0 || target == null ? own : target.Team.Name;
        }
    }

    public Color AdditionalTextColor => additionalTextColor;

    /// <summary>The one with that id in the level, or none.</summary>
    public static NPC? GetNPC(string id) => npcsById.GetValueOrDefault(id);

    public static NPC? GetNPC(Predicate<NPC> check) => npcs.Find(check);

    public void OnSeenByPlayer() => onSeenByPlayer.Raise();

    public override bool IsOwnerOf(IDKeyPair? key)
    {
        return base.IsOwnerOf(key) || (key != null && alternatives.Exists(other => ReferenceEquals(other, key)));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        saver = Entity.GetInParents<NPCStateSaver>(includeInactive: true);
        target = Entity.GetInParents<TargetScript>(includeInactive: true);
        npcs.Add(this);
        if (CharacterId.Length > 0 && !npcsById.TryAdd(CharacterId, this))
        {
            Log.Error($"The character with id {CharacterId} already exists", this);
        }

        savedMoney.Attach(loadAtOnce: true);
        savedMarkup.Attach(loadAtOnce: true);
        savedSource.Attach(loadAtOnce: true);
        savedDialogue.Attach(loadAtOnce: true);
    }

    /// <summary>Who was off for a while has lost his routine: some sit by the road in turn.</summary>
    protected override void OnEnabled()
    {
        if (clockWatch is null or { IsDone: true })
        {
            clockWatch = StartRoutine(WatchClock());
        }
    }

    protected override void OnStarted() => savedUpdateTime.Attach();

    /// <summary>Whoever is switched off can't go on speaking.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        BreakOff();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        BreakOff();
        LeaveShop();
        npcs.Remove(this);
        if (npcsById.GetValueOrDefault(CharacterId) == this)
        {
            npcsById.Remove(CharacterId);
        }

        savedMoney.Detach();
        savedMarkup.Detach();
        savedSource.Detach();
        savedDialogue.Detach();
        savedUpdateTime.Detach();
    }

    private string? FindKey(string ending) => SaveKey is { } key ? key + ending : null;
}
