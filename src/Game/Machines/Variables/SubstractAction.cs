/*
 * Subtracts second from first on entering, by whichever method is marked with SubstractMethod.
 */
namespace Emberwold.WorldMachine;

[Phrase("{result} = {first} - {second}")]
public sealed class SubstractAction : BinaryMathAction
{
    public override void OnEnter(Transition? transition) => DoAction(typeof(SubstractMethodAttribute));
}
