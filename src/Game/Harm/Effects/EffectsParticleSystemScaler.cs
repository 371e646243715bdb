using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Notes how much larger than usual an effect is, and how much that was when it began. For makers of levels: see EffectsYard.
/// </summary>
public sealed class EffectsParticleSystemScaler : Component
{
    public float particlesScale = 1f;

    [RunTimeOnly] public float oldScale;

    protected override void OnStarted() => oldScale = particlesScale;
}
