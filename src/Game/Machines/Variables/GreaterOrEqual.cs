/*
 * Holds when either marked comparison does; GreaterMethod is asked only after EqualMethod fails.
 */
namespace Emberwold.WorldMachine;

[Phrase("{variableA} >= {variableB}")]
public sealed class GreaterOrEqual : ComparingCondition
{
    public override bool IsSatisfied => Holds<EqualMethodAttribute>() || Holds<GreaterMethodAttribute>();
}
