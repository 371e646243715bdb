namespace Emberwold;

/// <summary>A weapon that takes rounds.</summary>
public interface IReloadableWeapon
{
    void Reload();

    bool CanReload();
}
