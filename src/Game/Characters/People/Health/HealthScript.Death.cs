using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.QuestSystem;

namespace Emberwold.Vantrel;

/// <content>His death: the body falls, can be searched, and the world may take note of it.</content>
public sealed partial class HealthScript
{
    /// <summary>The bodies that fall when he dies; by default the limbs.</summary>
    public RigidBody[] rigidbodies = [];

    /// <summary>The solid forms of his body. Shots hit them while he lives, and they lie on the ground afterwards.</summary>
    public readonly List<Collider> collidersToEnable = new();

    /// <summary>Layers of the body: of the player's enemies, of others, and of the dead.</summary>
    public int enemyLayer = 9;
    public int friendLayer = 10;
    public int layerOfDead = 22;

    /// <summary>As long as this goes on, his body stays.</summary>
    [Authored] private QuestStateMachine? dependentQuest;

    /// <summary>Facts that his death changes: a yes or no becomes yes, and a number grows by one.</summary>
    [Authored] private DatabaseVaribleReference variableToSet = new();
    [Authored] private DatabaseVaribleReference variableToSetIfKilledByPlayer = new();

    [Authored] private GameEvent onDeath = new();
    [Authored] private GameEvent onKilledByPlayer = new();

    /// <summary>Raised when a save brings him back dead, as he lay.</summary>
    [Authored] private GameEvent onLoadedDead = new();

    [Authored] private GunScript? gunScript;
    [Authored] private RotateToAimGunScript? rotateToAimGunScript;
    [Authored] private Animator? animator;

    private Box? box;
    private NPC? npc;

    /// <summary>Neither a quest nor what he carries needs his body any more.</summary>
    public bool CanRemove
    {
        get
        {
            PlayerQuestsHolder? quests = PlayerQuestsHolder.Instance;
            return (box == null || box.QuestItemsCount == 0)
                && (dependentQuest == null || quests == null || !quests.HasActiveQuest(dependentQuest));
        }
    }

    /// <summary>A quest needs his body, and counts his death.</summary>
    public void Tie(QuestStateMachine? quest, DatabaseVaribleReference counter)
    {
        dependentQuest = quest == null ? dependentQuest : quest;
        variableToSet = counter.IsSet ? counter.Clone() : variableToSet;
    }

    /// <param name="loading">He is dead since long: nothing happens by it any more.</param>
    public void TryKillAI(bool loading)
    {
        if (IsDead || !ComponentEnabled)
        {
            return;
        }

        IsDead = true;
        health = 0f;
        Fall();
        if (myAIBaseScript != null)
        {
            myAIBaseScript.KillAI(loading && CanRemove, loading);
        }
        else
        {
            BaseScript.NotifyOnDeath(Entity, loading, loading);
            if (animator != null && !animator.Transform.IsChildOf(Transform))
            {
                BaseScript.NotifyOnDeath(animator.Entity, loading, loading);
            }
        }

        ComponentEnabled = false;
        if (box != null)
        {
            box.Entity.SetActive(true);
        }

        if (npc != null)
        {
            npc.Entity.SetActive(false);
        }

        if (loading)
        {
            onLoadedDead.Raise();
        }
        else
        {
            onDeath.Raise();
            SetVariable(variableToSet);
        }

        UpdateLayer();
    }

    /// <summary>Says what he thinks of weapons.</summary>
    public void Protest()
    {
        if (npc != null)
        {
            npc.ObjectToWeapon();
        }
    }

    public void NotifyKilledByPlayer()
    {
        onKilledByPlayer.Raise();
        SetVariable(variableToSetIfKilledByPlayer);
    }

    private void FindBody()
    {
        box = Entity.GetInChildren<Box>(includeInactive: true);
        npc = Entity.GetInChildren<NPC>(includeInactive: true);
        gunScript = gunScript == null ? Entity.Get<GunScript>() : gunScript;
        rotateToAimGunScript = rotateToAimGunScript == null ? Entity.Get<RotateToAimGunScript>() : rotateToAimGunScript;
        animator = animator == null ? Entity.GetInChildren<Animator>(includeInactive: true) : animator;
        Entity.GetAllInChildren(collidersToEnable, includeInactive: true);
        collidersToEnable.RemoveAll(static collider => collider.IsTrigger);
        if (rigidbodies.Length == 0 && animator != null)
        {
            var limbs = new List<RigidBody>();
            animator.Entity.GetAllInChildren(limbs, includeInactive: true);
            limbs.RemoveAll(limb => limb.Entity == animator.Entity);
            rigidbodies = [.. limbs];
        }
    }

    private void Fall()
    {
        foreach (RigidBody limb in rigidbodies)
        {
            limb.IsKinematic = false;
        }

        foreach (Collider collider in collidersToEnable)
        {
            collider.ComponentEnabled = true;
        }

        if (rotateToAimGunScript != null)
        {
            rotateToAimGunScript.ComponentEnabled = false;
        }

        if (gunScript != null)
        {
            gunScript.ComponentEnabled = false;
        }

        if (animator != null)
        {
            animator.ComponentEnabled = false;
            Objects.Destroy(animator);
        }
    }

    private void SetVariable(DatabaseVaribleReference reference)
    {
        if (reference.Variable?.NoteOnce() == false)
        {
            Log.Error("Unsupported variable type", this);
        }
    }

    private void UpdateLayer()
    {
        TargetScript? player = Player.Instance.IfExists()?.TargetScript;
        if (player == null || myTargetScript == null)
        {
            return;
        }

        int layer = IsDead ? layerOfDead : TargetScript.IsEnemies(myTargetScript, player) ? enemyLayer : friendLayer;
        foreach (Collider collider in collidersToEnable)
        {
            if (collider != null)
            {
                collider.Entity.Layer = layer;
            }
        }
    }
}
