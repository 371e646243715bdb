/*
 * Turns a person's face to alarms, enemies and a player close by, and lets him duck if he stands
 * free. Alarms arrive by event between WatchOut and CalmDown, while LookRound is polled and seeks
 * enemies at most twice a second. Both paths end in Notice, which starts the fright and sets when
 * it ends; LookRound lifts it later. Until then a visiting player doesn't draw his eyes.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <content>What he does when there are shots near him, or somebody whom his side fears.</content>
public sealed partial class Pastime
{
    private static readonly List<Target> s_enemies = new();
    private static readonly Predicate<Target> s_isAlive = static target => target.targetScript.IsAlive;

    private TargetScript? target;
    private bool isFrightened;
    private double calmAt;
    private double looksAt;

    /// <summary>
    /// The event is static and would keep hold of him, so CalmDown has to undo each subscription
    /// made here.
    /// </summary>
    private void WatchOut()
    {
        target = Entity.Get<TargetScript>();
        ControllerScript.Alarmed += OnAlarm;
    }

    private void CalmDown()
    {
        ControllerScript.Alarmed -= OnAlarm;
        isFrightened = false;
    }

    private void OnAlarm(Vector3 where, float radius)
    {
        if (Vector3.DistanceSquared(where, Transform.Position) < radius * radius)
        {
            Notice(where, ducks: true);
        }
    }

    private void LookRound()
    {
        const float Reach = 22f;
        const float Frightening = 8f;
        if (isFrightened && Time.Now > calmAt)
        {
            isFrightened = false;
            animator.SetBool("Crouch", false);
            if (face != null)
            {
                face.Target = null;
            }
        }

        if (!isFrightened && face != null)
        {
            face.Target = FindVisitor();
        }

        ControllerScript? register = ControllerScript.CurrentController;
        if (target == null || register == null || Time.Now < looksAt)
        {
            return;
        }

        looksAt = Time.Now + 0.5;
        Vector3 here = Transform.Position;
        register.GetCurrentTargetsInRange(target.enemyTeamsIDs, s_enemies, here, Reach, s_isAlive);
        if (s_enemies.Count > 0)
        {
            Vector3 enemy = s_enemies[0].transform.Position;
            // An enemy at 10 m is only looked at; one at 6 m, with 36 under 64, also asks him to
            // duck.
            Notice(enemy, ducks: Vector3.DistanceSquared(enemy, here) < Frightening * Frightening);
        }
    }

    /// <summary>The eyes of a player who comes up to him.</summary>
    private Vector3? FindVisitor()
    {
        const float Near = 4.5f;
        Player? player = Player.Instance;
        if (player == null)
        {
            return null;
        }

        Vector3 eyes = player.FPCamera.Transform.Position, way = eyes - Transform.Position;
        // The dot product is the length times the cosine, so eyes up to about 107 degrees from
        // straight ahead count.
        return way.LengthSquared() < Near * Near && Vector3.Dot(way, Transform.Forward) > -0.3f * way.Length() ? eyes : null;
    }

    /// <summary>Looks at a noise. Somebody who stands free may also duck.</summary>
    private void Notice(Vector3 where, bool ducks)
    {
        isFrightened = true;
        // Each notice sets the end anew, so an enemy found again every half second keeps him
        // frightened.
        calmAt = Time.Now + Chance.Effects.Between(2.5f, 5f);
        animator.SetBool("Crouch", ducks && !HasPlace);
        if (face != null)
        {
            face.Target = where;
            face.IsTalking = false;
        }
    }
}
