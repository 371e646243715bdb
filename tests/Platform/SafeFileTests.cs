using System;
using System.IO;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class SafeFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("emberwold-").FullName;

    [Fact]
    public void Replaces_the_whole_file_and_leaves_nothing_beside_it()
    {
        string file = Path.Combine(_folder, "new folder", "save.txt");
        SafeFile.WriteText(file, "a long first text");

        SafeFile.WriteText(file, "short");

        Assert.Equal("short", File.ReadAllText(file));
        Assert.Single(Directory.GetFiles(Path.GetDirectoryName(file)!));
    }

    [Fact]
    public void A_failed_copy_keeps_the_old_file()
    {
        string file = Path.Combine(_folder, "save.txt");
        SafeFile.WriteText(file, "old");

        Assert.ThrowsAny<IOException>(() => SafeFile.Copy(Path.Combine(_folder, "missing"), file));

        Assert.Equal("old", File.ReadAllText(file));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
