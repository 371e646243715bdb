using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

public static class TaskExtention
{
    /// <summary>Runs a routine that outlives the disabling of its owner and ends after its destruction.</summary>
    public static Routine StartTask(this object? obj, IEnumerator<Wait> task) => TaskManager.Instance.StartOwnedTask(obj, task);

    public static void StopTask(this object? obj, Routine? task) => TaskManager.Instance.StopOwnedTask(task);
}
