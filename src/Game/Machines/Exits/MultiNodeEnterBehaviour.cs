/*
 * Gives NodeBehaviour a type of its own, with no added members.
 */
namespace Emberwold.WorldMachine;

public class MultiNodeEnterBehaviour : NodeBehaviour;
