/*
 * Adds on entering, by the method that BinaryMathAction finds for AddMethodAttribute.
 */
namespace Emberwold.WorldMachine;

[Phrase("{result} = {first} + {second}")]
public sealed class AddAction : BinaryMathAction
{
    public override void OnEnter(Transition? transition) => DoAction(typeof(AddMethodAttribute));
}
