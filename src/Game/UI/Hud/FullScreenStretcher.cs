using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks what is meant to cover the screen. Its rectangle does that by itself.</summary>
public sealed class FullScreenStretcher : Component;
