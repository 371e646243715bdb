using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Link;

namespace Emberwold;

/// <summary>
/// Leads from the main menu into the world: first to the level of the world map, then to the saved level, or to the first one
/// of a new game. With its loading screen it outlives the levels on this way, and ends with it: each menu starts one game.
/// </summary>
public sealed class MainMenuController : Component
{
    [Authored] private Button? continueButton;
    [Authored] private Entity? loadingScreen;

    /// <summary>Asked when there is a game in progress, whose autosave the new one takes.</summary>
    [Authored] private Entity? newGameQuestion;
    [Authored] private string levelName = "TestLevel_GlobalMap";
    [Authored] private string newGameLevelName = "TestLevel1";
    [Authored] private GameEvent onStartLoading = new();

    /// <summary>0 to 1.</summary>
    [Authored] private GameEvent<float> onLoading = new();

    [Authored] private GameEvent onLoadingFailed = new();

    /// <summary>The player's own game stays where it was saved.</summary>
    private bool isTrial;

    /// <summary>From the first step of a load until the characters wake.</summary>
    public static bool InitialLoadingProcess => IsLeading && LevelChange.Phase == LevelPhase.Loading;

    /// <summary>A game begins, and the menu's loading screen is up.</summary>
    public static bool IsLeading => LevelChange.Leader is MainMenuController;

    /// <summary>Whether the menu is leading a game into its level. At the end it is destroyed.</summary>
    private bool IsOnItsWay => LevelChange.IsLedBy(this);

    public void OnNewGameClick()
    {
        ModalWindow.Ask(ApplicationManager.HasGameToContinue ? newGameQuestion : null, StartNewGame);
    }

    /// <summary>For those who work on a level: a new game begins there.</summary>
    public void TryLevel(string name)
    {
        isTrial = true;
        newGameLevelName = name;
        StartNewGame();
    }

    /// <summary>Plays the working save, into which the slot has been copied.</summary>
    public void OnResumeGameClick(int slot) => Resume(slot, forceLoad: false);

    /// <summary>Plays the working save after it came from elsewhere.</summary>
    public void Load() => Resume(-1, forceLoad: true);

    public void TellFailure() => onLoadingFailed.Raise();

    public void Quit() => Entity.World.Window.Close();

    public void ClearDirectory(string path)
    {
        if (Directory.Exists(path))
        {
            Directory.Delete(path, recursive: true);
        }
    }

    public IEnumerator<Wait> LoadScene(int slot, bool forceLoad)
    {
        bool loadingSave = slot >= 0;
        bool isNewGame = !loadingSave && !forceLoad;
        SceneLoadManager loader = SceneLoadManager.Instance;
        LevelChange.Begin(this);
        if (Entity.TryGet(out Canvas? menu))
        {
            menu.ComponentEnabled = false;
        }

        onStartLoading.Raise();
        Memory.Reclaim();
        yield return Wait.NextFrame;

        if (isNewGame)
        {
            ApplicationManager.ClearTemp();
            EventManager.Instance.LockInput(loader); // nobody walks off behind the loading screen
        }

        Transform.Root.Entity.KeepAcrossScenes();
        loadingScreen.IfExists()?.KeepAcrossScenes();
        float shift = loadingSave ? 1f : 0.5f;
        yield return Wait.For(ChangeScene(levelName, 0f, shift));
        yield return Wait.NextFrame;

        loader.OnChangeSplashScreenState?.Invoke(true);
        onLoading.Raise(shift);
        if (!isNewGame)
        {
            Objects.Destroy(loadingScreen); // that of the HUD covers the rest of the way, and fades from the level
        }

        yield return Wait.For(isNewGame ? BeginNewGame(shift) : PlaySave());
        yield return Wait.NextFrame;

        // The load of a saved level has woken those who live there. Woken again, they would get up and go to bed anew.
        if (isNewGame)
        {
            yield return Wait.RealSeconds(1f);
            loader.HandOver();
            yield return Wait.NextFrame;

            SceneLoadManager.Raise(EventManager.Instance.StartAI);
            LevelChange.Reach(LevelPhase.Open);
        }

        yield return Wait.RealSeconds(0.1f);

        End();
        loader.OnChangeSplashScreenState?.Invoke(false);
    }

    protected override void OnStarted()
    {
        Entity.World.Scenes.ReadAhead(newGameLevelName);
        if (continueButton != null)
        {
            continueButton.Interactable = ApplicationManager.HasGameToContinue;
            onLoading.Add(static progress => SceneLoadManager.Instance.OnUpdateLoadingProgress?.Invoke(progress));
        }
    }

    protected override void OnEnabled() => EventManager.Instance.OnLoadingFailed += TellFailure;

    protected override void OnDisabled() => EventManager.Instance.OnLoadingFailed -= TellFailure;

    /// <summary>Reads the back key in the menu; in a game it belongs to the player's input.</summary>
    protected override void OnFrame()
    {
        InputState input = Entity.World.Input;
        if (!IsOnItsWay && !input.IsTyping && (input.WentDown(Key.Escape) || input.WentDown(Key.GamepadEast)))
        {
            WindowStack.GoBack();
        }
    }

    protected override void OnRemoved() => SceneLoadManager.Instance.End(this);

    private static IEnumerator<Wait> PlaySave()
    {
        bool loadingComplete = false;
        ApplicationManager facade = ApplicationManager.Instance!;
        facade.LoadSaveLevel(() => loadingComplete = true);
        while (!loadingComplete && facade != null)
        {
            yield return Wait.NextFrame;
        }

        if (facade == null || facade.HasLoadFailed)
        {
            throw new IOException("The saved level can't be played.");
        }
    }

    private static void PlacePlayer()
    {
        if (EncounterController.IsEncounterLevel)
        {
            SceneLoadManager.PlaceInEncounter();
        }
        else if (Objects.FindFirst<PlayerStartPoint>() is { } start && Player.Instance != null)
        {
            Vector3 angles = start.Transform.EulerAngles;
            Player.Instance.FPController.SetPosition(start.Transform.Position);
            Player.Instance.FPCamera.SetRotation(new Vector2(angles.X, angles.Y));
        }
    }

    private void Resume(int slot, bool forceLoad)
    {
        if (IsOnItsWay)
        {
            return;
        }

        if (ApplicationManager.PrepareToContinue())
        {
            Begin(slot, forceLoad);
        }
        else
        {
            TellFailure();
        }
    }

    private void StartNewGame()
    {
        if (!IsOnItsWay)
        {
            PlayerSaveManager.ClearData();
            Begin(-1, forceLoad: false);
        }
    }

    private void Begin(int slot, bool forceLoad)
    {
        ApplicationManager.IsTrial = isTrial;
        StartRoutine(Guard(LoadScene(slot, forceLoad)));
    }

    /// <summary>A load that fails must not leave the player behind the loading screen: he gets the menu back.</summary>
    private IEnumerator<Wait> Guard(IEnumerator<Wait> load)
    {
        yield return Wait.For(StartRoutine(load));
        if (IsOnItsWay && LevelChange.IsHidden)
        {
            End();
            ApplicationManager.LeaveForMenu(hasLoadFailed: true);
        }
    }

    /// <summary>Part of the way to the first level has been gone already.</summary>
    private IEnumerator<Wait> BeginNewGame(float gone)
    {
        yield return Wait.For(SceneLoadManager.WaitForDatabase());
        if (isTrial)
        {
            // Yards have a player of their own, with what is to be tried, or none.
            Objects.Destroy(Player.Instance.IfExists()?.Entity);
        }

        yield return Wait.For(ChangeScene(newGameLevelName, gone, 1f - gone));
        onLoading.Raise(1f);
        PickUpManager.Instance.IfExists()?.CreatePickUpItems(newGameLevelName, false);
        PlacePlayer();
        yield return Wait.NextFrame;
        if (isTrial)
        {
            ApplicationManager.Instance!.CreateGameSave(null);
        }
        else
        {
            ApplicationManager.Instance!.SaveGame(0);
        }
    }

    /// <summary>Reports the progress as a part of the whole way.</summary>
    private IEnumerator<Wait> ChangeScene(string name, float from, float share)
    {
        return SceneLoadManager.ChangeScene(name, progress => onLoading.Raise(from + (progress * share)));
    }

    private void End()
    {
        Objects.Destroy(loadingScreen);
        Objects.Destroy(Transform.Root.Entity);
    }
}
