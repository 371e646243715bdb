using System;

namespace Emberwold.MiniGames;

/// <summary>A small game that can also be left by a way of its own.</summary>
public interface ICancelableMiniGame
{
    event Action? OnCancel;
}
