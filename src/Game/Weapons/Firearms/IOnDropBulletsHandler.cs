namespace Emberwold;

/// <summary>A weapon whose empty cases are seen to fall. Its controller's states tell it.</summary>
public interface IOnDropBulletsHandler
{
    void DropBullets(float delay);
}
