/*
 * Keeps one creature's hit points and carries out what damage leads to. Damage and the public
 * DealDamage both end in the private DealDamage, which subtracts and then either hands over to Die
 * or raises the hit events and starts the AnimalTakeDamage reaction. Death is read from state,
 * which Restore replaces as a whole, while SaveInfo copies it out together with the fact in
 * variableToBeSet. A creature that a save has as dead is killed or removed without the events of
 * Die.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// The health of a creature, which all its <see cref="AnimalHitBox"/>es share. A fact may be changed by its death: a yes or no
/// becomes yes, and a number grows by one.
/// </summary>
public sealed class AnimalHealth : Component, INPCStateSaver, INPCStateProvider, IDamagable
{
    [Authored] private float hitSoundChance = 0.2f;
    [Authored] private GameEvent onPlayHitSound = new();
    [Authored] private GameEvent onHit = new();
    [Authored] private GameEvent onDeath = new();
    [Authored] private GameEvent onKilledByPlayer = new();
    [Authored] private HealthState state = new();
    [Authored] private DatabaseVaribleReference variableToBeSet = new();

    private Animal? animal;

    public string Tag => "Health";

    public bool IsDead => state.currentHealth <= 0f;

    public float CurrentHealth => state.currentHealth;

    /// <summary>Whether its body may be taken away.</summary>
    public bool IsQuestIndependent
    {
        // Without a dependent quest the body is free at once. With one it stays until the quest is
        // completed, and also as long as there is no quests holder to ask.
        get
        {
            PlayerQuestsHolder? quests = PlayerQuestsHolder.Instance;
            return string.IsNullOrEmpty(state.dependentQuestId)
                || (quests != null && quests.HasCompletedQuest(state.dependentQuestId));
        }
    }

    /// <summary>An active quest waits for its death.</summary>
    public bool IsSent => variableToBeSet.IsSet && state.IsQuestActive;

    public DatabaseVaribleReference VariableToBeSet
    {
        get => variableToBeSet;
        set => variableToBeSet = value;
    }

    /// <summary>A record of its own: the save may be read again after the creature has died.</summary>
    public object SaveInfo => new HealthState
    {
        currentHealth = state.currentHealth,
        dependentQuestId = state.dependentQuestId,
        databaseVariableID = variableToBeSet.Database == null ? state.databaseVariableID : variableToBeSet.Database.Id,
        variableName = variableToBeSet.Database == null ? state.variableName : variableToBeSet.Id,
    };

    private Animal? Animal => animal == null ? animal = Entity.Get<Animal>() : animal;

    public void Damage(float amount, Transform? source, DamageInfo.DamageType type, TargetScript? provider)
    {
        // A burning beast that runs already isn't stopped by each further touch of the flames.
        bool runsBurning = type == DamageInfo.DamageType.Heat && Animal != null && Animal.IsOverridedBy<RunFromSound>();
        // The burning runner still loses health and raises the hit events; only the flinch and the
        // IOnTakeDamage listeners are left out.
        DealDamage(amount, provider, !runsBurning);
    }

    /// <summary>Its body is needed until the quest is done.</summary>
    public void SetDependentQuestID(QuestStateMachine quest) => state.dependentQuestId = quest.QuestId;

    public void DealDamage(float damage, TargetScript? target) => DealDamage(damage, target, reacts: true);

    public object GetState() => SaveInfo;

    /// <summary>
    /// Does its work in one step and has nothing to wait for. The parameter hides the field of the
    /// same name, so the field changes only within Restore.
    /// </summary>
    public IEnumerator<Wait> RestoreState(NPCStateSaver.State state)
    {
        if (state.GetState<HealthState>() is { } saved)
        {
            Restore(saved);
        }

        yield break;
    }

    public void Restore(object obj)
    {
        if (obj is not HealthState saved)
        {
            return;
        }

        // Must come before IsDead and IsQuestIndependent are asked, since both read the new state.
        state = new HealthState { currentHealth = saved.currentHealth, dependentQuestId = saved.dependentQuestId };
        if (IsDead)
        {
            if (IsQuestIndependent)
            {
                Objects.Destroy(Entity);
            }
            else
            {
                Animal.IfExists()?.Kill();
            }
        }

        variableToBeSet = DatabaseVaribleReference.GetReference(saved.databaseVariableID ?? "", saved.variableName) ?? new();
    }

    private void DealDamage(float damage, TargetScript? target, bool reacts)
    {
        // A dead creature takes no more, so Die doesn't run again: with 10 left, a blow of 15
        // leaves -5 and kills, and the next one ends here.
        if (IsDead)
        {
            return;
        }

        state.currentHealth -= damage;
        if (IsDead)
        {
            Die(target);
            return;
        }

        onHit.Raise();
        if (Chance.Effects.Share <= hitSoundChance)
        {
            onPlayHitSound.Raise();
        }

        if (Animal == null || !reacts)
        {
            return;
        }

        // A flinch in progress isn't started anew by a second blow. The attacker is handed over
        // between OverrideBehaviour and LunchBehaviour, which is why autoStart is off.
        AnimalTakeDamage? reaction = Animal.IsOverridedBy<AnimalTakeDamage>() ? null : Entity.Get<AnimalTakeDamage>();
        if (reaction != null && Animal.OverrideBehaviour(reaction, autoStart: false) != null)
        {
            reaction.Initialize(target);
            reaction.LunchBehaviour();
        }

        // Listeners hear of the blow even when no reaction could start.
        Animal.DispatchEventOnSelf<IOnTakeDamage>(listener => listener.OnDamage(target));
    }

    private void Die(TargetScript? killer)
    {
        onDeath.Raise();
        Animal.IfExists()?.Kill();
        variableToBeSet.Variable?.NoteOnce();
        // The player counts as the killer only by the same TargetScript; a death with no known
        // killer raises onDeath alone.
        if (killer != null && Player.Instance.IfExists()?.TargetScript == killer)
        {
            onKilledByPlayer.Raise();
        }
    }
}
