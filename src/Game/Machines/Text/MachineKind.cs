using System;

namespace Emberwold.WorldMachine;

/// <summary>Files of one kind, and who reads them: given name, text and translations.</summary>
internal sealed class MachineKind(string folder, string extension, Func<string, string, MachineTexts, MachineFile> read)
{
    /// <summary>With a slash at its end.</summary>
    public string Folder { get; } = folder;

    public string Extension { get; } = extension;

    public Func<string, string, MachineTexts, MachineFile> Read { get; } = read;
}
