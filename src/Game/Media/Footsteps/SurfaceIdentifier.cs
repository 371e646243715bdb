using Emberwold.Engine;

namespace Emberwold;

/// <summary>Says what its object sounds like underfoot, whatever it looks like.</summary>
public sealed class SurfaceIdentifier : Component
{
    /// <summary>The place in the list of <see cref="FootStepManager"/>.</summary>
    public int Id;
}
