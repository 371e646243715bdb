using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// The player's lamp and the battery that his other devices live on. When that is empty, the light flickers and fades for some
/// seconds before it goes out.
/// </summary>
public sealed class FlashLight : SavedComponent<FlashLight.Charge>
{
    private const float ShortestBlink = 0.2f;
    private const float LongestBlink = 0.5f;

    /// <summary>Seconds of light that it takes to switch it on.</summary>
    [Authored] private float minAmount = 0.2f;

    /// <summary>Shown when there is no light to be had.</summary>
    [Authored] private LocalizedStringBundle helpMsg = new();

    private Light m_light = null!;
    private float m_intensityStep;
    private float battery;
    private Routine? discharge;

    public enum STATE
    {
        None = 0,
        On = 1,
        Off = 2,

        /// <summary>The battery is empty, and the light flickers.</summary>
        Blink = 3,
    }

    public STATE State { get; private set; }

    /// <summary>Of the full light.</summary>
    public float LightIntensity { get; private set; }

    /// <summary>How often it will still flicker.</summary>
    public int BinkCount { get; private set; }

    /// <summary>Seconds of light.</summary>
    public float BatteryCharge
    {
        get => battery;
        set => battery = MathF.Max(value, 0f);
    }

    /// <summary>0 to 1.</summary>
    public float ChargeAmount => Math.Clamp(battery / Config.flashlightTime, 0f, 1f);

    protected override string StateKey => "flashLight";

    public void SetState(STATE n_state)
    {
        if (n_state == STATE.Off && State != STATE.Off)
        {
            StopRoutine(discharge);
            m_light.ComponentEnabled = false;
            State = STATE.Off;
        }
        else if (n_state == STATE.Blink && State == STATE.None)
        {
            Shine(STATE.Blink);
        }
        else if (n_state == STATE.On && State is STATE.None or STATE.Off)
        {
            if (battery > minAmount)
            {
                Shine(STATE.On);
            }
            else if (State == STATE.Off)
            {
                ShowHelp();
            }
        }
    }

    /// <summary>Adds seconds of light. A light that flickers shines on.</summary>
    public void Recharge(float charge)
    {
        battery = Math.Clamp(battery + charge, 0f, Config.flashlightTime);
        BinkCount = Config.flashlightBlinkCount;
        m_light.Intensity = LightIntensity;
        State = State == STATE.Blink ? STATE.On : State;
    }

    public void Init(float charge, int blinkLeft, STATE state)
    {
        BinkCount = blinkLeft;
        BatteryCharge = charge;
        SetState(state);

        // The lamp was on in the save, but its battery has too little left.
        SetState(State == STATE.None ? STATE.Off : STATE.None);
    }

    protected override Charge Capture() => new()
    {
        BatteryCharge = battery, BinkCount = BinkCount, LightIntensity = LightIntensity, State = State,
    };

    /// <summary>In the game before it may have shone or flickered.</summary>
    protected override void Restore(Charge state)
    {
        SetState(STATE.Off);
        State = STATE.None;
        m_light.Intensity = LightIntensity;
        Init(state.BatteryCharge, state.BinkCount, state.State);
    }

    protected override void BeginAnew() => Restore(new Charge
    {
        BatteryCharge = Config.flashlightTime, BinkCount = Config.flashlightBlinkCount, State = STATE.Off,
    });

    protected override void OnCreated()
    {
        m_light = Entity.Get<Light>()!;
        LightIntensity = m_light.Intensity;
        m_intensityStep = LightIntensity / Config.flashlightBlinkCount * 2f;
        MathfHelper.Round(ref m_intensityStep, 2);
    }

    /// <summary>A load from inside the game puts worn devices on again in the same frame, and they need its battery.</summary>
    protected override void OnStarted()
    {
        EventManager.Instance.OnLoadGame += Load;
        base.OnStarted();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        EventManager.Instance.OnLoadGame -= Load;
    }

    /// <summary>What was under way when its object was switched off begins anew.</summary>
    protected override void OnEnabled()
    {
        STATE former = State;
        State = STATE.None;
        SetState(former);
    }

    private void Shine(STATE state)
    {
        m_light.ComponentEnabled = true;
        State = state;
        discharge = StartRoutine(BatteryDischarge());
    }

    private void ShowHelp() => EventManager.Instance.ShowNotice(helpMsg);

    private IEnumerator<Wait> BatteryDischarge()
    {
        while (true)
        {
            while (battery > 0f)
            {
                BatteryCharge = battery - Time.Frame;
                yield return Wait.EndOfFrame;
            }

            State = BinkCount >= 1 ? STATE.Blink : State;
            while (BinkCount >= 1 && State == STATE.Blink)
            {
                m_light.ComponentEnabled = !m_light.ComponentEnabled;
                if (!m_light.ComponentEnabled)
                {
                    m_light.Intensity = MathF.Max(0f, m_light.Intensity - m_intensityStep);
                }

                yield return Wait.Seconds(Chance.Effects.Between(ShortestBlink, LongestBlink));
                BinkCount--;
            }

            if (battery <= 0f)
            {
                break;
            }

            Log.Info("Restart Discharge");
            m_light.Intensity = LightIntensity;
            m_light.ComponentEnabled = true;
            State = STATE.On;
        }

        m_light.ComponentEnabled = false;
        State = STATE.Off;
        ShowHelp();
    }

    /// <summary>The lamp as saves keep it.</summary>
    [SavedAs("FlashLight.Save")]
    public sealed class Charge
    {
        public float BatteryCharge;
        public int BinkCount;
        public float LightIntensity;
        public STATE State;
    }
}
