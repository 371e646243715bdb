namespace Emberwold;

/// <summary>Something whose use the world can follow, by one or both of the roles derived from this one.</summary>
public interface IInteractionInfoProvider;
