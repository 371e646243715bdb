namespace Emberwold;

public sealed partial class EventManager
{
    /// <summary>Drops the running game and plays the working save, into which a slot has just been copied.</summary>
    public void RestartGame()
    {
        if (AudioManager.Instance != null)
        {
            AudioManager.Instance.MuteSound(true);
        }

        OnLevelReloadStart?.Invoke();
        ApplicationManager.Instance!.RestartSaveLevel();
    }
}
