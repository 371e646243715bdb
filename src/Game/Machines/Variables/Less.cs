/*
 * Holds when the comparison marked with LessMethod finds variableA the smaller.
 */
namespace Emberwold.WorldMachine;

[Phrase("{variableA} < {variableB}")]
public sealed class Less : ComparingCondition
{
    public override bool IsSatisfied => Holds<LessMethodAttribute>();
}
