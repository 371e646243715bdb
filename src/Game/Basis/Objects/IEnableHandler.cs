namespace Emberwold;

/// <summary>Hears when the world switches its object on.</summary>
public interface IEnableHandler
{
    void OnObjectEnabled();
}
