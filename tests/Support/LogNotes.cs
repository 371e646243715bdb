using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>All that is logged while it is there. Warnings fail no test, so whoever expects one has to listen.</summary>
internal sealed class LogNotes : IDisposable
{
    public LogNotes() => Log.Written += Note;

    public List<string> Texts { get; } = new();

    public void Dispose() => Log.Written -= Note;

    private void Note(LogMessage message) => Texts.Add(message.Text);
}
