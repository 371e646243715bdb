using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>Fighting or not, whom, and how fast he moves.</content>
public sealed partial class BaseScript
{
    public float sprintSpeed = 6f;
    public float runSpeed = 5f;
    public float alertSpeed = 4f;
    public float idleSpeed = 1.5f;

    /// <summary>
    /// Seconds from his first sight of an enemy to his first shot, at least. He shouts and draws meanwhile, and the enemy can
    /// still get out of the way.
    /// </summary>
    public float reactionTime = 1f;

    /// <summary>Seconds of a fight until he shoots as well as he can. Before that his shots only tell where he is.</summary>
    public float steadyTime = 3f;

    private double readyAt;

    public bool engaging { get; private set; }

    /// <summary>What he aims at on whom he fights; none while he knows of nobody.</summary>
    public Transform targetTransform { get; private set; } = null!;

    /// <summary>Where he believes his enemy to be, and goes. He aims at the enemy himself.</summary>
    public Vector3 EnemyPlace => myTargetScript.currentEnemyTarget is { } enemy && enemy.transform == targetTransform
        ? myTargetScript.EnemyPlace : targetTransform.Position;

    /// <summary>How near the agent goes to its goals outside covers.</summary>
    public float origAgentStoppingDist { get; private set; }

    /// <summary>From 0 at his first shot to 1.</summary>
    public float Steadiness => Math.Clamp(SecondsOfFight / steadyTime, 0f, 1f);

    /// <summary>Seconds since he was ready to shoot in this fight.</summary>
    public float SecondsOfFight => (float)(Time.Now - readyAt);

    public bool Engaging => engaging;

    public bool IsInBattle => engaging;

    bool IMind.IsEngaging => engaging;

    public bool IsSprinting => isSprinting;

    private bool CanBeginFight => !engaging && animationScript != null
        && animationScript.weaponHandler.IfExists() is { HasWeapon: true };

    private bool IsFarFromGoal => currentBehaviour != null
        && Vector3.Distance(Transform.Position, currentBehaviour.TargetVector) > distFromTargetToSprint;

    /// <summary>Begins a fight. Somebody without a weapon does nothing.</summary>
    public void StartEngage()
    {
        if (!CanBeginFight)
        {
            return;
        }

        MindLog.Note(this, "fights");
        engaging = true;
        animationScript.SetIsTalking(false);
        audioScript.IfExists()?.PlaySpottedAudio();
        navmeshInterfaceClass.UseBattleArea();
        ChooseIfFree();
        if (!HasOwnPace)
        {
            SetAlertSpeed();
            Aim();
        }
    }

    /// <summary>
    /// For events of a level: has him shout, and aim without a fight at what his <see cref="RotateToAimGunScript"/> is given, as
    /// long as he is alerted. With his next thought of whom to fight he forgets it.
    /// </summary>
    public void StartAlertEngage()
    {
        if (!CanBeginFight)
        {
            return;
        }

        audioScript.IfExists()?.PlaySpottedAudio();
        ChooseIfFree();
        if (!HasOwnPace)
        {
            Aim();
        }
    }

    public void EndEngage()
    {
        if (!engaging)
        {
            return;
        }

        MindLog.Note(this, "fights no more");
        engaging = false;
        headLookScript.IfExists()?.Deactivate();
        ChooseIfFree();
        StopSprinting();
        RemoveMyTarget();
    }

    public void SetMyTarget(Transform currentEnemyTransform, Transform losTargetTransform)
    {
        if (!engaging)
        {
            readyAt = Time.Now + reactionTime;
        }

        targetTransform = currentEnemyTransform;
        if (headLookScript != null)
        {
            headLookScript.SetTargetTransform(currentEnemyTransform);
        }

        if (gunScript != null)
        {
            gunScript.targetTransform = currentEnemyTransform;
            gunScript.LOSTargetTransform = losTargetTransform;
        }
    }

    /// <summary>His gun forgets him as well, or it would know where somebody hides.</summary>
    public void RemoveMyTarget()
    {
        targetTransform = null!;
        if (headLookScript != null)
        {
            headLookScript.SetTargetTransform(null);
        }

        if (gunScript != null)
        {
            gunScript.targetTransform = null;
            gunScript.aware = false;
        }
    }

    public void SetSpeed(float x) => navmeshInterfaceClass.SetSpeed(x);

    public void SetAlertSpeed() => SetSpeed(alertSpeed);

    public void SetRunSpeed() => SetSpeed(runSpeed);

    public void SetSprintSpeed()
    {
        isSprinting = true;
        SetSpeed(sprintSpeed);
    }

    public void SetMaxDodgeSpeed() => SetSpeed(dodgingSpeed.Evaluate(1f));

    public void SetProperSpeed() => SetSpeed(engaging ? alertSpeed : idleSpeed);

    public void SetOrigStoppingDistance() => navmeshInterfaceClass.SetStoppingDistance(origAgentStoppingDist);

    /// <summary>Has him stand like a thing that others walk round.</summary>
    public void SetObstacleState(bool state) => navmeshInterfaceClass.SetState(!state);

    /// <summary>Has the gun fire by itself as long as there is somebody to fire at.</summary>
    private void FreeGun()
    {
        if (gunScript != null)
        {
            gunScript.aware = targetTransform != null && Time.Now >= readyAt;
        }
    }

    private void StartSprinting()
    {
        SetSprintSpeed();
        animationScript.IfExists()?.StartSprinting();
        headLookScript.IfExists()?.Deactivate();
    }

    private void StopSprinting()
    {
        isSprinting = false;
        animationScript.IfExists()?.StopSprinting();
    }

    private void Aim()
    {
        if (!usingDynamicObject && !inParkour)
        {
            headLookScript.IfExists()?.Activate();
        }
    }
}
