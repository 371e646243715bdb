using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Says in which state the whole mix is: as it should be in the open or under a roof, deafened for some seconds after a blast, or
/// silent while the world map is shown. It belongs below the body whose ears they are, where a blast finds it.
/// </summary>
public sealed class AudioMixedController : Singleton<AudioMixedController>
{
    /// <summary>Seconds between two looks for a roof, and those that a way through a door takes.</summary>
    private const double Pause = 0.2;
    private const float Step = 0.4f;

    /// <summary>Of his ears above his feet.</summary>
    private static readonly Vector3 height = new(0f, 1.5f, 0f);

    [Authored] private MixerSnapshot? defaultSnapshot;

    /// <summary>In houses and sheds.</summary>
    [Authored] private MixerSnapshot? indoorSnapshot;

    /// <summary>Seconds, in real time: until the ears ring, how long they do, and until they are well again.</summary>
    [Authored] private float transitionToContusionTime = 0.2f;
    [Authored] private float contusionFullTime = 2f;
    [Authored] private float contisionEffectLength = 5f;
    [Authored] private MixerSnapshot? contusedSnapshot;
    [Authored] private MixerSnapshot? mutedSnapshot;

    /// <summary>The usual mix that he has now. None while he is deafened, or all is silent.</summary>
    private MixerSnapshot? present;
    private double nextLook;

    /// <summary>The player is under a roof or in a mine.</summary>
    public static bool IsWithinWalls => LevelMix.Instance != null || (Instance.IfExists() is { } ears && ears.HasRoof);

    private bool HasRoof => Shelter.IsInside(Transform.Position + height);

    /// <summary>The mix for where the player is: the level's own if it has one, else that for indoors or the open.</summary>
    private MixerSnapshot? Usual =>
        LevelMix.Instance != null ? LevelMix.Instance.Mix : HasRoof ? indoorSnapshot : defaultSnapshot;

    /// <summary>
    /// Mutes or opens the whole mix at once. Deafness ends as well, or its end would open a mix that is to be silent.
    /// </summary>
    public void SetState(bool isPlaying)
    {
        StopAllRoutines();
        present = isPlaying ? Usual : null;
        Change(isPlaying ? present : mutedSnapshot, 0f);
    }

    /// <summary>A blast has reached these ears.</summary>
    public void OnContusion() => StartRoutine(Deafen());

    protected override void OnStarted()
    {
        EventManager.Instance.OnLevelReloadEnd += BeginAgain;
        EventManager.Instance.OnEnterToGlobalMap += Silence;
        EventManager.Instance.OnExitFromGlobalMap += Open;
        present = defaultSnapshot;
    }

    protected override void OnFrame()
    {
        if (present == null || Time.RealNow < nextLook)
        {
            return;
        }

        nextLook = Time.RealNow + Pause;
        if (present != Usual)
        {
            present = Usual;
            Change(present, Step);
        }
    }

    /// <summary>The menu has no such ears, and its music should be heard.</summary>
    protected override void OnRemoved()
    {
        Change(defaultSnapshot, 0f);
        EventManager.Instance.OnLevelReloadEnd -= BeginAgain;
        EventManager.Instance.OnEnterToGlobalMap -= Silence;
        EventManager.Instance.OnExitFromGlobalMap -= Open;
    }

    private static void Change(MixerSnapshot? snapshot, float seconds) => snapshot.IfExists()?.TransitionTo(seconds);

    private void Open() => SetState(true);

    private void Silence() => SetState(false);

    /// <summary>A save was loaded from inside the game, perhaps one that was made on the world map.</summary>
    private void BeginAgain() => SetState(!GlobalMapController.IsGlobalMapLevel);

    private IEnumerator<Wait> Deafen()
    {
        present = null;
        Change(contusedSnapshot, transitionToContusionTime);
        yield return Wait.RealSeconds(transitionToContusionTime + contusionFullTime);
        MixerSnapshot? usual = Usual;
        Change(usual, contisionEffectLength);
        yield return Wait.RealSeconds(contisionEffectLength);
        present = usual;
    }
}
