using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// One way to spend the time in peace. A <see cref="PeacefulBehaviour"/> has one of each and lets one at a time be current; only
/// that one is asked anything. Its settings are written with the character.
/// </summary>
public abstract class SubBehaviour
{
    [RunTimeOnly] public PeacefulBehaviour behaviour = null!;

    /// <summary>What a save keeps of it, as JSON; none where there is nothing to keep.</summary>
    public virtual string? State => null;

    protected BaseScript Mind => behaviour.baseScript;

    protected NavmeshInterface Ways => Mind.navmeshInterfaceClass;

    protected Vector3 Here => behaviour.Transform.Position;

    /// <summary>The character has been made, where his level or template has him.</summary>
    public virtual void Awake()
    {
    }

    /// <summary>Called when this part becomes current, and when the mind comes back to it after something else.</summary>
    public virtual void Init()
    {
    }

    /// <summary>Called after that when it has taken another part's place, and not when the mind only comes back to it.</summary>
    public virtual void OnSet()
    {
    }

    /// <summary>A few times a second.</summary>
    public virtual void AICycle()
    {
    }

    /// <summary>Called in every frame while this part is current.</summary>
    public virtual void Update()
    {
    }

    /// <summary>Called when another part takes its place, or the mind has something else to do.</summary>
    public virtual void Finish()
    {
    }

    /// <summary>Whether other people may talk to him now.</summary>
    public virtual bool CanBeInterupted() => true;

    /// <summary>Hours have passed of which nobody has seen anything: he has long been where they have taken him.</summary>
    public virtual void BeThere()
    {
    }

    public virtual void Load(string state)
    {
    }
}
