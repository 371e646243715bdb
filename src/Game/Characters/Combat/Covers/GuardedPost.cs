using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// The middle of a camp. Those of its side who are near and have no other post defend it: they take covers round it, and don't
/// run past their enemies. So it also holds for who comes later, or is made anew when his level begins again.
/// </summary>
public sealed class GuardedPost : Component
{
    private const float Pause = 1f;

    [Authored] private FractionReference side = new();
    [Authored] private float radius = 20f;

    private readonly List<Target> guards = new();

    protected override void OnStarted() => StartRoutine(Appoint());

    private IEnumerator<Wait> Appoint()
    {
        while (true)
        {
            ControllerScript? register = ControllerScript.CurrentController;
            if (register != null)
            {
                register.GetCurrentTargetsInRange(null, guards, Transform.Position, radius);
                guards.ForEach(Appoint);
            }

            yield return Wait.Seconds(Pause);
        }
    }

    private void Appoint(Target guard)
    {
        if (guard.targetScript.myTeamID == side.Reference && guard.targetScript.Entity.Get<BaseScript>() is { } mind
            && mind.keyTransform == null)
        {
            mind.keyTransform = Transform;
        }
    }
}
