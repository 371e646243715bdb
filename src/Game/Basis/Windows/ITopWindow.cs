using Emberwold.Engine;

namespace Emberwold;

/// <summary>A window that lies over others and has the player's attention alone: see <see cref="WindowStack"/>.</summary>
public interface ITopWindow
{
    Entity Entity { get; }

    /// <summary>The back key was pressed while it lay on top.</summary>
    void GoBack();
}
