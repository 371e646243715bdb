namespace Emberwold.WorldMachine;

public interface IOnEnterHandler : IAction
{
    /// <summary>The node has been entered, at a start by no transition.</summary>
    void OnEnter(Transition? transition);
}
