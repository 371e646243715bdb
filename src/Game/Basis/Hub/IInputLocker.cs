namespace Emberwold;

/// <summary>Marks objects that take the input lock as a part of what they do. Any other object may take it, too.</summary>
public interface IInputLocker;
