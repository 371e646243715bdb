/*
 * Init and each scene change read the wanted state from the item, while the toggle and a low
 * battery write it back. The turnedOn field, the static count that NightVisionListener reads and
 * the tint registered with FadeController change together, only in TurnOn and TurnOff. While the
 * component is enabled, an update handler sets the light and drains the flashlight's battery.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Goggles that light what the player sees and tint it, and live off the battery of his lamp. Whether they are on is kept in
/// their item, so they are as he left them when he puts them on again.
/// </summary>
public sealed class NightVision : Component, IInitializableSpecialItem, IColorReplacer
{
    private const string turnedOnPropertyName = "turned on";
    private const float LeastToTurnOn = 0.01f;
    private const float LeastToStayOn = 0.1f;

    /// <summary>Seconds of the lamp's light for a second of the game's clock.</summary>
    [Authored] private float energyUsage = 0.01f;
    [Authored] private GameEvent onTurnedOff = new();
    [Authored] private GameEvent onTurnedOn = new();
    [Authored] private Toggle? toggle;
    [Authored] private Color color = new(0f, 1f, 0f);

    private Light? light;
    private FlashLight? flashlight;
    private BaseItem? item;
    private bool turnedOn;

    /// <summary>How many devices are on.</summary>
    public static int NightVisionsCount { get; private set; }

    public Color Color => color;

    private FlashLight? Flashlight => flashlight == null ? flashlight = Objects.FindFirst<FlashLight>() : flashlight;

    /// <summary>
    /// Without a flashlight this is 0, which keeps TurnOn from doing anything.
    /// </summary>
    private float Battery => Flashlight.IfExists()?.BatteryCharge ?? 0f;

    public void Init(SpecialItemHolder holder)
    {
        item = holder.ItemTemplate;
        UpdateAccordingToItem();
    }

    public void OnToggle(bool value)
    {
        if (value)
        {
            TurnOn(initializing: false);
        }
        else
        {
            TurnOff(dontChangeProperty: false);
        }
    }

    public void TurnOn(bool initializing)
    {
        // A repeated call stops here, or it would count the same device twice in
        // NightVisionsCount.
        if (turnedOn || Battery <= LeastToTurnOn)
        {
            return;
        }

        turnedOn = true;
        NightVisionsCount++;
        SetLight(true);
        Objects.FindFirst<FadeController>().IfExists()?.AddReplacer(this);
        item?.SetProperty(turnedOnPropertyName, true);
        // Restoring the state from the item raises no event here; only a fresh switch does.
        if (!initializing)
        {
            onTurnedOn.Raise();
        }
    }

    /// <summary>
    /// With dontChangeProperty the item still says "turned on" afterwards, though the device is
    /// off. The event is raised either way, but only if the device was on.
    /// </summary>
    public void TurnOff(bool dontChangeProperty)
    {
        if (!turnedOn)
        {
            return;
        }

        turnedOn = false;
        NightVisionsCount--;
        SetLight(false);
        Objects.FindFirst<FadeController>().IfExists()?.RemoveReplacer(this);
        if (!dontChangeProperty)
        {
            item?.SetProperty(turnedOnPropertyName, false);
        }

        onTurnedOff.Raise();
    }

    public void UpdateAccordingToItem()
    {
        bool isWanted = item?.GetPropertyOrDefault(turnedOnPropertyName, false) ?? false;
        SetToggle(isWanted);
        // On the world map the wish stays in the item and the light stays dark; the next scene
        // change asks again.
        if (!isWanted || GlobalMapController.IsGlobalMapLevel)
        {
            SetLight(false);
            return;
        }

        TurnOn(initializing: true);
    }

    protected override void OnCreated()
    {
        light = Entity.GetInChildren<Light>(includeInactive: true);
        toggle.IfExists()?.onChanged.Add(OnToggle);
        EventManager.Instance.OnSceneChanged += OnSceneChanged;
    }

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);

    protected override void OnRemoved()
    {
        EventManager.Instance.OnSceneChanged -= OnSceneChanged;
        // Gives back the count and the tint, but leaves the item's property alone, so that a later
        // Init can turn the goggles on again.
        TurnOff(dontChangeProperty: true);
    }

    private void OnSceneChanged(Transfer transfer) => UpdateAccordingToItem();

    private void SetLight(bool isOn)
    {
        if (light != null)
        {
            light.ComponentEnabled = isOn;
        }
    }

    private void SetToggle(bool isOn)
    {
        if (toggle != null)
        {
            toggle.IsOn = isOn;
        }
    }

    private void UpdateHandler()
    {
        // turnedOn outlasts the world map: there the light is out and nothing is drained, and the
        // first update elsewhere lights it again.
        bool works = turnedOn && !GlobalMapController.IsGlobalMapLevel;
        SetLight(works);
        if (!works || Flashlight == null)
        {
            return;
        }

        // At a usage of 0.01, 60 seconds of the game's clock take 0.6 off the charge. Without a
        // TimeCounter nothing is taken.
        Flashlight!.BatteryCharge -= energyUsage * (TimeCounter.Instance.IfExists()?.DeltaTime ?? 0f);
        if (Battery < LeastToStayOn)
        {
            // Comes before the toggle is moved, so that an OnToggle(false) caused by it finds
            // turnedOn false and ends at once.
            TurnOff(dontChangeProperty: false);
            SetToggle(false);
        }
    }
}
