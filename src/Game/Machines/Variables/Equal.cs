/*
 * Holds when the comparison marked with EqualMethod finds the variables equal.
 */
namespace Emberwold.WorldMachine;

[Phrase("{variableA} is {variableB}")]
public sealed class Equal : ComparingCondition
{
    public override bool IsSatisfied => Holds<EqualMethodAttribute>();
}
