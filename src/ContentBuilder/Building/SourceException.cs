using System;

namespace Emberwold.ContentBuilder;

/// <summary>A wrong source. The message has the form by which builds and editors find the line.</summary>
public sealed class SourceException(string file, int line, string what)
    : Exception($"{file}({line}): error: {what}{(what[^1] is '.' or '?' ? "" : ".")}");
