namespace Emberwold;

/// <summary>Marks input lockers that also cover the whole view: while they have the lock, nothing hurts the player.</summary>
public interface IViewCover : IInputLocker;
