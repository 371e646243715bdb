namespace Emberwold.WorldMachine;

public interface IObjectsRemovedHandler
{
    /// <summary>Parts of the machine were just destroyed.</summary>
    void OnObjectsCollected();
}
