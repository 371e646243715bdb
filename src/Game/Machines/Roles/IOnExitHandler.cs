namespace Emberwold.WorldMachine;

public interface IOnExitHandler : IAction
{
    /// <summary>The node is being left; by no transition where a chain of nodes comes back to one that it has visited.</summary>
    void OnExit(Transition? transition);
}
