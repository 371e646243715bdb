using Emberwold.Engine;

namespace Emberwold.MiniGames;

/// <summary>Starts a small game on its object and passes its outcome on to the scene.</summary>
public class MiniGameController : Component
{
    /// <summary>The interface of the game, with the game among its components.</summary>
    [Authored] private Entity? miniGamePrefab;

    public GameEvent onSuccess = new();
    public GameEvent onFailure = new();
    public GameEvent onCancel = new();

    private IMiniGame? miniGame;

    /// <summary>Does nothing while one is still being played.</summary>
    public void StartGame()
    {
        if (MiniGameScreen.IsAnyShown)
        {
            return;
        }

        if (miniGamePrefab == null)
        {
            Log.Warning("Mini game is not set", this);
            return;
        }

        if (miniGamePrefab.GetInChildren<IMiniGame>(includeInactive: true) is null)
        {
            Log.Warning("Mini game prefab has no IMiniGame component", this);
            return;
        }

        Entity made = miniGamePrefab.Copy();
        if (made.Transform is not RectTransform)
        {
            // What lies on the screen would be turned out of sight.
            made.Transform.SetPose(Transform.Position, Transform.Rotation);
        }

        miniGame = made.GetInChildren<IMiniGame>(includeInactive: true)!;
        miniGame.OnSuccess += onSuccess.Raise;
        miniGame.OnFailure += onFailure.Raise;
        miniGame.OnCancel += onCancel.Raise;
        if (miniGame is ICancelableMiniGame cancelable)
        {
            cancelable.OnCancel += onCancel.Raise;
        }

        miniGame.StartGame(Entity);
    }

    /// <summary>As if the game had been won, without one.</summary>
    public void ForceSuccess() => onSuccess.Raise();

    public void CancelGame()
    {
        if (miniGame.Exists())
        {
            miniGame.CancelGame();
        }
    }
}
