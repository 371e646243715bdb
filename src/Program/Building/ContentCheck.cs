using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The step of the build that reads the content as the game does: it makes the ways over the levels, and refuses what can't be
/// read and names that lead nowhere. It also brings the documents up to date with the code: see <see cref="CodePages"/>.
/// </summary>
internal static partial class ContentCheck
{
    /// <summary>Gives the exit code. Errors have the form by which builds and editors find the line.</summary>
    public static int Run(string root)
    {
        new CodePages().Write(Path.Combine(root, "docs"));
        LayerTable.ApplyProject();
        IEnumerable<string> unread = new WaysBuild(root).Run().Select(static error => error.Message);
        string[] errors = unread.Concat(new NameCheck(Path.Combine(root, ".build", "names")).Run()).Distinct().ToArray();
        foreach (string error in errors)
        {
            Console.Error.WriteLine(Place().Match(error) is { Success: true, Groups: var parts }
                ? $"{Find(root, parts["file"].Value)}({parts["line"]}): error: {parts["text"]}" : $"Content: error: {error}");
        }

        return errors.Length == 0 ? 0 : 1;
    }

    /// <summary>The path of a file that an error names. Errors of machines leave out the folder.</summary>
    private static string Find(string root, string file)
    {
        string? path = Assets.Folders.Select(folder => Path.Combine(folder, file)).FirstOrDefault(File.Exists)
            ?? Assets.Folders.SelectMany(folder => Directory.EnumerateFiles(folder, file, SearchOption.AllDirectories))
                .FirstOrDefault();
        return path is null ? file : Path.GetRelativePath(root, path);
    }

    [GeneratedRegex(@"^(?<file>[^:]+):(?<line>\d+): (?<text>.*)$", RegexOptions.Singleline)]
    private static partial Regex Place();
}
