namespace Emberwold;

/// <summary>On something that is thrown: told when it is taken into the hand.</summary>
public interface IInitializableThrowable
{
    void Init();
}
