/*
 * Divides first by second on entering, by whichever method is marked with DivideMethod.
 */
namespace Emberwold.WorldMachine;

[Phrase("{result} = {first} / {second}")]
public sealed class DivideAction : BinaryMathAction
{
    public override void OnEnter(Transition? transition) => DoAction(typeof(DivideMethodAttribute));
}
