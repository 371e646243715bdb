/*
 * Holds the state that a character's parts share: references to his gun, animation, health and
 * navigation, the settings for speed, cover, dodging and melee, and the flags that tell what he is
 * doing. Behaviours and body routines reach one another through these fields. The query members
 * either mirror a field or return a constant, and the command methods have empty bodies, so
 * calling one leaves the fields as they were.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Skeleton.</summary>
public sealed partial class BaseScript : Component, IMind
{
    /// <summary>
    /// The null! only quiets the compiler: these references are null until something assigns them,
    /// and using one earlier fails.
    /// </summary>
    public GunScript gunScript = null!;
    public SoundScript audioScript = null!;
    public RotateToAimGunScript headLookScript = null!;
    public AnimationScript animationScript = null!;
    public CoverFinderScript coverFinderScript = null!;
    public HealthScript healthScript = null!;
    public ViewField dialogueViewField = null!;
    public Transform targetTransform = null!;
    public LayerMask layerMask;
    public NavmeshInterface navmeshInterfaceClass = null!;
    public Transform myTransform = null!;
    public TargetScript myTargetScript = null!;

    public bool runOnAlert = true;
    public float alertVoiceDistance = 40f;
    public float alertTime = 15f;
    public float origAgentStoppingDist;
    public float sprintSpeed = 6f;
    public float runSpeed = 5f;
    public float alertSpeed = 4f;
    public float idleSpeed = 3f;
    public AIType myAIType = AIType.Tactical;
    public IdleBehaviour myIdleBehaviour = IdleBehaviour.Wander;
    public bool engaging;
    public float cycleTime = 0.2f;
    public float radiusToCallOffSearch = 5f;
    /// <summary>
    /// Null stands for no noise; a zero vector couldn't, since it is also a real place.
    /// </summary>
    public Vector3? lastHeardNoisePos;

    public bool inCover;
    public CoverNodeScript? currentCoverNodeScript;
    public Vector3? currentCoverNodePos;
    /// <summary>
    /// Unlike currentCoverNodePos this can't be null. It reads as the origin until it is set, so it
    /// can't tell by itself whether he has a cover.
    /// </summary>
    public Vector3 currentCoverNodeFiringPos;
    public float maxTimeInCover = 10f;
    public float minTimeInCover = 5f;
    public bool shouldFireFromCover = true;
    public bool foundDynamicCover;
    public bool useAdvancedCover;

    public float dodgingTime = 0.6f;
    public float timeBetweenLoSDodges = 4f;
    public bool shouldTryAndDodge = true;
    public bool isDodging;

    public float closeEnoughToPatrolNodeDist = 5f;
    public Transform[] patrolNodes = [];
    public float wanderDiameter = 50f;
    public float distToChooseNewWanderPoint = 4f;
    /// <summary>
    /// Null is an ordinary value here, despite the type: GuardedPost appoints him only while this
    /// is null, so a transform set beforehand keeps him from becoming its guard.
    /// </summary>
    public Transform keyTransform = null!;
    public bool usePerformantMode;

    public bool canMelee;
    public float meleeDamage = 100f;
    public float meleeRange = 2f;
    public bool isMeleeing;
    public bool canSprint;
    public bool isSprinting;

    public readonly List<Player> playersInView = new();
    public CustomAIBehaviour? currentBehaviour;
    /// <summary>
    /// While this is false, CanUseDynamicObject refuses every marker.
    /// </summary>
    public bool canOverrideBehaviour = true;
    public CustomAIBehaviour? idleBehaviour;
    public CustomAIBehaviour? combatBehaviour;
    public CustomAIBehaviour? tacticalBehaviour;
    public bool usingOverrideBehaviour;

    public bool usingDynamicObject;
    public bool movingToDynamicObject;
    public bool canUseDynamicObject = true;
    public bool inParkour;
    public bool canParkour;
    public float staggerTime = 1.5f;
    /// <summary>
    /// ThrowGrenade copies this at the place and rotation of grenadeSpawn, so both must be set
    /// before that behaviour starts.
    /// </summary>
    public Entity grenadeTemplate = null!;
    public Transform grenadeSpawn = null!;

    /// <summary>
    /// The numbers are written out, so moving or inserting a name doesn't shift the others;
    /// whatever stores a number relies on that.
    /// </summary>
    public enum AIType
    {
        Berserker = 0,
        Tactical = 1,
        Custom = 2,
        Skirmish = 3,
    }

    /// <summary>
    /// Begins at 1, so the default value 0 matches no name. myIdleBehaviour therefore needs its
    /// explicit initial value.
    /// </summary>
    public enum IdleBehaviour
    {
        Search = 1,
        Patrol = 2,
        Wander = 3,
        MoveToTransform = 4,
        Custom = 5,
    }

    /// <summary>
    /// Shares names with IdleBehaviour but not their numbers: Search is 1 there and 2 here, Wander
    /// 3 there and 5 here. Convert by name; a cast from Wander would give Search's neighbour
    /// Dodging.
    /// </summary>
    public enum AIBehaviour
    {
        GoToMoveTarget = 0,
        Cover = 1,
        Search = 2,
        Dodging = 3,
        Patrolling = 4,
        Wander = 5,
        UseDynamicObject = 6,
        InvestigateSound = 7,
        Custom = 8,
        MoveToTransform = 9,
        RunFromGrenade = 10,
        Skirmish = 11,
        Parkour = 12,
        Stagger = 13,
        ThrowGrenade = 14,
    }

    public TargetScript TargetScript => myTargetScript;

    /// <summary>
    /// Engaging, IsInBattle and the interface's IsEngaging read the same field, so they can't
    /// disagree.
    /// </summary>
    public bool Engaging => engaging;

    public bool IsInBattle => engaging;

    /// <summary>
    /// Implemented explicitly, so it is reached only through IMind; whoever holds a BaseScript uses
    /// Engaging.
    /// </summary>
    bool IMind.IsEngaging => engaging;

    public bool CanOverrideBehaviour => canOverrideBehaviour;

    public bool IsSprinting => isSprinting;

    /// <summary>
    /// Goes by the setting alone: neither a dodge under way nor timeBetweenLoSDodges is considered.
    /// </summary>
    public bool CanTryDodge => shouldTryAndDodge;

    public NPC? NPC => null;

    public bool HasPlayerInViewField => false;

    public string BehaviourName => "";

    public bool IsWaitingForDialogue => false;

    public bool IsStaggered => false;

    public bool IsAlerted => false;

    public bool IsTalking => false;

    public bool IsMovingToPoint => false;

    public bool CanTalk => false;

    /// <summary>
    /// True for classes derived from T as well, and false when there is no current behaviour.
    /// </summary>
    public bool IsCurrentBehaviourOfType<T>() => currentBehaviour is T;

    /// <summary>
    /// Doesn't depend on inCover or currentCoverNodeScript; read those for the state itself.
    /// </summary>
    public bool HaveCover() => false;

    public bool UsingDynamicObject() => usingDynamicObject;

    public Transform GetTranform() => myTransform;

    public NavmeshInterface GetAgent() => navmeshInterfaceClass;

    /// <summary>
    /// The default is the world's origin, not a point on his body.
    /// </summary>
    public Vector3 GetEyePos() => default;

    public void SetIdleBehaviour(CustomAIBehaviour? c) { }

    public void SetCombatBehaviour(CustomAIBehaviour? c) { }

    public void SetTacticalBehaviour(CustomAIBehaviour? c) { }

    public void SetBehaviour() { }

    public void SetOverrideBehaviour(CustomAIBehaviour? behaviour, bool cantOverride) { }

    public void KillOverrideBehaviour() { }

    public void OnBehaviourDisabled(CustomAIBehaviour behaviour) { }

    /// <summary>
    /// Null is a regular answer of this and the generic overload, so callers have to check for it.
    /// </summary>
    public CustomAIBehaviour? GetBehaviour(Type type) => null;

    public T? GetBehaviour<T>() where T : CustomAIBehaviour => null;

    public CustomAIBehaviour? GetNewBehaviour(AIBehaviour value) => null;

    public void StartEngage() { }

    public void EndEngage() { }

    public void SetSpeed(float x) { }

    public void SetAlertSpeed() { }

    /// <summary>
    /// ThrowGrenade calls this whenever it ends, so also after a toss that was broken off.
    /// </summary>
    public void SetRunSpeed() { }

    public void SetSprintSpeed() { }

    public void SetMaxDodgeSpeed() { }

    public void SetProperSpeed() { }

    public void SetOrigStoppingDistance() { }

    public void SetMyTarget(Transform currentEnemyTransform, Transform losTargetTransform) { }

    public void RemoveMyTarget() { }

    public void SetObstacleState(bool state) { }

    public void CheckToSeeIfWeShouldDodge() { }

    public void ForceDodge(bool ignoreTime) { }

    /// <summary>
    /// The animation's melee routine calls this last, after turning to the target and waiting out
    /// the length of the blow.
    /// </summary>
    public void StopMelee() { }

    public void WarnOfGrenade(Transform grenade, float distance) { }

    public void StaggerAgent() { }

    public void ThrowGrenade(Entity template, Vector3 target, Transform spawn) { }

    public void HearSound(Vector3 place) { }

    public void CheckPlace(Vector3 place) { }

    public void DamageByExplosion(float damage, Vector3 position, float power, TargetScript? attacker) { }

    public void KillAI(bool shouldRemove, bool isLoading) { }

    /// <summary>Tells every <see cref="IAiDeathHandler"/> in the object and below it.</summary>
    public static void NotifyOnDeath(Entity objectToNotify, bool shouldRemove, bool isLoading) { }

    public bool SetDynamicObject(DynamicObjectMarker marker, bool cantOverride) => false;
}
