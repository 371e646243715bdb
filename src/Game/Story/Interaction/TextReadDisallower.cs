using Emberwold.Engine;

namespace Emberwold;

/// <summary>On an item's template: its text can't be read while it is for sale.</summary>
public sealed class TextReadDisallower : Component;
