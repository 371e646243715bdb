namespace Emberwold;

/// <summary>On the template of an item: hears when the player begins to read it.</summary>
public interface IReadHandler
{
    void OnStartReading();
}
