using Emberwold.Engine;

namespace Emberwold;

/// <summary>A lock that doors can be given.</summary>
public abstract class BaseLock : Component, ILock, IInteractibleObjectSpriteProvider
{
    public abstract Sprite? Image { get; }

    public abstract bool TryOpen();

    public abstract Sprite? Sprite { get; }
}
