using System.Numerics;

namespace Emberwold;

/// <summary>An explosion. Unlike shots, which only birds mind, it frightens beasts that hunt.</summary>
public interface IAnimalBehaviourBlastHandler : IAnimalBehaviourEvent
{
    /// <summary>The radius is that in which it hurts.</summary>
    void OnBlast(Vector3 position, float radius);
}
