using System;
using Emberwold.Engine;
using Emberwold.MiniGames;

namespace Emberwold;

/// <summary>Beside a lock that is opened by a small game: has a cheat win it.</summary>
public sealed class LockCheatHandler : Component
{
    protected override void OnEnabled() => Cheats.OnCheatEntered.Add(OnCheat);

    protected override void OnDisabled() => Cheats.OnCheatEntered.Remove(OnCheat);

    private void OnCheat(string[] parts, Action<string> reply)
    {
        if (parts is [Cheats.OpenLocksCheat] && Entity.TryGet(out MiniGameController? game))
        {
            game.ForceSuccess();
            reply("The doors on location has been opened");
        }
    }
}
