using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A weapon in the player's hands. The game sets parameters of its controller, which plays the clips; what these reach comes back
/// through the hub, so a weapon fires, reloads and is put away when one sees it.
/// </summary>
public abstract class Weapon : Component
{
    private const string JamProperty = "jammed";

    private static readonly List<GunSight> sights = new();
    private static readonly List<ProceduralAimHandler> aimHandlers = new();

    /// <summary>The chance that it jams, for each bullet.</summary>
    [Authored] private float misfireChance;
    [Authored] private CrosshairSetup crosshairView = new();
    [Authored] private bool canRun = true;
    [Authored] private bool canJump = true;

    private bool putAwayDone;

    /// <summary>Metres at which it is of use.</summary>
    public abstract float EffectiveDistance { get; }

    /// <summary>Kept in the item: it stays jammed when it is put away or the game is loaded.</summary>
    public bool HadMissfire
    {
        get => Item.GetPropertyOrDefault(JamProperty, false);
        protected set => Item.SetProperty(JamProperty, value);
    }

    /// <summary>The player has put it away and keeps his hands free.</summary>
    [field: RunTimeOnly]
    public bool InHideState { get; set; }

    public WeaponItem Item { get; private set; } = null!;

    /// <summary>The one that the eye looks through, or none.</summary>
    public GunSight? Sight
    {
        get
        {
            sights.Clear();
            Entity.GetAllInChildren(sights);
            return sights.Find(static sight => sight.IsEnabled);
        }
    }

    public bool CanRun => canRun || !Entity.IsActive;

    public bool CanJump => canJump || !Entity.IsActive;

    protected AmmoHolder Holder { get; private set; } = null!;

    protected FPCamera FPCamera { get; private set; } = null!;

    protected Animator Animator { get; private set; } = null!;

    protected ISoundPlayer? SoundPlayer { get; private set; }

    protected abstract WeaponAudio AudioHolder { get; }

    /// <summary>The trigger is held.</summary>
    protected bool IsUsing { get; set; }

    /// <summary>Not one that has just been taken off and goes at the end of the frame.</summary>
    private bool IsUsed => this != null && Player.Instance.IfExists()?.UsedWeapon == this;

    private bool PutAwayIsDone => putAwayDone && this is not IZoomableWeapon { IsZoomed: true };

    /// <summary>Right after it was made for an item.</summary>
    public virtual void Initialize(WeaponItem item, FPCamera camera)
    {
        Item = item;
        FPCamera = camera;
        Holder = new AmmoHolder(item, this);
        if (Hud.Instance != null)
        {
            Holder.OnUpdateAmmo = Hud.Instance.UpdateAmmoCount;
        }

        item.OnUnload = NoteUnloaded;
    }

    public virtual void Use(bool enable)
    {
        if (enable && HadMissfire)
        {
            OnMisfire();
            enable = false;
        }

        Animator.SetBool(WeaponAnimationParameters.Fire, enable && Holder.Ammo > 0);
        IsUsing = enable;
    }

    /// <summary>Has the weapon held so that the eye is behind another sight.</summary>
    public void SetAimHandler(string id)
    {
        aimHandlers.Clear();
        Entity.GetAllInChildren(aimHandlers, includeInactive: true);
        foreach (ProceduralAimHandler handler in aimHandlers)
        {
            handler.IsEnabled = handler.Id == id;
        }
    }

    /// <summary>Puts the sight that counts before the eye, where the clips alone don't.</summary>
    protected void SetAimState(bool aimed)
    {
        aimHandlers.Clear();
        Entity.GetAllInChildren(aimHandlers);
        foreach (ProceduralAimHandler handler in aimHandlers)
        {
            handler.SetAimState(aimed);
        }
    }

    public void Move(float speed) => Animator.SetFloat(WeaponAnimationParameters.MoveSpeed, speed);

    public void Run(bool enable)
    {
        if (Animator.HasParameter(WeaponAnimationParameters.Run))
        {
            Animator.SetBool(WeaponAnimationParameters.Run, enable);
        }
    }

    /// <summary>Draws it.</summary>
    public virtual void Retrieve(bool playSound)
    {
        EventManager.Instance.UpdateCrosshair(crosshairView);
        Animator.SetTrigger(WeaponAnimationParameters.Retrive);
        if (playSound)
        {
            PlayRetrieveSound();
        }

        UpdateReloadingSpeed();
        Holder.UpdateAmmoView();
    }

    /// <summary>Also heard of one that is put on beside the weapon in hand, whose own sounds rest.</summary>
    public void PlayRetrieveSound()
    {
        if (Entity.IsActive)
        {
            SoundPlayer?.PlaySound(AudioHolder.retrieve, 0f, 1f);
        }
        else
        {
            AudioManager.Instance.IfExists()?.PlaySound(AudioHolder.retrieve);
        }
    }

    /// <summary>Called when the weapon leaves the hand. It may be gone before its sound is over.</summary>
    public void OnRemove(bool playSound)
    {
        if (playSound)
        {
            AudioManager.Instance.IfExists()?.PlaySound(AudioHolder.putaway);
        }
    }

    /// <summary>Lasts until it is away, or no longer the one in hand.</summary>
    public IEnumerator<Wait> PutAway()
    {
        putAwayDone = false;
        Animator.SetTrigger(WeaponAnimationParameters.PutAway);
        while (this != null && Entity.IsActive && !PutAwayIsDone && IsUsed)
        {
            EventManager.Instance.ExitZoomState();
            EventManager.Instance.SniperZoom(false);
            (this as IZoomableWeapon)?.Zoom(false);
            yield return Wait.NextFrame;
        }
    }

    public void UpdateAmmo() => Holder.UpdateAmmoView();

    protected override void OnCreated()
    {
        Animator = Entity.Get<Animator>()!;
        SoundPlayer = Entity.Get<ISoundPlayer>();
    }

    protected override void OnEnabled()
    {
        EventManager.Instance.OnExitPutAwayState += NotePutAway;
        EventManager.Instance.OnUpdatePlayerItemsWeight += NoteItems;
        EventManager.Instance.OnFireBullet += CheckMisfire;
        StartRoutine(TellNextFrame());
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnExitPutAwayState -= NotePutAway;
        EventManager.Instance.OnUpdatePlayerItemsWeight -= NoteItems;
        EventManager.Instance.OnFireBullet -= CheckMisfire;
        IsUsing = false;
        EventManager.Instance.TakeOffWeapon(this);
        EventManager.Instance.ExitZoomState();
        EventManager.Instance.SniperZoom(false);
        EventManager.Instance.SendZoomAllowmentStateChanged(true); // the state that forbade it is cut off
    }

    /// <summary>
    /// The player has taken the rounds out of his weapon. They aren't in his backpack yet. Of one that is put away nothing shows.
    /// </summary>
    protected virtual void OnUnload(AmmoItem unloaded)
    {
        if (Entity.IsActive)
        {
            Holder.OnUpdateAmmo?.Invoke(Holder.Ammo, Item.AmmoCount, Holder.Reserve + unloaded.Count);
        }
    }

    /// <summary>Whether more fit in and there are any. Who aims and has nothing left to load takes the weapon down.</summary>
    protected bool CanTakeRounds(bool isAimed)
    {
        if (Holder.Full)
        {
            return false;
        }

        if (Holder.Reserve == 0 && isAimed)
        {
            Player.Instance!.FPPlayer.Zoom.TryStop();
        }

        return Holder.Reserve > 0;
    }

    private IEnumerator<Wait> TellNextFrame()
    {
        yield return Wait.NextFrame;
        EventManager.Instance.WearWeapon(this);
        UpdateAmmo(); // with a level the weapon comes before the rounds in the backpack
    }

    protected void UpdateReloadingSpeed()
    {
        if (Animator.HasParameter(WeaponAnimationParameters.ReloadSpeed) && StatStateHolder.Instance.IfExists() is { } skills)
        {
            float speed = skills.Perks.reloadingSpeed[skills.GetLevel(StatStateHolder.ReloadingSpeed)];
            Animator.SetFloat(WeaponAnimationParameters.ReloadSpeed, speed);
        }
    }

    private void NotePutAway()
    {
        EventManager.Instance.UpdateCrosshair(null);
        putAwayDone = true;
    }

    /// <summary>Whatever happens to what he carries, its weight is told, and some of it may be rounds for this weapon.</summary>
    private void NoteItems(float weight)
    {
        if (IsUsed)
        {
            UpdateAmmo();
        }
    }

    /// <summary>The item outlives the weapon, and others in his frames can be unloaded, too.</summary>
    private void NoteUnloaded(AmmoItem unloaded)
    {
        if (IsUsed)
        {
            OnUnload(unloaded);
        }
    }

    private void CheckMisfire(Bullet bullet, Transform origin)
    {
        if (HadMissfire || Chance.Share < misfireChance)
        {
            OnMisfire();
        }
    }

    /// <summary>Called when the weapon jams, or the trigger is pulled on a jammed one. Reloading clears it.</summary>
    private void OnMisfire()
    {
        HadMissfire = true;
        SoundPlayer?.PlaySound(AudioHolder.empty, 0f, 1f);
        EventManager.Instance.ShowNotice(Player.Instance!.Strings.weaponMisfire);
        UpdateAmmo();
        if (IsUsing)
        {
            Use(false);
        }
    }
}
