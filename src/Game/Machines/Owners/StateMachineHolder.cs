using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// Runs a machine from start to end of its object, and remembers nothing of it. For makers of levels: see PartsYard.
/// </summary>
public sealed class StateMachineHolder : Component, IStateMachineOwner
{
    [Authored] private StateMachine? original;

    private StateMachine? runtimeMachine;

    public StateMachine? StateMachine => original;

    public StateMachine? RuntimeStateMachine => runtimeMachine.IfExists();

    public void OnExitGame()
    {
        if (runtimeMachine != null)
        {
            runtimeMachine.Delete();
        }

        runtimeMachine = null;
    }

    protected override void OnStarted()
    {
        if (original != null)
        {
            runtimeMachine = original.Clone(Entity);
            EventManager.Instance.OnGameExit += OnExitGame;
        }
    }

    protected override void OnFrame()
    {
        if (runtimeMachine != null)
        {
            runtimeMachine.Update();
        }
    }

    protected override void OnRemoved()
    {
        EventManager.Instance.OnGameExit -= OnExitGame;
        OnExitGame();
    }
}
