namespace Emberwold.WorldMachine;

/// <summary>Takes part in the life of a node by one or more of the roles derived from this one.</summary>
public interface IAction;
