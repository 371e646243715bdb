using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <remarks>
/// One load runs at a time. A change of level that is asked for meanwhile is ignored, but from the moment on when the new level
/// is whole it waits for the end. A save that is to be played takes the place of the running load, which would otherwise write
/// over it at its end.
/// </remarks>
public sealed partial class ApplicationManager
{
    private const string MenuScene = "MainMenu";

    /// <summary>Waits for the end of the running load, to begin the next.</summary>
    private Routine? m_Next;

    /// <summary>From the first to the last step of a change of level.</summary>
    public bool IsLoading => LevelChange.IsUnderWay;

    /// <summary>The last load ended early. What went wrong is in the log.</summary>
    public bool HasLoadFailed { get; private set; }

    /// <summary>Ends the running game. The menu tells the player if that is because a load has failed.</summary>
    public static void LeaveForMenu(bool hasLoadFailed = false)
    {
        Engine.SceneChanger scenes = World.Current.Scenes;
        EventManager.Instance.SendOnGameExit();
        Objects.Destroy(Instance.IfExists()?.Entity);
        Objects.Destroy(Player.Instance.IfExists()?.Entity);
        scenes.Load(MenuScene);
        Time.Scale = 1f;
        if (hasLoadFailed)
        {
            scenes.Loaded += TellFailure;
        }

        void TellFailure(Scene menu)
        {
            scenes.Loaded -= TellFailure;
            EventManager.Instance.TellLoadingFailed();
        }
    }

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

    protected override void OnRemoved() => SceneLoadManager.Instance.End(this);

    private void Change(Transfer point, IEnumerator<Wait> load)
    {
        if (m_Next is not null || LevelChange.Phase == LevelPhase.Loading)
        {
            Log.Warning($"The way to '{point.Scene.SceneName}' is ignored: a level is being loaded.", this);
            return;
        }

        if (Engine.SceneChanger.Find(point.Scene.SceneName) is null)
        {
            Log.Error($"There is no level '{point.Scene.ScenePath}'.", this);
            return;
        }

        if (LevelChange.IsUnderWay)
        {
            m_Next = StartRoutine(RunNext(load));
        }
        else
        {
            StartRoutine(Run(load, isSave: false, null));
        }
    }

    private IEnumerator<Wait> RunNext(IEnumerator<Wait> load)
    {
        yield return LevelChange.Over;
        m_Next = null;
        StartRoutine(Run(load, isSave: false, null));
    }

    private void PlaySave(bool isReloading, Action? onComplete)
    {
        StopAllRoutines();
        m_Next = null;
        SceneLoadManager.Instance.End(this);

        // Or the loading screen would show the place to which the last way led.
        EventManager.Instance.SendOnSetLoadingScreen(null);
        StartRoutine(Run(SceneLoadManager.Instance.LoadSaveLevel(isReloading), isSave: true, onComplete));
    }

    private IEnumerator<Wait> Run(IEnumerator<Wait> load, bool isSave, Action? onComplete)
    {
        HasLoadFailed = false;
        LevelChange.Begin(this);
        bool isLeader = LevelChange.IsLedBy(this);
        Scene former = Entity.World.Scenes.Active;
        yield return Wait.For(StartRoutine(load));

        // An error, which the log has, has ended it early.
        HasLoadFailed = LevelChange.Phase != LevelPhase.Open;
        SceneLoadManager.Instance.End(this);
        onComplete?.Invoke();

        // The level that is there belongs to another game, or to none. On the way from the menu, the menu sees to it.
        if (HasLoadFailed && isLeader && (isSave || Entity.World.Scenes.Active != former))
        {
            LeaveForMenu(hasLoadFailed: true);
        }
    }
}
