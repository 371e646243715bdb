namespace Emberwold.WorldMachine;

/// <summary>Hears each step that its node is in.</summary>
public interface IOnUpdateHandler : IAction
{
    void Update();
}
