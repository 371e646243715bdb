namespace Emberwold;

/// <summary>Hears of the death of the creature that it is a part of.</summary>
public interface IAnimalDeathHandler
{
    void OnDeath();
}
