/*
 * Answers each request that has a callback with the same error, before the method returns, and
 * does nothing at all for the others.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.Tests;

/// <summary>Services that can't be reached.</summary>
internal sealed class OfflineServices : IGameServices
{
    private const string Problem = "There is no network.";

    public IServiceUser? LocalUser => null;

    public void Start()
    {
    }

    public void ShowAchievements()
    {
    }

    public void UnlockAchievement(string name)
    {
    }

    /// <summary>
    /// The list is empty and not null, so a callback may go through it before it looks at the
    /// error.
    /// </summary>
    public void FetchSavedGames(Action<IReadOnlyList<SavedGame>, string?> onFetched) => onFetched([], Problem);

    /// <summary>
    /// Here the game is null, so the error has to be looked at first.
    /// </summary>
    public void OpenSavedGame(string name, Action<SavedGame?, string?> onOpened) => onOpened(null, Problem);

    public void WriteSavedGame(SavedGame game, byte[] data, Action<string?> onWritten) => onWritten(Problem);

    public void ReadSavedGame(SavedGame game, Action<byte[], string?> onRead) => onRead([], Problem);

    public void DeleteSavedGame(SavedGame game)
    {
    }
}
