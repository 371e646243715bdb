using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Somebody who is known to the <see cref="ControllerScript"/>.</summary>
public sealed class Target(int uniqueIdentifier, Transform transform, TargetScript targetScript)
{
    public readonly int uniqueIdentifier = uniqueIdentifier;

    /// <summary>What others look and aim at. Where he stands is the transform of his <see cref="targetScript"/>.</summary>
    public readonly Transform transform = transform;

    public readonly TargetScript targetScript = targetScript;
}
