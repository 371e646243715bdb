using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.MiniGames;

namespace Emberwold;

/// <summary>
/// The HUD: gauges, notices, what the player can use, the loading screen and the way to the options. It belongs to the player
/// and outlives the levels with him.
/// </summary>
public partial class UIManager : Hud
{
    /// <summary>The left mouse button stands in for a finger on the touch controls.</summary>
    public bool SimulateTouchWithMouse;

    /// <summary>Seconds within which a second tap makes a double tap.</summary>
    public float DoubleTapTimeout = 0.25f;

    /// <summary>The touch controls that are switched on.</summary>
    [RunTimeOnly] public List<UIControl> Controls = new();

    /// <summary>For each finger on the screen the controls that it holds.</summary>
    [RunTimeOnly] public Dictionary<int, List<UIControl>> FingerIDs = new();

    [Authored] private GameEvent onBecomeVisible = new();
    [Authored] private GameEvent onBecomeInvisible = new();
    [Authored] private CanvasGroup? canvasGroup;
    [Authored] private LookButton? lookButton;
    [Authored] private Crosshair? crosshair;
    [Authored] private FadeText? fadeText;
    [Authored] private Text? overload;

    /// <summary>Those of the backpack's buttons. Their colour says how heavy it is.</summary>
    [Authored] private List<Image> backpackIcon = new();
    [Authored] private Color[] backpackColors = [Color.White, Color.White, Color.White];

    /// <summary>Switches the lamp, for fingers.</summary>
    [Authored] private Button? flashlight;
    [Authored] private WalkRunButton moveStateButton = new();
    [Authored] private JumpTrigger jumpTrigger = new();
    [Authored] private LevelSplashScreen lvlSplashScreen = new();
    [Authored] private DamageView damageView = new();

    private Player m_player = null!;
    private PlayerHp hp = null!;
    private PlayerEnergy energy = null!;
    private PlayerBatteryEnergy battery = null!;
    private bool isVisible = true;

    public static new UIManager? Instance => (UIManager?)Hud.Instance;

    /// <summary>For those who work on the game without a touch screen: the mouse is a finger in every HUD.</summary>
    public static bool TriesTouchWithMouse { get; set; }

    public override GameEvent OnBecomeVisible => onBecomeVisible;

    public override GameEvent OnBecomeInvisible => onBecomeInvisible;

    public FPPlayerEventHandler FPPlayer => m_player.FPPlayer;

    /// <inheritdoc/>
    /// <remarks>What a change does to the look of the HUD is wired in its events.</remarks>
    public override bool IsVisible
    {
        get => canvasGroup.IfExists() is { Alpha: > 0.02f };
        set
        {
            bool isShown = value && !IsReplaced;
            if (isVisible != isShown)
            {
                isVisible = isShown;
                (isShown ? onBecomeVisible : onBecomeInvisible).Raise();
            }
        }
    }

    private static bool IsReplaced
    {
        get => Equpment.Instance.IfExists() is { isActive: true } || Palmtop.IsOpen || MiniGameScreen.IsAnyShown
            || DeadScreen.Instance.IfExists() is { isActive: true };
    }

    public override bool IsSplashScreenActive => lvlSplashScreen.IsActive || !lvlSplashScreen.Exists;

    /// <summary>Shows a line that fades by itself.</summary>
    public void ShowText(string msg)
    {
        if (fadeText != null)
        {
            fadeText.Content = msg;
        }
    }

    public override void ClearText() => fadeText.IfExists()?.Clear();

    /// <summary>Has a control hear of touches, once.</summary>
    public void RegisterControl(UIControl control)
    {
        if (!Controls.Contains(control))
        {
            InputMobile.Register(control);
            Controls.Add(control);
        }
    }

    public void UnregisterControl(UIControl control)
    {
        InputMobile.Unregister(control);
        Controls.Remove(control);
    }

    /// <summary>A control is held by another finger, or by none any more.</summary>
    public void MoveFinger(UIControl control, int former, int finger)
    {
        if (FingerIDs.TryGetValue(former, out List<UIControl>? held) && held.Remove(control) && held.Count == 0)
        {
            FingerIDs.Remove(former);
        }

        if (finger == UIControl.NoFinger)
        {
            return;
        }

        if (!FingerIDs.TryGetValue(finger, out held))
        {
            FingerIDs.Add(finger, held = new List<UIControl>());
        }

        held.Add(control);
    }

    /// <summary>Locks what needs free hands, as while the player climbs.</summary>
    public void LockUI() => SetHandsFree(false);

    public void UnlockUI() => SetHandsFree(true);

    protected override void OnCreated()
    {
        base.OnCreated();
        m_player = Player.Instance!;
        SimulateTouchWithMouse |= TriesTouchWithMouse;
        damageView.Init(FPPlayer);
        BindWeapon();
        hp = new PlayerHp();
        FPPlayer.HUDUpdateHpPercent = hp.Update;
        energy = new PlayerEnergy();
        m_player.OnUpdateEnergy += energy.Update;
        battery = new PlayerBatteryEnergy();
        m_player.OnChangeState += OnChangePlayerState;
        FPPlayer.Climb.StartCallbacks += LockUI;
        FPPlayer.Climb.StopCallbacks += UnlockUI;
        FPPlayer.Interact.StartConditions += CanInteract;
        FPPlayer.Binoculars.StartConditions += CanRaiseBinoculars;
        FPPlayer.Dead.StartCallbacks += ShowDeadScreen;
    }

    protected override void OnEnabled()
    {
        EventManager.Instance.OnNotice += ShowText;
        EventManager.Instance.OnGameSaved += ShowSaveText;
        EventManager.Instance.OnShowWeapon += ShowWeapon;
        EventManager.Instance.OnOpenShop += ShowShop;
        AutoShootButton.BecomeInactive += HoldFire;
        Window.OnShopAction += AskToPay;
        EventManager.Instance.OnPickUpItem += ShowTaken;
        EventManager.Instance.OnUseItem += ShowItemName;
        EventManager.Instance.OnInventoryAccessStateChanged += OnInventoryOpenStateChanged;
        EventManager.Instance.OnSniperZoom += SniperSight;
        EventManager.Instance.OnLevelReloadStart += HideShop;
        EventManager.Instance.OnLevelReloadEnd += OnLevelReloaded;
        EventManager.Instance.OnBeforeSceneChanged += CloseBeforeLeaving;
        EventManager.Instance.OnSetLoadingScreen += lvlSplashScreen.SetLoadingScreen;
        GlobalEventReturn<bool>.Register("SimulateTouchWithMouse", CheckMouseSimulationMode);
        SceneLoadManager.Instance.OnChangeSplashScreenState += lvlSplashScreen.SetActive;
        SceneLoadManager.Instance.OnUpdateLoadingProgress += lvlSplashScreen.UpdateProgressBar;
    }

    protected override void OnStarted()
    {
        moveStateButton.Init(m_player);
        jumpTrigger.Init(m_player);
        lookButton.IfExists()?.AddListener(StartInteract);
        binocularsButton.IfExists()?.onClick.Add(OnBinocularsClick);
        flashlight.IfExists()?.onClick.Add(m_player.FlashlightSwitch);
        BindOptions();
    }

    protected override void OnFrame()
    {
        battery.Follow();
        damageView.Follow();
        if (isShootButtonPushed && !playerWeapon.HasTrigger)
        {
            LoseTrigger();
        }

        pauseWindow.IfExists()?.SetActive(FPPlayer.Pause.Get());
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnNotice -= ShowText;
        EventManager.Instance.OnGameSaved -= ShowSaveText;
        EventManager.Instance.OnShowWeapon -= ShowWeapon;
        EventManager.Instance.OnOpenShop -= ShowShop;
        AutoShootButton.BecomeInactive -= HoldFire;
        Window.OnShopAction -= AskToPay;
        EventManager.Instance.OnPickUpItem -= ShowTaken;
        EventManager.Instance.OnUseItem -= ShowItemName;
        EventManager.Instance.OnInventoryAccessStateChanged -= OnInventoryOpenStateChanged;
        EventManager.Instance.OnSniperZoom -= SniperSight;
        EventManager.Instance.OnLevelReloadStart -= HideShop;
        EventManager.Instance.OnLevelReloadEnd -= OnLevelReloaded;
        EventManager.Instance.OnBeforeSceneChanged -= CloseBeforeLeaving;
        EventManager.Instance.OnSetLoadingScreen -= lvlSplashScreen.SetLoadingScreen;
        GlobalEventReturn<bool>.Unregister("SimulateTouchWithMouse", CheckMouseSimulationMode);
        SceneLoadManager.Instance.OnChangeSplashScreenState -= lvlSplashScreen.SetActive;
        SceneLoadManager.Instance.OnUpdateLoadingProgress -= lvlSplashScreen.UpdateProgressBar;
    }

    private static void Write(Text? text, string content)
    {
        if (text != null)
        {
            text.Content = content;
        }
    }

    /// <summary>The bar of a gauge, with a material of its own.</summary>
    private static Image? TakeBar(StatusSliderText? display)
    {
        Image? bar = display.IfExists()?.Back;
        if (bar != null && bar.Material.IfExists() is { } shared)
        {
            bar.Material = Objects.CopyAsset(shared);
        }

        return bar;
    }

    /// <summary>Fills a gauge, whose picture needs values from 0.05 to 1.05.</summary>
    private static void Fill(Image? slider, float amount)
    {
        slider.IfExists()?.Material.IfExists()?.SetFloat("_FillAmount", amount);
    }

    /// <summary>Tells a player who can't move any more that his load is the reason.</summary>
    private void OnChangePlayerState(WeightHandler.STATE state)
    {
        overload.IfExists()?.Entity.SetActive(state == WeightHandler.STATE.Stuck);
        Color color = backpackColors[(int)state];
        backpackIcon.ForEach(icon => icon.Color = color);
        Inventory.Instance.IfExists()?.SetWeightColor(color);
    }

    private bool CheckMouseSimulationMode() => SimulateTouchWithMouse;

    private static bool CanInteract() => !Equpment.Instance!.isActive;

    private void StartInteract() => FPPlayer.Interact.TryStart();

    private void ShowSaveText() => ShowText("Game Saved");

    private void ShowTaken(BaseItem item)
    {
        string name = item.LocalizedName;
        ShowText(item.Count > 1 ? $"{name} × {item.Count}" : name);
    }

    private void SetHandsFree(bool areFree)
    {
        moveStateButton.SetLocked(!areFree);
        jumpTrigger.Enabled = areFree;
        if (binocularsButton != null)
        {
            binocularsButton.Interactable = areFree;
        }
    }
}
