using System;
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The way of the rest of the game to saving, loading and changing levels. Its object outlives the levels; the routines that
/// load them run on it, so destroying it ends a load.
/// </summary>
public sealed partial class ApplicationManager : Singleton<ApplicationManager>
{
    /// <summary>Seconds. Who has been dying for so long lives with it.</summary>
    private const float LongestWait = 300f;

    /// <summary>See <see cref="SaveByItself"/>.</summary>
    private Routine? m_Saving;

    /// <summary>Whether the game in progress may be saved: not once its player is dead or has failed it.</summary>
    public static bool MaySave
    {
        get => Player.Instance.IfExists() is { } player && !player.FPPlayer.Dead.Active && !player.IsGameFailed;
    }

    /// <summary>Somebody who works on a level has begun the game in it, to try it.</summary>
    public static bool IsTrial { get; set; }

    /// <summary>Or dead already. A save would begin with his death, again and again.</summary>
    internal static bool IsPlayerDying => Player.Instance != null && Player.Instance.DamageHandler.IsDying;

    private static bool IsInFight => MaySave && Player.Instance!.DamageHandler.IsInFight;

    /// <summary>The file name of a slot: below 0 the working save, 0 the autosave, from 1 on those of the player.</summary>
    public static string GetSaveName(int saveIndex)
    {
        return saveIndex switch
        {
            < 0 => SaveInfo.TempSave,
            0 => SaveInfo.DefaultName,
            _ => "save_" + saveIndex.ToString(CultureInfo.InvariantCulture),
        };
    }

    /// <summary>Saves the running game and copies the save to a slot.</summary>
    public void SaveGame(int slot, Action? onSaved = null)
    {
        CreateGameSave(() =>
        {
            if (CloneTempSave(slot))
            {
                TellSaved();
            }

            onSaved?.Invoke();
        });
    }

    /// <summary>
    /// Saves where the game is saved by itself, for places and scripts. While a level is on its way that waits: a save would
    /// write over what isn't restored yet. So it does in a fight, and while he dies of wounds, poison or hunger: he would begin
    /// in the middle of it again and again.
    /// </summary>
    public void SaveByItself()
    {
        if (m_Saving is not { IsDone: false })
        {
            m_Saving = StartRoutine(SaveInPeace());
        }
    }

    /// <summary>
    /// For whoever has put the save where the player wants it: not before that is done. Those who hear it can't undo it by an
    /// error.
    /// </summary>
    public static void TellSaved()
    {
        Log.Info("Game saved");
        SceneLoadManager.Raise(EventManager.Instance.GameSaved);
    }

    /// <summary>Saves the running game as the working save, as a whole or, after an error, not at all.</summary>
    public void CreateGameSave(Action? onSaved)
    {
        PlayerSaveManager.SaveTogether(() =>
        {
            Log.Info("Before save");
            ItemHolderSaveHandler.Save();
            Log.Info("Before save pickups");
            PickUpManager.Instance.IfExists()?.SavePickUpItems(Entity.World.Scenes.Active.Name);
            Log.Info("Before save spawn point");
            if (Player.Instance != null)
            {
                SceneLoadManager.Instance.SaveSpawnPoint(
                    SceneLoadManager.DescribeHere(Player.Instance.FPCamera.Transform.Rotation));
            }

            Log.Info("Before game saved");
            EventManager.Instance.SaveGame();
        });
        Log.Info("Save final");
        onSaved?.Invoke();
        Log.Info("End of callback");
    }

    public void ApplicationQuit() => Entity.World.Window.Close();

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Instance == this)
        {
            Entity.KeepAcrossScenes();
        }
    }

    protected override void OnSecond() => Objects.Destroy(Entity);

    private IEnumerator<Wait> SaveInPeace()
    {
        // Whoever asks for it in the middle of a step has that in the save as a whole.
        yield return Wait.EndOfFrame;
        float dying = 0f;
        while (LevelChange.IsUnderWay || IsInFight || (IsPlayerDying && dying < LongestWait))
        {
            // Who is healed in a talk isn't saved before its end: the game's time stands still.
            bool isDying = IsPlayerDying;
            dying = isDying ? dying + 1f : 0f;
            yield return isDying ? Wait.Seconds(1f) : Wait.NextFrame;
        }

        if (MaySave)
        {
            SaveGame(0);
        }
    }
}
