/*
 * Multiplies first by second on entering, by whichever method is marked with MultiplyMethod.
 */
namespace Emberwold.WorldMachine;

[Phrase("{result} = {first} * {second}")]
public sealed class MultiplyAction : BinaryMathAction
{
    public override void OnEnter(Transition? transition) => DoAction(typeof(MultiplyMethodAttribute));
}
