namespace Emberwold;

/// <summary>Marks the level of the world map. Who arrives there without a place of his own arrives here.</summary>
public class GlobalMapController : Singleton<GlobalMapController>
{
    private bool onExitWasSent;

    public static bool IsGlobalMapLevel => HasInstance;

    protected override void OnSecond() => TakePlace();

    protected override void OnEnabled()
    {
        EventManager.Instance.SendEnterToGlobalMap();
        EventManager.Instance.OnExitFromGlobalMap += OnExit;
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnExitFromGlobalMap -= OnExit;
        if (!onExitWasSent)
        {
            EventManager.Instance.SendExitFromGlobalMap();
        }
    }

    private void OnExit() => onExitWasSent = true;
}
