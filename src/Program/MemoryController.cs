using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets go of what the game no longer needs when the machine runs short of memory.</summary>
public sealed class MemoryController : Component
{
    private bool isRunning;

    [StartHook(StartMoment.BeforeFirstScene)]
    public static void Init()
    {
        var host = new Entity("Memory controller");
        host.KeepAcrossScenes();
        host.Add<MemoryController>();
    }

    protected override void OnCreated() => Memory.RanLow += OnLowMemory;

    protected override void OnRemoved() => Memory.RanLow -= OnLowMemory;

    private void OnLowMemory()
    {
        if (!isRunning)
        {
            StartRoutine(Unload());
        }
    }

    private IEnumerator<Wait> Unload()
    {
        Log.Info("Low memory. Unloading stuff");
        isRunning = true;
        yield return Wait.NextFrame; // what the notice interrupted can end first
        Assets.ReleaseUnused();
        isRunning = false;
    }
}
