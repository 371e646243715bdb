using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A volume that does something to the player for as long as he stands in it. Switched off it lets go of him; switched on round
/// him, it has him again.
/// </summary>
public abstract class PlayerVolume : Component
{
    private readonly List<Player> playerList = new();
    private bool active;

    /// <summary>The players inside the volume.</summary>
    public IReadOnlyList<Player> PlayerList => playerList;

    /// <summary>Its routine is running.</summary>
    public bool Active => active;

    /// <summary>Forgets somebody without telling anyone.</summary>
    public void RemovePlayer(Player player) => playerList.Remove(player);

    protected override void OnStarted()
    {
        if (Entity.TryGet(out Collider? volume))
        {
            volume.IsTrigger = true;
        }
    }

    protected override void OnTriggerEntered(Collider other)
    {
        if (IsLive && FindPlayer(other).IfExists() is { } player && !playerList.Contains(player))
        {
            playerList.Add(player);
            OnEntered(player);
            if (!active)
            {
                active = true;
                StartRoutine(Work());
            }
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (IsLive && FindPlayer(other).IfExists() is { } player)
        {
            playerList.Remove(player);
            OnLeft(player);
        }
    }

    protected override void OnDisabled()
    {
        StopAllRoutines();
        active = false;
        foreach (Player player in playerList)
        {
            if (player != null)
            {
                OnLost(player);
            }
        }

        playerList.Clear();
    }

    protected virtual void OnEntered(Player player)
    {
    }

    protected virtual void OnLeft(Player player) => OnLost(player);

    /// <summary>
    /// The volume ends while he is inside, or he has left it. Who dies inside is only forgotten, and lives on in the next level.
    /// </summary>
    protected virtual void OnLost(Player player)
    {
    }

    /// <summary>The pause before the next step. That of a step that isn't taken counts, too.</summary>
    protected abstract Wait Pause { get; }

    /// <summary>Steps are taken now.</summary>
    protected virtual bool IsReady => true;

    protected abstract void Affect(Player player);

    private static Player? FindPlayer(Collider other)
    {
        return other.Entity.Layer == zt_Layer.LocalPlayer && !other.IsTrigger ? other.Entity.Get<Player>() : null;
    }

    private IEnumerator<Wait> Work()
    {
        while (playerList.Count > 0)
        {
            bool isReady = IsReady;
            yield return Pause;
            for (int i = 0; isReady && i < playerList.Count; i++)
            {
                Player player = playerList[i];
                if (player != null && player.FPPlayer.Dead.Active)
                {
                    playerList.RemoveAt(i--);
                }
                else if (player != null)
                {
                    Affect(player);
                }
            }
        }

        active = false;
    }
}
