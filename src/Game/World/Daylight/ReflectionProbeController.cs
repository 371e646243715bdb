using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Has the reflection probe beside it look about once when the level begins, always in the light of the same morning hour.
/// From then on the sky only says how bright that picture is.
/// </summary>
public sealed class ReflectionProbeController : Component
{
    /// <summary>Six o'clock.</summary>
    private const float RenderTime = 0.25f;

    private ReflectionProbe? probe;

    public void SetIntensity(float power)
    {
        if (probe != null)
        {
            probe.Intensity = power;
        }
    }

    /// <summary>The clock stands still until all things of the level are there. No picture shows the other hour.</summary>
    public IEnumerator<Wait> RenderProbe(TimeController controller)
    {
        using (new TimeController.Locker(controller))
        {
            yield return Wait.NextFrame;
            controller.ApplyEnvironment(RenderTime);
            probe!.Render();
        }

        controller.ApplyEnvironment((float)controller.NormalizedTimeOfDay);
    }

    protected override void OnCreated()
    {
        ReflectionProbeAnchor? anchor = Objects.FindFirst<ReflectionProbeAnchor>();
        if (anchor != null)
        {
            Transform.Position = anchor.Transform.Position;
        }

        probe = Entity.Get<ReflectionProbe>();
        if (probe != null && anchor != null)
        {
            probe.Size = anchor.Size;
        }

        if (probe == null || TimeCounter.Instance.IfExists() is not TimeController controller)
        {
            Objects.Destroy(this);
            return;
        }

        StartRoutine(RenderProbe(controller));
    }
}
