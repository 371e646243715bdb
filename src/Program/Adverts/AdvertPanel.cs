/*
 * Counts real seconds each frame and ends as Finished when the time is up, or as Skipped when the
 * button is pressed. Both ways lead through End, which closes the panel and reports the result;
 * the input stays locked while the panel is enabled.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A notice that is finished once it was shown for its time, and can be skipped before.</summary>
public sealed class AdvertPanel : Component, IViewCover
{
    [Authored] private float seconds = 8f;
    [Authored] private Button skip = null!;
    [Authored] private Image progress = null!;

    private float shown;

    internal Action<AdvertResult>? OnResult { get; set; }

    protected override void OnStarted() => skip.onClick.Add(() => End(AdvertResult.Skipped));

    protected override void OnEnabled() => EventManager.Instance.LockInput(this);

    protected override void OnDisabled() => EventManager.Instance.UnlockInput(this);

    protected override void OnFrame()
    {
        shown += Time.RealFrame;
        progress.FillAmount = shown / seconds;
        if (shown >= seconds)
        {
            End(AdvertResult.Finished);
        }
    }

    private void End(AdvertResult result)
    {
        // Lets just the first ending report a result.
        if (IsLive)
        {
            // Switching off comes before the callback, so the panel's input lock is released by
            // then.
            Entity.SetActive(false);
            Objects.Destroy(Entity);
            OnResult?.Invoke(result);
        }
    }
}
