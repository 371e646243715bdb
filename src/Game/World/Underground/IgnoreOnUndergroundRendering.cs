using Emberwold.Engine;

namespace Emberwold;

/// <summary>What is seen of its object is drawn like everything above the ground.</summary>
public sealed class IgnoreOnUndergroundRendering : Component;
