namespace Emberwold.WorldMachine;

/// <summary>An action that takes time. Its node isn't left before it is ready.</summary>
public interface IContinuousAction
{
    bool IsReady { get; }
}
