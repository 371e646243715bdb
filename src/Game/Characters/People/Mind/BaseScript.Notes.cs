using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>What templates may say of him although nothing that he does depends on it.</content>
public sealed partial class BaseScript
{
    /// <summary>Seconds from one blow to the next. Nobody asks for them yet: he strikes as soon as his arm is free.</summary>
    public float timeBetweenMelees = 2f;

    /// <summary>Metres a second at which a hit throws him back. Nobody asks for them yet: that is up to his animation.</summary>
    public float staggerSpeed = 4f;

    /// <summary>This and the next three note a task: where, what to call there, how he moves, and what he did before.</summary>
    public Transform? movementTargetTransform;
    public string methodToCall = "";
    public string dynamicObjectAnimation = "";
    public AIBehaviour lastBehavior;
}
