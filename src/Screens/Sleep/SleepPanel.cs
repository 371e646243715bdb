/*
 * Lets the player choose a number of hours and then runs the game clock forward until they have
 * passed. The slider feeds SleepTimeChanged, whose timeToSleep goes to the Sleep routine when
 * OnSleep starts it; a sleepCoroutine that isn't null marks that sleep has begun. From then on
 * OnCancel only raises stopSleep, and the routine itself sets the clock back, opens the eyes and
 * destroys the panel. Enabling puts the panel on the window stack and locks input; disabling
 * undoes both.
 */
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>How long to sleep, and then the sleep: the clock runs fast until the hour has come or the player gets up.</summary>
public sealed class SleepPanel : Component, IInputLocker, ITopWindow
{
    /// <summary>How much faster the clock runs meanwhile.</summary>
    private const float SleepTimeScale = 600f;

    private const float FallingAsleep = 0.3f;

    private const float OpeningEyes = 0.6f;

    /// <summary>Seconds between waking and getting up.</summary>
    private static readonly Wait s_waking = Wait.Seconds(1f);

    /// <summary>Shows when he will wake.</summary>
    [Authored] private Watch? targetTimeWatch;

    /// <summary>{0} is the number of hours.</summary>
    [Authored] private LocalizedStringBundle hourText = new();
    [Authored] private Button sleepButton = null!;
    [Authored] private Button cancelButton = null!;
    [Authored] private Slider timeSlider = null!;
    [Authored] private Text? timeText;

    /// <summary>Closed eyes.</summary>
    [Authored] private Image? darkness;

    private bool stopSleep;

    /// <summary>Seconds of the clock.</summary>
    private double timeToSleep;
    private Routine? sleepCoroutine;

    public void SleepTimeChanged(float hours)
    {
        // With 7.5 hours on the slider the label shows 7, while timeToSleep keeps the half hour.
        timeToSleep = hours * TimeCounter.SecondsInHour;
        if (timeText != null)
        {
            timeText.Content = string.Format(CultureInfo.InvariantCulture, hourText, (int)hours);
        }
    }

    public void OnSleep()
    {
        // The cancel button stays usable, for it is what wakes the player early.
        SetUIState(false);
        darkness.IfExists()?.FadeAlpha(1f, FallingAsleep, inRealTime: true);
        sleepCoroutine = StartRoutine(Sleep(timeToSleep));
    }

    public void OnCancel()
    {
        // A running routine sees the flag at its next check and closes the panel itself, after it
        // has set the clock back.
        stopSleep = true;
        if (sleepCoroutine is null)
        {
            Hide();
        }
    }

    public void GoBack() => OnCancel();

    protected override void OnCreated() => darkness.IfExists()?.FadeAlpha(0f, 0f);

    protected override void OnStarted()
    {
        sleepButton.onClick.Add(OnSleep);
        cancelButton.onClick.Add(OnCancel);
        timeSlider.onChanged.Add(SleepTimeChanged);
        // The slider reports only changes, so its first value is taken over here.
        SleepTimeChanged(timeSlider.Value);
    }

    protected override void OnEnabled()
    {
        WindowStack.Add(this);
        EventManager.Instance.LockInput(this);
        EventManager.Instance.OnPlayerDie += HideFromDead;
    }

    protected override void OnDisabled()
    {
        WindowStack.Remove(this);
        EventManager.Instance.UnlockInput(this);
        EventManager.Instance.OnPlayerDie -= HideFromDead;
        // Sent at each disabling, also when no sleep was begun, so a listener can't count on a
        // start before it.
        EventManager.Instance.SendEndSleep();
    }

    protected override void OnFrame()
    {
        // Stops once sleep begins: the clock then runs ahead, and adding timeToSleep to it would
        // push the shown hour of waking along.
        if (sleepCoroutine is null && targetTimeWatch != null && TimeCounter.Instance.IfExists() is { } clock)
        {
            targetTimeWatch.SetTime((float)TimeCounter.CalculateNormalizedTimeOfDay(clock.TimeSinceStart + timeToSleep));
        }
    }

    private void HideFromDead(Player player) => Hide();

    private void Hide() => Objects.Destroy(Entity);

    private void SetUIState(bool state)
    {
        sleepButton.Interactable = state;
        timeSlider.Interactable = state;
    }

    private IEnumerator<Wait> Sleep(double seconds)
    {
        bool hasSlept = false;
        EventManager.Instance.SendStartSleep();

        // Or he would see the sun run.
        yield return Wait.RealSeconds(FallingAsleep);
        if (TimeCounter.Instance.IfExists() is { } clock)
        {
            float usual = clock.TimeScale;
            double begin = clock.TimeSinceStart, end = begin + seconds;
            try
            {
                clock.TimeScale = SleepTimeScale;
                // The clock is tested again after each wait, since it may be destroyed while the
                // routine is suspended.
                while (!stopSleep && clock != null && clock.TimeSinceStart < end)
                {
                    yield return Wait.NextFrame;
                }

                // Measured by the clock and not by the choice: whoever gets up after 40 of its
                // minutes hasn't slept, whoever does so after 70 has.
                hasSlept = clock != null && clock.TimeSinceStart - begin >= TimeCounter.SecondsInHour;
            }
            finally
            {
                // Runs after the loop, and also if the enumerator is disposed while it waits
                // inside.
                if (clock != null)
                {
                    clock.TimeScale = usual;
                }
            }
        }

        yield return s_waking;
        if (hasSlept)
        {
            PeacefulBehaviour.LetHoursPass();
        }

        if (darkness != null)
        {
            // The buttons and the slider go while the screen is still dark, so that only the world
            // appears as it clears.
            ShowOnly(darkness.Transform);
            darkness.FadeAlpha(0f, OpeningEyes, inRealTime: true);
            yield return Wait.RealSeconds(OpeningEyes);
        }

        Hide();
    }

    /// <summary>
    /// Compares direct children alone, so the part has to be one of them; deeper down it would
    /// vanish with its parent.
    /// </summary>
    private void ShowOnly(Transform part)
    {
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            Entity child = Transform.GetChild(i).Entity;
            child.SetActive(child == part.Entity);
        }
    }
}
