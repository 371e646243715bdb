namespace Emberwold;

/// <summary>Part of a worn device's display. It is told once which mount wears the device.</summary>
public interface IOnSpecialItemCreateHandler
{
    void OnItemCreated(SpecialItemHolder holder);
}
