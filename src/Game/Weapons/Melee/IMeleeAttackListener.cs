namespace Emberwold;

/// <summary>Beside an animator: is told of each attack that its states begin.</summary>
public interface IMeleeAttackListener
{
    void Attack(string attackName);
}
