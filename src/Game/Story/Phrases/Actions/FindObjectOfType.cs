namespace Emberwold.WorldMachine;

/// <summary>Finds nothing: machines may have one, and that is all. For makers of levels: see MachineYard.</summary>
[Phrase("find any object of a type")]
public sealed class FindObjectOfType : Action;
