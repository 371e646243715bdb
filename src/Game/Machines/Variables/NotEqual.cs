/*
 * Holds whenever Equal would not, as it negates the same comparison.
 */
namespace Emberwold.WorldMachine;

[Phrase("{variableA} is not {variableB}")]
public sealed class NotEqual : ComparingCondition
{
    public override bool IsSatisfied => !Holds<EqualMethodAttribute>();
}
