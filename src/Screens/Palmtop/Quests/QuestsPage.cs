using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks what gives way on the palmtop while one quest is described.</summary>
public sealed class QuestsPage : Component;
