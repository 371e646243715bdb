namespace Emberwold;

/// <summary>Puts things in order at its end.</summary>
public interface IFinishableAnimalBehaviour
{
    void FinishBehaviour();
}
