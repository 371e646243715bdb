using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// The one player, and the rule book of what he may do. He outlives the levels, and other subsystems reach his parts through
/// him.
/// </summary>
public partial class Player : Singleton<Player>
{
    /// <summary>The game has failed, and can no longer be saved by hand.</summary>
    [RunTimeOnly] public bool isGameFailed;

    private const float ZoomScale = 0.2f;

    /// <summary>What he is called beside his goods and in talks.</summary>
    [Authored] private LocalizedStringBundle playerName = new();

    /// <summary>One of them is heard at each jump.</summary>
    [Authored] private List<AudioClip> jumpClips = new();
    [Authored] private int money;

    /// <summary>How far the mouse turns the view in the zoom, before <see cref="ZoomScale"/>.</summary>
    [Authored] private Vector2 zoomSensivity = Vector2.One;

    /// <summary>Metres from which things can be used.</summary>
    [Authored] private float itemLookDistance = 2f;

    /// <summary>Layers of usable things, and of what hides them.</summary>
    [Authored] private LayerMask itemMask;
    [Authored] private LayerMask itemBlockingMask;

    private float defaultMoneyAmount;
    private FPPlayerEventHandler? fpPlayer;
    private FPController? fpController;
    private FPCamera? fpCamera;
    private AudioSource? m_AudioSource;
    private FPInputMobile? m_input;
    private Vector2 m_sensivity;
    private Thrower? thrower;
    private PlayerEyes? eyes;

    public LocalizedStringBundle PlayerName => playerName;

    public int Money
    {
        get => money;
        set => money = value;
    }

    public bool IsGameFailed => isGameFailed;

    /// <summary>The weapon in hand lets him aim now.</summary>
    public bool CanZoom { get; private set; } = true;

    public FPPlayerEventHandler FPPlayer => fpPlayer == null ? fpPlayer = Entity.Get<FPPlayerEventHandler>()! : fpPlayer;

    public FPController FPController => fpController == null ? fpController = Entity.Get<FPController>()! : fpController;

    public FPCamera FPCamera => fpCamera == null ? fpCamera = Entity.GetInChildren<FPCamera>(includeInactive: true)! : fpCamera;

    public AudioSource? AudioSource => m_AudioSource == null ? m_AudioSource = Entity.Get<AudioSource>() : m_AudioSource;

    /// <summary>How far the mouse turns the view outside the zoom.</summary>
    public float MouseLookSensivity
    {
        get => m_sensivity.X;
        set => m_sensivity = new Vector2(value);
    }

    public float ZoomSensivity
    {
        get => zoomSensivity.X;
        set => zoomSensivity = new Vector2(value);
    }

    /// <summary>How far turning the gamepad turns the view.</summary>
    public float GyroscopeSensivity { get; private set; } = 1f;

    public void SetGyroSensetivity(float sensivity) => GyroscopeSensivity = sensivity;

    public void SetZommSensetivity(float sensivity) => ZoomSensivity = sensivity;

    public void SetSensetivity(float sensivity)
    {
        MouseLookSensivity = sensivity;
        SetupMouseLook();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Instance != this)
        {
            return;
        }

        Entity.KeepAcrossScenes();
        m_input = Entity.Get<FPInputMobile>();
        if (m_input != null)
        {
            m_sensivity = m_input.MouseLookSensitivity;
            m_input.OnDefaultState = SetupMouseLook;
        }

        energyHandler.Init(this);
        weightHandler.Init(this, energyHandler);
        weaponHolder.IfExists()?.Init(this);
        thrower = Entity.GetInChildren<Thrower>(includeInactive: true);
        eyes = new PlayerEyes(this, itemLookDistance, itemBlockingMask, itemMask);
        EventManager.Instance.GetLookItem = eyes.GetLookItem;
        AttachRules();
    }

    /// <summary>A second player must not come to life even for one frame: he would take over what belongs to the first.</summary>
    protected override void OnSecond()
    {
        Entity.SetActive(false);
        Objects.Destroy(Entity);
    }

    protected override void OnEnabled()
    {
        defaultMoneyAmount = money;
        if (eyes is not null)
        {
            EventManager.Instance.OnViewFieldEnter += eyes.AddInteractionObject;
            EventManager.Instance.OnViewFieldExit += eyes.RemoveInteractionObject;
            EventManager.Instance.OnDestroyPickUpItem += eyes.UpdateLookItem;
        }

        FPCamera.BobStepCallback += PlayFootStepSound;
        EventManager.Instance.OnZoomAllowmentStateChanged += AllowZoom;
        EventManager.Instance.OnFreezeInput += PlayerFreeze;
        EventManager.Instance.OnSniperZoom += HideSniper;
        EventManager.Instance.onWeaponWeared += FollowWeapon;
        EventManager.Instance.onWeaponTakeOff += FollowWeapon;
        EventManager.Instance.OnSceneChanged += UpdateTransform;
        EventManager.Instance.OnLevelReloadEnd += Reborn;
        EventManager.Instance.OnSaveGame += Save;
        FollowItems();
    }

    protected override void OnDisabled()
    {
        if (eyes is not null)
        {
            EventManager.Instance.OnViewFieldEnter -= eyes.AddInteractionObject;
            EventManager.Instance.OnViewFieldExit -= eyes.RemoveInteractionObject;
            EventManager.Instance.OnDestroyPickUpItem -= eyes.UpdateLookItem;
        }

        FPCamera.BobStepCallback -= PlayFootStepSound;
        EventManager.Instance.OnZoomAllowmentStateChanged -= AllowZoom;
        EventManager.Instance.OnFreezeInput -= PlayerFreeze;
        EventManager.Instance.OnSniperZoom -= HideSniper;
        EventManager.Instance.onWeaponWeared -= FollowWeapon;
        EventManager.Instance.onWeaponTakeOff -= FollowWeapon;
        EventManager.Instance.OnSceneChanged -= UpdateTransform;
        EventManager.Instance.OnLevelReloadEnd -= Reborn;
        EventManager.Instance.OnSaveGame -= Save;
        LeaveItems();
    }

    protected override void OnStarted()
    {
        Load();
        FollowSettings();
        if (EventManager.Instance.IsInputFreezed)
        {
            PlayerFreeze(true); // he comes with a level that is still being loaded
        }

        Cheats.OnCheatEntered.Add(OnCheat);
    }

    protected override void OnRemoved()
    {
        Cheats.OnCheatEntered.Remove(OnCheat);
        eyes?.Deinit();
        weightHandler.DeInit();
    }

    private void PlayFootStepSound()
    {
        if (!FPPlayer.Dead.Active && FPController.Grounded && AudioSource.IfExists() is { } source)
        {
            FootstepUtility.PlayFootStepSound(
                FPController.Terrain, FPController.MoveDirection.Length(), Transform.Position, source);
        }
    }

    private void AllowZoom(bool isAllowed) => CanZoom = isAllowed;

    private void SetupMouseLook()
    {
        if (m_input != null)
        {
            m_input.MouseLookSensitivity = m_sensivity;
        }
    }

    /// <summary>The usual speed comes back with the input's own state.</summary>
    private void SlowLook()
    {
        if (m_input != null)
        {
            m_input.MouseLookSensitivity = zoomSensivity * ZoomScale;
        }
    }

    /// <summary>A window has taken the input, or the last one has given it back. The dead don't get it.</summary>
    private void PlayerFreeze(bool isFrozen)
    {
        if (m_input != null)
        {
            m_input.m_AllowGameplayInput = !isFrozen && !FPPlayer.Dead.Active;
        }

        FPController.Stop();
        if (isFrozen)
        {
            FPPlayer.Attack.Stop();
        }
        else if (m_input != null)
        {
            m_input.MouseLookSensitivity = m_input.StateEnabled("Zoom") ? zoomSensivity * ZoomScale : m_sensivity;
        }
    }
}
