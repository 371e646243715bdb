using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace Emberwold.Engine;

/// <summary>
/// Work that other cores do while the game goes on, which takes in what they have made as soon as it is there. In which frame
/// that is depends on the machine, unless it <see cref="IsAwaited"/>.
/// </summary>
public sealed class SideWork
{
    private readonly List<Task> _running = new();

    /// <summary>
    /// All that a frame begins is done before the next one, and what else takes some time of each frame is done at once. With the
    /// same seed the same game then runs the same way again.
    /// </summary>
    public bool IsAwaited { get; set; }

    internal Task<T> Begin<T>(Func<T> work)
    {
        Task<T> task = Task.Run(work);
        if (IsAwaited)
        {
            _running.Add(task);
        }

        return task;
    }

    /// <summary>An error is told to whoever takes the result.</summary>
    internal void BeginFrame()
    {
        foreach (Task task in _running)
        {
            Task.WaitAny(task);
        }

        _running.Clear();
    }
}
