using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// The health of a person, which all his <see cref="HitBox"/>es share. Shields tell how hard he is pressed, and come back while
/// nobody hits him; only where they are authored to do they save health. It remembers how much each side has done to him, since
/// a side that hurts him too often becomes his enemy.
/// </summary>
public sealed partial class HealthScript : Component, IDamagable, INPCStateSaver, INPCStateProvider
{
    public float health = 100f;

    /// <summary>Hurting or killing him is a matter between him and the one who did it: his side stays out of it.</summary>
    public bool isAllowedToBeKilled;

    public float shields = 25f;
    public bool shieldsBlockDamage;

    /// <summary>His mind. Without one he stands where he is, and can still die.</summary>
    public BaseScript? myAIBaseScript;

    [Authored] private TargetScript? myTargetScript;

    /// <summary>Seconds without a hit before the shields come back.</summary>
    [Authored] private float timeBeforeShieldRegen = 5f;

    /// <summary>Points in a second.</summary>
    [Authored] private float shieldRegenRate = 10f;

    /// <summary>How much damage a side may do to him before it becomes his enemy.</summary>
    [Authored] private float damageThreshold = 40f;

    [Authored] private bool canStagger = true;

    /// <summary>Damage above which he may stagger, and how likely he does.</summary>
    [Authored] private float staggerThreshhold = 1f;
    [Authored] private float staggerOdds = 0.5f;
    [Authored] private float timeBetweenNextStaggers = 4f;

    private readonly Dictionary<int, float> damages = new();
    private readonly List<HitBox> boxes = new();
    private SoundScript? soundScript;
    private float maxShields;
    private float currentTimeBeforeShieldRegen;
    private float timeTillNextStagger = 1f;
    private int lastBlast = -1;

    public bool IsDead { get; private set; }

    /// <summary>Switched off while he lives: he feels blows, but takes no harm by them, and no side.</summary>
    public bool IsSpared => !ComponentEnabled && !IsDead;

    /// <summary>Claws, teeth and blades land on one of his limbs.</summary>
    public void Damage(float amount, Transform? source, DamageInfo.DamageType type, TargetScript? provider)
    {
        Vector3 way = source == null ? Vector3.Zero : Transform.Position - source.Position;
        ApplyToHitbox(amount, amount, way == Vector3.Zero ? way : Vector3.Normalize(way), provider, -1);
    }

    /// <summary>Hits a limb by its number; below 0 any of them.</summary>
    public void ApplyToHitbox(float damage, float force, Vector3 direction, TargetScript? target, int index)
    {
        HitBox limb = boxes[index < 0 ? Chance.Below(boxes.Count) : index];
        if (limb != null)
        {
            limb.ApplyDamage(damage, force, direction, target);
        }
    }

    public void Damage(float damage) => Damage(damage, null);

    /// <param name="onDeath">Comes before he dies of it.</param>
    public void Damage(float damage, Action? onDeath)
    {
        if (IsSpared)
        {
            PlayPain();
            return;
        }

        if (IsDead || health <= 0f)
        {
            return;
        }

        LookAround();
        ReduceHealthAndShields(damage);
        if (health <= 0f)
        {
            onDeath?.Invoke();
            TryKillAI(false);
        }
        else if (myAIBaseScript != null)
        {
            myAIBaseScript.CheckToSeeIfWeShouldDodge();
        }
    }

    /// <summary>A blast that reaches several limbs hurts him once.</summary>
    public void SingleHitBoxDamage(float damage)
    {
        if (lastBlast != Time.FrameNumber)
        {
            lastBlast = Time.FrameNumber;
            Damage(damage);
        }
    }

    /// <summary>Adds to what a side has done to him.</summary>
    public void RegisterDamage(TargetScript target, float amount, Action? onBecomeEnemy)
    {
        if (myTargetScript == null || target.myTeamID == myTargetScript.myTeamID
            || TargetScript.IsEnemies(target, myTargetScript)
            || TeamsInfo.Info.IsPermanentFriends(target.myTeamID, myTargetScript.myTeamID))
        {
            return;
        }

        float stored = damages.GetValueOrDefault(target.myTeamID) + amount;
        if (stored < damageThreshold)
        {
            damages[target.myTeamID] = stored;
            return;
        }

        // If they make peace, he counts anew.
        damages.Remove(target.myTeamID);
        if (!isAllowedToBeKilled)
        {
            TeamsInfo.Info.MakeEnemy(myTargetScript.myTeamID, target.myTeamID, ignorePermanentFriendship: false);
        }

        myTargetScript.SetPersonalRelation(target.myTeamID, Relation.Enemy);
        onBecomeEnemy?.Invoke();
    }

    protected override void OnCreated()
    {
        shields = shields < 0f ? 0.1f : shields;
        maxShields = shields;
        soundScript = Entity.Get<SoundScript>();
        myTargetScript = myTargetScript == null ? Entity.Get<TargetScript>() : myTargetScript;
        myAIBaseScript = myAIBaseScript == null ? Entity.Get<BaseScript>() : myAIBaseScript;
        Entity.GetAllInChildren(boxes);
        FindBody();
        TeamsInfo.OnChanged += UpdateLayer;
        UpdateLayer();
    }

    protected override void OnRemoved() => TeamsInfo.OnChanged -= UpdateLayer;

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(Recover);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(Recover);

    private void LookAround()
    {
        if (myTargetScript != null)
        {
            myTargetScript.CheckForLOSAwareness(true);
        }
    }

    private void ReduceHealthAndShields(float damage)
    {
        if (shields < damage)
        {
            BreakShields();
        }

        float left = shieldsBlockDamage ? MathF.Max(damage - shields, 0f) : damage;
        shields = MathF.Max(shields - damage, 0f);
        health -= left;
        currentTimeBeforeShieldRegen = timeBeforeShieldRegen;
        PlayPain();

        if (health > 0f && left > staggerThreshhold && canStagger && timeTillNextStagger < 0f && Chance.Share < staggerOdds)
        {
            timeTillNextStagger = timeBetweenNextStaggers;
            if (myAIBaseScript != null)
            {
                myAIBaseScript.StaggerAgent();
            }
        }
    }

    private void PlayPain()
    {
        if (soundScript != null)
        {
            soundScript.PlayDamagedAudio();
        }
    }

    /// <summary>Breaks his shields. A fighter in cover stays there until they are back.</summary>
    private void BreakShields()
    {
        if (shields > 0f && soundScript != null && (myAIBaseScript == null || myAIBaseScript.HaveCover()))
        {
            soundScript.PlaySuppressedAudio();
        }

        SetFireFromCover(false);
    }

    private void Recover()
    {
        float seconds = Time.Frame;
        currentTimeBeforeShieldRegen -= seconds;
        timeTillNextStagger -= seconds;
        if (currentTimeBeforeShieldRegen < 0f && shields < maxShields)
        {
            shields = MathF.Min(shields + (shieldRegenRate * seconds), maxShields);
            if (shields == maxShields)
            {
                SetFireFromCover(true);
            }
        }
    }

    private void SetFireFromCover(bool state)
    {
        if (myAIBaseScript != null)
        {
            myAIBaseScript.shouldFireFromCover = state;
        }
    }
}
