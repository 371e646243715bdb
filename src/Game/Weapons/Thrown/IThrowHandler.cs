namespace Emberwold;

/// <summary>On something that is thrown: told when it leaves the hand.</summary>
public interface IThrowHandler
{
    void OnThrow();
}
