using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Sensors;

namespace Emberwold.Vantrel;

/// <summary>
/// On a limb of a person that can be hit: hands what it takes to his health, pushes the limb, and lets him and his side know who
/// did it. Without a health it is only a limb.
/// </summary>
public sealed class HitBox : Component, IFlameInteractionHandler, IDamagable, ITargetProvider
{
    /// <summary>What throws a body over when it dies, in newton seconds.</summary>
    private const float LastPush = 70f;

    /// <summary>The health that this limb belongs to; by default that of the person above it.</summary>
    [Authored] private HealthScript? myScript;

    /// <summary>What a touch of flame does, over its degrees.</summary>
    [Authored] private Curve damageOverTemperature = Curve.Linear(0f, 0f, 1000f, 5f);

    /// <summary>Newton seconds for each point of force.</summary>
    [Authored] private float forceScaler = 4f;

    /// <summary>Counts twice for a shot: a head with 1.7 takes nearly three times the damage.</summary>
    [Authored] private float damageMultiplyer = 1f;

    /// <summary>A blast hurts each limb that it reaches. With 0 only the person as a whole feels it.</summary>
    [Authored] private float explosionMultiplier = 5f;
    [Authored] private bool canDoSingleHealthBoxDamage = true;

    private BaseScript? baseScript;
    private TargetScript? myTarget;
    private float taken;
    private int takenAt = -1;

    public bool IsDead => myScript == null || myScript.IsDead;

    public TargetScript? Target => myTarget;

    /// <summary>All that has hit it in this frame.</summary>
    public float damageTakenThisFrame => takenAt == Time.FrameNumber ? taken : 0f;

    public void Damage(float amount, Transform? source, DamageInfo.DamageType type, TargetScript? provider)
    {
        float share = type == DamageInfo.DamageType.Explosion ? explosionMultiplier * damageMultiplyer : damageMultiplyer;
        if (share <= 0f)
        {
            return;
        }

        bool wasDead = IsDead;
        Damage(amount * share, 0f, Vector3.Zero, provider);
        if (!wasDead && IsDead && source != null && type != DamageInfo.DamageType.Heat)
        {
            Vector3 way = Transform.Position - source.Position;
            StartRoutine(Push(Vector3.Normalize(way + (Vector3.UnitY * 0.01f)) * LastPush));
        }
    }

    /// <summary>The same as a blow, and the game may fail by it.</summary>
    public void ApplyDamage(float damage, float force, Vector3 dir, TargetScript? target)
    {
        Damage(damage, force, dir, target);
        if (myTarget != null)
        {
            myTarget.CheckShouldFailGame(target);
        }
    }

    /// <summary>Damage without a known source.</summary>
    public void Damage(float damage)
    {
        if (myScript != null)
        {
            myScript.Damage(Note(damage));
        }
    }

    public void ApplyDamage(float damage) => Damage(damage);

    /// <summary>A blast that counts once for the whole person.</summary>
    public void SingleHitBoxDamage(float damage)
    {
        if (myScript == null)
        {
            return;
        }

        if (canDoSingleHealthBoxDamage)
        {
            myScript.SingleHitBoxDamage(damage);
        }
        else
        {
            myScript.Damage(damage);
        }
    }

    public void Interact(Flame flame, DamageSensorDataProvider? dataProvider)
    {
        TargetScript? burner = dataProvider == null ? null : dataProvider.Entity.Get<TargetScript>();
        Damage(damageOverTemperature.Evaluate(flame.Temperature), 0f, Vector3.Zero, burner);
    }

    protected override void OnCreated()
    {
        myScript = myScript == null ? Entity.GetInParents<HealthScript>(includeInactive: true) : myScript;
        if (myScript != null)
        {
            myTarget = myScript.Entity.Get<TargetScript>();
            baseScript = myScript.Entity.Get<BaseScript>();
        }
    }

    /// <param name="target">Who did it, if anybody.</param>
    private void Damage(float damage, float force, Vector3 dir, TargetScript? target)
    {
        bool isByPlayer = target != null && Player.Instance.IfExists()?.TargetScript == target;
        if (myScript == null)
        {
            // Somebody without health takes no harm, but complains to the player.
            if (isByPlayer)
            {
                Entity.GetInParents<NPC>().IfExists()?.ObjectToWeapon();
            }

            return;
        }

        bool wasDead = myScript.IsDead;
        bool isFriend = target != null && myTarget != null && !myScript.isAllowedToBeKilled
            && TargetScript.IsFriends(target, myTarget);
        float scaled = Note(damage);
        myScript.Damage(scaled, isFriend ? TurnSides(target!) : null);
        if (force > 0f && (myScript.IsDead || baseScript.IfExists() is { IsStaggered: true }))
        {
            StartRoutine(Push(dir * (force * forceScaler)));
        }

        if (wasDead || (target != null && myTarget != null && target.myTeamID == myTarget.myTeamID))
        {
            return;
        }

        LookForAttacker(target);
        if (target == null)
        {
            return;
        }

        if (myScript.IsSpared && isByPlayer)
        {
            myScript.Protest();
            myTarget.IfExists()?.CheckShouldFailGame(target);
        }
        else if (myTarget != null && !myScript.IsSpared && !TargetScript.IsEnemies(target, myTarget))
        {
            Accuse(target, scaled);
        }

        if (!myScript.IsDead)
        {
            CallOthers();
        }
        else if (isByPlayer)
        {
            myScript.NotifyKilledByPlayer();
        }
    }

    private float Note(float damage)
    {
        float scaled = damage * damageMultiplyer;
        taken = damageTakenThisFrame + scaled;
        takenAt = Time.FrameNumber;
        return scaled;
    }

    /// <summary>Who kills a friend has his side for an enemy, and may have failed by that.</summary>
    private Action TurnSides(TargetScript killer)
    {
        return () =>
        {
            TeamsInfo.Info.MakeEnemy(killer.myTeamID, myTarget!.myTeamID, ignorePermanentFriendship: false);
            myTarget.CheckShouldFailGame(killer);
        };
    }

    private void Accuse(TargetScript attacker, float damage)
    {
        myScript!.RegisterDamage(
            attacker, damage, myScript.isAllowedToBeKilled ? null : () => myTarget!.CheckShouldFailGame(attacker));
    }

    private void LookForAttacker(TargetScript? attacker)
    {
        if (baseScript == null || IsDead || baseScript.engaging || baseScript.IsAlerted)
        {
            return;
        }

        if (baseScript.IsStaggered)
        {
            StartRoutine(LookAfterReeling(attacker));
            return;
        }

        AlertAndCheck? alert = baseScript.GetBehaviour<AlertAndCheck>();
        if (alert != null)
        {
            alert.alertTarget = attacker == null ? alert.alertTarget : attacker.targetObjectTransform;
            alert.AlertPosition = (attacker == null ? baseScript.Transform : attacker.Transform).Position;
            baseScript.SetOverrideBehaviour(alert, false);
        }
    }

    private IEnumerator<Wait> LookAfterReeling(TargetScript? attacker)
    {
        yield return Wait.Until(() => baseScript == null || !baseScript.IsStaggered);
        LookForAttacker(attacker);
    }

    private void CallOthers()
    {
        ControllerScript? controller = ControllerScript.CurrentController;
        if (controller != null && baseScript != null && myTarget != null)
        {
            controller.CreateAlert(Transform.Position, baseScript.alertVoiceDistance, myTarget.alliedTeamsIDs);
        }
    }

    /// <summary>Waits for a frame: if he has just died, his limbs are free bodies only then.</summary>
    private IEnumerator<Wait> Push(Vector3 impulse)
    {
        yield return Wait.NextFrame;
        if (Entity.GetInParents<RigidBody>() is { IsKinematic: false } limb)
        {
            limb.AddImpulse(impulse);
        }
    }
}
