using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks a character that was made at run time and is saved with its level.</summary>
public class NPCSaver : Component;
