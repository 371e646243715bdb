using System;
using System.IO;
using Emberwold.Engine;

namespace Emberwold;

/// <remarks>A slot is changed as a whole: text, checksum and item database of the new save, or those of the old one.</remarks>
public sealed partial class ApplicationManager
{
    /// <summary>Copies the working save to a slot. False after a failure, which is shown to the player.</summary>
    public static bool CloneTempSave(int slot)
    {
        Log.Info($"Trying to clone save {slot}");
        try
        {
            if (PlayerSaveManager.HasLastWriteFailed)
            {
                throw new IOException("The working save is older than the game.");
            }

            SafeFile.Together(() =>
            {
                PlayerSaveManager.CloneTempSaveTo(slot, true);
                ItemDatabase.CloneDatabase(slot, true);
            });
            CopyPreviewToAutosaveToSlot(slot);
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"Error while saving {error.Message} {error.StackTrace}");
            ShowSaveError();
            return false;
        }
    }

    public static void ShowSaveError() => EventManager.Instance.ShowNotice("Error while saving game");

    /// <summary>
    /// Makes a slot the working save, ready to be played. It is checked first: a failure reaches the caller, and the running
    /// game and its save are as they were.
    /// </summary>
    public static void TakeSlot(int slot)
    {
        PlayerSaveManager.ReplaceGame(() =>
        {
            PlayerSaveManager.CloneTempSaveTo(slot, false);
            ItemDatabase.CloneDatabase(slot, false);
        });
    }

    /// <summary>The working save, packed into one piece that <see cref="CloudSaveHelper"/> takes apart again.</summary>
    public static byte[] GetTempSaveData()
    {
        return CloudSaveHelper.CompressFiles(PlayerSaveManager.ReadFromTempJson(), ItemDatabase.ReadTempDatabaseData());
    }

    /// <summary>
    /// Makes a game that comes from elsewhere the working save. It may come from anybody: what can't be played is an error, and
    /// replaces nothing.
    /// </summary>
    public static void ChangeTempSaveTo(byte[] json, byte[] db)
    {
        PlayerSaveManager.ReplaceGame(() =>
        {
            ItemDatabase.WriteDatabaseToTemp(db);
            PlayerSaveManager.WriteToTempJson(json);
        });
    }

    /// <summary>There is a game in progress, or an autosave in its place.</summary>
    public static bool HasGameToContinue => PlayerSaveManager.HasSave(-1) || PlayerSaveManager.HasSave(0);

    /// <summary>
    /// Makes sure that the working save can be played. One that is damaged, or that a new game has begun to replace before the
    /// program ended, gives way to the autosave. False if that can't be played either, or while another program holds the files:
    /// the working save may be whole.
    /// </summary>
    public static bool PrepareToContinue()
    {
        try
        {
            PlayerSaveManager.ReloadGame();
            if (!PlayerSaveManager.IsWorkingSaveWhole() || !ItemDatabase.IsWorkingCopyWhole())
            {
                TakeSlot(0);
            }

            return true;
        }
        catch (Exception error)
        {
            Log.Exception(error, "the game in progress");
            return false;
        }
    }

    public static void CopyPreviewToAutosaveToSlot(int slot)
    {
        try
        {
            string picture = PlayerSaveManager.SavePath + ".png";
            SafeFile.Delete(PlayerSaveManager.SaveImagePath(slot));
            if (File.Exists(picture))
            {
                SafeFile.Copy(picture, PlayerSaveManager.SaveImagePath(slot));
            }
        }
        catch (Exception error)
        {
            Log.Error($"Error while copy of save screenshot: {error}");
        }
    }

    /// <summary>Does nothing: saves have no pictures.</summary>
    public static void CreatePreview()
    {
    }

    public static void ClearAutosave()
    {
        PlayerSaveManager.ClearAutosave();
        ItemDatabase.ClearAutosave();
    }

    /// <summary>Ends the game in progress, for a new one.</summary>
    public static void ClearTemp()
    {
        PlayerSaveManager.ClearTemp();
        ItemDatabase.ClearTemp();
    }
}
