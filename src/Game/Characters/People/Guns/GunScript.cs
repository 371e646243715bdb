using Emberwold.Engine;
using Emberwold.Sensors;

namespace Emberwold.Vantrel;

/// <summary>
/// The gun of a person. While he has a target it fires by itself: some bursts as soon as the muzzle is on the enemy, then a
/// pause or a new magazine. Turning the muzzle there is the affair of his arms. It also says whether the weapon is put away.
/// </summary>
public sealed partial class GunScript : Component, INPCStateProvider, INPCStateSaver
{
    /// <summary>The one he fights.</summary>
    public Transform? targetTransform;

    /// <summary>The point of him that the line of fire must reach.</summary>
    public Transform? LOSTargetTransform;

    /// <summary>Whether the fighter has a target.</summary>
    public bool aware;
    public bool isFiring;

    /// <summary>Rounds in the magazine. The weapon that he drops has as many.</summary>
    public int currentBulletsUntilReload;
    public BaseScript myAIBaseScript = null!;

    [Authored] private bool isIdle;
    [Authored] private AnimationScript? animationScript;

    private AudioSource? audioSource;
    private SoundScript? soundScript;
    private TargetScript? target;
    private GunBehaviour? held;
    private MuzzleFlash? muzzleFlashComponent;
    private SFX.TracerCreator? tracerCreator;
    private Shooter? shooter;

    public bool IsFiring => isFiring;

    public bool IsReloading { get; private set; }

    /// <summary>The weapon is away, as far as he himself is concerned.</summary>
    public bool IsRawIdle => isIdle;

    /// <summary>Whether the weapon is put away because he sits or talks.</summary>
    public bool Relaxing { get; set; }

    /// <summary>The weapon is away. It never is while he fights or looks for somebody.</summary>
    public bool IsIdle
    {
        get => (isIdle || Relaxing) && (myAIBaseScript == null || (!myAIBaseScript.Engaging && !myAIBaseScript.IsAlerted));
        set
        {
            isIdle = value;
            if (animationScript != null)
            {
                animationScript.SetIdleState();
            }
        }
    }

    public void SetCanCurrentlyFire(bool b) => canCurrentlyFire = b;

    public void EndEngage()
    {
        targetTransform = null;
        aware = false;
    }

    protected override void OnCreated()
    {
        isEnemy = other => target != null && TargetScript.IsEnemies(other.targetScript, target);
        currentBulletsUntilReload = bulletsUntilReload;
        target = Entity.Get<TargetScript>();
        soundScript = Entity.Get<SoundScript>();
        myAIBaseScript = myAIBaseScript == null ? Entity.Get<BaseScript>()! : myAIBaseScript;
        animationScript = animationScript == null ? Entity.Get<AnimationScript>() : animationScript;
        held = Entity.GetInChildren<GunBehaviour>(includeInactive: true);
        MakeSource();
        if (bulletSpawn != null)
        {
            Entity gun = bulletSpawn.Parent.IfExists()?.Entity ?? bulletSpawn.Entity;
            muzzleFlashComponent = gun.GetInChildren<MuzzleFlash>(includeInactive: true);
            tracerCreator = gun.GetInChildren<SFX.TracerCreator>(includeInactive: true);
        }

        shooter = new Shooter
        {
            Layers = shootingMask,
            Listener = OnShoot,
            DataProvider = Entity.Get<DamageSensorDataProvider>(),
            SoundRadius = soundRadius,
            Target = target,
            ModifyDamage = (struck, offered) => struck is HitBox ? bulletInfo.damage * npcDamageScaler : offered,
        };
    }

    protected override void OnEnabled() => UpdateManager.RegisterLateUpdateHandler(BeginCycle);

    /// <summary>A fighter who is switched on again begins with a resting gun.</summary>
    protected override void OnDisabled()
    {
        UpdateManager.UnregisterLateUpdateHandler(BeginCycle);
        StopRoutine(cycle);
        cycle = null;
        isFiring = false;
        IsReloading = false;
    }

    private void MakeSource()
    {
        audioSource = new Entity("Sound source", Entity).Add<AudioSource>();
        audioSource.Output = mixer;
        audioSource.SpatialBlend = 1f;
        audioSource.Nearest = 9f;
        audioSource.Farthest = 260f;
    }

    private void OnShoot(ShotSegment way)
    {
        if (muzzleFlashComponent != null && !way.IsSecondary)
        {
            muzzleFlashComponent.Show();
        }

        if (tracerCreator != null)
        {
            tracerCreator.CreateTracer(way);
        }
    }
}
