/*
 * Holds when the comparison marked with GreaterMethod finds variableA the greater.
 */
namespace Emberwold.WorldMachine;

[Phrase("{variableA} > {variableB}")]
public sealed class Greater : ComparingCondition
{
    public override bool IsSatisfied => Holds<GreaterMethodAttribute>();
}
