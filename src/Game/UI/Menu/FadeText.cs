using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Shows each new text at once and lets it fade. It lies below a <see cref="BackgroundUpdater"/>, which comes and goes with it.
/// </summary>
public sealed class FadeText : Text
{
    /// <summary>What remains of the text in the end.</summary>
    public float alpha;

    /// <summary>Seconds.</summary>
    public float duration = 4f;
    public bool ignoreTimeScale = true;

    private float startAlpha = 1f;

    public override string Content
    {
        get => base.Content;
        set
        {
            BackgroundUpdater? background = Entity.GetInParents<BackgroundUpdater>();
            background.IfExists()?.Show();
            FadeAlpha(startAlpha, 0f, ignoreTimeScale);
            base.Content = value;
            FadeAlpha(alpha, duration, ignoreTimeScale);
            background.IfExists()?.Hide();
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        startAlpha = Color.A;
    }
}
