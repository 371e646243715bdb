namespace Emberwold;

/// <summary>A weapon that is loaded in steps. Its controller's states tell it.</summary>
public interface IReloadBulletsListener
{
    void OnReload(int count);
}
