using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// While enabled, raises one event and some time later the other, again and again: a blinking lamp. For makers of levels.
/// </summary>
public sealed class RepeatingInvoker : Component
{
    /// <summary>Seconds before the first round.</summary>
    public float initialDelay = 1f;

    /// <summary>Seconds from the end of a round to the next start.</summary>
    public float updateDelay = 1f;

    /// <summary>Seconds from start to end.</summary>
    public float updateLength = 1f;
    public GameEvent onStart = new();
    public GameEvent onEnd = new();

    private Wait? initialDelayWait;
    private Wait? updateDelayWait;
    private Wait? updateWait;

    protected override void OnEnabled()
    {
        initialDelayWait ??= Wait.Seconds(initialDelay);
        updateDelayWait ??= Wait.Seconds(updateDelay);
        updateWait ??= Wait.Seconds(updateLength);
        StartRoutine(Repeat());
    }

    protected override void OnDisabled() => StopAllRoutines();

    private IEnumerator<Wait> Repeat()
    {
        yield return initialDelayWait!.Value;
        while (true)
        {
            onStart.Raise();
            yield return updateWait!.Value;
            onEnd.Raise();
            yield return updateDelayWait!.Value;
        }
    }
}
