using System;
using System.Threading.Tasks;

namespace Emberwold.Engine;

/// <summary>
/// Work that other cores do while the game goes on, which takes in what they have made as soon as it is there. In which frame
/// that is depends on the machine, unless it <see cref="IsAwaited"/>.
/// </summary>
public sealed class SideWork
{
    /// <summary>
    /// All of it is done in the moment in which it begins, and so is what else takes some time of each frame. With the same seed the
    /// same game then runs the same way again.
    /// </summary>
    public bool IsAwaited { get; set; }

    /// <summary>An error is told to whoever takes the result.</summary>
    internal Task<T> Begin<T>(Func<T> work)
    {
        var task = new Task<T>(work);
        if (IsAwaited)
        {
            task.RunSynchronously();
        }
        else
        {
            task.Start(TaskScheduler.Default);
        }

        return task;
    }
}
