namespace Emberwold.WorldMachine;

/// <summary>
/// Something that must hold before a transition is taken. How machine files say it stands at the class: see
/// <see cref="PhraseAttribute"/>.
/// </summary>
public abstract class Condition : StateMachineObject
{
    private ConditionalTransition? parent;

    public ConditionalTransition? Parent
    {
        get => FindHolder(ref parent, static (transition, condition) => transition.ContainsCondition((Condition)condition));
    }

    public abstract bool IsSatisfied { get; }

    /// <summary>What asking it costs.</summary>
    public virtual int Complexity => 0;
}
