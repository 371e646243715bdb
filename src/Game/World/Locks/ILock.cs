using Emberwold.Engine;

namespace Emberwold;

/// <summary>What keeps a box or a door shut.</summary>
public interface ILock
{
    /// <summary>Shown in place of the object's own picture while it is locked; may be missing.</summary>
    Sprite? Image { get; }

    /// <summary>True when the player has what it takes.</summary>
    bool TryOpen();
}
