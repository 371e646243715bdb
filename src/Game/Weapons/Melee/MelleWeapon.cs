using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.SFX;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// A weapon that strikes. While the trigger is held its controller plays one attack after the other, and each tells its name. A
/// little later the weapon hits the first thing before it, and nothing else before the next attack.
/// </summary>
public abstract class MelleWeapon : Weapon, IMeleeAttackListener
{
    private const string attackAName = "Attack A";
    private const string attackBName = "Attack B";

    private static readonly int RandomAttack = AnimatorController.Hash("Random attack");
    private static readonly int RandomPosition = AnimatorController.Hash("Random position");

    [Authored] private WeaponAudio audioSound = new();

    /// <summary>What the controller picks an attack and a way to draw it by: both are the greatest numbers.</summary>
    [Authored] private int maxRandomAttack = 3;
    [Authored] private int maxRandomPosition = 1;

    /// <summary>Seconds from the beginning of an attack to the blow, and how long that lasts.</summary>
    [Authored] private float attackADelay = 0.2f;
    [Authored] private float attackALength = 0.2f;
    [Authored] private float attackADamage = 30f;
    [Authored] private float attackBDelay = 0.2f;
    [Authored] private float attackBLength = 0.2f;
    [Authored] private float attackBDamage = 25f;

    /// <summary>
    /// A sphere goes from here along its z axis. What it touches already is not hit, so it begins behind the eye.
    /// </summary>
    [Authored] private Transform sphereCastPosition = null!;
    [Authored] private float sphereSize = 0.5f;
    [Authored] private float castLenght = 1f;
    [Authored] private LayerMask hitMask;

    /// <summary>Chance takes one for whatever has no sound of its own.</summary>
    [Authored] private AudioClip[] defaultHitSounds = [];

    /// <summary>How hard a hit shoves the eye.</summary>
    [Authored] private float cameraShakeFactor = 0.01f;

    private AttackType currentAttackType;

    public enum AttackType
    {
        None = 0,
        AttackA = 1,
        AttackB = 2,
    }

    public override float EffectiveDistance => castLenght;

    protected override WeaponAudio AudioHolder => audioSound;

    public override void Initialize(WeaponItem item, FPCamera camera)
    {
        base.Initialize(item, camera);
        Holder.OnUpdateAmmo = static (_, _, _) => Hud.Instance.IfExists()?.RemoveAmmoCount();
    }

    public override void Use(bool enable)
    {
        Animator.SetBool(WeaponAnimationParameters.Fire, enable);
        IsUsing = enable;
    }

    public virtual void Attack(string attackName)
    {
        if (attackName == attackAName)
        {
            StartRoutine(Strike(AttackType.AttackA, attackADelay, attackALength));
        }
        else if (attackName == attackBName)
        {
            StartRoutine(Strike(AttackType.AttackB, attackBDelay, attackBLength));
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Animator.SetInt(RandomPosition, Chance.Below(maxRandomPosition + 1));
    }

    /// <summary>An attack ends with it.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        currentAttackType = AttackType.None;
    }

    protected override void OnFrame()
    {
        if (currentAttackType != AttackType.None && Physics.SphereCast(sphereCastPosition.Position, sphereSize,
            sphereCastPosition.Forward, castLenght, out CastHit hit, hitMask, TriggerRule.Ignore))
        {
            Hit(hit.Collider.Entity);
        }

        Animator.SetInt(RandomAttack, Chance.Below(maxRandomAttack + 1));
    }

    private IEnumerator<Wait> Strike(AttackType attack, float delay, float length)
    {
        yield return Wait.Seconds(delay);
        currentAttackType = attack;
        yield return Wait.Seconds(length);
        currentAttackType = AttackType.None;
    }

    private void Hit(Entity struck)
    {
        StopAllRoutines();
        float damage = currentAttackType == AttackType.AttackA ? attackADamage : attackBDamage;
        currentAttackType = AttackType.None;

        // The sound is looked up before the blow, because whatever it destroys may take its sound along.
        AudioClip? sound = FindSound(struck);
        if (struck.Get<IDamagable>() is { } somebody)
        {
            damage = struck.Get<IDamageModifier>()?.ModifyDamage(damage) ?? damage;
            somebody.Damage(damage, Transform, DamageInfo.DamageType.Physical, Entity.GetInParents<TargetScript>());
        }

        SoundPlayer?.PlaySound(sound, 0f, 1f);
        FPCamera.AddForce2(0f, -cameraShakeFactor * 0.5f, -cameraShakeFactor);
    }

    /// <summary>A thing may have its own sound, or that of what it is made of.</summary>
    private AudioClip? FindSound(Entity struck)
    {
        HitSoundOverrider? overrider = struck.Get<HitSoundOverrider>().IfExists()
            ?? struck.Get<SFXHitManager>().IfExists()?.Matter.IfExists()?.Get<HitSoundOverrider>();
        if (overrider != null)
        {
            return overrider.Clip;
        }

        return defaultHitSounds.Length == 0 ? null : defaultHitSounds[Chance.Effects.Below(defaultHitSounds.Length)];
    }
}
