namespace Emberwold;

/// <summary>Thinks from time to time, and says itself when again.</summary>
public interface IUpdatableAnimalBehaviour
{
    /// <summary>Gives the real seconds until the next call; 0 for the next frame.</summary>
    float UpdateBehaviour();
}
