using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Shows each new text at once, for as long as it takes to read it, and lets it fade. It lies below a
/// <see cref="BackgroundUpdater"/>, which comes and goes with it.
/// </summary>
public sealed class FadeText : Text
{
    /// <summary>What remains of the text in the end.</summary>
    public float alpha;

    /// <summary>Seconds.</summary>
    public float duration = 4f;
    public bool ignoreTimeScale = true;

    /// <summary>Seconds for which it stays as it is before that.</summary>
    public float hold;

    private float startAlpha = 1f;
    private Routine? fading;

    public override string Content
    {
        get => base.Content;
        set
        {
            BackgroundUpdater? background = Entity.GetInParents<BackgroundUpdater>();
            background.IfExists()?.Show();
            FadeAlpha(startAlpha, 0f, ignoreTimeScale);
            base.Content = value;
            StopRoutine(fading);
            if (hold > 0f && Entity.IsActive)
            {
                fading = StartRoutine(FadeLater(background));
            }
            else
            {
                Fade(background);
            }
        }
    }

    /// <summary>Takes it away before its time.</summary>
    public void Clear()
    {
        StopRoutine(fading);
        base.Content = "";
        Entity.GetInParents<BackgroundUpdater>().IfExists()?.Hide();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        startAlpha = Color.A;
    }

    private IEnumerator<Wait> FadeLater(BackgroundUpdater? background)
    {
        yield return ignoreTimeScale ? Wait.RealSeconds(hold) : Wait.Seconds(hold);
        Fade(background);
    }

    private void Fade(BackgroundUpdater? background)
    {
        FadeAlpha(alpha, duration, ignoreTimeScale);
        background.IfExists()?.Hide();
    }
}
