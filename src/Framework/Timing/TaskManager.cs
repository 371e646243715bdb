using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Runs routines for owners that may be disabled or inactive meanwhile: a task ends only in the first frame after its owner
/// was destroyed.
/// </summary>
public sealed class TaskManager : Singleton<TaskManager>
{
    private readonly Dictionary<EngineObject, List<Routine>> _routinesByOwner = new();
    private readonly List<EngineObject> objectsToRemove = new();

    public static new TaskManager Instance => FindOrMake("Task manager");

    [StartHook(StartMoment.BeforeFirstScene)]
    public static void Init() => _ = Instance;

    /// <summary>Without an engine object as its owner, a task runs to its end.</summary>
    public Routine StartOwnedTask(object? owner, IEnumerator<Wait> routine)
    {
        Routine task = StartRoutine(routine);
        if (owner is not EngineObject subject)
        {
            return task;
        }

        if (!_routinesByOwner.TryGetValue(subject, out List<Routine>? tasks))
        {
            _routinesByOwner[subject] = tasks = new List<Routine>(1);
        }

        tasks.RemoveAll(static former => former.IsDone);
        tasks.Add(task);
        return task;
    }

    public void StopOwnedTask(Routine? task) => StopRoutine(task);

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);

    private void UpdateHandler()
    {
        objectsToRemove.Clear();
        foreach (EngineObject owner in _routinesByOwner.Keys)
        {
            if (!owner.Exists())
            {
                objectsToRemove.Add(owner);
            }
        }

        foreach (EngineObject owner in objectsToRemove)
        {
            _routinesByOwner.Remove(owner, out List<Routine>? tasks);
            foreach (Routine task in tasks!)
            {
                StopRoutine(task);
            }
        }
    }
}
