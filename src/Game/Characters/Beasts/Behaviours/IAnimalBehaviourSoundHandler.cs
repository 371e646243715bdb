using System.Numerics;

namespace Emberwold;

/// <summary>A blast or the like, which all creatures hear. How far it frightens is up to the radius.</summary>
public interface IAnimalBehaviourSoundHandler : IAnimalBehaviourEvent
{
    void OnLoudSound(Vector3 position, float radius);
}
