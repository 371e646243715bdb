using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks the light that the rest of the game takes for the sun's.</summary>
public sealed class PrimaryLight : Component
{
    /// <summary>That of the last one that has started; none where there was none or it is gone.</summary>
    public static Light? Light { get => field == null ? null : field; private set; }

    protected override void OnStarted() => Light = Entity.Get<Light>();
}
