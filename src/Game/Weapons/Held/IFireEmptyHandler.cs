namespace Emberwold;

/// <summary>A weapon that answers a trigger pulled in vain.</summary>
public interface IFireEmptyHandler
{
    void OnEmptyFire();
}
