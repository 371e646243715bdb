using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Who somebody is in a fight: his side, what he himself thinks of others, what they aim at and what is hurt. The player,
/// people, beasts and turrets have one, with or without a mind. While it is enabled, the level's
/// <see cref="ControllerScript"/> knows him.
/// </summary>
public sealed partial class TargetScript : Component, IAnimalDeathHandler, IAiDeathHandler, INPCStateSaver, INPCStateProvider
{
    /// <summary>What the claws and teeth of beasts do to him, as a part of what they could.</summary>
    public float MonsterDamageScaler = 0.25f;

    /// <summary>The higher, the sooner he is shot at. Below 0 he is no target for anybody.</summary>
    public float targetPriority = 1f;

    /// <summary>How much farther than others he is noticed.</summary>
    public float distanceScaler = 1f;

    /// <summary>The number of his faction.</summary>
    public int myTeamID;

    /// <summary>The player's side must not hurt him, or the game has failed.</summary>
    public bool canFailGameOnHit;

    /// <summary>Whether the game has failed if he dies.</summary>
    public bool canFailGameOnDeath;

    /// <summary>What others see and shoot at; where nothing else is authored, his own place.</summary>
    public Transform targetObjectTransform = null!;

    /// <summary>What a shooter needs a free line to; where nothing else is authored, what he aims at.</summary>
    public Transform myLOSTarget = null!;

    /// <summary>Has what is hurt with him; where nothing else is authored, his own object.</summary>
    public Entity healthScriptHolder = null!;

    /// <summary>Seconds by which one aims ahead of him while he walks.</summary>
    public float speedScaler = 0.1f;

    /// <summary>Whether <see cref="UseDynamicObject"/> counts for him.</summary>
    public bool canAcceptDynamicObjectRequests;

    /// <summary>What he thinks of factions when the game begins.</summary>
    [Authored] private List<RelationInfo> initialRelationInfo = new();

    private readonly List<int> enemyTeams = new();
    private readonly List<int> otherTeams = new();
    private NavigationAgent? agent;
    private int listedTeam = -1;
    private bool isThere;

    /// <summary>The number that the register has given him; 0 without one.</summary>
    public int myUniqueID { get; private set; }

    /// <summary>When the next who fights him at a few metres may fire.</summary>
    public double NextTurn { get; set; }

    /// <summary>His mind; the player and turrets have none.</summary>
    public IMind? myAIBaseScript { get; private set; }

    /// <summary>The factions that fight his, in the order of their numbers.</summary>
    public List<int> enemyTeamsIDs
    {
        get
        {
            ListTeams();
            return enemyTeams;
        }
    }

    /// <summary>All other factions, and his own.</summary>
    public List<int> alliedTeamsIDs
    {
        get
        {
            ListTeams();
            return otherTeams;
        }
    }

    public Team Team => TeamsInfo.Info.GetTeamById(myTeamID) ?? Team.InvalidTeam;

    /// <summary>A little ahead of somebody who walks.</summary>
    public Vector3 AimPosition => targetObjectTransform.Position + (agent == null ? Vector3.Zero : agent.Velocity * speedScaler);

    /// <summary>Whether he lives. Whatever has no health counts as living.</summary>
    public bool IsAlive => healthScriptHolder.Get<IDamagable>() is not { IsDead: true };

    /// <summary>The mind of a named character, or none if he isn't in the level or has no mind.</summary>
    public static IMind? FindMind(string characterId)
    {
        NPCStateSaver? character = NPCStateSaver.Find(characterId);
        TargetScript? target = character == null ? null : character.Entity.GetInChildren<TargetScript>();
        return target == null ? null : target.myAIBaseScript.IfExists();
    }

    public void SetInactive() => targetPriority = -1f;

    public void WarnOfGrenade(Transform grenade, float distance)
    {
        myAIBaseScript.IfExists()?.WarnOfGrenade(grenade, distance);
    }

    /// <summary>
    /// For events of a level: sends him to a place that is free, and lets nothing interrupt him there. This is how somebody comes
    /// to one that is only for people in a fight.
    /// </summary>
    public void UseDynamicObject(DynamicObjectMarker marker)
    {
        if (canAcceptDynamicObjectRequests && marker.User == null && myAIBaseScript.IfExists() is BaseScript mind)
        {
            mind.SetDynamicObject(marker, cantOverride: true);
        }
    }

    /// <summary>Hurts him by something other than a shot: claws, teeth, a blade.</summary>
    public void ApplyDamage(float damage, TargetScript creator)
    {
        if (healthScriptHolder.TryGet(out IDamagable? health))
        {
            health.Damage(damage, creator.Transform, DamageInfo.DamageType.Physical, creator);
        }
        else
        {
            healthScriptHolder.SendMessage("Damage", damage);
        }

        CheckShouldFailGame(creator);
    }

    /// <summary>Whoever is hurt asks this, with the one who did it.</summary>
    public void CheckShouldFailGame(TargetScript? creator)
    {
        Player? player = Player.Instance;
        if (canFailGameOnHit && creator != null && player != null && player.TargetScript.IfExists()?.myTeamID == creator.myTeamID)
        {
            player.FailGame();
        }
    }

    /// <summary>A dead beast is nobody's enemy any more.</summary>
    public void OnDeath()
    {
        OnAiDied(false);
        Objects.Destroy(this);
    }

    public void OnAiDied(bool isLoading)
    {
        if (canFailGameOnDeath && !isLoading)
        {
            Player.Instance.IfExists()?.FailGame();
        }
    }

    /// <summary>Enters a register that was made after this target: the player meets a new one in each level.</summary>
    internal void Join(ControllerScript controller)
    {
        if (isThere)
        {
            myUniqueID = controller.AddTarget(targetObjectTransform, this);
            layerMask = controller.GetLayerMask;
        }
    }

    protected override void OnCreated()
    {
        targetObjectTransform = targetObjectTransform == null ? Transform : targetObjectTransform;
        myLOSTarget = myLOSTarget == null ? targetObjectTransform : myLOSTarget;
        eyeTransform = eyeTransform == null ? targetObjectTransform : eyeTransform;
        healthScriptHolder = healthScriptHolder == null ? Entity : healthScriptHolder;
        agent = Entity.Get<NavigationAgent>();
        myAIBaseScript = Entity.Get<IMind>();
        if (initialRelationInfo.Count > 0)
        {
            relationInfo = new(initialRelationInfo);
            TeamsInfo.UpdateDueToChange();
        }
    }

    protected override void OnEnabled()
    {
        TeamsInfo.OnChanged += ForgetTeams;
        ForgetTeams();
        isThere = true;
        ControllerScript? controller = ControllerScript.CurrentController;
        if (controller == null)
        {
            Log.Warning("No AI Controller Found!", this);
        }
        else
        {
            Join(controller);
        }

        if (myAIBaseScript.Exists())
        {
            StartRoutine(LookAgainAndAgain());
        }
    }

    protected override void OnDisabled()
    {
        isThere = false;
        TeamsInfo.OnChanged -= ForgetTeams;
        ControllerScript.CurrentController.IfExists()?.RemoveTargetFromTargetList(myUniqueID);
    }

    private void ForgetTeams() => listedTeam = -1;

    private void ListTeams()
    {
        if (listedTeam != myTeamID)
        {
            TeamsInfo.Info.GetEnemies(myTeamID, enemyTeams);
            TeamsInfo.Info.GetOther(enemyTeams, otherTeams);
            listedTeam = myTeamID;
        }
    }
}
