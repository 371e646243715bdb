using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>The cycle: some bursts, then a pause or a new magazine.</content>
public sealed partial class GunScript
{
    /// <summary>Degrees from the muzzle's axis within which cover before the enemy is worth a shot.</summary>
    private const float CoverAngle = 4f;

    /// <summary>How much wider than the later ones the first shots of a fight go.</summary>
    private const float FirstSpread = 3f;

    /// <summary>
    /// When a fight begins, who is nearer to the player than so many metres fires from the hip: up to so many metres off to each
    /// side, one burst, and then it is another's turn. Three of them would else kill whoever comes round a corner.
    /// </summary>
    private const float HipRange = 12f;
    private const float HipSpread = 1.1f;
    private const float SecondsOfTurn = 1.6f;
    private const float SecondsFromHip = 12f;

    /// <summary>Seconds that he stands there with a friend or a stone in his way, before he hides again.</summary>
    private const float Patience = 2f;

    /// <summary>Half the width of a shot, and how near to one nobody of his friends may be.</summary>
    private const float ShotRadius = 0.1f;

    /// <summary>Metres from the player from which on one hears the hills answer.</summary>
    private const float FarShot = 36f;

    /// <summary>Seconds. From afar the shots of a burst run into one another.</summary>
    private const double FarPause = 0.35;
    private const float FriendRadius = 0.3f;

    [Authored] private Bullet bulletInfo = new(
        14f, 60f, 0.06f, Curve.Linear(0f, 1f, 1f, 0.6f), 1, 20f, Curve.Linear(0f, 1f, 1f, 0f), Curve.Linear(0f, 20f, 1f, 5f));

    /// <summary>What a shot does to other people. They would be dead before the player has seen them fight.</summary>
    [Authored] private float npcDamageScaler = 0.2f;

    /// <summary>Bodies that are worth a shot, all that a shot meets, and what he looks at before he fires.</summary>
    [Authored] private LayerMask targetMask;
    [Authored] private LayerMask shootingMask;
    [Authored] private LayerMask checkMask;

    /// <summary>Two points of the barrel, between which nothing may be: he would fire from within a wall.</summary>
    [Authored] private Transform? start;
    [Authored] private Transform? end;

    /// <summary>The muzzle. Without one he never fires.</summary>
    [Authored] private Transform? bulletSpawn;
    [Authored] private MixerGroup? mixer;

    /// <summary>The sounds of a shot, one of which is chosen each time.</summary>
    [Authored] private AudioClip[] bulletSound = [];
    [Authored] private float bulletSoundVolume = 1f;

    /// <summary>The echo from the hills. Its source is silent near by, and carries farther than the shot itself.</summary>
    [Authored] private AudioSource? farSource;
    [Authored] private AudioClip? farSound;
    [Authored] private AudioClip? reloadSound;
    [Authored] private float reloadSoundVolume = 1f;

    [Authored] private int pelletsPerShot = 1;

    /// <summary>Seconds between two volleys, at least and by chance.</summary>
    [Authored] private float minPauseTime = 1f;
    [Authored] private float randomPauseTimeAdd = 2f;

    /// <summary>How many rounds a volley has, by chance: at least the first number, always fewer than the second.</summary>
    [Authored] private int minRoundsPerVolley = 1;
    [Authored] private int maxRoundsPerVolley = 10;

    /// <summary>Bursts in a second, and shots in a second of a burst.</summary>
    [Authored] private float rateOfFire = 2f;
    [Authored] private float burstFireRate = 12f;
    [Authored] private int shotsPerBurst = 1;
    [Authored] private int bulletsUntilReload = 60;
    [Authored] private float reloadTime = 2f;

    /// <summary>How far before his target something may stand: it is his cover, and he comes out of it.</summary>
    [Authored] private float distInFrontOfTargetAllowedForCover = 3f;

    /// <summary>Seconds in which he stands up behind cover.</summary>
    [Authored] private float coverTransitionTime = 0.45f;

    /// <summary>Who is nearer than this hears a shot, and comes to where it hits.</summary>
    [Authored] private float soundRadius = 7f;
    [Authored] private float minimumDistToFireGun;

    private Predicate<Target>? isEnemy;
    private Routine? cycle;
    private bool canCurrentlyFire = true;
    private double nextFarShot;
    private int currentRoundsPerVolley;
    private float rayDist;

    /// <summary>Whether he couldn't shoot from where he stands, because a friend or a stone was always in the way.</summary>
    public bool IsBlocked { get; set; }

    private float DistanceToTarget => Vector3.Distance(bulletSpawn!.Position, targetTransform!.Position);

    private bool FiresFromHip => targetTransform != null && DistanceToTarget < HipRange
        && myAIBaseScript != null && myAIBaseScript.SecondsOfFight < SecondsFromHip
        && target != null && target.currentEnemyTarget is { } enemy
        && enemy.targetScript == Player.Instance.IfExists()?.TargetScript;

    /// <summary>The weapon is out, nothing is in its way, and what it points at is an enemy or what he hides behind.</summary>
    public bool CanShoot
    {
        get
        {
            if (bulletSpawn == null || (held != null && !held.IsOut) || IsBarrelBlocked()
                || !Look(ShotRadius, bulletInfo.fireRange, checkMask, out CastHit hit)
                || (Look(FriendRadius, hit.Distance, targetMask, out CastHit near) && !IsEnemy(near)))
            {
                return false;
            }

            // Shots above an enemy in cover are aimed too: he is to hear them and keep his head down.
            return IsEnemy(hit) || (LOSTargetTransform != null && !targetMask.Contains(hit.Collider.Entity.Layer)
                && hit.Distance >= rayDist - FriendRadius
                && Angles.Between(bulletSpawn.Forward, LOSTargetTransform.Position - bulletSpawn.Position) < CoverAngle);
        }
    }

    private bool Look(float radius, float length, LayerMask layers, out CastHit hit)
    {
        return Physics.SphereCast(
            bulletSpawn!.Position, radius, bulletSpawn.Forward, length, out hit, layers, TriggerRule.Ignore);
    }

    private bool IsEnemy(in CastHit hit)
    {
        return target != null && targetMask.Contains(hit.Collider.Entity.Layer)
            && hit.Collider.Entity.Get<ITargetProvider>()?.Target.IfExists() is { } other
            && TargetScript.IsEnemies(target, other);
    }

    private void BeginCycle()
    {
        if (aware && !isFiring && cycle is null && bulletSpawn != null)
        {
            cycle = StartRoutine(BulletFiringCycle());
        }
    }

    private IEnumerator<Wait> BulletFiringCycle()
    {
        isFiring = true;
        if (myAIBaseScript != null && myAIBaseScript.inCover)
        {
            yield return Wait.Seconds(coverTransitionTime * 1.5f);
        }

        if (myAIBaseScript == null || (!myAIBaseScript.isMeleeing && !myAIBaseScript.inParkour))
        {
            ControllerScript? controller = ControllerScript.CurrentController;
            if (soundRadius > 0f && controller != null)
            {
                controller.CreateSound(bulletSpawn!.Position, soundRadius, isEnemy!);
            }

            yield return Wait.For(Fire());
        }

        isFiring = false;
        if (currentBulletsUntilReload <= 0 || reloadTime <= 0f)
        {
            BeginReload();
            yield return Wait.Seconds(reloadTime);
            IsReloading = false;
            currentBulletsUntilReload = bulletsUntilReload;
            yield return Wait.Seconds(minPauseTime * Chance.Share);
        }
        else
        {
            yield return Wait.Seconds(minPauseTime + (Chance.Share * randomPauseTimeAdd));
        }

        cycle = null;
    }

    private void BeginReload()
    {
        IsReloading = true;
        audioSource.IfExists()?.PlayOnce(reloadSound, reloadSoundVolume);
        if (animationScript != null)
        {
            animationScript.PlayReloadAnimation();
        }

        if (soundScript != null)
        {
            soundScript.PlayReloadAudio();
        }
    }

    private IEnumerator<Wait> Fire()
    {
        if (LOSTargetTransform == null)
        {
            yield break;
        }

        float distance = Vector3.Distance(bulletSpawn!.Position, LOSTargetTransform.Position);
        if (distance >= minimumDistToFireGun && distance <= bulletInfo.fireRange)
        {
            int bursts = Chance.Between(minRoundsPerVolley / shotsPerBurst, maxRoundsPerVolley / shotsPerBurst);
            currentRoundsPerVolley = Math.Min(FiresFromHip ? 1 : bursts, currentBulletsUntilReload);
        }

        double giveUpAt = Time.Now + Patience;
        while (currentRoundsPerVolley > 0)
        {
            yield return Wait.EndOfFrame;
            IsBlocked = Time.Now > giveUpAt;
            if (LOSTargetTransform == null || !canCurrentlyFire || IsBlocked)
            {
                yield break;
            }

            if (IsLineFree())
            {
                if (!CanShoot || !TakeTurn())
                {
                    yield return Wait.NextFrame;
                    continue;
                }

                for (int i = 0; i < shotsPerBurst && currentBulletsUntilReload > 0; i++)
                {
                    if (i < shotsPerBurst - 1)
                    {
                        yield return Wait.Seconds(1f / burstFireRate);
                    }

                    currentBulletsUntilReload--;
                    FireOneShot();
                }
            }

            currentRoundsPerVolley--;
            if (currentRoundsPerVolley > 0)
            {
                yield return Wait.Seconds(1f / rateOfFire);
                giveUpAt = Time.Now + Patience;
            }
        }
    }

    private bool TakeTurn()
    {
        if (!FiresFromHip)
        {
            return true;
        }

        TargetScript player = target!.currentEnemyTarget!.targetScript;
        bool isFree = Time.Now >= player.NextTurn;
        player.NextTurn = isFree ? Time.Now + SecondsOfTurn : player.NextTurn;
        return isFree;
    }

    private bool IsLineFree()
    {
        Vector3 way = LOSTargetTransform!.Position - bulletSpawn!.Position;
        rayDist = MathF.Max(0.00001f, way.Length() - distInFrontOfTargetAllowedForCover);
        LayerMask walls = ControllerScript.CurrentController.IfExists()?.GetLayerMask ?? LayerMask.None;
        return !Physics.RayCast(bulletSpawn.Position, way, rayDist, out _, walls, TriggerRule.Ignore);
    }

    private bool IsBarrelBlocked()
    {
        return start != null && end != null
            && Physics.LineCast(start.Position, end.Position, out _, checkMask & ~targetMask, TriggerRule.Ignore);
    }

    private void FireOneShot()
    {
        if (targetTransform == null || (myAIBaseScript != null && myAIBaseScript.inParkour))
        {
            return;
        }

        float unsteady = myAIBaseScript == null ? 0f : 1f - myAIBaseScript.Steadiness;
        float spread = bulletInfo.dispersion * (1f + (unsteady * FirstSpread));
        if (FiresFromHip)
        {
            spread = MathF.Max(spread, HipSpread / MathF.Max(DistanceToTarget, 2f));
        }

        Bullet bullet = bulletInfo with { dispersion = spread };
        for (int i = 0; i < pelletsPerShot; i++)
        {
            HitHelper.MakeShoot(bullet, bulletSpawn!, shooter!);
        }

        if (bulletSound.Length > 0)
        {
            audioSource.IfExists()?.PlayOnce(bulletSound[Chance.Effects.Below(bulletSound.Length)], bulletSoundVolume);
            Player? player = Player.Instance;
            if (player != null && Time.Now >= nextFarShot
                && Vector3.Distance(player.Transform.Position, Transform.Position) > FarShot)
            {
                nextFarShot = Time.Now + FarPause;
                farSource.IfExists()?.PlayOnce(farSound, bulletSoundVolume);
            }
        }

        if (animationScript != null)
        {
            animationScript.PlayFiringAnimation();
        }
    }
}
