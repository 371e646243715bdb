using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What the world does to the player's body and the body gets rid of only slowly: a level from 0 to a maximum that is shown on
/// the HUD, hurts, and is part of the saved game. The setting "difficulty" says how hard it takes him.
/// </summary>
public abstract class SurvivalHandler : SavedComponent<float>
{
    /// <summary>The sign on the HUD.</summary>
    [Authored, UsesName("icon of a need")] private string imageName = "";

    private System.IDisposable? difficulty;
    private StatusIcon? icon;
    private float level;

    protected SurvivalHandler()
    {
        DifficultyScaller = 0.65f;
    }

    /// <summary>0 to <see cref="Maximum"/>.</summary>
    public float Level
    {
        get => level;
        set
        {
            level = System.Math.Clamp(value, 0f, Maximum);
            RefreshIcon();
        }
    }

    public float Ratio => level / Maximum;

    protected abstract float Maximum { get; }

    protected float DifficultyScaller { get; private set; }

    protected StatusIcon Icon => icon ??= new StatusIcon(imageName);

    protected FPPlayerDamageHandler DamageHandler => Player.Instance!.DamageHandler;

    protected override float Capture() => level;

    protected override void Restore(float state) => Level = state;

    protected override void BeginAnew() => Level = 0f;

    /// <summary>After every change of the level.</summary>
    protected abstract void RefreshIcon();

    protected override void OnStarted()
    {
        base.OnStarted();
        difficulty = SettingsController.Instance.GetSetting(FPPlayerDamageHandler.DifficultySetting, DifficultyScaller)
            .SubscribeAndUpdate(scale => DifficultyScaller = scale);
        EventManager.Instance.OnOpenOptionsMenu += Icon.Hide;
        RefreshIcon();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        difficulty?.Dispose();
        if (icon is not null)
        {
            EventManager.Instance.OnOpenOptionsMenu -= icon.Hide;
        }
    }

    /// <summary>Refuses what would turn the effect round.</summary>
    protected bool IsAmount(float amount, string complaint)
    {
        if (amount < 0f)
        {
            Log.Error(complaint, this);
        }

        return amount >= 0f;
    }
}
