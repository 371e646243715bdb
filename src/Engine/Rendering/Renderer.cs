namespace Emberwold.Engine;

/// <summary>The base of all components that draw their entity. A disabled one leaves it invisible.</summary>
public abstract class Renderer : Component;
