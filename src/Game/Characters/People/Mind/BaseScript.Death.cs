using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>Blasts, and the end.</content>
public sealed partial class BaseScript
{
    private static readonly List<IAiDeathHandler> handlers = new(10);

    /// <summary>How far an explosion that hurts him alarms his friends.</summary>
    public float alertVoiceDistance = 40f;

    /// <summary>Tells every <see cref="IAiDeathHandler"/> in the object and below it, unless all of it is to go anyway.</summary>
    public static void NotifyOnDeath(Entity objectToNotify, bool shouldRemove, bool isLoading)
    {
        if (shouldRemove)
        {
            return;
        }

        handlers.Clear();
        objectToNotify.GetAllInChildren(handlers);
        handlers.ForEach(handler => handler.OnAiDied(isLoading));
    }

    public void DamageByExplosion(float damage, Vector3 position, float power, TargetScript? attacker)
    {
        bool isByPlayer = attacker != null && Player.Instance.IfExists()?.TargetScript == attacker;
        if (healthScript == null || healthScript.IsSpared)
        {
            // Whom nothing can kill takes it as he takes a shot: he has a word to say, and his side stays out of it.
            healthScript.IfExists()?.Damage(damage);
            if (isByPlayer)
            {
                NPC.IfExists()?.ObjectToWeapon();
                myTargetScript.CheckShouldFailGame(attacker);
            }

            return;
        }

        bool wasDead = healthScript.IsDead;
        myTargetScript.CheckForLOSAwareness(true);
        healthScript.Damage(damage, () => BecomeEnemies(attacker));
        if (isByPlayer && !wasDead && healthScript.IsDead)
        {
            healthScript.NotifyKilledByPlayer();
        }

        if (healthScript.health <= 0f)
        {
            foreach (RigidBody limb in healthScript.rigidbodies)
            {
                Vector3 way = limb.Transform.Position - position;
                limb.IsKinematic = false;
                limb.AddImpulse(way / System.MathF.Max(way.Length(), 0.01f) * power);
            }
        }

        if (attacker != null)
        {
            healthScript.RegisterDamage(attacker, damage, () => BecomeEnemies(attacker));
        }

        ControllerScript.CurrentController.IfExists()?.CreateAlert(
            Transform.Position, alertVoiceDistance, myTargetScript.alliedTeamsIDs);
    }

    /// <summary>Ends his mind, and removes the body as well if asked to.</summary>
    public void KillAI(bool shouldRemove, bool isLoading)
    {
        if (shouldRemove)
        {
            Objects.Destroy(animationScript.myAIBodyTransform.Entity);
            return;
        }

        if (!ComponentEnabled)
        {
            return;
        }

        MindLog.Note(this, "dies");
        currentBehaviour.IfExists()?.KillBehaviour();
        combatBehaviour.IfExists()?.KillBehaviour();
        idleBehaviour.IfExists()?.KillBehaviour();
        Entity.SendMessage("OnAIDeath");
        NotifyOnDeath(animationScript.myAIBodyTransform.Entity, false, isLoading);
        NotifyOnDeath(Entity, false, isLoading);
        Entity.SetActive(false);
    }

    /// <summary>As with a shot, the side of those who are fair game stays out of it.</summary>
    private void BecomeEnemies(TargetScript? attacker)
    {
        if (attacker != null && !healthScript.isAllowedToBeKilled)
        {
            TeamsInfo.Info.MakeEnemy(myTargetScript.myTeamID, attacker.myTeamID, ignorePermanentFriendship: false);
            myTargetScript.CheckShouldFailGame(attacker);
        }
    }
}
