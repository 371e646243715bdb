using System;

namespace Emberwold.Engine;

/// <summary>Wrong content. The message begins with file and line.</summary>
public sealed class ContentException(string message, Exception? cause = null) : Exception(message, cause);
