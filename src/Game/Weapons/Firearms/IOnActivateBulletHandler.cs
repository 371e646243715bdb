namespace Emberwold;

/// <summary>A weapon whose rounds are seen as they are loaded. Its controller's states tell it.</summary>
public interface IOnActivateBulletHandler
{
    void Activate(int index, float delay);
}
