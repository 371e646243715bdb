using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Stands for the air of all levels, from the start of the program to its end. It does nothing itself: where birds can fly,
/// each <see cref="ZoneFinder"/> asks the zones.
/// </summary>
public sealed class FlyableNavigator : Component
{
    public static FlyableNavigator? Navigator { get; private set; }

    [StartHook(StartMoment.BeforeFirstScene)]
    public static void Init()
    {
        var host = new Entity("Flyable navigator");
        host.KeepAcrossScenes();
        Navigator = host.Add<FlyableNavigator>();
    }
}
