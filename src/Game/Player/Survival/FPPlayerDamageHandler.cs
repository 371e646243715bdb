using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// The health of the player of this game. Whatever hurts him comes through here, is weakened by what he wears and by the
/// difficulty, and is told by the HUD and by a knock to his head.
/// </summary>
public sealed partial class FPPlayerDamageHandler : PlayerDamageHandler, IFlameInteractionHandler, ITargetProvider
{
    [GivesName("option")] public const string DifficultySetting = "difficulty";

    /// <summary>Seconds without a wound after which beasts count as gone.</summary>
    private const float Respite = 15f;

    /// <summary>Metres. In the open people fight from farther off too, but no shot gets that far.</summary>
    private const float ShotRange = 60f;

    /// <summary>Degrees from which on a blow from the side knocks with all its force.</summary>
    private const float FullKnock = 30f;

    /// <summary>What a blow does to the view at most, or a heavy one would turn the world over.</summary>
    private const float StrongestKnock = 0.08f;

    /// <summary>How far a point of damage knocks the head.</summary>
    public float CameraShakeFactor = 0.02f;

    [Authored] private List<DamageInfo.DamageType> damageTypesToUseBodySound = [DamageInfo.DamageType.Physical];
    [Authored] private Curve flameDamageOverTemperature = Curve.Linear(60f, 0f, 1000f, 10f);

    /// <summary>Health for a second of the clock's real time while he sleeps.</summary>
    [Authored] private float sleepHealingAmount = 1f;

    /// <summary>Makes it less likely that a blow meets armour.</summary>
    [Authored] private float hitChance = 0.2f;
    [Authored] private GameEvent onArmorHit = new();
    [Authored] private GameEvent onBodyHit = new();

    /// <summary>After all damage that he survives, as it has reached him.</summary>
    [Authored] private GameEvent<DamageInfo> onDamage = new();

    private float damageScaler = 1f;
    private float difficultyScaller = 0.65f;
    private float additionalArmor;
    private bool canBeDamaged = true;
    private double attackedAt = double.NegativeInfinity;
    private Player? playerInfo;
    private IDisposable? difficulty;

    public GameEvent<DamageInfo> OnDamage => onDamage;

    public TargetScript? Target => PlayerInfo.TargetScript;

    /// <summary>Armour that no worn piece of armour gives.</summary>
    public float AdditionalArmor
    {
        get => additionalArmor;
        set
        {
            additionalArmor = value;
            PlayerInfo.UpdateEqupmentArmor();
        }
    }

    /// <summary>Somebody near fights him, or has wounded him lately. Hunger, falls and bad air don't count.</summary>
    public bool IsInFight => Time.Now - attackedAt < Respite
        || (ControllerScript.CurrentController.IfExists() is { } register && Target.IfExists() is { } target
            && register.IsFought(target, ShotRange));

    /// <summary>What ails him kills him within two minutes, if nobody does anything about it.</summary>
    public bool IsDying => CurrentHealth <= 120f * damageScaler * difficultyScaller
        * Entity.GetAllInChildren<IAilment>().Sum(static ailment => ailment.Harm);

    private FPPlayerEventHandler FPPlayer => (FPPlayerEventHandler)Handler;

    private Player PlayerInfo => playerInfo == null ? playerInfo = Entity.Get<Player>()! : playerInfo;

    /// <summary>Whether the player can be hurt: not before he sees the loaded level, nor behind what covers his view.</summary>
    private bool CanBeDamaged => canBeDamaged && IsLive && !Handler.Dead.Active && !EventManager.Instance.IsViewCovered;

    public static bool IsTypeMatch(ArmorFeature.TYPE feature, DamageInfo.DamageType damage) => feature switch
    {
        ArmorFeature.TYPE.Chemical => damage == DamageInfo.DamageType.Chemical,
        ArmorFeature.TYPE.Heat => damage == DamageInfo.DamageType.Heat,
        ArmorFeature.TYPE.Psycho => damage == DamageInfo.DamageType.Psycho,
        ArmorFeature.TYPE.Radiation => damage == DamageInfo.DamageType.Radiation,
        _ => false,
    };

    public override void Damage(float damage)
    {
        if (!CanBeDamaged)
        {
            return;
        }

        Damage(new DamageInfo(damage, null, DamageInfo.DamageType.Unknown));
        Show(new DamageInfo(difficultyScaller * damage, null, DamageInfo.DamageType.Unknown));
        KnockHead(CameraShakeFactor * damage, isToTheLeft: Chance.Effects.Share >= 0.5f);
    }

    public override void Damage(DamageInfo damageInfo)
    {
        if (!CanBeDamaged)
        {
            return;
        }

        float armor = additionalArmor + (MeetsArmor(damageInfo.Type) ? FindArmor(damageInfo.Type) : 0f);
        float amount = (1f - Math.Clamp(armor / 100f, 0f, 1f)) * damageScaler * difficultyScaller * damageInfo.Damage;
        if (MathF.Abs(amount) < 1e-6f)
        {
            return;
        }

        var reduced = new DamageInfo(amount, damageInfo.Source, damageInfo.OriginalSource, damageInfo.Type);
        base.Damage(reduced);
        if (reduced.Type is DamageInfo.DamageType.Bullet or DamageInfo.DamageType.Physical or DamageInfo.DamageType.Explosion)
        {
            attackedAt = Time.Now;
        }

        Show(reduced);
        if (damageInfo.Source != null && damageInfo.Source != Transform)
        {
            KnockHead(damageInfo.Source, amount);
        }

        if (CurrentHealth >= 0f)
        {
            onDamage.Raise(reduced);
        }
    }

    public void Interact(Flame flame, DamageSensorDataProvider? dataProvider)
    {
        float damage = flameDamageOverTemperature.Evaluate(flame.Temperature);
        Damage(new DamageInfo(damage, null, flame.Transform, DamageInfo.DamageType.Heat));
    }

    /// <summary>The dead stay as they are until a save is loaded.</summary>
    public void Heal(float hp) => SetCurrentHealth(MathF.Min(CurrentHealth + hp, MaxHealth));

    /// <summary>Sets the health as a save has it, without any effect.</summary>
    public void SetCurrentHealth(float health)
    {
        CurrentHealth = health;
        ShowHealth();
    }

    /// <summary>A new life begins.</summary>
    public void NewSpawn() => Reset();

    public override void Die()
    {
        if (PlayerInfo.TargetScript.IfExists() is { } target)
        {
            target.ComponentEnabled = false;
        }

        base.Die();
        if (IsLive)
        {
            FPPlayer.InputAllowGameplay.Set(false);
        }
    }

    public override void Reset()
    {
        if (PlayerInfo.TargetScript.IfExists() is { } target)
        {
            target.ComponentEnabled = true;
        }

        base.Reset();
        attackedAt = double.NegativeInfinity;
        FPPlayer.InputAllowGameplay.Set(true);
        ShowHealth();
        RefreshColliders();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        FPPlayer.GetPlayerHpPercent = () => CurrentHealthPercent;
        difficulty = SettingsController.Instance.GetSetting(DifficultySetting, difficultyScaller)
            .SubscribeAndUpdate(scale => difficultyScaller = scale);
    }

    protected override void OnStarted() => Cheats.OnCheatEntered.Add(OnCheat);

    protected override void OnRemoved()
    {
        Cheats.OnCheatEntered.Remove(OnCheat);
        difficulty?.Dispose();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Instance.OnSleepStart += FallAsleep;
        EventManager.Instance.OnSleepEnd += WakeUp;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Instance.OnSleepStart -= FallAsleep;
        EventManager.Instance.OnSleepEnd -= WakeUp;
    }

    /// <summary>Blows may land beside the armour. All else meets it.</summary>
    private bool MeetsArmor(DamageInfo.DamageType type)
    {
        if (type != DamageInfo.DamageType.Physical)
        {
            return true;
        }

        int pieces = 0;
        foreach (BaseItem item in PlayerInfo.Equipment)
        {
            pieces += item is ArmorItem ? 1 : 0;
        }

        bool meetsArmor = Chance.Share < (pieces * 0.5f) - hitChance;
        (meetsArmor && !damageTypesToUseBodySound.Contains(type) ? onArmorHit : onBodyHit).Raise();
        return meetsArmor;
    }

    private float FindArmor(DamageInfo.DamageType type)
    {
        float armor = 0f;
        foreach (BaseItem item in PlayerInfo.Equipment)
        {
            if (item is not ArmorItem piece)
            {
                continue;
            }

            if (type == DamageInfo.DamageType.Physical)
            {
                armor += piece.Strength;
                continue;
            }

            for (int i = 0; i < (piece.Features?.Count ?? 0); i++)
            {
                ArmorFeature feature = piece.Features![i];
                armor += IsTypeMatch(feature.Type, type) ? feature.Power : 0f;
            }
        }

        return armor;
    }

    private void KnockHead(Transform source, float amount)
    {
        Transform eyes = PlayerInfo.FPCamera.Transform;
        float angle = zt_3DUtility.LookAtAngleHorizontal(eyes.Position, eyes.Forward, source.Position);
        float share = MathF.Min(MathF.Abs(angle) / FullKnock, 1f);
        KnockHead(amount * CameraShakeFactor * share, isToTheLeft: angle >= 0f);
    }

    private void KnockHead(float force, bool isToTheLeft)
    {
        force = MathF.Min(force, StrongestKnock);
        FPPlayer.HeadImpact.Send(isToTheLeft ? -force : force);
    }

    private void Show(DamageInfo damage)
    {
        FPPlayer.HUDFlashDamage?.Invoke(damage);
        ShowHealth();
    }

    private void ShowHealth() => FPPlayer.HUDUpdateHpPercent?.Invoke(CurrentHealthPercent);
}
