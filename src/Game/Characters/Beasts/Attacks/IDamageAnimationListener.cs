namespace Emberwold;

/// <summary>Hears when the clip of a strike has its teeth or claws at the enemy.</summary>
public interface IDamageAnimationListener
{
    /// <summary>A strike may hurt several times; the last time ends it.</summary>
    void Damage(bool isFinal);
}
