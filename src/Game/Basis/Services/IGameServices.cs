using System;
using System.Collections.Generic;

namespace Emberwold;

/// <summary>
/// Where the player has an account: it knows who he is and keeps his achievements and saved games. Another service is another
/// class of this kind in <see cref="GameServices.Current"/>. It may answer on any thread; an error is a text.
/// </summary>
public interface IGameServices
{
    /// <summary>None before the start.</summary>
    IServiceUser? LocalUser { get; }

    /// <summary>Begins, and signs the player in.</summary>
    void Start();

    /// <summary>Shows its own list of achievements.</summary>
    void ShowAchievements();

    void UnlockAchievement(string name);

    void FetchSavedGames(Action<IReadOnlyList<SavedGame>, string?> onFetched);

    /// <summary>Opens the saved game of a name, which need not exist yet.</summary>
    void OpenSavedGame(string name, Action<SavedGame?, string?> onOpened);

    void WriteSavedGame(SavedGame game, byte[] data, Action<string?> onWritten);

    void ReadSavedGame(SavedGame game, Action<byte[], string?> onRead);

    void DeleteSavedGame(SavedGame game);
}
