using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Marks what is meant to cover the screen. Its rectangle does that by itself. For makers of levels: see MenuYard.
/// </summary>
public sealed class FullScreenStretcher : Component;
