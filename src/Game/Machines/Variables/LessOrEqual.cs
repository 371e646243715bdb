/*
 * Holds when either marked comparison does; LessMethod is asked only after EqualMethod fails.
 */
namespace Emberwold.WorldMachine;

[Phrase("{variableA} <= {variableB}")]
public sealed class LessOrEqual : ComparingCondition
{
    public override bool IsSatisfied => Holds<EqualMethodAttribute>() || Holds<LessMethodAttribute>();
}
