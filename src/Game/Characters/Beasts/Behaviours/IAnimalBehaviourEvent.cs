namespace Emberwold;

/// <summary>Something that a creature's base behaviour may want to hear of; see <see cref="Animal.DispatchEvent{T}"/>.</summary>
public interface IAnimalBehaviourEvent;
