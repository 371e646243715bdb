using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <remarks>
/// One load runs at a time. A change of level is ignored meanwhile; a save that is to be played takes the place of the running
/// load, which would otherwise write over it at its end.
/// </remarks>
public sealed partial class ApplicationManager
{
    private Routine? m_Loading;

    /// <summary>From the first to the last step of a load, while the loading screen is up.</summary>
    public bool IsLoading => m_Loading is { IsDone: false };

    /// <summary>The last load ended early. What went wrong is in the log.</summary>
    public bool HasLoadFailed { get; private set; }

    /// <summary>Plays the working save from inside the running game.</summary>
    public void RestartSaveLevel() => PlaySave(isReloading: true, null);

    public void LoadSaveLevel(Action? onComplete = null) => PlaySave(isReloading: false, onComplete);

    public void ChangeLevel(Transfer point) => Change(point, SceneLoadManager.Instance.Load(point));

    public void LoadEncounter(Transfer level) => Change(level, SceneLoadManager.Instance.LoadEncounterLevel(level));

    /// <summary>Back to the world map, to the place where the walker was stopped.</summary>
    public void LeaveEncounter(SceneReference reference)
    {
        var point = new Transfer(reference, Player.Instance!.Transform.Position, Player.Instance.Transform.Rotation);
        Change(point, SceneLoadManager.Instance.Load(point, () => Objects.FindFirst<GlobalMapCharacter>()?.LoadSavedPosition()));
    }

    protected override void OnRemoved()
    {
        if (IsLoading && !Entity.World.IsQuitting)
        {
            SceneLoadManager.Instance.GiveUp();
        }
    }

    private void Change(Transfer point, IEnumerator<Wait> load)
    {
        if (IsLoading)
        {
            Log.Warning($"The way to '{point.Scene.SceneName}' is ignored: a level is being loaded.", this);
            return;
        }

        if (Engine.SceneChanger.Find(point.Scene.SceneName) is null)
        {
            Log.Error($"There is no level '{point.Scene.ScenePath}'.", this);
            return;
        }

        m_Loading = StartRoutine(Run(load, null));
    }

    private void PlaySave(bool isReloading, Action? onComplete)
    {
        if (IsLoading)
        {
            StopAllRoutines();
            SceneLoadManager.Instance.GiveUp();
        }

        m_Loading = StartRoutine(Run(SceneLoadManager.Instance.LoadSaveLevel(isReloading), onComplete));
    }

    private IEnumerator<Wait> Run(IEnumerator<Wait> load, Action? onComplete)
    {
        HasLoadFailed = false;
        yield return Wait.For(StartRoutine(load));

        // An error, which the log has, has ended it early.
        if (SceneLoadManager.SplashScreenIsVisible)
        {
            HasLoadFailed = true;
            SceneLoadManager.Instance.GiveUp();
        }

        onComplete?.Invoke();
    }
}
