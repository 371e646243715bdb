using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets an event of a scene destroy the object.</summary>
public sealed class ObjectDeleter : Component
{
    public void Delete(float delay) => Objects.Destroy(Entity, delay);
}
