using System;
using Emberwold.Engine;

namespace Emberwold.MiniGames;

/// <summary>A small game that stands for a piece of work, such as picking a lock.</summary>
public interface IMiniGame
{
    event Action? OnSuccess;

    event Action? OnFailure;

    event Action? OnCancel;

    /// <summary>Begins for the object whose lock it is.</summary>
    void StartGame(Entity creator);

    void CancelGame();
}
