using Emberwold.Collectibles;
using Emberwold.Engine;
using Emberwold.MiniGames;

namespace Emberwold;

/// <content>What a player sees who has lost.</content>
public partial class UIManager
{
    public void ShowDeadScreen() => ShowLooseScreen<DeadScreen>();

    /// <summary>Puts away whatever is open and shows the window of that kind, if the HUD has one.</summary>
    public void ShowLooseScreen<T>()
        where T : BaseUIWindow
    {
        PutAllAway();
        Objects.FindFirst<T>()?.SetActive(true);
    }

    /// <summary>Closes all that was open, so that nothing holds time, input or the view any longer.</summary>
    private void PutAllAway()
    {
        MiniGameScreen.CancelShown();
        Collectible.HideShown();
        Palmtop.Instance.IfExists()?.Close();
        if (AreOptionsOpen)
        {
            CloseOptions();
        }

        CloseItemWindows();
        FPPlayer.Binoculars.Stop();
    }
}
