using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Goes his rounds and looks about, or at the player when he stands before him. Without nodes he stands guard at his post.
/// </summary>
public sealed class Patrol : CustomAIBehaviour
{
    private const float PlayerDistance = 10f;
    private const float PlayerAngle = 60f;

    /// <summary>Metres to his post from which on he may be lost.</summary>
    private const float FarFromPost = 20f;

    /// <summary>
    /// Metres that he may be pushed away from it, by others or by a load, and that it may lie above the ground.
    /// </summary>
    private const float NearPost = 0.5f;
    private const float OverGround = 2f;

    /// <summary>How far beside the next node he looks.</summary>
    private const float LookRadius = 5f;

    private Transform? lookTarget;
    private int currentPatrolIndex;
    private bool haveAPatrolTarget;
    private bool playerAreNear;
    private double nextPointTime;

    private Transform[] Nodes => baseScript.patrolNodes;

    public override void AICycle()
    {
        ReturnFromNowhere();
        if (Nodes.Length == 0)
        {
            StandGuard();
            return;
        }

        LookAtPlayer();
        if (!haveAPatrolTarget && Time.Now >= nextPointTime)
        {
            TargetVector = Nodes[currentPatrolIndex].Position;
            currentPatrolIndex = (currentPatrolIndex + 1) % Nodes.Length;
            haveAPatrolTarget = true;
            SetRandomPoint();
        }
        else if (haveAPatrolTarget
            && Vector3.Distance(myTransform.Position, TargetVector) < baseScript.closeEnoughToPatrolNodeDist)
        {
            haveAPatrolTarget = false;
            nextPointTime = Time.Now + Chance.Between(baseScript.minPatroolDelay, baseScript.maxPatroolDelay);
        }
    }

    public override void OnEndBehaviour()
    {
        baseScript.animationScript.IfExists()?.StopFacing();
        if (rotateToAimGunScript != null)
        {
            rotateToAimGunScript.LookTarget = null;
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        TargetVector = myTransform.Position;
        StartRoutine(UpdateLook());
    }

    protected override void OnRemoved()
    {
        if (lookTarget != null)
        {
            Objects.Destroy(lookTarget.Entity);
        }
    }

    /// <summary>A chase may have led him into land that went with the player: no way leads back, and nobody sees him.</summary>
    private void ReturnFromNowhere()
    {
        NavmeshInterface ways = baseScript.navmeshInterfaceClass;
        if (Vector3.Distance(myTransform.Position, baseScript.Post) > FarFromPost && !ways.agent.IsOnMesh
            && ways.agent.Warp(baseScript.Post))
        {
            ways.Forget();
        }
    }

    /// <summary>Whoever has made him turn, he soon looks again where he is to look.</summary>
    private void StandGuard()
    {
        Vector3 way = baseScript.Post - myTransform.Position;
        bool isThere = MathF.Abs(way.Y) < OverGround && (way with { Y = 0f }).Length() < NearPost;
        TargetVector = isThere ? myTransform.Position : baseScript.Post;
        baseScript.animationScript.IfExists()?.SetDirectionToFace(baseScript.PostDirection);
    }

    private void LookAtPlayer()
    {
        Player? player = Player.Instance;
        Vector3 way = player == null ? default : player.Transform.Position - myTransform.Position;
        bool isNear = player != null && way.Length() < PlayerDistance && Angles.Between(myTransform.Forward, way) < PlayerAngle;
        if (rotateToAimGunScript != null && (isNear || playerAreNear))
        {
            rotateToAimGunScript.LookTarget = isNear ? player!.FPCamera.Transform : null;
        }

        playerAreNear = isNear;
    }

    private void SetRandomPoint()
    {
        if (playerAreNear || Nodes.Length == 0 || rotateToAimGunScript == null)
        {
            return;
        }

        lookTarget = lookTarget == null ? new Entity("Look target").Transform : lookTarget;
        float angle = Chance.Between(0f, MathF.Tau);
        Vector3 aside = new Vector3(MathF.Sin(angle), 0f, MathF.Cos(angle)) * LookRadius;
        lookTarget.Position = Nodes[currentPatrolIndex].Position + aside;
        rotateToAimGunScript.LookTarget = lookTarget;
    }

    private IEnumerator<Wait> UpdateLook()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Between(5f, 15f));
            if (baseScript.IsCurrentBehaviourOfType<Patrol>())
            {
                SetRandomPoint();
            }
        }
    }
}
