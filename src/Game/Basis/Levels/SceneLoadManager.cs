using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The ways from one level to another behind the loading screen. Each is a list of steps, which it shares with the others where
/// it can, and the savers of all subsystems rely on their order. <see cref="ApplicationManager"/> runs them, one at a time, and
/// <see cref="LevelChange"/> knows how far the running one is. All waits are in real time.
/// A subscriber that fails is logged, and the load goes on: a level without its characters would be worse.
/// </summary>
public sealed class SceneLoadManager
{
    public const string PlaceKey = "playerLocation";

    private const string EmptyScene = "Empty";

    /// <summary>Metres over all that levels have.</summary>
    private const float Sky = 9999f;

    /// <summary>How long a level may settle before the player gets it.</summary>
    private static readonly float loadingDelay = 2.5f;

    /// <summary>A load has begun (true), or the new level stands (false).</summary>
    public Action<bool>? OnLevelLoading;

    /// <summary>The loading screen is to show, or to go.</summary>
    public Action<bool>? OnChangeSplashScreenState;
    public UpdateProgress? OnUpdateLoadingProgress;

    private SceneLoadManager()
    {
    }

    /// <summary>0 to 1.</summary>
    public delegate void UpdateProgress(float progress);

    public static SceneLoadManager Instance { get; } = new();

    public static bool SplashScreenIsVisible => LevelChange.IsHidden;

    /// <summary>Holds back whatever must not happen before the level is whole.</summary>
    public bool LevelLoading => LevelChange.Phase == LevelPhase.Loading;

    private static Scene ActiveScene => World.Current.Scenes.Active;

    /// <summary>Remembers where the player is, on the disk too.</summary>
    public void SaveSpawnPoint(Transfer point)
    {
        PlayerSaveManager.AddSave(PlaceKey, point);
        PlayerSaveManager.WriteSave();
    }

    /// <summary>
    /// Leaves for another level. The callbacks come before the arrival is saved and round the waking of characters.
    /// </summary>
    public IEnumerator<Wait> Load(
        Transfer point, Action? beforeSave = null, Func<IEnumerator<Wait>>? onAiCreated = null, Action? onBeforeAiCreated = null)
    {
        Log.Info("Loading transfer point");
        Cover();
        yield return Wait.NextFrame;

        Raise(() => EventManager.Instance.BeforeSceneChanged(point));
        PlayerSaveManager.SaveTogether(() =>
        {
            ItemHolderSaveHandler.Save();
            PickUpManager.Instance.IfExists()?.RemovePickUpItems(ActiveScene.Name);
            EventManager.Instance.SaveGame();
        });
        if (PlayerSaveManager.HasLastWriteFailed)
        {
            StayHere();
        }

        // Out of the way of a level that is about to go.
        if (Player.Instance.IfExists() is { } player)
        {
            Lift(player);
        }

        yield return Wait.For(ChangeScene(EmptyScene, null));
        yield return Wait.For(ChangeScene(point.Scene.SceneName, Report));

        Report(1f);
        PickUpManager.Instance.IfExists()?.CreatePickUpItems(ActiveScene.Name, false);
        Log.Info("Before scene changed event");
        Raise(() => EventManager.Instance.SceneChanged(point));
        Log.Info("After scene changed event");
        Raise(() => OnLevelLoading?.Invoke(false));
        yield return Wait.RealSeconds(loadingDelay);

        Log.Info("After delay");
        Log.Info("After un-muting");
        HandOver();
        yield return Wait.NextFrame;

        Log.Info("Before game saving");
        if (beforeSave is not null)
        {
            Raise(beforeSave);
            yield return Wait.NextFrame;
        }

        Raise(() => onBeforeAiCreated?.Invoke());
        Raise(EventManager.Instance.StartAI);
        if (onAiCreated is not null)
        {
            yield return Wait.For(onAiCreated());
        }

        // Characters take over their saved state one frame after they wake.
        yield return Wait.NextFrame;
        yield return Wait.EndOfFrame;
        if (!EncounterController.IsEncounterLevel)
        {
            PlayerSaveManager.SaveTogether(EventManager.Instance.SaveGame);
        }

        // The autosave may be all that he can load.
        bool isDying = ApplicationManager.IsPlayerDying;
        bool isSaved = !isDying && ApplicationManager.CloneTempSave(0);
        yield return Wait.NextFrame;

        if (isSaved)
        {
            ApplicationManager.TellSaved();
        }
        else if (isDying)
        {
            ApplicationManager.Instance!.SaveByItself();
        }

        LevelChange.Reach(LevelPhase.Awake);
        Log.Info("End of loading");
        yield return Wait.RealSeconds(0.5f);

        HideScreen();
        yield return Wait.RealSeconds(0.1f);
        LevelChange.Reach(LevelPhase.Open);
        Log.Info("After screen hiding");
    }

    /// <summary>
    /// Plays the working save: its level, or without one the level that is there. A reload comes from inside the running game.
    /// </summary>
    public IEnumerator<Wait> LoadSaveLevel(bool isReloading)
    {
        Raise(EventManager.Instance.StartGameLoading);
        Log.Info("Loading save level: Start");
        Cover();
        Transfer? saved = PlayerSaveManager.LoadSave<Transfer>(PlaceKey);
        Log.Info("Loading save level: Save loaded");
        yield return Wait.NextFrame;

        yield return Wait.For(WaitForDatabase());
        if (saved is not null)
        {
            Raise(() => EventManager.Instance.BeforeSceneChanged(saved));
            yield return Wait.For(ChangeScene(saved.Scene.SceneName, Report));
            Log.Info($"Loading save level: Scene {ActiveScene.Name} loaded");
            if (ItemDatabase.Instance == null)
            {
                throw new IOException($"'{ActiveScene.Name}' is no level that can be played.");
            }

            Report(1f);
        }
        else
        {
            Raise(() => EventManager.Instance.BeforeSceneChanged(DescribeHere(Player.Instance!.Transform.Rotation)));
            yield return Wait.NextFrame;
        }

        Log.Info("Loading save level: Start to put pickups");
        PickUpManager.Instance.IfExists()?.CreatePickUpItems(ActiveScene.Name, false);
        Log.Info("Loading save level: Pickups is done");
        if (saved is not null)
        {
            yield return Wait.NextFrame;
            Raise(() => EventManager.Instance.SceneChanged(saved));
        }

        EventManager.Instance.LoadGame();
        Log.Info("Loading save level: Level is done");
        Raise(() => OnLevelLoading?.Invoke(false));
        if (isReloading)
        {
            Raise(EventManager.Instance.LevelReloadEnd);
        }

        yield return Wait.RealSeconds(loadingDelay);

        HandOver();
        yield return Wait.NextFrame;

        Raise(EventManager.Instance.StartAI);
        LevelChange.Reach(LevelPhase.Awake);
        yield return Wait.RealSeconds(1.5f);

        HideScreen();
        yield return Wait.NextFrame;
        LevelChange.Reach(LevelPhase.Open);
    }

    /// <summary>Leaves for the level of a random encounter, which begins as it was shipped.</summary>
    public IEnumerator<Wait> LoadEncounterLevel(Transfer scene)
    {
        yield return Wait.For(Load(
            scene, PrepareEncounter, ReplaceAI, () => NPCSaveHandler.ClearForScene(scene.Scene.SceneName)));
    }

    /// <summary>
    /// Until the items can be read. Without them no game can be played, and the load ends with an error. A level that has no
    /// database of its own leaves that to the next.
    /// </summary>
    internal static IEnumerator<Wait> WaitForDatabase()
    {
        while (ItemDatabase.Instance != null && !ItemDatabase.IsReady)
        {
            if (ItemDatabase.Instance.HasFailed)
            {
                throw new IOException("There is no item database to play with.");
            }

            Log.Info("Loading save level: Waiting for database is ready");
            yield return Wait.NextFrame;
        }
    }

    /// <summary>
    /// Replaces the scene, and tells in every frame how far that is. Who comes along has no place in it yet: until he gets one he
    /// is kept out of its way, or he would stand in a fire for a moment, be heard, or have land brought to him.
    /// </summary>
    internal static IEnumerator<Wait> ChangeScene(string name, UpdateProgress? report)
    {
        Engine.SceneChanger scenes = World.Current.Scenes;
        SceneLoad load = scenes.LoadOverFrames(name);
        Player? traveller = Player.Instance;
        scenes.Loaded += KeepAway;
        try
        {
            while (!load.IsDone)
            {
                report?.Invoke(load.Progress);
                yield return Wait.NextFrame;
            }
        }
        finally
        {
            scenes.Loaded -= KeepAway;
        }

        if (load.HasFailed)
        {
            throw new IOException($"The level '{name}' can't be loaded.");
        }

        void KeepAway(Scene level)
        {
            if (traveller != null)
            {
                Lift(traveller);
            }
        }
    }

    internal static void Raise(Action notice)
    {
        try
        {
            notice();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    /// <summary>
    /// Ends the change of level that this component leads, if it leads one. A change that hasn't come to its last phase lets go
    /// of all that it holds.
    /// </summary>
    internal void End(Component leader)
    {
        if (!LevelChange.IsLedBy(leader))
        {
            return;
        }

        bool isCutShort = LevelChange.IsHidden;
        LevelChange.End();
        if (isCutShort && !leader.Entity.World.IsQuitting)
        {
            Raise(() => EventManager.Instance.UnlockInput(this));
            Raise(() => OnLevelLoading?.Invoke(false));
            Raise(() => OnChangeSplashScreenState?.Invoke(false));
            Mute(false);
        }
    }

    /// <summary>The step in which the player gets the new level. Those who live there wake in the next frame.</summary>
    internal void HandOver()
    {
        Raise(() => EventManager.Instance.UnlockInput(this));
        Raise(EventManager.Instance.LoadFinalStage);
    }

    /// <summary>The running level, at the player's place.</summary>
    internal static Transfer DescribeHere(Quaternion rotation)
    {
        return new Transfer(new SceneReference(ActiveScene.Path), Player.Instance!.Transform.Position, rotation);
    }

    /// <summary>
    /// A level that can't be saved, on a full disk for instance, isn't left: what was done in it would be lost.
    /// </summary>
    private static void StayHere()
    {
        Objects.FindAll<PickUpItem>().ForEach(item => PickUpManager.Instance.IfExists()?.RegisterPickupItem(item));
        ApplicationManager.ShowSaveError();
        throw new IOException("The level can't be left, because it can't be saved.");
    }

    private static void Mute(bool enabled)
    {
        if (AudioManager.Instance != null)
        {
            AudioManager.Instance.MuteSound(enabled);
        }
    }

    private static void Lift(Player player) => player.FPController.SetPosition(player.Transform.Position with { Y = Sky });

    private static void PrepareEncounter()
    {
        PlaceInEncounter();
        foreach (Box box in Objects.FindAll<Box>(includeInactive: true))
        {
            if (box.ResetOnEnterEncounter)
            {
                box.TrySetFromLootGroup();
            }
        }
    }

    internal static void PlaceInEncounter()
    {
        List<EncounterStartPosition> places = Objects.FindAll<EncounterStartPosition>();
        if (places.Count > 0)
        {
            Transform place = places[Chance.Below(places.Count)].Transform;
            Player.Instance!.FPController.SetPosition(place.Position);
            Player.Instance.FPCamera.SetRotation(new Vector2(place.EulerAngles.X, place.EulerAngles.Y));
        }
    }

    /// <summary>Characters that the level's own saved state has brought give way to those that it was shipped with.</summary>
    private static IEnumerator<Wait> ReplaceAI()
    {
        yield return Wait.NextFrame;
        NPCSaveHandler.RemoveCharacters(includeInactive: false);
        yield return Wait.NextFrame;
        EventManager.Instance.StartAI();
    }

    /// <summary>The first step: the loading screen comes, and the player can neither act nor hear.</summary>
    private void Cover()
    {
        EventManager.Instance.LockInput(this);
        Mute(true);
        Raise(() => OnLevelLoading?.Invoke(true));
        Raise(() => OnChangeSplashScreenState?.Invoke(true));
        Memory.Reclaim();
    }

    private void HideScreen()
    {
        Raise(() => OnChangeSplashScreenState?.Invoke(false));
        Mute(false);
        ApplicationManager.CreatePreview();
        ApplicationManager.CopyPreviewToAutosaveToSlot(0);
    }

    private void Report(float progress) => OnUpdateLoadingProgress?.Invoke(progress);
}
