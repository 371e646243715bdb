using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Signs the player in a little after the start, when the first picture has been shown.</summary>
public sealed class LoginHandler : Component
{
    private const float Delay = 2f;

    [StartHook(StartMoment.AfterFirstScene)]
    public static void Init()
    {
        var host = new Entity("Initializer");
        host.Add<LoginHandler>();
        host.KeepAcrossScenes();
    }

    protected override void OnStarted() => StartRoutine(SignIn());

    private IEnumerator<Wait> SignIn()
    {
        yield return Wait.Seconds(Delay);
        GameServices.Current.Start();
        Objects.Destroy(Entity);
    }
}
