using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Says in which state the whole mix is: as it should be, deafened for some seconds after a blast, or silent while the world map
/// is shown. It belongs below the body whose ears they are, where a blast finds it.
/// </summary>
public sealed class AudioMixedController : Component
{
    private static AudioMixedController? controller;

    [Authored] private MixerSnapshot? defaultSnapshot;

    /// <summary>Seconds, in real time: until the ears ring, how long they do, and until they are well again.</summary>
    [Authored] private float transitionToContusionTime = 0.2f;
    [Authored] private float contusionFullTime = 2f;
    [Authored] private float contisionEffectLength = 5f;
    [Authored] private MixerSnapshot? contusedSnapshot;
    [Authored] private MixerSnapshot? mutedSnapshot;

    public static AudioMixedController? Instance
    {
        get
        {
            if (controller == null)
            {
                controller = Objects.FindFirst<AudioMixedController>();
            }

            return controller;
        }
    }

    /// <summary>At once. Deafness from before is over, or its end would open a mix that has been silenced since.</summary>
    public void SetState(bool isPlaying)
    {
        StopAllRoutines();
        (isPlaying ? defaultSnapshot : mutedSnapshot).IfExists()?.TransitionTo(0f);
    }

    /// <summary>A blast has reached these ears.</summary>
    public void OnContusion() => StartRoutine(Deafen());

    protected override void OnStarted()
    {
        EventManager.Instance.OnLevelReloadEnd += Open;
        EventManager.Instance.OnEnterToGlobalMap += Silence;
        EventManager.Instance.OnExitFromGlobalMap += Open;
    }

    /// <summary>The menu has no such ears, and its music should be heard.</summary>
    protected override void OnRemoved()
    {
        Open();
        EventManager.Instance.OnLevelReloadEnd -= Open;
        EventManager.Instance.OnEnterToGlobalMap -= Silence;
        EventManager.Instance.OnExitFromGlobalMap -= Open;
    }

    private void Open() => SetState(true);

    private void Silence() => SetState(false);

    private IEnumerator<Wait> Deafen()
    {
        contusedSnapshot.IfExists()?.TransitionTo(transitionToContusionTime);
        yield return Wait.RealSeconds(transitionToContusionTime + contusionFullTime);
        defaultSnapshot.IfExists()?.TransitionTo(contisionEffectLength);
    }
}
