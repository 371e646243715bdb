/*
 * Turns each request into a chain of service callbacks: open a saved game by name, then write,
 * read or delete it. Saving first writes the running game to disk and takes its bytes, before any
 * service is called. Loading unpacks the bytes over the temporary save and then starts play from
 * it. Each path ends in a single answer, which Answer, Fail or a step queued for the main thread
 * delivers.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Keeps games with the player's <see cref="GameServices"/>. Those may answer on any thread and after the window is gone; what
/// touches the game, and all answers to who asked, wait for the main thread.
/// </summary>
public sealed class PelSaveDataHandler : SaveDataHandler
{
    public override void GetSaves(Action<List<SaveData>?> onComplete)
    {
        Log.Info("Fetching saved games");
        GameServices.Current.FetchSavedGames((games, error) =>
        {
            // Stays null after an error, which lets the caller tell a failed fetch from an empty
            // list.
            List<SaveData>? saves = null;
            if (string.IsNullOrEmpty(error))
            {
                // ToList runs Describe here and now, so the main thread receives a finished list.
                saves = games.Select(Describe).ToList();
            }
            else
            {
                Log.Error("Error fetching games! " + error);
            }

            MainThreadExecutor.ExecuteOnMainThread(() => onComplete(saves));
        });
    }

    public override void CreateSave(string name, Action<bool>? onComplete) => SaveGame(name, onComplete);

    /// <summary>Takes the game as it is now, however long the service needs.</summary>
    public void SaveGame(string name, Action<bool>? onComplete)
    {
        if (!ApplicationManager.MaySave)
        {
            Answer(onComplete, false);
            return;
        }

        // The order matters: write the save, look at the flag for that write, then read the file.
        // Without the look at the flag, a failed write could send bytes that don't hold the
        // present state.
        ApplicationManager.Instance!.CreateGameSave(null);
        if (PlayerSaveManager.HasLastWriteFailed)
        {
            Fail(onComplete, "Error saving game: the disk doesn't take it");
            return;
        }

        byte[] data;
        try
        {
            // Read before the service is asked, so play that goes on while the game is being
            // opened doesn't change what is sent.
            data = ApplicationManager.GetTempSaveData();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Fail(onComplete, "Error reading the game " + error.Message);
            return;
        }

        GameServices.Current.OpenSavedGame(name, (game, error) =>
        {
            if (game is null || !string.IsNullOrEmpty(error))
            {
                Fail(onComplete, "Error opening save game " + error);
                return;
            }

            GameServices.Current.WriteSavedGame(game, data, problem =>
            {
                if (string.IsNullOrEmpty(problem))
                {
                    // Queued ahead of the answer, and only once the service has taken the bytes.
                    MainThreadExecutor.ExecuteOnMainThread(ApplicationManager.TellSaved);
                    Answer(onComplete, true);
                }
                else
                {
                    Fail(onComplete, "Error saving game " + problem);
                }
            });
        });
    }

    public void Load(string name, Action<bool>? onComplete)
    {
        GameServices.Current.OpenSavedGame(name, (game, error) =>
        {
            if (game is null || !string.IsNullOrEmpty(error))
            {
                Fail(onComplete, "Error opening saved game " + error);
                return;
            }

            GameServices.Current.ReadSavedGame(game, (data, problem) =>
            {
                if (string.IsNullOrEmpty(problem))
                {
                    // LoadData gives the answer itself, so none is given here.
                    LoadData(data, onComplete);
                }
                else
                {
                    Fail(onComplete, "Error during reading the game " + problem);
                }
            });
        });
    }

    /// <summary>Plays a packed game. One that can't be played leaves the running game and its save as they are.</summary>
    public void LoadData(byte[] data, Action<bool>? onComplete)
    {
        MainThreadExecutor.ExecuteOnMainThread(() =>
        {
            try
            {
                // Unpacking comes first: bytes that can't be unpacked throw before
                // ChangeTempSaveTo is reached, and the present save isn't touched.
                CloudSaveHelper.FilesData files = CloudSaveHelper.DecompressFiles(data);
                ApplicationManager.ChangeTempSaveTo(files.JsonFile, files.Database);
            }
            catch (Exception error)
            {
                Log.Warning($"The saved game can't be played: {error.Message}");
                // Called directly, as this already runs on the main thread.
                onComplete?.Invoke(false);
                return;
            }

            // Stands outside the try, so an error while starting play isn't reported as a save
            // that can't be played.
            Play();
            onComplete?.Invoke(true);
        });
    }

    public void DeleteGame(string name, Action<bool>? onComplete)
    {
        GameServices.Current.OpenSavedGame(name, (game, error) =>
        {
            // True means that the game could be opened and its deletion was asked for; the delete
            // call itself reports nothing back here.
            bool isOpen = game is not null && string.IsNullOrEmpty(error);
            if (isOpen)
            {
                GameServices.Current.DeleteSavedGame(game!);
            }

            Answer(onComplete, isOpen);
        });
    }

    private static void Play()
    {
        // From the main menu, the menu does the loading. Within a level, the palmtop, inventory
        // and other screens are put away first, each only if it exists, and then the game restarts
        // from the replaced temporary save.
        if (Objects.FindFirst<MainMenuController>() is { } menu)
        {
            menu.Load();
            return;
        }

        Palmtop.Instance.IfExists()?.Close();
        Inventory.Instance.IfExists()?.SetActive(false);
        Equpment.Instance.IfExists()?.SetActive(false);
        DropBag.Instance.IfExists()?.SetActive(false);
        DeadScreen.Instance.IfExists()?.SetActive(false);
        EventManager.Instance.RestartGame();
    }

    private static void Fail(Action<bool>? onComplete, string complaint)
    {
        Log.Error(complaint);
        Answer(onComplete, false);
    }

    private static void Answer(Action<bool>? onComplete, bool wentThrough)
    {
        // The check for a missing callback is made inside the queued step, so callers may pass
        // null.
        MainThreadExecutor.ExecuteOnMainThread(() => onComplete?.Invoke(wentThrough));
    }

    /// <summary>
    /// The actions keep only the game's name in use, so each one opens the saved game anew when it
    /// is run.
    /// </summary>
    private SaveData Describe(SavedGame game)
    {
        Log.Info($"Game {game.Name} is available");
        return new SaveData(
            game.ModificationTime, game.Name,
            onComplete => SaveGame(game.Name, onComplete),
            onComplete => Load(game.Name, onComplete),
            onComplete => DeleteGame(game.Name, onComplete));
    }
}
