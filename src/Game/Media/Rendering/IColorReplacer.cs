using Emberwold.Engine;

namespace Emberwold;

/// <summary>Tints the whole view as long as it is registered with the <see cref="FadeController"/>.</summary>
public interface IColorReplacer
{
    Color Color { get; }
}
